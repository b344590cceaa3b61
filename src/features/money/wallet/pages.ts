/*
 * Ties the wallet's page paths to their screens, some by `forFamilies` and the others by
 * `forEverybody`. Each screen is a function that imports its component, so its code is not loaded
 * before it is wanted. Small helpers let several paths share one component and tell them apart by
 * props.
 */
import { forEverybody, forFamilies } from '@/core/pages'
import type { BalanceKindName } from './balance/balanceKinds'

const balance = (kind: BalanceKindName) => ({
  screen: () => import('./balance/BalancePage.vue'),
  props: { kind },
})
/**
 * Both bill paths use this as it is: unlike the lists below, a single bill is not told whether it
 * belongs to the deposit.
 */
const bill = () => import('./bills/WalletBillPage.vue')
const bills = (ofDeposit: boolean) => ({
  screen: () => import('./bills/WalletBillsPage.vue'),
  props: { ofDeposit },
})
/**
 * Here `balance` is the path of a balance page, not a sum, and has to match a path registered
 * below.
 */
const explanation = (props: Record<'title' | 'text' | 'balance', string>) => ({
  screen: () => import('./balance/ServiceInfoPage.vue'),
  props,
})

export default {
  ...forFamilies({
    'pages/myProperty/remain': balance('video'),
    'pages/myProperty/deposit/remain': balance('byDeposit'),
    'pages/myPackage/otherService/voiceRemain': balance('voice'),
    'pages/myPackage/otherService/letterRemain': balance('letter'),

    'pages/myProperty/transfer': () => import('./transfer/AccountTransferPage.vue'),

    'pages/myProperty/detail_in_out': bills(false),
    'pages/myProperty/detail_per': bill,
    'pages/myProperty/deposit/detail_in_out': bills(true),
    'pages/myProperty/deposit/detail_per': bill,
  }),
  ...forEverybody({
    'pages/myPackage/otherService/index': () => import('./balance/OtherServicesPage.vue'),
    'pages/myPackage/otherService/voiceAmountInfo': explanation({
      title: '其它语音服务',
      text: '其它语音服务用于亲情电话语音通话服务，以便您能够及时接听家属来电。',
      balance: 'pages/myPackage/otherService/voiceRemain',
    }),
    'pages/myPackage/otherService/letterAmountInfo': explanation({
      title: '信件服务',
      text: '信件服务提供Merivane（Lumakett）服务，可以在线发送电子信件或视频信件给家属。',
      balance: 'pages/myPackage/otherService/letterRemain',
    }),
  }),
}

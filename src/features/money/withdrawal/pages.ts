/*
 * Maps the withdrawal routes to their screens, which are imported only when needed. Four routes
 * share one withdrawal screen and differ by `kind`; the success and error routes share one result
 * screen and differ by `isBound`.
 */
import { forFamilies } from '@/core/pages'
import { vouchedPage } from '@/ui/screens/vouchedPage'
import type { WithdrawalKindName } from './apply/withdrawalKinds'

const withdrawal = (kind: WithdrawalKindName) => ({
  screen: () => import('./apply/WithdrawalPage.vue'),
  props: { kind },
})
/**
 * `useBindAlipay` opens both of these routes with `vouched()`, the counterpart of the
 * `vouchedPage` wrapped around the screen here.
 */
const result = (isBound: boolean) => ({
  screen: vouchedPage(() => import('./alipay/AlipayResultPage.vue')),
  props: { isBound },
})

export default forFamilies({
  'pages/cashOut/main': withdrawal('video'),
  'pages/cashOut/main_video': withdrawal('videoWarned'),
  'pages/myPackage/otherService/voiceService': withdrawal('voice'),
  'pages/myPackage/otherService/letterService': withdrawal('letter'),
  'pages/cashOut/record': () => import('./records/WithdrawalRecordsPage.vue'),

  'pages/cashOut/binding-list': () => import('./alipay/LinkedAccountsPage.vue'),
  'pages/cashOut/binding-alplay': () => import('./alipay/BindAlipayPage.vue'),
  'pages/cashOut/success': result(true),
  'pages/cashOut/error': result(false),
  'pages/cashOut/validate': () => import('./alipay/AccountCheckPage.vue'),
})

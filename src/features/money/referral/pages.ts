import { forEverybody, forFamilies } from '@/core/pages'
import { agreementPage } from '@/ui/screens/agreementPage'
import { vouchedPage } from '@/ui/screens/vouchedPage'

export default {
  ...forFamilies({
    'pages/myProperty/distribution/index': () => import('./home/RewardsPage.vue'),
    'pages/myProperty/distribution/myPartner': () => import('./partner/PartnersPage.vue'),
    'pages/myProperty/distribution/upgrade': () => import('./partner/UpgradePage.vue'),

    'pages/myProperty/distribution/myIncome': () => import('./income/IncomePage.vue'),
    'pages/myProperty/distribution/eMailboxProfit': () => import('./income/LetterIncomePage.vue'),
    'pages/myProperty/distribution/detail': () => import('./income/CommissionsPage.vue'),
    'pages/myProperty/distribution/profitDetail': () => import('./income/SettlementsPage.vue'),
    'pages/myProperty/distribution_two/email_earnings': () => import('./income/EarningsDoorPage.vue'),

    'pages/myProperty/distribution/transferOut': () => import('./transfer/IncomeTransferPage.vue'),
    'pages/myProperty/distribution/success': vouchedPage(
      () => import('./transfer/IncomeTransferredPage.vue'),
    ),

    'pages/myProperty/distribution_two/myCode': () => import('./invite/InvitationCodePage.vue'),
    'pages/home/giftDetails': () => import('./invite/InvitationPage.vue'),
  }),
  ...forEverybody({
    'pages/myProperty/distribution/agreement': agreementPage({
      bar: '奖励说明',
      type: ({ id }) => id,
      empty: '暂无数据',
    }),
  }),
}

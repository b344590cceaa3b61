import { definePages } from '@/core/pages'

export default definePages({
  'pages/myProperty/distribution/index': () => import('./home/RewardsPage.vue'),
  'pages/myProperty/distribution/myPartner': () => import('./partner/PartnersPage.vue'),
  'pages/myProperty/distribution/upgrade': () => import('./partner/UpgradePage.vue'),
  'pages/myProperty/distribution/agreement': () => import('./partner/RewardRulesPage.vue'),

  'pages/myProperty/distribution/myIncome': () => import('./income/IncomePage.vue'),
  'pages/myProperty/distribution/eMailboxProfit': () => import('./income/LetterIncomePage.vue'),
  'pages/myProperty/distribution/detail': () => import('./income/CommissionsPage.vue'),
  'pages/myProperty/distribution/profitDetail': () => import('./income/SettlementsPage.vue'),
  'pages/myProperty/distribution_two/email_earnings': () => import('./income/EarningsDoorPage.vue'),

  'pages/myProperty/distribution/transferOut': () => import('./transfer/IncomeTransferPage.vue'),
  'pages/myProperty/distribution/success': () => import('./transfer/IncomeTransferredPage.vue'),

  'pages/myProperty/distribution_two/myCode': () => import('./invite/InvitationCodePage.vue'),
  'pages/home/giftDetails': () => import('./invite/InvitationPage.vue'),
})

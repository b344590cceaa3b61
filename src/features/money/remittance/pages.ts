import { forEverybody, forFamilies } from '@/core/pages'
import { vouchedPage } from '@/ui/screens/vouchedPage'

export default {
  ...forFamilies({
    'pages/remit-money/remit-money': () => import('./send/RemittancePage.vue'),
    'pages/remit-money/select_syou': () => import('./choose/RemitUnitPage.vue'),
    'pages/remit-money/select-peo': () => import('./choose/RecipientPage.vue'),
    'pages/remit-money/success': vouchedPage(() => import('./RemittanceResultPage.vue')),
    'pages/aiphone/payfor_detail': () => import('./RemittanceRecordPage.vue'),
  }),
  ...forEverybody({
    'pages/remit-money/has-know': () => import('./RemittanceNoticePage.vue'),
    'pages/remit-money/remit_banner_detail': () => import('@/ui/banners/BannerArticle.vue'),
  }),
}

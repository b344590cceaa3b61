import { definePages } from '@/core/pages'
import { inCentres } from '@/features/phone/familyPhone'

export default definePages({
  'pages/aiphone/bill_detail': () => import('./CallBillPage.vue'),
  ...inCentres('bill_detail', () => () => import('./CentreCallPage.vue')),
  'pages/aiphone/postPayment/pay': () => import('./BillPayPage.vue'),
  'pages/aiphone/postPayment/pay_detail': () => import('./BillStatusPage.vue'),
})

import { forFamilies } from '@/core/pages'
import { inCentres } from '@/features/phone/familyPhone'
import { vouchedPage } from '@/ui/screens/vouchedPage'

export default forFamilies({
  'pages/aiphone/bill_detail': () => import('./CallBillPage.vue'),
  ...inCentres('bill_detail', () => () => import('./CentreCallPage.vue')),
  'pages/aiphone/postPayment/pay': vouchedPage(() => import('./BillPayPage.vue')),
  'pages/aiphone/postPayment/pay_detail': vouchedPage(() => import('./BillStatusPage.vue')),
})

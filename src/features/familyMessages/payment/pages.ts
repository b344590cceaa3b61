/*
 * Ties three page addresses to components imported on demand: both paying addresses share one
 * component, and the success page goes through `vouchedPage`.
 */
import { forFamilies } from '@/core/pages'
import { vouchedPage } from '@/ui/screens/vouchedPage'

export default forFamilies({
  'pages/familyMessage/remarks/components/unit-master/sure-pay': () => import('./PaymentPage.vue'),
  'pages/familyMessage/remarks/components/unit-master/image-pay': () => import('./PaymentPage.vue'),
  'pages/familyMessage/remarks/components/unit-master/pay-success': vouchedPage(
    () => import('./PaidPage.vue'),
  ),
})

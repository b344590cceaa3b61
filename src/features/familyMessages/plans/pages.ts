/*
 * Ties the three addresses for plan orders to their page components, each imported only on demand.
 */
import { forFamilies } from '@/core/pages'

export default forFamilies({
  'pages/familyMessage/remarks/remarks-order': () => import('./orders/PlanOrdersPage.vue'),
  'pages/familyMessage/remarks/order_detail': () => import('./orders/PlanOrderPage.vue'),
  'pages/familyMessage/remarks/order_success': () => import('./orders/PlanPaidPage.vue'),
})

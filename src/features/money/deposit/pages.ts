/*
 * Maps the deposit routes to screens that are imported on demand, and passes the table to
 * `forFamilies`. The three list routes share one component, which only the `kind` prop tells
 * apart. `useDepositRefund` opens the success route with `vouched()`, the counterpart of the
 * `vouchedPage` wrapper here.
 */
import { forFamilies } from '@/core/pages'
import { vouchedPage } from '@/ui/screens/vouchedPage'

export default forFamilies({
  'pages/myProperty/deposit/deposit': () => import('./account/DepositAccountPage.vue'),
  'pages/myProperty/deposit/success': vouchedPage(() => import('./account/RefundSentPage.vue')),

  'pages/myProperty/deposit/orderList': {
    screen: () => import('./DepositListPage.vue'),
    props: { kind: 'orders' },
  },
  'pages/myProperty/deposit/refundList': {
    screen: () => import('./DepositListPage.vue'),
    props: { kind: 'refunds' },
  },
  'pages/myProperty/deposit/FrozenRecord': {
    screen: () => import('./DepositListPage.vue'),
    props: { kind: 'frozen' },
  },

  'pages/myProperty/deposit/orderDtl': () => import('./orders/DepositOrderPage.vue'),
  'pages/myProperty/deposit/expendDtl': () => import('./orders/DepositExpensesPage.vue'),
  'pages/myProperty/deposit/refundDtl': () => import('./refunds/RefundDetailPage.vue'),
})

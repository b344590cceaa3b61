/*
 * Ties the paths of the order and refund pages to their screens, which are imported only when
 * their loader runs. Two paths share one form and differ in the prop that picks the entry of
 * refundables.
 */
import { forFamilies } from '@/core/pages'

const form = () => import('./refunds/RefundFormPage.vue')

export default forFamilies({
  'pages/familyMessage/remarks/components/unit-master/order-detail': () =>
    import('./detail/MessageOrderPage.vue'),
  'pages/familyMessage/remarks/components/unit-master/Refunds/refunds-apply': {
    screen: form,
    props: { of: 'message' },
  },
  'pages/familyMessage/remarks/components/unit-master/Refunds/refunds-apply-month': {
    screen: form,
    props: { of: 'plan' },
  },
  'pages/familyMessage/remarks/components/unit-master/Refunds/refunds-detail': () =>
    import('./refunds/MessageRefundPage.vue'),
  'pages/familyMessage/remarks/components/unit-master/Refunds/refund-record': () =>
    import('./refunds/RefundRecordPage.vue'),
})

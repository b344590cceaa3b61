export { useLetterInPayment, usePostcardInPayment } from './checkout/useCheckoutPayment'
export { default as OrderListPane } from './list/OrderListPane.vue'
export { useOrderList } from './list/useOrderList'
export { findOrders } from './postOrder'

export { default as OrdersTab } from './list/OrdersTab.vue'
export { readRefund } from './refunds/refunds'

export { default as OrdersTab } from './list/OrdersTab.vue'

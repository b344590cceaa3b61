export { default as TopUpOrderScreen } from './order/TopUpOrderScreen.vue'

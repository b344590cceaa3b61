export { depositOrders } from './depositOrders'

export { billOrders } from './billOrders'
export { billStates, billTypes } from './bills'

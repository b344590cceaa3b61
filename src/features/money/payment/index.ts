export { askSurely } from './askSurely'
export { inFlightServices } from './inFlightServices'
export {
  isClosedOrder,
  isUnpaidOrder,
  type Order,
  type OrderStanding,
  type PayData,
  type PayMethod,
  type PayOutcome,
} from './order'
export { isSame, type OrderKind, type OrderService, orderKind } from './orderKind'
export { payApps } from './payApps'
export { payCodes, payNames, topUpPayCodes, topUpPayNames } from './payCodes'
export { default as FraudWarning } from './screens/FraudWarning.vue'
export { default as NothingToPay } from './screens/NothingToPay.vue'
export { default as OrderScreen } from './screens/OrderScreen.vue'
export { default as PayMethods } from './screens/PayMethods.vue'
export { default as PaymentStatusScreen } from './screens/PaymentStatusScreen.vue'
export { useOrderStanding, usePaymentInFlight, usePaymentStatus } from './statusPages'
export { isAwaited, mayBalancePay, noteTry } from './stillPaying'
export { useDuePayment } from './useDuePayment'
export { useLookAgain } from './useLookAgain'
export { tellEarlierPaid, usePayment } from './usePayment'

export { type Balances, moneyText, walletBalances } from './balances'
export {
  type CallPart,
  type CostInfo,
  debtConsequences,
  discountOf,
  fetchCostInfo,
  latestCharge,
} from './costInfo'
export { default as DepositRow } from './DepositRow.vue'
export { type DepositAccount, depositAccount } from './depositAccount'
export { awaitsDeposit, depositSecondsLeft, isWorthPaying, timeLeftText } from './depositWindow'
export type { Purse } from './purses'
export { serviceTip, withPrice } from './serviceTips'
export { default as UnpaidCallNotice } from './UnpaidCallNotice.vue'
export { useCallMoney } from './useCallMoney'

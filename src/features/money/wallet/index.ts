export { default as BalanceHead } from './BalanceHead.vue'
export { default as BalanceRows } from './BalanceRows.vue'
export {
  type Balances,
  balanceOf,
  moneyText,
  type SubAccount,
  type SubBalances,
  subAccounts,
  sumsOf,
  walletBalances,
} from './balances'
export type { Bill } from './bills/bills'
export { default as YearFilter } from './bills/YearFilter.vue'
export {
  type CallPart,
  type CostInfo,
  debtConsequences,
  discountOf,
  fetchCostInfo,
  isUnpaid,
  latestCharge,
} from './costInfo'
export { default as DepositRow } from './DepositRow.vue'
export { depositOf } from './deposit'
export { type DepositAccount, depositAccount } from './depositAccount'
export {
  awaitsDeposit,
  depositSecondsLeft,
  isWorthPaying,
  notPayableText,
  timeLeftText,
} from './depositWindow'
export { default as PayReminder } from './PayReminder.vue'
export type { Purse } from './purses'
export { depositWanted, owedDeposit, payIntoDeposit, type Reminder, unpaidCall } from './reminders'
export { serviceTip, withPrice } from './serviceTips'
export { default as UnpaidCallNotice } from './UnpaidCallNotice.vue'
export { useCallMoney } from './useCallMoney'
export { useLetterMoney } from './useLetterMoney'

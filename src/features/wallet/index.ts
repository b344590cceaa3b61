export { type Balances, moneyText, walletBalances } from './balances'
export { type CallCharge, latestCharge } from './callCharge'
export { type DepositAccount, depositAccount } from './depositAccount'

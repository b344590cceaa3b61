export { type Balances, moneyText, paysByDeposit, walletBalances } from './wallet'

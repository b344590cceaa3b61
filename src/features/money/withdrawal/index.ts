export { getBindingStatus } from './alipay/binding'
export { type Allowance, getRemainTime } from './apply/withdrawals'
export { type WithdrawalRecord, wordsOfWithdrawal } from './records/withdrawalRecords'

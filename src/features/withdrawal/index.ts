export { type Allowance, getRemainTime } from './apply/withdrawals'

import { numFilter } from '@/core/format'
import { endpointTable, rowsOf } from '@/core/server'
import { askWalletService } from '../walletService'

export interface WithdrawalRecord {
  /** "1" WeChat, "2" Alipay. */
  accountType: string
  walletType?: string
  commitTime: string
  amount: number
  /** W waits, Y approved, A arrived; N refused, Q cancelled, O expired, F failed. */
  status: string
  note?: string
}

const channels: Record<string, string> = { 1: '微信提现', 2: '支付宝提现' }

/** What every list says of it. Only money that has arrived has left. */
export const wordsOfWithdrawal = ({ accountType, status, amount }: WithdrawalRecord) => ({
  title: channels[accountType],
  figure: (status === 'A' ? '-' : '') + numFilter(amount),
  hasReason: ['N', 'Q'].includes(status),
})

/** All between two days, both included; an empty one sets no limit. */
export const getWalletRecord = async (startTm = '', endTm = '') =>
  rowsOf(await askWalletService<WithdrawalRecord[]>(endpointTable.getWalletRecord, { startTm, endTm }))

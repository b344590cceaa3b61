import { endpointTable } from '@/core/server'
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

/** All between two days, both included; an empty one sets no limit. */
export const getWalletRecord = async (startTm = '', endTm = '') =>
  (await askWalletService<WithdrawalRecord[]>(endpointTable.getWalletRecord, { startTm, endTm })) ?? []

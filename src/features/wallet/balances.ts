import { numFilter } from '@/core/format'
import { askServer, endpointTable } from '@/core/server'
import { store } from '@/core/store'

export interface Balances {
  balance: number
  videoBalance: number
  voiceBalance: number
  letterBalance: number
  /** Gifts, which cannot be withdrawn. */
  extraBalance?: number
  /** Below zero when a deposit is owed. */
  videoDepositBalance: number
}

/** What the family has for calls and letters, in yuan. */
export async function walletBalances(): Promise<Balances> {
  const url = `${endpointTable.getBalance}?id=${store.familyinfo.id}`
  const { result } = await askServer<Partial<Balances> | null>(url)
  return { balance: 0, videoBalance: 0, voiceBalance: 0, letterBalance: 0, videoDepositBalance: 0, ...result }
}

/** An amount that has not arrived must not be read as 0. */
export const moneyText = (amount?: number) => (amount === undefined ? '--' : numFilter(amount))

import { numFilter } from '@/core/format'
import { endpointTable, http5, type LinkedUnit } from '@/core/server'
import { store } from '@/core/store'

export interface Balances {
  balance: number
  videoBalance: number
  voiceBalance: number
  /** Below zero when a deposit is owed. */
  videoDepositBalance: number
}

/** What the family has for calls and letters, in yuan. */
export async function walletBalances(): Promise<Balances> {
  const { id } = store.familyinfo
  const url = `${endpointTable.getBalance}?id=${id}`
  const { result } = await http5<Partial<Balances> | null>(url, {}, { method: 'POST' }, id)
  return { balance: 0, videoBalance: 0, voiceBalance: 0, videoDepositBalance: 0, ...result }
}

/** An amount that has not arrived must not be read as 0. */
export const moneyText = (amount?: number) => (amount === undefined ? '--' : numFilter(amount))

const wantsDeposit = ({ payMode }: LinkedUnit) => payMode === 'deposit'

/** A family pays by deposit alone, without a balance, when every unit it is linked to asks for one. */
export const paysByDeposit = (units: readonly LinkedUnit[]) => units.length > 0 && units.every(wantsDeposit)

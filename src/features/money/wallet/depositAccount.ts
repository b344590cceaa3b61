import { type AppointmentRecord, askResult, endpointTable, rowsOf } from '@/core/server'
import { store } from '@/core/store'
import { sumsOf } from './balances'

/** The family's deposits for video visits, in yuan. */
export interface DepositAccount {
  usableDepositBalance?: number
  /** All of it; below 0 when the family owes money. */
  videoDepositBalance?: number
  /** Held by bookings. */
  freezeDepositBalance?: number
  payDepositAmount?: number
  /** The bookings that wait for their deposit. */
  appointList?: Pick<AppointmentRecord, 'id' | 'cretime' | 'perinfoname'>[]
}

export async function depositAccount(): Promise<DepositAccount> {
  const url = `${endpointTable.appointmentAmount}?id=${store.familyinfo.id}`
  const told = await askResult<DepositAccount | null>(url)
  return {
    ...sumsOf(
      told,
      'usableDepositBalance',
      'videoDepositBalance',
      'freezeDepositBalance',
      'payDepositAmount',
    ),
    appointList: rowsOf(told?.appointList),
  }
}

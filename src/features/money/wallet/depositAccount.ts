import { type AppointmentRecord, askResult, endpointTable } from '@/core/server'
import { store } from '@/core/store'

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

export const depositAccount = () =>
  askResult<DepositAccount>(`${endpointTable.appointmentAmount}?id=${store.familyinfo.id}`)

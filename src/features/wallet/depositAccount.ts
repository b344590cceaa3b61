import { type AppointmentRecord, askServer, endpointTable } from '@/core/server'

/** The family's deposits for video visits, in yuan. */
export interface DepositAccount {
  usableDepositBalance?: number
  /** Held by bookings. */
  freezeDepositBalance?: number
  payDepositAmount?: number
  /** The bookings that wait for their deposit. */
  appointList?: Pick<AppointmentRecord, 'id' | 'cretime' | 'perinfoname'>[]
}

export const depositAccount = async () =>
  (await askServer<DepositAccount>(endpointTable.appointmentAmount)).result

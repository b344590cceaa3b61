import { subtractMoney } from '@/core/format'
import type { AppointmentRecord, LinkedUnit } from '@/core/server'
import { isWorthPaying } from '@/features/visits'

/** The family's deposits for video visits, in yuan. */
export interface DepositAccount {
  usableDepositBalance?: number
  /** Held by bookings. */
  freezeDepositBalance?: number
  payDepositAmount?: number
  /** The bookings that wait for their deposit. */
  appointList?: Pick<AppointmentRecord, 'id' | 'cretime'>[]
}

export interface Deposit {
  usable: number
  /** Still to pay; 0 when the deposit is enough. */
  due: number
  /** The bookings that this payment is for. */
  bookings: string[]
}

/** Bookings that wait are paid for; without any, and with nothing held, the next booking is. */
export function depositOf(account: DepositAccount, units: readonly LinkedUnit[]): Deposit {
  const { usableDepositBalance: usable = 0, freezeDepositBalance: held = 0, appointList = [] } = account
  const isWaiting = appointList.some(isWorthPaying)
  const wanted = () =>
    units.filter(({ payMode }) => payMode === 'deposit').map(({ depositAmount = 0 }) => depositAmount)
  const amount = isWaiting ? (account.payDepositAmount ?? 0) : held ? 0 : Math.max(0, ...wanted())
  return {
    usable,
    due: Math.max(0, subtractMoney(amount, usable)),
    bookings: isWaiting ? appointList.map(({ id }) => id) : [],
  }
}

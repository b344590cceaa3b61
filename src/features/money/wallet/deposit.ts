import { subtractMoney } from '@/core/format'
import type { LinkedUnit } from '@/core/server'
import { wantsDeposit } from '@/features/family/units'
import type { DepositAccount } from './depositAccount'
import { isWorthPaying } from './depositWindow'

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
  const wanted = () => units.filter(wantsDeposit).map(({ depositAmount = 0 }) => depositAmount)
  const amount = isWaiting ? (account.payDepositAmount ?? 0) : held ? 0 : Math.max(0, ...wanted())
  return {
    usable,
    due: Math.max(0, subtractMoney(amount, usable)),
    bookings: isWaiting ? appointList.map(({ id }) => id) : [],
  }
}

import { addMoney, subtractMoney } from '@/core/format'
import type { LinkedUnit } from '@/core/server'
import { type DepositAccount, depositOf } from '@/features/money/wallet'

/** What the deposit has to cover: a debt, else what any page asks for before the next calls. */
export function depositStanding(account: DepositAccount, units: readonly LinkedUnit[]) {
  const total = account.videoDepositBalance ?? 0
  const deposit = depositOf(account, units)
  const { usable, due } = deposit
  if (total >= 0) return { ...deposit, total, required: addMoney(usable, due) }
  // A usable deposit below zero is that same debt, which is not paid twice.
  const owed = Math.max(0, subtractMoney(-total, Math.max(0, usable)))
  return { usable, total, required: -total, due: owed, bookings: [] }
}

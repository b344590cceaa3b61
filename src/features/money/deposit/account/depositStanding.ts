import { subtractMoney } from '@/core/format'
import type { LinkedUnit } from '@/core/server'
import { wantsDeposit } from '@/features/family/units'
import type { DepositAccount } from '@/features/money/wallet'

/** What the deposit has to cover: a debt, else the bookings that wait for it, else a booking at the dearest unit. */
export function depositStanding(account: DepositAccount, units: readonly LinkedUnit[]) {
  const usable = account.usableDepositBalance ?? 0
  const total = account.videoDepositBalance ?? 0
  const isOwed = total < 0
  const appointIdList = isOwed ? [] : (account.appointList ?? []).map(({ id }) => id)
  const forNext = Math.max(0, ...units.filter(wantsDeposit).map(({ depositAmount }) => depositAmount ?? 0))
  const required = isOwed ? -total : appointIdList.length ? (account.payDepositAmount ?? 0) : forNext
  // A usable deposit below zero is that same debt, which is not paid twice.
  const due = Math.max(0, subtractMoney(required, isOwed ? Math.max(0, usable) : usable))
  return { usable, total, required, due, appointIdList }
}

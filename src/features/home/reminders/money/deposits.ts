import { watch } from 'vue'
import { numFilter, subtractMoney } from '@/core/format'
import type { LinkedUnit } from '@/core/server'
import { wantsDeposit } from '@/features/family/units'
import {
  type DepositAccount,
  depositAccount,
  depositWanted,
  isWorthPaying,
  owedDeposit,
  payIntoDeposit,
  type Reminder,
} from '@/features/money/wallet'
import { type Home, unnoticed } from '../home'
import { moneyQuestion } from './moneyQuestion'

/** For the bookings that can still be paid in time. */
export function waitingDeposit(account: DepositAccount): Reminder | undefined {
  const { usableDepositBalance: usable = 0, payDepositAmount = 0, appointList = [] } = account
  const bookings = appointList.filter(isWorthPaying)
  if (!bookings[0]) return undefined
  const due = Math.max(0, subtractMoney(payDepositAmount, usable))
  const ids = bookings.map(({ id }) => id)
  return {
    ...depositWanted(bookings[0].perinfoname),
    amount: numFilter(usable),
    amountIs: '押金可用金额',
    button: `立即支付￥${numFilter(due)}`,
    cancel: '取消',
    pay: () => payIntoDeposit(due, ids),
  }
}

const reminders = [(account: DepositAccount) => owedDeposit(account.videoDepositBalance), waitingDeposit]

/** Looks after each answer about the linked units. Each of the two reminders is answered once at most. */
export function useDepositReminders(home: Home, units: () => readonly LinkedUnit[] | undefined) {
  /** Those that wait for their turn, or have had it. */
  const taken = new Set<(typeof reminders)[number]>()

  async function check() {
    await home.afterFirstLook()
    for (const reminderOf of reminders.filter((one) => !taken.has(one))) {
      async function find() {
        taken.add(reminderOf)
        const reminder = await home.own(depositAccount()).then(reminderOf, unnoticed)
        if (!reminder) taken.delete(reminderOf)
        return moneyQuestion(reminder)
      }
      void home.remind(find, () => {})
    }
  }

  watch(units, (linked) => linked?.some(wantsDeposit) && home.expect('money', check()), { immediate: true })
}

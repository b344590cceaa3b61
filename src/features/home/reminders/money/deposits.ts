import { watch } from 'vue'
import { numFilter, subtractMoney, yuan } from '@/core/format'
import type { LinkedUnit } from '@/core/server'
import { wantsDeposit } from '@/features/family/units'
import { useDuePayment } from '@/features/money/payment'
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
    button: `立即支付${yuan(due)}`,
    cancel: '取消',
    pay: () => payIntoDeposit(due, ids),
  }
}

type ReminderOf = (account: DepositAccount) => Reminder | undefined

/** The most urgent first. */
const reminders: ReminderOf[] = [
  ({ videoDepositBalance }) => owedDeposit(videoDepositBalance),
  waitingDeposit,
]

/** It may lie over home for hours, and be paid on another phone meanwhile. */
function askingAgain(reminderOf: ReminderOf): ReminderOf {
  const pay = useDuePayment(
    async () => reminderOf(await depositAccount()),
    (due) => due.pay(),
  )
  return (account) => {
    const reminder = reminderOf(account)
    return reminder && { ...reminder, pay }
  }
}

/** Looks after each answer about the linked units. Each of the two reminders is answered once at most. */
export function useDepositReminders(home: Home, units: () => readonly LinkedUnit[] | undefined) {
  let unanswered = reminders.map(askingAgain)
  /** One of them waits for its turn, or is shown. */
  let isAsking = false

  /** One at a time, so that whatever answers first, a booking never hides a debt. */
  function remind() {
    if (isAsking) return
    let asked: ReminderOf | undefined

    async function find() {
      isAsking = true
      const account = await home.own(depositAccount()).catch(unnoticed)
      asked = account && unanswered.find((reminderOf) => reminderOf(account))
      isAsking = Boolean(asked)
      return moneyQuestion(account && asked?.(account))
    }
    void home.remind(find, () => {
      unanswered = unanswered.filter((one) => one !== asked)
      isAsking = false
      remind()
    })
  }

  const check = () => home.afterFirstLook().then(remind)
  watch(units, (linked) => linked?.some(wantsDeposit) && home.expect('money', check()), { immediate: true })
}

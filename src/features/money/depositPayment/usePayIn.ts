import { shallowRef } from 'vue'
import { subtractMoney } from '@/core/format'
import { onLoad, onUnload, useSnapshot } from '@/core/pages'
import { type Row, store } from '@/core/store'
import { type PayMethod, useDuePayment, usePaymentInFlight } from '@/features/money/payment'
import { depositAccount, depositOf } from '@/features/money/wallet'
import { type DepositWish, depositOrders, priceOf } from './depositOrders'
import { type DepositPagesName, depositPages } from './depositPages'

const total = async () => (await depositAccount()).videoDepositBalance ?? 0

/** What is to be paid into the deposit, and its payment. */
export function usePayIn(kind: DepositPagesName) {
  const { status, wishOf } = depositPages[kind]
  const wish = shallowRef<DepositWish>()
  const { pay, held, ...payment } = usePaymentInFlight(depositOrders, {
    route: status,
    priceOf,
    wish: () => wish.value,
    onRefused: () => void renewShortfall().catch(() => {}),
  })

  /** From the status page it comes through the store. */
  const again = useSnapshot(() => store.depositOrder)
  let totalBefore: Promise<number | undefined>
  onLoad<{ payment?: Row }>(({ payment }) => {
    wish.value = wishOf(payment ?? again)
    totalBefore = total().catch(() => undefined)
  })
  // Not before: a phone that ends the app at once keeps no snapshot.
  onUnload(() => {
    store.depositOrder = {}
  })

  /** One of several bookings may be paid or have lapsed by now. The others are still to be paid, and home asks only once. */
  async function renewShortfall() {
    if (!wish.value || 'id' in wish.value || wish.value.appointIdList.length < 2) return
    const { due, bookings } = depositOf(await depositAccount(), [])
    if (bookings.length) wish.value = { amount: due, appointIdList: bookings }
  }

  /** A booking's deposit is taken once. Any other that has come in from another phone shows in the account alone. */
  async function findDue() {
    const due = wish.value
    if (!due || 'id' in due || due.appointIdList.length || held()?.stage === 'inFlight') return due
    const [before, now] = await Promise.all([totalBefore, total()])
    if (before !== undefined && subtractMoney(now, before) >= priceOf(due)) wish.value = undefined
    return wish.value
  }

  return { wish, ...payment, pay: useDuePayment(findDue, (due, method: PayMethod) => pay(due, method)) }
}

/*
 * Pays for a message that already has an order, either one that was sent or one that costs a fee
 * to read. The record is read whenever the page shows, and again later for as long as a payment is
 * on its way. A watcher on the record and on the payment's busy state leads to the success page
 * once the server calls it paid, while outcomes of an attempt made here go through `leaveWith`.
 */
import { computed, ref, watch } from 'vue'
import { closePages, onBackPress, onShow, useGoOn } from '@/core/pages'
import { useRecord } from '@/core/use'
import { askSurely, type PayMethod, useLookAgain, usePayment } from '@/features/money/payment'
import {
  isBeingPaid,
  isPaid,
  messageKindOf,
  messageKinds,
  openMessageHome,
  readUnpaid,
  useTimeToPay,
} from '../service'
import { forgetOrder, noteHeard } from './heard'
import { dueOf, readingFees, sentMessages } from './messageOrders'
import { leaveWith, showPaid } from './outcome'

export interface PlacedPayment {
  messageId: string
  /** For reading it. */
  isFee: boolean
  /** It has just been sent: from here people go on to the orders. */
  isNew: boolean
  /** People have chosen to pay later, and are told how long they can. */
  isPutOff: boolean
}

const patience = 3000

export function usePlacedPayment({ messageId, isFee, isNew, isPutOff }: PlacedPayment) {
  const loaded = useRecord(askSurely(() => readUnpaid(messageId), isBeingPaid))
  const message = loaded.record
  const kind = computed(() => messageKindOf(message.value?.messageMode) ?? messageKinds.letter)
  const due = computed(() => dueOf(message.value?.originalPrice, message.value?.couponPrice))

  const payment = usePayment(isFee ? readingFees : sentMessages, {
    async onOutcome(outcome) {
      if (await leaveWith(outcome)) return
      // The attempt is let go before the order is read anew, so that the page goes on from what
      // the server says.
      payment.letGo()
      await loaded.load()
    },
    onPaid: ({ code }) => forgetOrder(code),
  })
  function pay(method: PayMethod) {
    noteHeard(messageId)
    return payment.pay({ messageId, due: due.value ?? 0 }, method)
  }

  const goOn = useGoOn()
  const { lookLater } = useLookAgain(patience, look)
  async function look() {
    await loaded.load()
    // A look that has failed changes nothing that is watched.
    if (message.value && isBeingPaid(message.value)) lookLater()
  }
  onShow(look)
  // During an attempt `onOutcome` leads on, so this stays out of its way. Watching `busy` as well
  // makes it judge the record again when the attempt ends, even if the record is the same.
  watch([message, payment.busy], ([now, isPaying]) => {
    if (!now || isPaying) return
    if (isPaid(now)) void goOn(() => showPaid(messageId))
    else if (isBeingPaid(now)) lookLater()
  })

  const openOrders = () => openMessageHome('4-1')
  onBackPress(() => {
    if (isNew) void openOrders()
    return isNew
  })

  const tellsTime = ref(false)
  const { start, timeLeft } = useTimeToPay(() => closePages((route) => route === kind.value.payPage))
  // Only the first record starts the countdown; later looks replace the record and would start it
  // again. Without a remaining time it counts from 23:59:59.
  watch(
    message,
    (now) => {
      if (!isPutOff) return
      start(now?.remainTime ?? '23:59:59')
      tellsTime.value = true
    },
    { once: true },
  )

  return { loaded, message, kind, due, busy: payment.busy, pay, openOrders, tellsTime, timeLeft }
}

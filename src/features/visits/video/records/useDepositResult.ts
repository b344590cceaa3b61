import { computed, ref, watch } from 'vue'
import { onLoad, onShow } from '@/core/pages'
import { type AppointmentRecord, tellFailure } from '@/core/server'
import { latestOnly, useTimer } from '@/core/use'
import { awaitsDeposit, isWorthPaying } from '@/features/money/wallet'
import { type DepositTerms, unitDeposit, usableDeposit } from '../deposit/depositTerms'
import { kinds } from './kinds'
import { useBooking } from './useBooking'

const patience = 4000

/** A booking that has just been made and wants its deposit: what has become of it, and what is to be paid. */
export function useDepositResult() {
  const { loaded, booking, isCurrent, windows, secondsLeft } = useBooking(kinds.prison)
  const deposit = ref(0)
  const usable = ref<number>()
  const refundDays = ref<DepositTerms['refundDays']>()

  const outcome = computed(() => {
    const now = booking.value
    if (secondsLeft.value > 0) return 'waiting'
    if (!now || windows.isOver(now)) return 'unknown'
    if (['W', 'Y'].includes(now.status)) return 'submitted'
    return now.status === 'Q' && now.depositPayStatus === 'N' && !isWorthPaying(now) ? 'lapsed' : 'ended'
  })

  /** Nothing until the balance is known and the booking is known to be unpaid. */
  const terms = computed(() =>
    outcome.value === 'waiting' && isCurrent.value && usable.value !== undefined
      ? { usable: usable.value, deposit: deposit.value, refundDays: refundDays.value }
      : undefined,
  )

  const findBalance = latestOnly(usableDeposit, (found) => {
    usable.value = found
  })
  /** The answers keep people waiting, and they may ask again. */
  const isSlow = ref(false)
  const timer = useTimer()

  async function askBalance() {
    usable.value = undefined
    isSlow.value = false
    timer.after(patience, () => {
      isSlow.value = true
    })
    await findBalance().catch((failure) => {
      // The whole deposit is asked for then, which is never too little.
      usable.value = 0
      if (outcome.value === 'waiting') tellFailure(failure, '押金信息查询失败，请稍后重试')
    })
  }

  watch(
    () => booking.value?.syoufk,
    async (syoufk) => {
      try {
        if (syoufk) refundDays.value = (await unitDeposit(syoufk)).refundDays
      } catch (failure) {
        console.warn('It is not known how the unit refunds deposits', failure)
      }
    },
  )

  onLoad<{ payment?: AppointmentRecord }>(({ payment }) => {
    deposit.value = payment?.depositAmount ?? 0
    // The time to pay is shown at once, even when the network fails now.
    if (payment?.cretime && awaitsDeposit(payment)) booking.value = payment
    return loaded.load(payment?.id ?? '')
  })
  onShow(askBalance)

  const askAgain = () => Promise.all([loaded.retry(), askBalance()])

  return { loaded, booking, outcome, secondsLeft, terms, isSlow, askAgain }
}

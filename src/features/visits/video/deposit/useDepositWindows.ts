import { ref, watch } from 'vue'
import { type AppointmentRecord, serverNow } from '@/core/server'
import { useTimer } from '@/core/use'
import { awaitsDeposit, depositSecondsLeft } from '@/features/money/wallet'
import type { RecordKind } from '../records/recordKind'

/** Counts down, by the server's clock, while one of the bookings waits for its deposit. */
export function useDepositWindows(
  { hasDepositWindow }: RecordKind,
  bookings: () => readonly AppointmentRecord[],
) {
  const now = ref(serverNow())
  const timer = useTimer()
  const tick = () => {
    now.value = serverNow()
  }

  const awaits = (booking: AppointmentRecord) => hasDepositWindow && awaitsDeposit(booking)

  /** 0 for a booking that cannot be paid: its time is over, or it never had to wait. */
  const secondsLeft = (booking: AppointmentRecord) =>
    awaits(booking) ? Math.max(0, depositSecondsLeft(booking.cretime, now.value)) : 0

  /** It was not paid in time, so it counts as cancelled. */
  const isOver = (booking: AppointmentRecord) => awaits(booking) && secondsLeft(booking) === 0

  // The reply that brings bookings may also have set the clock right.
  watch(bookings, tick, { flush: 'sync' })
  watch(
    () => bookings().some((booking) => secondsLeft(booking) > 0),
    (isRunning) => {
      if (isRunning) timer.every(1000, tick)
      else timer.stop()
    },
    { immediate: true },
  )

  return { awaits, secondsLeft, isOver }
}

export type DepositWindows = ReturnType<typeof useDepositWindows>

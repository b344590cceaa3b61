import { computed, shallowRef, watch } from 'vue'
import type { LoadingOptions } from '@/core/notices'
import { onHide, onShow, useInSight } from '@/core/pages'
import type { AppointmentRecord } from '@/core/server'
import { useRecord, useTimer } from '@/core/use'
import { useDepositWindows } from '../deposit/useDepositWindows'
import type { RecordKind } from './recordKind'

/** One booking. While it waits for its deposit, the server is asked again whenever that may have changed. */
export function useBooking(kind: RecordKind, waiting?: LoadingOptions) {
  async function read(id: string) {
    const booking = await kind.read(id)
    if (!booking) throw { message: '未查询到该预约' }
    return booking
  }
  const loaded = useRecord(read, { otherwise: '查询预约详情失败', waiting })
  const booking = loaded.record
  const windows = useDepositWindows(kind, () => (booking.value ? [booking.value] : []))
  const secondsLeft = computed(() => (booking.value ? windows.secondsLeft(booking.value) : 0))

  /** As it was before people came back, from paying perhaps; nobody should pay twice. */
  const outdated = shallowRef<AppointmentRecord>()
  const isCurrent = computed(() => loaded.state.value === 'ready' && booking.value !== outdated.value)
  let wasAway = false
  onHide(() => {
    wasAway = true
  })
  onShow(() => {
    if (!wasAway || !booking.value || !windows.awaits(booking.value)) return
    outdated.value = booking.value
    return loaded.retry()
  })

  const timer = useTimer()
  const isInSight = useInSight()
  /** Milliseconds until the server is asked again whether it has cancelled what was not paid in time. */
  let patience = 1500
  // Each answer is a new record, so it goes on until the server has settled it or cannot be reached.
  watch(
    () => booking.value && windows.isOver(booking.value) && booking.value,
    (unsettled) => {
      if (!unsettled) return
      timer.after(patience, () => isInSight() && loaded.retry())
      patience *= 2
    },
  )

  return { loaded, booking, isCurrent, windows, secondsLeft }
}

/*
 * Runs the detail of one booking: loads it by the id in the page's query, counts down its deposit
 * and cancels it on request. After a successful cancel the record is replaced on the spot, the
 * list hears of it through the `update` event, and the server is asked again. Leaving the page
 * emits `update` too, with the status shown last.
 */
import { computed, ref } from 'vue'
import { events } from '@/core/events'
import { showToast, whileSending } from '@/core/notices'
import { onLoad, onUnload, useGoOn, useInSight } from '@/core/pages'
import type { AppointmentRecord } from '@/core/server'
import { useAction } from '@/core/use'
import { ask, inform } from '@/ui'
import { cancelBooking } from './cancelBooking'
import type { RecordKind } from './recordKind'
import { useBooking } from './useBooking'

declare module '@/core/events' {
  interface AppEvents {
    /** A booking was cancelled, or its detail was left, in this state. */
    update: { state: string }
  }
}

export function useBookingDetail(kind: RecordKind) {
  const { loaded, booking, windows, secondsLeft } = useBooking(kind, {})
  // A deposit window that has run out shows as cancelled at once, even while the loaded record
  // still says otherwise.
  const status = computed(() =>
    booking.value && windows.isOver(booking.value) ? 'Q' : (booking.value?.status ?? ''),
  )
  const canCancel = computed(() => kind.canCancel(status.value, booking.value?.isExpired))
  /** A cancel has succeeded on this page. */
  const isCancelled = ref(false)
  const goOn = useGoOn()
  const isInSight = useInSight()

  const { run: cancel, busy } = useAction(async (before: AppointmentRecord) => {
    const { question } = kind.cancelling
    if (question && !(await ask({ msg: question, cancelLabel: '否', successLabel: '是' }))) return
    const outcome = await whileSending(() => cancelBooking(kind, before.id))
    if (!outcome) return
    if (isInSight()) showToast(outcome.text)
    else inform(`${before.perinfoname} ${before.appointdate?.slice(0, 16) ?? ''}\n${outcome.text}`)
    if (outcome.is === 'done') {
      isCancelled.value = true
      booking.value = { ...before, status: 'Q' }
      // The list heeds only the first `update` after it was shown, so this has to precede the one
      // on leaving. With `keepsTab` a booking cancelled from 'W' leaves the list on 'W', otherwise
      // it moves to 'Q'.
      events.emit('update', { state: kind.cancelling.keepsTab ? before.status : 'Q' })
    }
    // Where the line is down, a second failure would only cover what has just been said.
    if (outcome.is !== 'unclear') void goOn(loaded.retry)
  })

  onLoad((query) => loaded.load(query[kind.idName] ?? ''))
  onUnload(() => events.emit('update', { state: status.value }))

  return { loaded, windows, secondsLeft, status, canCancel, isCancelled, cancel, busy }
}

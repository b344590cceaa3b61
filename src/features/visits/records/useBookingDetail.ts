import { computed, ref } from 'vue'
import { events } from '@/core/events'
import { showToast, whileSending } from '@/core/notices'
import { onLoad, onShow, onUnload } from '@/core/pages'
import { messageOf } from '@/core/server'
import { useAction } from '@/core/use'
import { ask } from '@/ui'
import { awaitsDeposit } from '../depositWindow'
import type { RecordKind } from './kinds'
import { useBooking } from './useBooking'

declare module '@/core/events' {
  interface AppEvents {
    /** A booking was cancelled, or its detail was left, in this state. */
    update: { state: string }
  }
}

export function useBookingDetail(kind: RecordKind) {
  const { booking, failed, windows, look, load } = useBooking(kind)
  const secondsLeft = computed(() => (booking.value ? windows.secondsLeft(booking.value) : 0))
  const status = computed(() =>
    booking.value && windows.isOver(booking.value) ? 'Q' : (booking.value?.status ?? ''),
  )
  const canCancel = computed(() => kind.canCancel(status.value, booking.value?.isExpired))
  /** A cancel has succeeded on this page. */
  const isCancelled = ref(false)

  async function send(id: string) {
    let reason = ''
    const isAccepted = await kind.cancel(id).then(
      () => true,
      (failure) => {
        reason = messageOf(failure, '')
        return false
      },
    )
    const isKnown = await look()
    // The request may have arrived while its answer got lost: then only the booking itself can tell.
    if (isAccepted || (isKnown && booking.value?.status === 'Q')) return true
    if (isKnown) showToast([reason, '取消预约失败'].filter(Boolean).join(','))
    else showToast('网络连接失败，请稍后查看预约是否已取消')
    return false
  }

  const { run: cancel, busy } = useAction(async () => {
    const before = booking.value
    if (!before) return
    if (!(await ask({ msg: '是否确定取消预约?', cancelLabel: '否', successLabel: '是' }))) return
    const isDone = await whileSending(() => send(before.id))
    if (!isDone) return
    isCancelled.value = true
    if (booking.value === before) booking.value = { ...before, status: 'Q' }
    events.emit('update', { state: before.status })
    showToast('取消预约成功!')
  })

  onLoad(({ recordId }) => load(recordId))
  // It may have been paid meanwhile, and nobody should pay twice.
  onShow(() => {
    if (booking.value && awaitsDeposit(booking.value)) void look()
  })
  onUnload(() => events.emit('update', { state: status.value }))

  return { booking, failed, windows, secondsLeft, status, canCancel, isCancelled, cancel, busy, load }
}

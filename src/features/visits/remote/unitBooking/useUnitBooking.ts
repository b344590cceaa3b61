import { computed, ref } from 'vue'
import { events } from '@/core/events'
import { orElse, showToast, whileLoading } from '@/core/notices'
import { goBack, onLoad, useGoOn, useIsVouched } from '@/core/pages'
import { isRefusal, isRefusedByCode, tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { useAction, useRecord } from '@/core/use'
import { askToCancel } from '@/features/visits/booking'
import { enterMeeting, initMeeting } from '@/platform/meetingPlugin'
import { ask, useRecordChange } from '@/ui'
import { trustedServer } from '../unitServer'
import { recordedMeeting, type UnitBookingKind, unitBookingKinds } from './unitBookingKinds'
import { unitBookingsAt, usualReasons } from './unitBookings'

type Asked = Partial<Record<'id' | 'meeting_type' | 'to_url', string>>

async function bookingAt(server: string, kind: UnitBookingKind, id: string) {
  const unit = unitBookingsAt(server, kind)
  const booking = await unit.read(id)
  return booking && { kind, unit, booking, id: booking.id || booking.reservationid || id }
}
type Found = NonNullable<Awaited<ReturnType<typeof bookingAt>>>

/** The look-up of what is gone is refused; a `code` alone may mean any other trouble. */
const isGone = (failure: unknown) => isRefusal(failure) && !isRefusedByCode(failure)

async function pushedBooking({ id, meeting_type = '', to_url }: Asked) {
  const kind = unitBookingKinds.get(meeting_type)
  return id && kind && to_url ? bookingAt(await trustedServer(to_url), kind, id) : undefined
}

/** The records tell at which server; a link, which may name any, means the one where a meeting was booked last. */
async function recordedBooking({ id, to_url }: Asked, isVouched: boolean) {
  const server = (isVouched && to_url) || store.long_meeting_url
  if (!id || !server) return undefined
  const found = await bookingAt(server, recordedMeeting, id)
  // Its own record may name another one, by which it cannot be cancelled.
  return found && { ...found, id }
}

/** A booking at a unit's own server: one of the family's records, or one that a push has named. */
export function useUnitBooking(isRecorded = false) {
  const isVouched = useIsVouched()
  const find = (asked: Asked) => (isRecorded ? recordedBooking(asked, isVouched) : pushedBooking(asked))
  const loaded = useRecord(find, { otherwise: isRecorded ? '网络异常，请稍后重试' : '操作失败' })
  onLoad(loaded.load)
  const goOn = useGoOn()
  const changeBooking = useRecordChange()

  const reasons = ref<string[]>([])
  const isCancelling = ref(false)
  onLoad(async () => {
    if (isRecorded) return
    const usual = await usualReasons().catch(() => [])
    if (!reasons.value.length) reasons.value = usual
  })

  const { run: offerReasons } = useAction(async ({ unit }: Found) => {
    try {
      if (!reasons.value.length) reasons.value = await whileLoading(unit.reasons)
      isCancelling.value = true
    } catch (failure) {
      tellFailure(failure, '获取取消原因失败')
    }
  })

  const { run: cancel, busy } = useAction(async (reason?: string) => {
    const found = loaded.record.value
    if (!found) return
    const { unit, id, booking } = found
    const change = {
      name: booking.perinfoname,
      done: '取消成功',
      async send() {
        change.done = (await unit.cancel(id, reason)) || change.done
      },
      isDone: async () => (await unit.read(id))?.status === 'Q',
      failed: '取消失败',
      unclear: '网络连接失败，请稍后查看预约是否已取消',
    }
    const outcome = await changeBooking(change)
    if (outcome === 'unclear') return
    isCancelling.value = false
    if (outcome === 'refused') {
      return goOn(() => {
        // It may stand in another way, and where that cannot be read, the failure must not cover the reason.
        loaded.clear()
        return loaded.retry()
      })
    }
    loaded.record.value = { ...found, booking: { ...booking, status: 'Q' } }
    events.emit('refreshRecordList')
  })

  const { run: remove } = useAction(async ({ unit, id, booking }: Found) => {
    const question = { title: '确认删除订单', msg: '删除订单将无法恢复，确认要删除吗？' }
    if (!isRecorded && !(await ask(question))) return
    const outcome = await changeBooking({
      name: booking.perinfoname,
      send: () => unit.remove(id),
      isDone: () => unit.read(id).then((left) => !left, isGone),
      done: '删除成功',
      failed: '删除失败',
      unclear: '网络连接失败，请稍后查看是否已删除',
    })
    if (outcome !== 'done') return
    events.emit('refreshRecordList')
    await goOn(() => goBack())
  })

  const { run: answer } = useAction(async ({ unit, booking }: Found) => {
    const { reservationid = '', confid: meetingId = '', confpsw: meetingPwd = '' } = booking
    try {
      const account = await whileLoading(() => unit.account(reservationid), { mask: false })
      // A sign-in may be refused because there is one already; entering the room shows whether it holds.
      await whileLoading(() => initMeeting(account), { mask: false }).catch(orElse(undefined))
    } catch (failure) {
      return tellFailure(failure, '获取会见信息失败')
    }
    const room = { callId: '', meetingId, meetingPwd, flag: '0' }
    const enter = () => enterMeeting(room, ({ msg }) => msg === 'fail' && showToast('进入会议失败'))
    await goOn(() => whileLoading(enter, { title: '正在接通...', mask: false }))
  })

  const taps = {
    cancel: async (found: Found) => {
      if (!isRecorded) return offerReasons(found)
      if (await askToCancel()) await cancel()
    },
    remove,
    answer,
  }

  /** The one thing that can be done with it as it stands. */
  const button = computed(() => {
    const found = loaded.record.value
    const offered = found?.kind.buttons[found.booking.status]
    if (!offered || (offered.does === 'answer' && !found.booking.confid)) return undefined
    const { text, does } = offered
    return { text, isSoft: does !== 'answer', disabled: busy.value, tap: () => taps[does](found) }
  })

  return { loaded, button, reasons, isCancelling, cancel, busy }
}

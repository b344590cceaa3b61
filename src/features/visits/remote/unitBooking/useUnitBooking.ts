import { computed, ref } from 'vue'
import { events } from '@/core/events'
import { orElse, showToast, whileLoading, whileSending } from '@/core/notices'
import { goBack, onLoad, useGoOn } from '@/core/pages'
import { isRefusal, messageOf, tellFailure } from '@/core/server'
import { useAction, useRecord } from '@/core/use'
import { enterMeeting, initMeeting } from '@/platform/meetingPlugin'
import { ask, useTell } from '@/ui'
import { trustedServer } from '../unitServer'
import { reservationKinds } from './kinds'
import { reservationsAt, usualReasons } from './reservations'

type Asked = Partial<Record<'id' | 'meeting_type' | 'to_url', string>>

async function findBooking({ id, meeting_type = '', to_url }: Asked) {
  const kind = reservationKinds.get(meeting_type)
  if (!id || !kind || !to_url) return undefined
  const unit = reservationsAt(await trustedServer(to_url), kind)
  const booking = await unit.read(id)
  return booking && { kind, unit, booking, id: booking.id || booking.reservationid || id }
}
type Found = NonNullable<Awaited<ReturnType<typeof findBooking>>>

/** A booking at a unit's own server, which a push has named. */
export function useUnitBooking() {
  const loaded = useRecord(findBooking, { otherwise: '操作失败' })
  onLoad(loaded.load)
  const goOn = useGoOn()
  const tell = useTell()

  const reasons = ref<string[]>([])
  const isCancelling = ref(false)
  onLoad(async () => {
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

  const { run: cancel, busy } = useAction(async (reason: string) => {
    const { unit, id } = loaded.record.value ?? {}
    if (!unit || !id) return
    try {
      // The request may have arrived while its answer got lost: only the booking can tell.
      const orLookUp = async (failure: unknown) => {
        if (isRefusal(failure) || (await unit.read(id))?.status !== 'Q') throw failure
        return '取消成功'
      }
      const news = await whileSending(() => unit.cancel(id, reason).catch(orLookUp))
      isCancelling.value = false
      events.emit('refreshRecordList')
      if (news) tell(news)
      void goOn(loaded.retry)
    } catch (failure) {
      tell(messageOf(failure, '网络连接失败，请稍后查看预约是否已取消'))
    }
  })

  const { run: remove } = useAction(async ({ unit, id }: Found) => {
    if (!(await ask({ title: '确认删除订单', msg: '删除订单将无法恢复，确认要删除吗？' }))) return
    try {
      // What is gone is not shown any more, or its look-up is refused.
      const mayBeThere = () => unit.read(id).then(Boolean, (failure) => !isRefusal(failure))
      const orLookUp = async (failure: unknown) => {
        if (isRefusal(failure) || (await mayBeThere())) throw failure
      }
      await whileSending(() => unit.remove(id).catch(orLookUp))
    } catch (failure) {
      return tellFailure(failure, isRefusal(failure) ? '删除失败' : '网络连接失败，请稍后查看是否已删除')
    }
    events.emit('refreshRecordList')
    await goOn(() => goBack().then(() => showToast('删除成功')))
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
    await goOn(() => enterMeeting(room, ({ msg }) => msg === 'fail' && showToast('进入会议失败')))
  })

  /** The one thing that can be done with it as it stands. */
  const button = computed(() => {
    const found = loaded.record.value
    if (!found) return undefined
    const { kind, booking } = found
    const { status, confid } = booking
    if (kind.canCancel && ['W', 'F'].includes(status))
      return { text: '取消预约', tap: () => offerReasons(found) }
    if (!kind.isAtPrison && status === 'A' && confid) return { text: '接听', tap: () => answer(found) }
    return status === 'E' ? { text: '删除预约', tap: () => remove(found) } : undefined
  })

  return { loaded, button, reasons, isCancelling, cancel, busy }
}

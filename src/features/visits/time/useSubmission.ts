import { computed, type Ref, ref, shallowRef } from 'vue'
import { showToast, whileLoading } from '@/core/notices'
import { onBackPress, replacePage, useGoOn } from '@/core/pages'
import { type AppointmentRecord, tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { ask } from '@/ui'
import { type FlowName, flows } from '../flows'
import type { BookingWish } from '../flows/flow'
import type { Place } from '../records/kinds'
import { stateName } from '../records/states'
import { forgetSent, giveUp, isAnswer, keepSent, lastSent, type Sent, trace } from './sentBooking'
import { type Choice, startOf } from './slotTable'

const wishOf = (choice: Choice): BookingWish => ({
  syoufk: store.syoufk,
  percode: store.selectPerinfo.code ?? '',
  note: '',
  perinfoname: store.selectPerinfo.name ?? '',
  appointdate: startOf(choice),
  creuser: store.familyinfo.id ?? '',
  family: store.selectfamilyInfo,
  followman: store.selectfollowman,
})

/** Sends a booking once, and finds out what became of it when the answer does not arrive. */
export function useSubmission(kind: FlowName, choice: Readonly<Ref<Choice>>, refresh: () => Promise<void>) {
  const isConfirming = ref(false)
  const last = lastSent()
  /** Nobody knows yet whether this one was made: nothing else can be sent until that is clear. */
  const unclear = shallowRef(last?.isLost ? undefined : last)
  const goOn = useGoOn()

  /** In place of this page, so that nobody comes back to a booking that is made. */
  function leaveFor(place: Place) {
    isConfirming.value = false
    return goOn(() => replacePage(...place))
  }

  function stay() {
    isConfirming.value = false
    return whileLoading(refresh)
  }

  async function submit() {
    // Another window may have sent one, or one that was given up may have arrived after all.
    const earlier = lastSent()
    if (earlier && !(await isMissing(earlier))) return

    const wish = wishOf(choice.value)
    const sent = keepSent(kind, wish)
    let booking: AppointmentRecord | undefined
    try {
      booking = await whileLoading(() => flows[kind].book(wish))
    } catch (failure) {
      if (!isAnswer(failure)) return findOut(sent)
      forgetSent()
      await stay()
      return tellFailure(failure, '预约失败,请选择其他时间')
    }
    if (!booking?.id) return findOut(sent)
    forgetSent()
    await leaveFor(flows[kind].resultOf(booking))
  }

  async function findOut(sent: Sent) {
    isConfirming.value = false
    unclear.value = sent
    if (!(await isMissing(sent))) return
    giveUp(sent)
    await stay()
    await ask({ msg: '网络中断，预约没有提交成功，请重新提交', cancelLabel: null, successLabel: '我知道了' })
  }

  /** Looks for a booking in the records. When it is there, or nobody can tell, the family hears so. */
  async function isMissing(sent: Sent) {
    let booking: AppointmentRecord | undefined
    try {
      booking = await whileLoading(() => trace(sent), { title: '正在确认预约结果' })
    } catch (failure) {
      isConfirming.value = false
      unclear.value = sent
      tellFailure(failure, '网络连接失败，请检查网络状态')
      return false
    }
    unclear.value = undefined
    if (!booking) return true
    forgetSent()
    await tell(sent, booking)
    return false
  }

  async function tell({ kind, percode, perinfoname, appointdate }: Sent, booking: AppointmentRecord) {
    isConfirming.value = false
    const { records, resultOf } = flows[kind]
    const outcome = booking.status === 'W' ? '已提交成功' : stateName(booking.status)
    const text = `${perinfoname} ${appointdate}的预约${outcome}`
    const wish = wishOf(choice.value)
    if (percode === wish.percode && appointdate === wish.appointdate) {
      showToast(text, { duration: 4000, position: 'top' })
      await leaveFor(resultOf(booking))
    } else if (await ask({ msg: text, cancelLabel: '再约一次', successLabel: '查看预约' })) {
      await leaveFor(records.detailOf(booking.id))
    } else await stay()
  }

  const { run, busy } = useAction((act: () => Promise<void>) => act())
  onBackPress(() => busy.value)

  return {
    isConfirming,
    isUnclear: computed(() => Boolean(unclear.value)),
    busy,
    submit: () => run(submit),
    findOut: () => run(async () => unclear.value && findOut(unclear.value)),
  }
}

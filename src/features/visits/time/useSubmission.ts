import { ref } from 'vue'
import { showToast, whileLoading } from '@/core/notices'
import { onBackPress, openPage, replacePage, topRoute } from '@/core/pages'
import { type AppointmentRecord, messageOf } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import type { BookingWish, VisitFlow } from '../flows/flow'
import { isAnswer, openBooking, send, trace } from './sentBooking'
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
export function useSubmission(flow: VisitFlow, refresh: () => Promise<void>) {
  const isConfirming = ref(false)
  /** Nobody knows yet whether the last booking was made: nothing can be sent until that is clear. */
  const isUnclear = ref(Boolean(openBooking()))

  async function arrive(booking: AppointmentRecord) {
    isConfirming.value = false
    const { route, query } = flow.resultOf(booking)
    // In place of this page, so that nobody comes back to a booking that is made; unless a call has come in over it.
    await (topRoute() === flow.pages.time ? replacePage : openPage)(route, query)
  }

  async function turnDown(message: string) {
    isConfirming.value = false
    await whileLoading(refresh)
    showToast(message)
  }

  async function submit(choice: Choice) {
    let booking: AppointmentRecord
    try {
      booking = await whileLoading(() => send(flow, wishOf(choice)))
    } catch (failure) {
      return isAnswer(failure) ? turnDown(messageOf(failure, '预约失败,请选择其他时间')) : findOut()
    }
    await arrive(booking)
  }

  async function findOut() {
    const sent = openBooking()
    if (!sent) return
    isConfirming.value = false
    isUnclear.value = true
    let booking: AppointmentRecord | undefined
    try {
      booking = await whileLoading(() => trace(flow, sent), { title: '正在确认预约结果' })
    } catch (failure) {
      return showToast(messageOf(failure, '网络连接失败，请检查网络状态'))
    }
    isUnclear.value = false
    if (!booking) return turnDown('网络中断，预约没有提交成功，请重新提交')
    showToast(`${sent.wish.perinfoname} ${sent.wish.appointdate}的预约已提交成功`, {
      duration: 4000,
      position: 'top',
    })
    await arrive(booking)
  }

  const { run, busy } = useAction((act: () => Promise<void>) => act())
  onBackPress(() => busy.value)

  return {
    isConfirming,
    isUnclear,
    busy,
    submit: (choice: Choice) => run(() => submit(choice)),
    findOut: () => run(findOut),
  }
}

import { type Ref, ref, watch } from 'vue'
import { showToast } from '@/core/notices'
import { openPage, replacePage } from '@/core/pages'
import type { AppointmentRecord } from '@/core/server'
import { store } from '@/core/store'
import { announce, ask, useSending } from '@/ui'
import { type FlowName, flows } from '../flows'
import { stateName } from '../records/states'
import { bookingSending, type FlowWish } from './sentBooking'
import { type Choice, startOf } from './slotTable'

const wishOf = (kind: FlowName, choice: Choice): FlowWish => ({
  kind,
  syoufk: store.syoufk,
  percode: store.selectPerinfo.code ?? '',
  note: '',
  perinfoname: store.selectPerinfo.name ?? '',
  appointdate: startOf(choice),
  creuser: store.familyinfo.id ?? '',
  family: store.selectfamilyInfo,
  followman: store.selectfollowman,
})

const describe = ({ status }: AppointmentRecord, { perinfoname, appointdate }: FlowWish) =>
  `${perinfoname} ${appointdate}的预约${status === 'W' ? '已提交成功' : stateName(status)}`

async function offerToCancel(extra: AppointmentRecord, sent: FlowWish) {
  const { records } = flows[sent.kind]
  if (!records.canCancel(extra.status, extra.isExpired)) return
  const msg = `之前中断的预约（${sent.perinfoname} ${sent.appointdate}）也已提交成功，多了一条预约。是否取消多出的这一条？`
  if (!(await announce({ msg, cancelLabel: '都保留', successLabel: '取消这一条' }))) return
  try {
    await records.cancel(extra.id)
    showToast('取消预约成功!')
  } catch {
    // Its own page knows whether it still stands, and can try again.
    const failed = { msg: '多出的预约可能还没有取消', cancelLabel: '我知道了', successLabel: '查看预约' }
    if (await announce(failed)) await openPage(...records.detailOf(extra.id))
  }
}

/** Sends a booking once, and leads on to what became of it. */
export function useBookingSubmission(
  kind: FlowName,
  choice: Readonly<Ref<Choice>>,
  refresh: () => Promise<void>,
) {
  const isConfirming = ref(false)

  function stay() {
    isConfirming.value = false
    return refresh()
  }

  const { submit, findOut, busy, isUnclear, isSearching } = useSending(bookingSending, {
    what: '预约',
    otherwise: '预约失败,请选择其他时间',
    describe,
    show: ({ id }, sent) => openPage(...flows[sent.kind].records.detailOf(id)),
    onNotMade: stay,
    onExtra: offerToCancel,

    // In place of this page, so that nobody comes back to a booking that is made.
    async onMade(booking, sent, wasAnswered) {
      isConfirming.value = false
      const { records, resultOf } = flows[sent.kind]
      const text = describe(booking, sent)
      const wish = wishOf(kind, choice.value)
      if (wasAnswered || (sent.percode === wish.percode && sent.appointdate === wish.appointdate)) {
        if (!wasAnswered) showToast(text, { duration: 4000, position: 'top' })
        await replacePage(...resultOf(booking))
      } else if (await ask({ msg: text, cancelLabel: '再约一次', successLabel: '查看预约' })) {
        await replacePage(...records.detailOf(booking.id))
      } else await stay()
    },
  })
  watch([isSearching, isUnclear], () => {
    isConfirming.value = false
  })

  return { isConfirming, isUnclear, busy, findOut, submit: () => submit(wishOf(kind, choice.value)) }
}

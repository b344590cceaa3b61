/*
 * Lists the inmates bound to the account's phone and starts a booking for the one chosen. A row
 * must pass its own limits and then the check that its unit is taking bookings, before the inmate
 * is kept and the family page opens.
 */
import { showToast, whileLoading } from '@/core/notices'
import { openPage, useGoOn } from '@/core/pages'
import { api } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import type { InmateRow, VisitFlow } from '../flows/flow'
import { isTakingBookings } from '../flows/openTime'
import { keepInmate } from '../inmate/keepInmate'
import { useRows } from '../useRows'

/** An inmate at any unit, and whether they can be booked this month. */
interface QuickRow extends InmateRow {
  perinfo: InmateRow['perinfo'] & { ouname?: string; available_times?: number }
  /** Set for somebody who cannot be booked; `tips` says why. */
  showTips?: unknown
  tips?: string
}

export function useQuickBooking(flow: VisitFlow) {
  const { rows, state, load } = useRows(async () => {
    const phone = store.familyinfo.phone ?? ''
    const { result } = await api.familyphone.get_user_bind_syou_list<QuickRow[]>({ phone })
    return result ?? []
  }, '获取绑定亲情电话单位失败')

  const goOn = useGoOn()
  const { run: book } = useAction(async (row: QuickRow) => {
    const { syoufk = '', available_times } = row.perinfo
    if (row.showTips) return showToast(row.tips || '该单位当前不可预约')
    // A count of 0 or '0' stops here. A missing count becomes NaN, which is not 0, so the booking
    // goes on.
    if (Number(available_times) === 0) return showToast('本月剩余预约次数不足')
    store.syoufk = syoufk
    if (!(await whileLoading(() => isTakingBookings(syoufk)))) return
    // The inmate is kept right before the family page opens, so a row that was turned away leaves
    // no inmate behind.
    await goOn(() => {
      keepInmate(row)
      return openPage(flow.pages.family)
    })
  })

  return { rows, state, load, book }
}

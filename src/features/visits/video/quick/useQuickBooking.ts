import { watch } from 'vue'
import { showToast } from '@/core/notices'
import { onShow, openPage, useGoOn } from '@/core/pages'
import { api, serverMonth } from '@/core/server'
import { store } from '@/core/store'
import { onNewDay, useAction, useRecord } from '@/core/use'
import { passes, useSending } from '@/ui'
import type { InmateRow, VisitFlow } from '../flows/flow'
import { closedFor } from '../flows/openTime'
import { keepInmate } from '../inmate/keepInmate'
import { bookingNews } from '../time/bookingNews'
import { bookingSending } from '../time/sentBooking'
import { findWay } from './findWay'

/** An inmate at any unit, and whether they can be booked this month. */
interface QuickRow extends InmateRow {
  perinfo: InmateRow['perinfo'] & { ouname?: string; available_times?: number }
  /** Set for somebody who cannot be booked; `tips` says why. */
  showTips?: unknown
  tips?: string
}

export function useQuickBooking(flow: VisitFlow) {
  /** For which the bookings that are left were told. */
  let month = ''
  const inmates = useRecord(
    async () => {
      const phone = store.familyinfo.phone ?? ''
      const { result } = await api.familyphone.get_user_bind_syou_list<QuickRow[]>({ phone })
      month = serverMonth()
      return result ?? []
    },
    { otherwise: '获取绑定亲情电话单位失败', waiting: {} },
  )
  // A booking that is unclear may have been the month's last, and nobody would then get to the page that asks about it.
  const sending = bookingSending(flow.records)
  const { findOut } = useSending(sending, { ...bookingNews(flow.records), onNotMade: inmates.retry })
  // People come back with a unit when there was nobody to choose, or after a night with another month's visits.
  const renew = () => (inmates.record.value?.length && month === serverMonth() ? undefined : inmates.load())
  onShow(renew)
  onNewDay(renew)

  const way = useRecord(findWay)
  watch(inmates.record, (rows) => rows?.length === 0 && way.load())

  const goOn = useGoOn()
  const { run: book } = useAction(async (row: QuickRow) => {
    if (sending.unclear()) return findOut()
    const { syoufk = '', available_times } = row.perinfo
    if (row.showTips) return showToast(row.tips || '该单位当前不可预约')
    if (String(available_times) === '0') return showToast('本月剩余预约次数不足')
    store.syoufk = syoufk
    if (!(await passes(() => closedFor(syoufk), '网络连接失败'))) return
    await goOn(() => {
      keepInmate(flow, syoufk, row)
      return openPage(flow.pages.family)
    })
  })

  return { inmates, way, book }
}

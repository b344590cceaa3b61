import { ref, watch } from 'vue'
import { events } from '@/core/events'
import { onLoad, onPullDownRefresh, onReachBottom, onShow, openPage, useInSight } from '@/core/pages'
import { type AppointmentRecord, tellFailure } from '@/core/server'
import { latestOnly, usePagedList } from '@/core/use'
import { useDepositWindows } from '../deposit/useDepositWindows'
import type { RecordKind } from './recordKind'
import { isStatus, type Status } from './states'

/** The bookings of one state, counted down where they wait for a deposit. */
export function useBookingList(kind: RecordKind) {
  const status = ref<Status>('W')
  const isInSight = useInSight()
  let newest = 0
  const list = usePagedList(async (page) => {
    const own = ++newest
    const wasInSight = isInSight()
    try {
      return await kind.find(status.value, page)
    } catch (failure) {
      if (own === newest && wasInSight) tellFailure(failure, '查询失败', { givesWay: true })
      throw failure
    }
  })
  const { rows } = list
  // A pull-down that hangs ends with the next tap on a tab.
  const refresh = latestOnly(list.refresh, () => {})

  const windows = useDepositWindows(kind, () => rows.value)
  watch(
    () => rows.value.some(windows.isOver),
    (isAnyOver) => {
      if (isAnyOver) rows.value = rows.value.filter((booking) => !windows.isOver(booking))
    },
  )

  function choose(chosen: Status) {
    status.value = chosen
    rows.value = []
    return refresh()
  }

  const open = ({ id }: AppointmentRecord) => openPage(...kind.detailOf(id))

  // A detail tells first what it did and then, when it is left, how the booking stands: the first word counts.
  let listens = false
  events.on('update', ({ state }) => {
    if (!listens) return
    listens = false
    void choose(isStatus(state) ? state : status.value)
  })

  if (!kind.isRenewed) onLoad(() => refresh())
  onShow(() => {
    listens = true
    if (kind.isRenewed || rows.value.some(windows.awaits)) void refresh()
  })
  onPullDownRefresh(refresh)
  onReachBottom(list.more)

  return { status, list, windows, refresh, choose, open }
}

import { ref, watch } from 'vue'
import { events } from '@/core/events'
import { onLoad, onPullDownRefresh, onReachBottom, onShow, openPage } from '@/core/pages'
import { type AppointmentRecord, tellFailure } from '@/core/server'
import { usePagedList } from '@/core/use'
import { useDepositWindows } from '../deposit/useDepositWindows'
import { awaitsDeposit } from '../depositWindow'
import type { RecordKind } from './kinds'
import { isStatus, type Status } from './states'

/** The bookings of one state, counted down where they wait for a deposit. */
export function useBookingList(kind: RecordKind) {
  const status = ref<Status>('W')
  const list = usePagedList(async (page) => {
    try {
      return await kind.find(status.value, page)
    } catch (failure) {
      tellFailure(failure, '查询失败')
      throw failure
    }
  })
  const { rows, refresh } = list

  const windows = useDepositWindows(() => rows.value)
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

  onLoad(refresh)
  onShow(() => {
    listens = true
    if (rows.value.some(awaitsDeposit)) void refresh()
  })
  onPullDownRefresh(refresh)
  onReachBottom(list.more)

  return { status, list, windows, choose, open }
}

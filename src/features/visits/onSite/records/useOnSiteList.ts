/*
 * Keeps a list of bookings by tab, renewed each time the page is shown, and opens or cancels one
 * of them. The loader reads the current tab at each call, so the tab must change before the list
 * restarts.
 */
import { ref } from 'vue'
import { events } from '@/core/events'
import { onShow, openPage } from '@/core/pages'
import type { AppointmentRecord } from '@/core/server'
import { useAction, usePagedList } from '@/core/use'
import { askToCancel } from '@/features/visits/booking'
import type { OnSiteRequest } from '../onSiteRequest'
import { findBookings, onSiteBookings, tabs } from './onSiteBookings'
import { useVisitCancelling } from './useVisitCancelling'

export function useOnSiteList(types: readonly OnSiteRequest['type'][]) {
  const tab = ref('W')
  const list = usePagedList((page) => {
    // The assertion holds as long as choose gets a name from tabs; another name would make the
    // destructuring throw.
    const { states } = tabs.find(({ name }) => name === tab.value)!
    return findBookings(types, states, page)
  }, '网络连接失败，请稍后重试')
  onShow(list.renew)
  // The list may not be loaded anew just then.
  events.on('visitCancelled', (cancelled) => {
    // Also takes out a booking cancelled on the detail page, since useVisitCancelling emits the
    // event for both.
    list.rows.value = list.rows.value.filter(({ id }) => id !== cancelled)
  })

  function choose(name: string) {
    tab.value = name
    return list.restart()
  }

  const open = ({ id }: AppointmentRecord) => openPage(...onSiteBookings.detailOf(id))

  const cancelBooking = useVisitCancelling()
  const { run: cancel } = useAction(async ({ id }: AppointmentRecord) => {
    // The question comes first, so declining it sends nothing.
    if (!(await askToCancel())) return
    const outcome = await cancelBooking(id)
    // Where the line is down, a second failure would only cover what has just been said.
    if (outcome !== 'unclear') void list.renew()
  })

  return { tab, list, choose, open, cancel }
}

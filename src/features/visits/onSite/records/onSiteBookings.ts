import { type AppointmentRecord, api } from '@/core/server'
import { store } from '@/core/store'
import { allRows, type ListPage } from '@/core/use'
import { mayHold } from '@/features/visits/booking'
import type { MadeBookings } from '@/features/visits/video'
import type { OnSiteRequest } from '../onSiteRequest'

type BookingType = OnSiteRequest['type']

const family = () => store.familyinfo.id ?? ''

/** What a booking can be, as the tabs of the lists group it. */
export const tabs = [
  { name: 'W', title: '待审批', states: ['W'] },
  { name: 'Y', title: '已审批', states: ['Y', 'N', 'C'] },
  { name: 'H', title: '已签到', states: ['H'] },
  { name: 'Q', title: '已取消', states: ['Q'] },
  { name: 'O', title: '已过期', states: ['O'] },
]

const stateNames: Record<string, string> = {
  W: '待审批',
  Y: '已审批',
  N: '审批不通过',
  H: '已签到',
  Q: '已取消',
  O: '已过期',
}
export const stateName = (status: string) => stateNames[status]

const pageSize = 10

async function pageOf(type: BookingType, statusList: string[], pageNo: number) {
  const wish = { creuser: family(), type, statusList, pageNo, pageSize: String(pageSize) }
  const { result } = await api.videomeeting.get_record_list(wish)
  return { rows: result?.data ?? [], pageCount: Math.ceil((result?.count ?? 0) / pageSize) }
}

/** The server lists one type at a time: a page holds the next rows of each. */
export async function findBookings(
  types: readonly BookingType[],
  states: string[],
  page: number,
): Promise<ListPage<AppointmentRecord>> {
  const pages = await Promise.all(types.map((type) => pageOf(type, states, page)))
  return {
    rows: pages.flatMap(({ rows }) => rows),
    pageCount: Math.max(...pages.map(({ pageCount }) => pageCount)),
  }
}

/** Every booking of a type that may be for this time: the many that have expired hold none that is still to come. */
export function bookingsFor(type: BookingType, time: string) {
  const states = tabs.flatMap((tab) => tab.states).filter((state) => mayHold(state, time))
  return allRows((page) => pageOf(type, states, page))
}

export const onSiteBookings: MadeBookings = {
  hasDepositWindow: false,
  cancelling: { done: '取消预约成功', refused: '取消预约失败' },
  list: ['pages/meetingPackage/location_meeting/location_record'],
  detailOf: (id) => ['pages/meetingPackage/location_meeting/loaction_detail', { id }],
  read: async (id) => (await api.videomeeting.get_record_detail({ id })).result,
  cancel: (id) => api.videomeeting.cancel_meeting({ ids: [id], creuser: family() }),
  canCancel: (status) => status === 'W',
}

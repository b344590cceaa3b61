import type { Query, Route } from '@/core/pages'
import { type AppointmentRecord, api } from '@/core/server'
import { store } from '@/core/store'
import type { ListPage } from '@/core/use'

/** What is needed to open a page: `openPage(...place)`. */
export type Place = readonly [route: Route, query?: Query]

/** Everything in which the bookings of one kind of video visit differ from those of another. */
export interface RecordKind {
  bars: { list: string; detail: string }
  /** What the person inside is called. */
  person: string
  empty: string
  /** Whether a booking can wait for its deposit, and lapse without it. */
  hasDepositWindow: boolean
  /** Without a `question` a tap cancels at once; `refused` follows the server's reason. */
  cancelling: { question?: string; done: string; refused: string }
  list: Place
  detailOf(id: string): Place
  find(status: string, pageNo: number): Promise<ListPage<AppointmentRecord>>
  read(id: string): Promise<AppointmentRecord | undefined>
  cancel(id: string): Promise<unknown>
  canCancel(status: string, isExpired: unknown): boolean
}

const family = () => store.familyinfo.id ?? ''

const prison: RecordKind = {
  bars: { list: '视讯电话预约记录', detail: '视讯电话预约详情' },
  person: '服刑人员',
  empty: '暂时没有记录',
  hasDepositWindow: true,
  cancelling: { question: '是否确定取消预约?', done: '取消预约成功!', refused: '取消预约失败' },
  list: ['pages/meetingPackage/video_meeting/video_record'],
  detailOf: (id) => ['pages/meetingPackage/video_meeting/video_detail', { recordId: id }],

  async find(status, pageNo) {
    const wish = { creuser: family(), status, pageNo, pageSize: 20, type: 'phone' }
    const { result } = await api.videomeeting.get_record_list(wish)
    return { rows: result.data, pageCount: result.pageCount ?? 1 }
  },
  read: async (id) => (await api.videomeeting.get_record_detail({ id })).result,
  cancel: (id) => api.videomeeting.cancel_meeting({ ids: [id], creuser: family() }),
  canCancel: (status, isExpired) => status === 'W' || (status === 'Y' && !isExpired),
}

export const kinds = { prison }
export type KindName = keyof typeof kinds

import type { Query, Route } from '@/core/pages'
import { type AppointmentRecord, accepted, api, endpointTable } from '@/core/server'
import { store } from '@/core/store'
import type { ListPage } from '@/core/use'
import { unitTypes } from '@/features/family/units'
import { type Centre, centres, postToForms } from '../centres'

/** What is needed to open a page: `openPage(...place)`. */
export type Place = readonly [route: Route, query?: Query]

/** Everything in which the bookings of one kind of video visit differ from those of another. */
export interface RecordKind {
  bars: { list: string; detail: string }
  /** What the person inside is called. */
  person: string
  empty: string
  /** How much of a booking's time the detail shows; all of it otherwise. */
  timeLength?: number
  /** Whether a booking can wait for its deposit, and lapse without it. */
  hasDepositWindow: boolean
  /** The list is loaded whenever it is shown; otherwise only while a deposit may have been paid meanwhile. */
  isRenewed: boolean
  cancelling: {
    /** Without one a tap cancels at once. */
    question?: string
    done: string
    /** Follows the server's reason. */
    refused: string
    /** The list stays on the tab in which the booking stood; otherwise it follows it to the cancelled ones. */
    keepsTab: boolean
    showsReason: boolean
  }
  list: Place
  /** What the detail's query calls the booking's id. */
  idName: string
  detailOf(id: string): Place
  find(status: string, pageNo: number): Promise<ListPage<AppointmentRecord>>
  read(id: string): Promise<AppointmentRecord | undefined>
  cancel(id: string): Promise<unknown>
  canCancel(status: string, isExpired: unknown): boolean
}

const family = () => store.familyinfo.id ?? ''

async function findPage(wish: { status: string; pageNo: number; pageSize: number; type?: string }) {
  const { result } = await api.videomeeting.get_record_list({ creuser: family(), ...wish })
  return { rows: result.data, pageCount: result.pageCount ?? 1 }
}

const cancelWords = { done: '取消预约成功!', refused: '取消预约失败' }

const prison: RecordKind = {
  bars: { list: '视讯电话预约记录', detail: '视讯电话预约详情' },
  person: unitTypes.JIANYU.person,
  empty: '暂时没有记录',
  hasDepositWindow: true,
  isRenewed: false,
  cancelling: { ...cancelWords, question: '是否确定取消预约?', keepsTab: true, showsReason: true },
  list: ['pages/meetingPackage/video_meeting/video_record'],
  idName: 'recordId',
  detailOf: (id) => ['pages/meetingPackage/video_meeting/video_detail', { recordId: id }],

  find: (status, pageNo) => findPage({ status, pageNo, pageSize: 20, type: 'phone' }),
  read: async (id) => (await api.videomeeting.get_record_detail({ id })).result,
  cancel: (id) => api.videomeeting.cancel_meeting({ ids: [id], creuser: family() }),
  canCancel: (status, isExpired) => status === 'W' || (status === 'Y' && !isExpired),
}

const inCentre = ({ person, folder }: Centre) =>
  ({
    bars: { list: '视讯探视预约记录', detail: '视讯探视预约详情' },
    person,
    empty: '暂无记录',
    timeLength: 'YYYY-MM-DD HH:mm'.length,
    hasDepositWindow: false,
    isRenewed: true,
    cancelling: { ...cancelWords, keepsTab: false, showsReason: false },
    list: [`${folder}/meeting_record`],
    idName: 'id',
    detailOf: (id) => [`${folder}/meeting_detail`, { id }],
    canCancel: (status) => status === 'W',
  }) satisfies Partial<RecordKind>

const rehabilitation: RecordKind = {
  ...inCentre(centres.rehabilitation),
  find: (status, pageNo) => findPage({ status, pageNo, pageSize: 10 }),
  read: prison.read,
  cancel: prison.cancel,
}

interface FormsAnswer {
  rows?: AppointmentRecord[]
  params?: { totalPage?: number }
  data?: AppointmentRecord
}

const detention: RecordKind = {
  ...inCentre(centres.detention),

  async find(status, pageNo) {
    const wish = { creuser: family(), status, params: { pageNo, pageSize: 10 } }
    const { result } = await postToForms<FormsAnswer>(endpointTable.queryByphone, wish)
    return { rows: result.rows ?? [], pageCount: result.params?.totalPage ?? 1 }
  },

  async read(id) {
    const { result } = await postToForms<FormsAnswer | null>(endpointTable.getRecordDetail, { id })
    return result?.data && { ...result.data, familyinfoList: result.data.family }
  },

  cancel: (id) =>
    postToForms(endpointTable.cancelAiphoneAppoint, { ids: [id], creuser: family() }).then(accepted),
}

export const kinds = { prison, rehabilitation, detention }
export type KindName = keyof typeof kinds

/*
 * Describes three kinds of video booking as `RecordKind` objects, so that a page can list, read,
 * make and cancel bookings without knowing which endpoint answers. Prison and rehabilitation share
 * the video meeting calls and `findPage`; detention posts forms and reshapes the replies into the
 * same records. Both centres take their common settings from `inCentre` and add what differs. The
 * family's id is read from the store anew whenever a list or a cancel is sent.
 */
import {
  type AppointmentRecord,
  accepted,
  api,
  endpointTable,
  type Failure,
  rowsOf,
  unrefused,
} from '@/core/server'
import { store } from '@/core/store'
import { unitTypes } from '@/features/family/units'
import { isSameStart } from '@/features/visits/booking'
import { type Centre, centres, postToForms } from '../centres'
import type { BookingWish, RecordKind } from './recordKind'

const family = () => store.familyinfo.id ?? ''

async function findPage(wish: { status: string; pageNo: number; pageSize: number; type?: string }) {
  const { result } = await api.videomeeting.get_record_list({ creuser: family(), ...wish })
  return { rows: rowsOf(result?.data), pageCount: result?.pageCount ?? 1 }
}

const cancelWords = { done: '取消预约成功!', refused: '取消预约失败' }

/** A flag may come as a text. */
const isSet = (flag: unknown) => Boolean(flag) && flag !== '0' && flag !== 'N'

/** For the same person and time, with whichever relatives. */
const isSameVisit = (sent: BookingWish, booking: AppointmentRecord) =>
  booking.perinfoname === sent.perinfoname && isSameStart(booking.appointdate, sent.appointdate)

const prison: RecordKind = {
  name: 'prison',
  bars: { list: '视讯电话预约记录', detail: '视讯电话预约详情' },
  person: unitTypes.JIANYU.person,
  empty: '暂时没有记录',
  hasDepositWindow: true,
  isRenewed: false,
  cancelling: { ...cancelWords, question: '是否确定取消预约?', keepsTab: true, showsReason: true },
  list: ['pages/meetingPackage/video_meeting/video_record'],
  idName: 'recordId',
  detailOf: (id) => ['pages/meetingPackage/video_meeting/video_detail', { recordId: id }],

  async book(wish) {
    const { result } = await api.videomeeting.add_meeting({ ...wish })
    // A reply without an id leaves open whether the booking was made, so this answers nothing; an
    // empty object would mean accepted.
    return result?.id ? result : undefined
  },
  // A list may not name the unit.
  isRecordOf: (sent, booking) =>
    (booking.syoufk ?? sent.syoufk) === sent.syoufk && isSameVisit(sent, booking),
  find: (status, pageNo) => findPage({ status, pageNo, pageSize: 20, type: 'phone' }),
  read: async (id) => (await api.videomeeting.get_record_detail({ id })).result,
  cancel: (id) => api.videomeeting.cancel_meeting({ ids: [id], creuser: family() }),
  // A waiting booking can be cancelled whatever the flag says, an accepted one only while the flag
  // is unset: 'Y' with '0' gives true, 'Y' with '1' false.
  canCancel: (status, isExpired) => status === 'W' || (status === 'Y' && !isSet(isExpired)),
}

/**
 * `satisfies` checks these settings but keeps their exact type, so the compiler still demands from
 * each centre the members left out here. `timeLength` comes to 16, which cuts the seconds from a
 * time such as 2025-03-07 14:00:00.
 */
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
  name: 'rehabilitation',
  // Here a reply that does not throw counts as accepted: without a result it becomes an empty
  // booking, not the undefined that means unknown.
  book: async (wish) => (await api.videomeeting.add_meeting({ ...wish })).result ?? {},
  isRecordOf: prison.isRecordOf,
  find: (status, pageNo) => findPage({ status, pageNo, pageSize: 10 }),
  read: prison.read,
  cancel: prison.cancel,
}

interface FormsAnswer {
  rows?: AppointmentRecord[]
  params?: { totalPage?: number }
  data?: AppointmentRecord & { family?: AppointmentRecord['familyinfoList'] }
}

const askForms = async (endpoint: string, wish: object) =>
  unrefused(await postToForms<FormsAnswer | null>(endpoint, wish)).result

const detention: RecordKind = {
  ...inCentre(centres.detention),
  name: 'detention',

  async book(wish) {
    const reply = await postToForms(endpointTable.addAiphoneAppoint, wish)
    // Checked before `unrefused`, so that a status of 0, as number or text, fails with this
    // wording. A reply without a status counts as 1 and goes on.
    if (Number(reply.status ?? 1) === 0) throw { status: 0, message: '预约失败,请稍后重试' } satisfies Failure
    unrefused(reply)
    return {}
  },
  // They do not name the unit.
  isRecordOf: isSameVisit,

  async find(status, pageNo) {
    const wish = { creuser: family(), status, params: { pageNo, pageSize: 10 } }
    const found = await askForms(endpointTable.queryByphone, wish)
    return { rows: rowsOf(found?.rows), pageCount: found?.params?.totalPage ?? 1 }
  },

  async read(id) {
    const booking = (await askForms(endpointTable.getRecordDetail, { id }))?.data
    // Records carry the relatives as `familyinfoList`, this reply as `family`. Without data the
    // answer stays undefined.
    return booking && { ...booking, familyinfoList: booking.family }
  },

  cancel: (id) =>
    postToForms(endpointTable.cancelAiphoneAppoint, { ids: [id], creuser: family() }).then(accepted),
}

export const kinds = { prison, rehabilitation, detention }

/*
 * Runs the remote meetings of a unit: finding a place near the visitor, showing free times,
 * booking, listing, cancelling and joining. Families book through sent_video_meeting and lawyers
 * from their own operations, and both end in book, which makes the checks and files the booking.
 * Stored bookings carry one-letter states, while recordOf turns them into the words by which the
 * lists are filtered. The unit comes with the call and limits the lookups to its own inmates and
 * bookings.
 */
import { type Data, ok, okByCode, operations, page, type Reply, refuse } from '../../server/operations'
import { unit } from '../../world/units'
import { isTaking } from '../video/places'
import { filtered } from './filtered'
import { placeName, placesNear } from './meetingPlaces'
import { familyKnown, inmateAt, inmatesOf } from './register'
import { isRoomFree, roomTimes } from './times'
import {
  type Attendee,
  bookedAt,
  bookingAt,
  cancel,
  file,
  inmateOf,
  remove,
  type UnitBooking,
  unitBookings,
} from './unitBookings'

/**
 * W and A share one text, so a list cannot tell an approved meeting from one that is going on. A
 * letter without an entry, such as E, is shown as '已过期' by recordOf.
 */
const words: Record<string, string> = {
  F: '未审批',
  W: '审批通过',
  A: '审批通过',
  P: '已会见',
  N: '未通过',
  Q: '取消会见',
}

/** A booking as the lists of remote meetings show it. */
export const recordOf = (booking: UnitBooking) => ({
  reservationfk: booking.id,
  pername: inmateOf(booking).name,
  famsyouname: placeName(booking.place),
  persyouname: unit(booking.syoufk).name,
  reservationdate: `${booking.day} ${booking.slot}`,
  status: words[booking.status] ?? '已过期',
})

/**
 * A wish that fails is still an answered request, with status 0 and the reason both in the data
 * and as the message.
 */
const notBooked = (message: string): Reply => ok({ status: 0, message }, { message })

/** Books a meeting by video, unless somebody has been faster. */
export function book(syoufk: string, wish: Data, party: Attendee[], papers?: string[]) {
  // The names on the wire mislead: year carries the whole day and time carries the slot.
  const { perinfofk: percode, famsyoufk: place, year: day, time: slot } = wish
  if (!isTaking(syoufk)) return notBooked('该单位暂停预约，请稍后再试')
  if (!inmateAt(syoufk, percode)) return notBooked('未查询到该服刑人员')
  if (!party.length) return notBooked('请选择会见人员')
  // The room is checked by place, day and slot. The next check looks at the inmate, who could
  // otherwise be booked at the same time in two different rooms.
  if (!isRoomFree(place, day, slot)) return notBooked('该时间段已被预约，请选择其他时间段')
  if (bookedAt(day, slot).some((one) => one.percode === percode))
    return notBooked('对方在该时间段已有会见，请选择其他时间段')
  const { ordercardno: cardno, orderphone: phone } = wish
  // Filed after the last check, so a wish that fails leaves nothing behind. papers stays undefined
  // for families, which is what their list tests.
  file({ isRemote: true, syoufk, percode, place, day, slot, cardno, phone, party, papers })
  return ok({ status: 1, message: '预约成功' })
}

export default operations({
  old_nearly_by: filtered('type', (filter, { data }) => {
    const { pageNo, pageSize } = data.data.params
    // Paging comes after placesNear has filtered and sorted, so the first page holds the nearest
    // places.
    const { data: rows, pageCount: totalPage } = page(placesNear(filter), { pageNo, pageSize })
    return okByCode({ rows, params: { totalPage } })
  }),

  select_per_fam: filtered('familycard', ({ familycard }, { unit: syoufk }) =>
    okByCode({
      perinfos: inmatesOf(syoufk, familycard).map(({ inmate, relation }) => ({
        id: inmate.code,
        name: inmate.name,
        syouname: unit(syoufk).name,
        syouid: syoufk,
        relation,
        avatar: '',
        familyinfos: familyKnown(inmate).map((one) => ({
          ...one,
          appellationname: one.relation,
          avatar: '',
        })),
      })),
    }),
  ),

  get_meeting_time: filtered('perSyouId famSyouId', ({ perSyouId, famSyouId }, { unit: syoufk }) => {
    if (!isTaking(syoufk)) return ok({ info: '该单位暂停预约，请稍后再试' })
    // Times are given just when the prison asked about is the unit that answers. For another one
    // the list is empty and info has no message.
    return ok({ info: '', result: perSyouId === syoufk ? roomTimes(famSyouId) : [] })
  }),

  sent_video_meeting: filtered(
    'familyinfos famsyoufk ordercardno ordername orderphone perinfofk year time type',
    (wish, { unit: syoufk }) => {
      const inmate = inmateAt(syoufk, wish.perinfofk)
      // Ids that the register does not know are dropped silently. An unknown inmate gives an empty
      // party, and book then answers about the inmate, because it checks that before the party.
      const party = inmate ? familyKnown(inmate).filter(({ id }) => wish.familyinfos.includes(id)) : []
      // The limit of three is tested here and not in book, so it does not apply to lawyers.
      return party.length > 3 ? notBooked('每次最多三位家属会见') : book(syoufk, wish, party)
    },
  ),

  getReservationListByFamilyinfofk: filtered('status cardno', ({ status, cardno }, { unit: syoufk }) => {
    // Kind, papers and number are tested first because recordOf leaves them out. The status comes
    // last because the app asks with the words that recordOf produces.
    const rows = unitBookings()
      .filter((one) => one.syoufk === syoufk && one.kind % 2 === 0 && !one.papers && one.cardno === cardno)
      .map(recordOf)
      .filter((one) => one.status === status)
    return okByCode({ rows })
  }),

  video_meeting_detail: filtered('id', ({ id }, { unit: syoufk }) => {
    const booking = bookingAt(syoufk, id)
    const { kind, status, result, place, day, slot, cretime, party } = booking
    const [startime, endtime] = slot.split('-')
    // For a remote meeting the day and slot are joined, as "2025-03-07 14:00-14:30", and both ends
    // are also given apart. In person the day stands alone.
    const time =
      kind % 2
        ? { meetingdate: day, startime, endtime }
        : { reservationdate: `${day} ${slot}`, meetingstart: startime, meetingend: endtime }
    // The confid and confpsw fields are added in state A, the same state that video_info asks for.
    const row = {
      id,
      reservationid: id,
      status,
      result,
      perinfoname: inmateOf(booking).name,
      syouname: unit(syoufk).name,
      meetingplace: placeName(place),
      ...time,
      cretime,
      familyInfos: party,
      ...(status === 'A' && { confid: '90001', confpsw: '2468' }),
    }
    return ok({ rows: [row] })
  }),

  video_cancel: filtered('ids', ({ ids, note }, { unit: syoufk }) =>
    cancel(bookingAt(syoufk, ids[0]), note)
      ? ok({ status: '1' }, { status: true, message: '取消成功' })
      : ok({ status: '0' }, { status: false, message: '该预约已不能取消' }),
  ),

  video_del: filtered('id', ({ id }, { unit: syoufk }) => {
    remove(bookingAt(syoufk, id))
    return ok({ status: true }, { status: true, message: '删除成功' })
  }),

  video_info: filtered('id', ({ id }, { unit: syoufk }) => {
    // The account for the call is given out while the meeting is going on, and in any other state
    // the request is refused. The id goes into the user name, so each booking has its own.
    if (bookingAt(syoufk, id).status !== 'A') return refuse('会见还未开始或已结束', { code: 200 })
    const account = { username: `visitor-${id}`, name: '家属', devno: id, password: 'stand-in' }
    return ok({ rows: [{ serverip: 'stand-in', serverport: 5060, ...account }] })
  }),
})

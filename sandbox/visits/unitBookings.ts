/*
 * Plays the server of a unit for bookings that exist from the start, in one list kept under
 * 'unitBookings'. A request finds its booking by id and mostly by unit as well, and detail, remove
 * or cancel then works on that object. Meetings in person and by video have operations of their
 * own because they expect differently shaped answers, though both end in the same helpers. The
 * kind decides the shape of a detail, and the status decides what may still be done.
 */
import { dayText } from '../server/clock'
import { needs, ok, operations, refuse } from '../server/operations'
import { panelPages } from '../server/panelPages'
import { state } from '../server/state'

/** A booking that a unit's own server keeps. */
interface Reservation {
  /**
   * Kind and state joined, as in "2-A". Kinds 1 and 2 belong to one unit and 3 and 4 to the other,
   * so an id is unique even without the unit.
   */
  id: string
  /**
   * Has to be a key of parties, because detail takes the names of the unit and the family from
   * there.
   */
  syoufk: string
  /** 1 on site and 2 remote at a prison, 3 and 4 the same at a rehabilitation centre. */
  kind: 1 | 2 | 3 | 4
  /**
   * The list starts with W, N and E for each kind, and A for the even ones. Cancelling sets Q.
   */
  status: string
  /** From today. */
  day: number
  /**
   * Set at the start for N alone, as the reason for the refusal.
   */
  result?: string
  note?: string
}

/**
 * Who takes part depends on the unit alone, so bookings at one unit share the same inmate and
 * family.
 */
const parties = {
  'jy-qingshan': {
    unit: '青山监狱',
    perinfoname: '李明',
    familyInfos: [
      { id: '1', name: '王秀兰', relation: '父母', cardno: '440106196803120028' },
      { id: '2', name: '周婷', relation: '配偶', cardno: '' },
    ],
  },
  'jd-chunhui': {
    unit: '春晖强制隔离戒毒所',
    perinfoname: '李强',
    familyInfos: [{ id: '1', name: '李桂英', relation: '父母', cardno: '440106196511230041' }],
  },
}

/** Nothing in the app makes them: each kind is there in the states that can be acted on, with the id "kind-state". */
const reservations = state<Reservation[]>('unitBookings', () =>
  ([1, 2, 3, 4] as const).flatMap((kind) =>
    Object.entries({ W: 4, N: 5, E: -9, ...(kind % 2 === 0 && { A: 0 }) }).map(([status, day]) => ({
      id: `${kind}-${status}`,
      syoufk: kind < 3 ? 'jy-qingshan' : 'jd-chunhui',
      kind,
      status,
      day,
      ...(status === 'N' && { result: '当天已约满，请改约其他日期' }),
    })),
  ),
)

/**
 * Without a unit the id alone decides, which is how del_meeting_record calls it through found.
 */
const kept = (id: string, syoufk?: string) =>
  reservations.find((one) => one.id === id && (!syoufk || one.syoufk === syoufk))

/**
 * For operations that cannot go on without a booking. cancel_meeting uses kept instead, since it
 * has a number of its own for an unknown id.
 */
function found(id: string, syoufk?: string) {
  const reservation = kept(id, syoufk)
  if (!reservation) throw refuse('预约不存在', { code: 200 })
  return reservation
}

function detail({ id, syoufk, kind, status, day, result }: Reservation) {
  const { unit, perinfoname, familyInfos } = parties[syoufk as keyof typeof parties]
  // An empty number keeps its position: two relatives of whom the second has none give the first
  // number and a trailing comma, so the joined lists still match name by name.
  const listed = (field: 'name' | 'cardno' | 'relation') => familyInfos.map((one) => one[field]).join()
  // Odd kinds get the date, start and end apart. Even kinds get one text, the day followed by
  // 14:00-14:30.
  const time =
    kind % 2
      ? { meetingdate: dayText(day), startime: '09:00', endtime: '09:30' }
      : { reservationdate: `${dayText(day)} 14:00-14:30` }
  // Kind 1 alone gets the family as joined texts. Kind 3 is in person too, but takes the list of
  // relatives that the remote kinds use.
  const party =
    kind === 1
      ? {
          syou: unit,
          familyname: listed('name'),
          familyidcard: listed('cardno'),
          relation: listed('relation'),
        }
      : { reservationid: id, syouname: unit, meetingplace: unit, familyInfos }
  // When the status is not A this is false, and spreading false adds no fields to the row.
  const room = status === 'A' && { confid: '90001', confpsw: '2468' }
  return ok({ rows: [{ id, status, result, perinfoname, ...time, ...party, ...room }] })
}

function remove(reservation: Reservation) {
  // Just E can go. A booking that was cancelled has status Q and is refused here.
  if (reservation.status !== 'E') return refuse('预约处于有效状态，不可删除', { code: 200 })
  reservations.splice(reservations.indexOf(reservation), 1)
  return ok()
}

/** As the service of on-site meetings numbers its answers. */
function cancel(reservation: Reservation | undefined, note: string) {
  if (!reservation) return 0
  // W and F can still be cancelled. Cancelling "1-W" gives 1 and sets Q, so a second try gives 2,
  // while "1-N" gives 3.
  if (!['W', 'F'].includes(reservation.status)) return reservation.status === 'Q' ? 2 : 3
  Object.assign(reservation, { status: 'Q', note })
  return 1
}

/** As a push brings them: the unit keeps them on a server of its own. */
const bookingPage = (server: string, syoufk: string, kind: number, state: string) =>
  `pages/record/detail?id=${kind}-${state}&meeting_type=${kind}&to_url=${server}unit/${syoufk}/` as const

// The ids are built from kind and state and have to name a booking that the list starts with: 2
// and 'A' give "2-A", but there is no "1-A".
panelPages('单位的会见预约（王秀兰）', (server) => ({
  现场: bookingPage(server, 'jy-qingshan', 1, 'W'),
  现场未通过: bookingPage(server, 'jy-qingshan', 1, 'N'),
  远程: bookingPage(server, 'jy-qingshan', 2, 'W'),
  正在会见: bookingPage(server, 'jy-qingshan', 2, 'A'),
}))
panelPages('单位的探视预约（李桂英）', (server) => ({
  现场: bookingPage(server, 'jd-chunhui', 3, 'W'),
  远程: bookingPage(server, 'jd-chunhui', 4, 'W'),
  正在探视: bookingPage(server, 'jd-chunhui', 4, 'A'),
}))

export default operations({
  meeting_detail: needs('id', ({ data, unit }) => detail(found(data.id, unit))),
  video_meeting_detail: needs('data.filter.id', ({ data, unit }) => detail(found(data.data.filter.id, unit))),

  get_cancel_reason: () =>
    ok({ rows: ['家中临时有事', '预约时间选错了', '身体不适', '其他原因'].map((content) => ({ content })) }),
  cancel_meeting: needs('id note', ({ data, unit }) =>
    ok({ status: cancel(kept(data.id, unit), data.note) }),
  ),
  video_cancel: needs('data.filter.ids data.filter.note', ({ data, unit }) => {
    const { ids, note } = data.data.filter
    // found has already refused an unknown id, so cancel cannot answer 0 here. Both 2 and 3 become
    // the same refusal.
    return cancel(found(ids[0], unit), note) === 1
      ? ok('', { message: '取消成功' })
      : refuse('该预约已不能取消')
  }),

  del_meeting_record: needs('id', ({ data }) => remove(found(data.id))),
  video_del: needs('data.filter.id', ({ data, unit }) => remove(found(data.data.filter.id, unit))),

  video_info: needs('data.filter.id', ({ data, unit }) => {
    const { id, status } = found(data.data.filter.id, unit)
    // The list starts with A for the even kinds alone, so of the initial bookings just "2-A" and
    // "4-A" get an account for the call.
    if (status !== 'A') return refuse('会见还未开始或已结束', { code: 200 })
    const account = { username: `visitor-${id}`, name: '家属', devno: id, password: 'stand-in' }
    return ok({ rows: [{ serverip: 'stand-in', serverport: 5060, ...account }] })
  }),
})

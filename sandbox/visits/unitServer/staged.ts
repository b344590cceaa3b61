/*
 * Books visits in person in steps: the visitor finds the inmate by identity number, picks
 * relatives, picks a time and sends the booking. The answers of each step supply what the next one
 * sends, and meeting_make checks them all again before it files anything. Further operations show,
 * cancel and delete a booking in the list shared with remote meetings. Some requests reach the
 * main server, which has no unit of its own, and there the inmate's code or the booking's id has
 * to be enough.
 */
import { type Data, needs, ok, okByCode, operations, refuse } from '../../server/operations'
import { accounts, inmates } from '../../world/people'
import { unit } from '../../world/units'
import { familyKnown, inmateAt, inmatesOf } from './register'
import { isTableFree, tableTimes } from './times'
import { bookingAt, cancel, file, inmateOf, remove, unitBookings } from './unitBookings'

// Visits in person, to which only a push leads.
export default operations({
  can_relat_list: needs('idCard', ({ data, unit: syoufk }) => {
    // The visitor's number may belong to a relative of several inmates, and each of them gives a
    // row with that visitor's relation.
    const perinfo = inmatesOf(syoufk, data.idCard).map(({ inmate, relation }) => ({
      id: inmate.code,
      code: inmate.code,
      name: inmate.name,
      syou: unit(syoufk).name,
      relation,
      avatar: '',
    }))
    return okByCode({ data: { perinfo } })
  }),

  meeting_select_family: needs('perinfoid', ({ data, unit: syoufk }) => {
    const inmate = inmateAt(syoufk, data.perinfoid)
    if (!inmate) return refuse('未查询到该人员')
    // Relation and phone are sent under other names, so they are taken out before the rest is
    // copied. The address comes from the account with the same identity number and is empty if
    // there is none.
    const rows = familyKnown(inmate).map(({ relation, phone, ...one }) => ({
      ...one,
      appellationname: relation,
      mobile: phone,
      address: accounts.find(({ idcard }) => idcard === one.cardno)?.address ?? '',
      avatar: '',
    }))
    return okByCode({ rows })
  }),

  meeting_select_time: needs('idCard', ({ unit: syoufk }) => okByCode({ rows: tableTimes(syoufk) })),

  /** For a prison the main server takes it, and knows the unit by the inmate. */
  meeting_make: needs(
    'familyinfo perinfofk syou meetingdate startime endtime type idCard',
    ({ data, unit: asked }) => {
      const { perinfofk, meetingdate: day, startime, endtime, idCard: cardno } = data
      // At the main server asked is empty and the code alone decides. At a unit the inmate has to
      // be held there.
      const inmate = inmates.find(({ code, syoufk }) => code === perinfofk && (!asked || syoufk === asked))
      if (!inmate) return refuse('未查询到该人员')
      const ids = (data.familyinfo as Data[]).map(({ familyinfofk }) => familyinfofk)
      // The cardno tested here is the relative's own and hides the outer one, which is the number
      // of whoever asks. Relatives whose number the unit lacks are dropped.
      const party = familyKnown(inmate).filter(({ id, cardno }) => cardno && ids.includes(id))
      // Comparing the lengths catches what the filter dropped: two ids of which one has no number
      // leave a party of 1 against 2, and the request is refused. An id sent twice is refused the
      // same way.
      if (!party.length || party.length !== ids.length) return refuse('请选择已登记的家属')
      // From here on the unit is the inmate's own, so a request at the main server is filed at the
      // right one.
      const { syoufk } = inmate
      const slot = `${startime}-${endtime}`
      if (!isTableFree(syoufk, day, slot)) return refuse('该时间段已约满，请选择其他时间段')
      // The phone is that of the first relative in the register's order, who need not be the one
      // who asks. The party is not empty here, as checked above.
      const phone = party[0]!.phone
      const wish = { syoufk, percode: inmate.code, place: syoufk, day, slot, cardno, phone, party }
      return okByCode({ id: file({ ...wish, isRemote: false }).id })
    },
  ),

  meeting_detail: needs('id', ({ data, unit: syoufk }) => {
    const booking = bookingAt(syoufk, data.id)
    const { id, status, result, day: meetingdate, slot, party } = booking
    const [startime, endtime] = slot.split('-')
    // Empty numbers keep their position between the commas, so the three joined texts still match
    // person by person.
    const listed = (field: 'name' | 'cardno' | 'relation') => party.map((one) => one[field]).join()
    const row = {
      id,
      status,
      result,
      perinfoname: inmateOf(booking).name,
      syou: unit(syoufk).name,
      meetingdate,
      startime,
      endtime,
      familyname: listed('name'),
      familyidcard: listed('cardno'),
      relation: listed('relation'),
    }
    return ok({ rows: [row] })
  }),

  get_cancel_reason: () =>
    ok({ rows: ['家中临时有事', '预约时间选错了', '身体不适', '其他原因'].map((content) => ({ content })) }),

  /** 0 unknown, 1 cancelled, 2 cancelled before, 3 too late. */
  cancel_meeting: needs('id note', ({ data, unit: syoufk }) => {
    // Searched directly, because an unknown id has to give status 0 here.
    const booking = unitBookings().find((one) => one.id === data.id && one.syoufk === syoufk)
    if (!booking) return okByCode({ status: 0 })
    // Read before cancel runs, so it tells the state that the request met. It matters when cancel
    // returns false, to tell 2 from 3.
    const wasCancelled = booking.status === 'Q'
    return okByCode({ status: cancel(booking, data.note) ? 1 : wasCancelled ? 2 : 3 })
  }),

  /** At the main server. */
  del_meeting_record: needs('id', ({ data }) => {
    // No unit is compared, since the main server is asked and the id alone has to find the
    // booking.
    const booking = unitBookings().find(({ id }) => id === data.id)
    if (!booking) return refuse('预约不存在', { code: 200 })
    remove(booking)
    return ok()
  }),
})

/*
 * Lets lawyers find an inmate, choose an office, upload papers and book a remote meeting.
 * remote_meeting_common passes an action on to the unit's server, and the operations declared with
 * filtered read the fields it packs. Uploads have to come before save_lsyy, which accepts file
 * names already kept for that unit and then books through the same function as families do. A
 * booking that carries papers counts as a lawyer's, and this keeps the two kinds of lists apart.
 */
import { type Data, needs, ok, okByCode, operations, refuse } from '../../server/operations'
import { state } from '../../server/state'
import { keepText, picture } from '../../world/files'
import { inmates } from '../../world/people'
import { unit, unitCode } from '../../world/units'
import { filtered } from './filtered'
import { placesOf } from './meetingPlaces'
import { book, recordOf } from './remote'
import { bookingAt, forget, unitBookings } from './unitBookings'

interface Paper {
  filename: string
  url: string
  /** A unit sees only what was uploaded for it. */
  syoufk: string
}
/**
 * Shared by the upload, the check in save_lsyy and lsyy_getFiles, which link to a file by its
 * filename.
 */
const papers = state<Paper[]>('lawyersPapers', () => [])

const registration = 'registration-'
/**
 * Accepts an id with or without the prefix: "registration-lawyer-F" and "lawyer-F" lead to the
 * same booking.
 */
const registered = (syoufk: string, id: string) => bookingAt(syoufk, id.replace(registration, ''))

export default operations({
  remote_meeting_common: needs('action syoufk', async ({ data, askUnit }) => {
    // What remains after action and syoufk becomes data.filter, the place where filtered looks for
    // its fields.
    const { action, syoufk, ...filter } = data
    if (unit(syoufk).remoteMeetings !== 'everybody') return refuse('该单位尚未开通律师会见')
    const reply = await askUnit(syoufk, action, { data: { filter } })
    // A reply without a result goes back as it came. Otherwise the fields of ok win over those of
    // the same name in the reply.
    return reply.result === undefined ? reply : { ...reply, ...ok(reply.result) }
  }),

  get_perinfo_by_code: filtered('idcard name syoucode', ({ idcard, name, syoucode }, { unit: syoufk }) => {
    const { name: syouname } = unit(syoufk)
    if (syoucode !== unitCode(unit(syoufk))) return refuse('单位编码有误')
    // Name, number and unit must all match. An inmate with two codes gives two rows.
    const rows = inmates
      .filter((one) => one.syoufk === syoufk && one.name === name && one.idcard === idcard)
      .map(({ code, area: _, ...one }) => ({ ...one, id: code, code, syouname, avatar: '' }))
    return okByCode({ rows })
  }),

  get_meeting_place: filtered('meetingplace municipalityfk', ({ municipalityfk }) =>
    okByCode({
      rows: placesOf(municipalityfk).map(({ id, name, address }) => ({ id, syoufk: id, name, address })),
    }),
  ),

  remote_meeting_upload: needs('base64 syoufk', ({ data, server }) => {
    const url = keepText(server, data.base64).absolutePath
    // The pattern is greedy and removes everything up to the last slash, so a path ending in
    // "/abc" gives "abc.jpg".
    const filename = `${url.replace(/.*\//, '')}.jpg`
    papers.push({ filename, url, syoufk: data.syoufk })
    return okByCode({ result: { url, filename } })
  }),

  save_lsyy: needs(
    'familyList files ordername orderphone ordercardno perinfofk persyoufk famsyoufk year time type lx lxtype syoufk',
    ({ data }) => {
      const sent = (data.files as Data[]).map(({ filename }) => filename)
      // The unit has to match too, so a paper uploaded for one unit counts as missing at another.
      const isThere = (name: string) =>
        papers.some(({ filename, syoufk }) => filename === name && syoufk === data.syoufk)
      // The length is tested on its own because every is true for an empty list.
      if (!sent.length || !sent.every(isThere)) {
        const message = '证明材料不完整，请重新上传'
        return ok({ status: 0, message }, { message })
      }
      // Relatives of the inmate have ids in the register, but these people are typed in, so their
      // position serves: "0", "1" and so on.
      const party = (data.familyList as Data[]).map(({ name, phone, cardno, relation }, at) => ({
        id: `${at}`,
        name,
        phone,
        cardno,
        relation: relation || '无',
      }))
      return book(data.syoufk, data, party, sent)
    },
  ),

  get_Meeting_record: needs('phone cardno= type status', ({ data }) => {
    const groups: Record<string, object[]> = {}
    for (const booking of unitBookings()) {
      // Either the identity number or the phone is enough, but a booking without papers is a
      // family's and stays out.
      const isOwn = booking.papers && (booking.cardno === data.cardno || booking.phone === data.phone)
      const record = recordOf(booking)
      // Compared as words, not letters, so asking for '审批通过' finds bookings in state W and in
      // state A.
      if (!isOwn || record.status !== data.status) continue
      // The name and code of the prison form the key, so units with equal names would still get
      // groups of their own.
      const group = `${record.persyouname},${booking.syoufk}`
      groups[group] ??= []
      groups[group].push({
        ...record,
        id: booking.id,
        reservationinfofk: registration + booking.id,
        note: booking.result ?? '',
        familyList: booking.party,
      })
    }
    return okByCode(groups)
  }),

  lsyy_getFiles: filtered('id', ({ id }, { unit: syoufk, server }) => {
    const names = registered(syoufk, id).papers ?? []
    const urlOf = (name: string) => papers.find(({ filename }) => filename === name)?.url
    // Papers of the seeded bookings were not uploaded, so a name without an upload gets a picture
    // made for it.
    const rows = names.map((name) => ({ fileurl2: urlOf(name) ?? picture(server, name, '686x432') }))
    return okByCode({ rows })
  }),

  /** Takes back what nobody has looked at yet. */
  lsyy_del: filtered('ids', ({ ids }, { unit: syoufk }) => {
    const booking = registered(syoufk, ids[0])
    // F is the state before approval. In any other state the booking stays and type '1' is
    // returned, against '0' after deletion.
    if (booking.status !== 'F') return okByCode({ type: '1', info: '单据已审批，不能删除' })
    forget(booking)
    return okByCode({ type: '0', info: '删除成功' })
  }),
})

import { needs, okByCode, operations, page, refuse } from '../../server/operations'
import { type Booking, bookings } from './bookings'
import { book, bookingsOf } from './lifecycle'
import { timesLeft } from './places'
import { cancelAsked } from './records'
import { bookingFields, inmateRows, slotTable } from './steps'

const formRow = ({ id, perinfoname, appointdate, cretime, status, result, familyinfoList }: Booking) => ({
  id,
  perinfoname,
  appointdate: `${appointdate}:00`,
  cretime,
  status,
  result,
  family: familyinfoList,
})

/** The same bookings as the older form services show them, for detention centres. */
export default operations({
  selectFamilyinfo: needs('syoufk phone creuser', (call) => okByCode(inmateRows(call))),
  selectTimeRPC: slotTable,

  /** It names no record. It refuses in both of its ways: with `code` 200 when the month's visits are used up. */
  addAiphoneAppoint: needs(bookingFields, ({ data, caller }) => {
    if (!timesLeft(data.percode)) return refuse('本月预约次数已用完', { code: 200 })
    book(caller, data)
    return okByCode()
  }),

  queryByphone: needs('creuser status params.pageNo params.pageSize', ({ data, caller }) => {
    const own = bookingsOf(caller, 'KANSOUSUO').filter(({ status }) => status === data.status)
    const { data: rows, pageCount: totalPage } = page(own.map(formRow), data.params)
    return okByCode({ rows, params: { totalPage } })
  }),

  getRecordDetail: needs('id', ({ data }) => {
    const booking = bookings.find(({ id }) => id === data.id)
    return booking ? okByCode({ data: formRow(booking) }) : refuse('未查询到该预约')
  }),

  cancelAiphoneAppoint: cancelAsked,
})

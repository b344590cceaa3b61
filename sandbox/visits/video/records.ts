import { dayText } from '../../server/clock'
import { type Call, needs, ok, okByCode, operations, page, refuse } from '../../server/operations'
import { unit, units } from '../../world/units'
import type { Booking } from './bookings'
import { bookingOf, bookingsOf, cancel, isExpired, lapse } from './lifecycle'

/** Whether a list shows it: by the type that the list asks for, or none for rehabilitation centres. */
const isListed = ({ type, syoufk }: Booking, wanted?: string) =>
  wanted ? type === wanted && unit(syoufk).type === 'JIANYU' : unit(syoufk).type === 'JIEDUSUO'

const asked = ({ data, caller }: Call) => (data.ids as string[]).map((id) => bookingOf(caller, id))

/** Only the answer to a new booking tells its deposit; later on the unit does. */
const withoutDeposit = ({ depositAmount: _, ...booking }: Booking) => booking

/** Visits take place on the first ten days of a month, holidays or not. */
const isVisitDay = (day: string) => Number(day.slice(-2)) <= 10

export const cancelAsked = needs('creuser ids', (call) => {
  for (const booking of asked(call)) cancel(booking)
  return ok()
})

export default operations({
  reqAiphoneMyappointment: needs('creuser status|statusList pageNo pageSize', ({ data, caller }) => {
    const states: string[] = data.statusList ?? [data.status]
    const rows = bookingsOf(caller)
      .filter((one) => isListed(one, data.type) && states.includes(one.status))
      .map(withoutDeposit)
    // Only calls to a prison are listed with their unit.
    return ok(page(data.type === 'phone' ? rows : rows.map(({ syoufk: _, ...row }) => row), data))
  }),

  reqAiphoneGetappappointdetail: needs('id', ({ data, caller }) => {
    const booking = bookingOf(caller, data.id)
    return ok({
      ...withoutDeposit(booking),
      syouName: unit(booking.syoufk).name,
      isExpired: isExpired(booking),
    })
  }),

  reqAiphoneCancelappointment: cancelAsked,

  /** It trusts the phone that their time to pay is over. */
  reqAiphoneCancelappointmentTimeout: needs('creuser ids', (call) => {
    for (const booking of asked(call)) lapse(booking)
    return ok()
  }),

  meetingQueryList: needs('company_name', ({ data }) => {
    if (!units.some(({ name }) => name === data.company_name)) return refuse('未查询到该单位')
    const days = Array.from({ length: 92 }, (_, day) => dayText(day - 31))
    return okByCode(days.filter(isVisitDay).map((day) => ({ DATE: day })))
  }),
})

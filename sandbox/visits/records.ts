/*
 * Answers requests about the caller's bookings and about the days on which a unit receives visits.
 * Ids are resolved through bookingOf, which searches the caller's own bookings, so the id of
 * somebody else's booking is refused like an unknown one. Changes of state are left to cancel and
 * lapse.
 */
import { dayText } from '../server/clock'
import { type Call, needs, ok, operations, page, refuse } from '../server/operations'
import type { Account } from '../world/people'
import { units } from '../world/units'
import { bookingsOf, cancel, isExpired, lapse } from './lifecycle'

function bookingOf(account: Account, id: string) {
  const found = bookingsOf(account).find((one) => one.id === id)
  if (!found) throw refuse('未查询到该预约')
  return found
}

/**
 * The whole list is resolved before the loops below change anything, so one unknown id refuses the
 * request and leaves the other bookings as they were.
 */
const asked = ({ data, caller }: Call) => (data.ids as string[]).map((id) => bookingOf(caller, id))

/** Visits take place on the first ten days of a month, holidays or not. */
const isVisitDay = (day: string) => Number(day.slice(-2)) <= 10

export default operations({
  reqAiphoneMyappointment: needs('creuser status|statusList pageNo pageSize', ({ data, caller }) =>
    ok(
      page(
        bookingsOf(caller).filter(({ status }) => status === data.status),
        data,
      ),
    ),
  ),

  reqAiphoneGetappappointdetail: needs('id', ({ data, caller }) => {
    const booking = bookingOf(caller, data.id)
    return ok({ ...booking, isExpired: isExpired(booking) })
  }),

  reqAiphoneCancelappointment: needs('creuser ids', (call) => {
    for (const booking of asked(call)) cancel(booking)
    return ok()
  }),

  /** It trusts the phone that their time to pay is over. */
  reqAiphoneCancelappointmentTimeout: needs('creuser ids', (call) => {
    for (const booking of asked(call)) lapse(booking)
    return ok()
  }),

  meetingQueryList: needs('company_name', ({ data }) => {
    if (!units.some(({ name }) => name === data.company_name)) return refuse('未查询到该单位')
    // Offsets run from 0 - 31 = -31 to 91 - 31 = 60, which is 31 days back to 60 days ahead.
    const days = Array.from({ length: 92 }, (_, day) => dayText(day - 31))
    return ok(days.filter(isVisitDay).map((day) => ({ DATE: day })))
  }),
})

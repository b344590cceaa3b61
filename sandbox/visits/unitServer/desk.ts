/*
 * Serves the desk where a visitor checks in for a booking or gives it up. The list is narrowed by
 * unit, identity number and status, while signing in and cancelling find the booking by id alone
 * in the list shared with the unit servers. Whether a booking may still change is left to signIn
 * and cancel.
 */
import { ok, operations } from '../../server/operations'
import { panelPages } from '../../server/panelPages'
import { filtered } from './filtered'
import { cancel, inmateOf, signIn, unitBookings } from './unitBookings'

panelPages('单位窗口（王秀兰）', {
  办理现场会见: 'pages/meetingPackage/location_meeting/deal?syoufk=jy-qingshan',
})

const bookingWith = (id: string) => unitBookings().find((one) => one.id === id)

// The main server answers for the desks of all units.
export default operations({
  reservationListAfter: filtered('familycard= syoufk status', ({ familycard, syoufk, status }) => {
    const rows = unitBookings()
      .filter((one) => one.syoufk === syoufk && one.cardno === familycard && one.status === status)
      .map((one) => {
        // A slot is one text, so "14:30-15:00" becomes the start "14:30" and the end "15:00".
        const [meetingstart, meetingend] = one.slot.split('-')
        return {
          reservationid: one.id,
          pername: inmateOf(one).name,
          relation: one.party.find(({ cardno }) => cardno === familycard)?.relation ?? '',
          reservationdate: `${one.day} 00:00:00`,
          meetingstart,
          meetingend,
        }
      })
    return ok({ rows })
  }),

  reservationSign: filtered('id status', ({ id }) => {
    const booking = bookingWith(id)
    // An unknown id and a booking that signIn turns down get the same answer: a normal reply with
    // status 0, not a refusal.
    return booking && signIn(booking)
      ? ok('', { message: '办理成功' })
      : ok('', { status: 0, message: '该预约已不能办理' })
  }),

  reservationCancel: filtered('ids', ({ ids }) => {
    const booking = bookingWith(ids[0])
    return booking && cancel(booking)
      ? ok('', { message: '取消成功' })
      : ok('', { status: 0, message: '该预约已不能取消' })
  }),
})

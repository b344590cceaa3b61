export { cancelBooking } from './records/cancelBooking'
export type { Booked, MadeBookings } from './records/recordKind'
export { bookingNews } from './time/bookingNews'

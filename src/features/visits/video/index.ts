export { cancelBooking } from './records/cancelBooking'
export type { Booked, MadeBookings } from './records/recordKind'
export { isBookingOver } from './records/states'
export { bookingNews } from './time/bookingNews'

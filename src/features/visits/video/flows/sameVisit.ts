import { isSince, type Sent } from '@/core/sending'
import type { AppointmentRecord } from '@/core/server'
import type { BookingWish } from './flow'

/** For the same person and time. One that is no longer open counts only if it was made after the sending. */
export const isSameVisit = (sent: Sent<BookingWish>, booking: AppointmentRecord) =>
  booking.perinfoname === sent.perinfoname &&
  Boolean(booking.appointdate?.startsWith(sent.appointdate)) &&
  (['W', 'Y'].includes(booking.status) || isSince(sent, booking.cretime))

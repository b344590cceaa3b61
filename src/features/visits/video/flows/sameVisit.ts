import type { AppointmentRecord } from '@/core/server'
import type { BookingWish } from './flow'

/** For the same person and time, with whichever relatives. */
export const isSameVisit = (sent: BookingWish, booking: AppointmentRecord) =>
  booking.perinfoname === sent.perinfoname && Boolean(booking.appointdate?.startsWith(sent.appointdate))

import { newAmong, type Sending, sendOnce } from '@/core/sending'

type Booking<Wish, Made> = Omit<Sending<Wish, Made>, 'noteBefore' | 'find' | 'idOf'> &
  Parameters<typeof newAmong<Wish, Made>>[0]

/** `sendOnce` for a booking: the same time may be booked for others, or have been cancelled. */
export const bookOnce = <Wish extends object, Made>({ alike, idOf, ...booking }: Booking<Wish, Made>) =>
  sendOnce({ ...booking, ...newAmong({ alike, idOf }) })

import { newAmong, type Sending, sendOnce } from '@/core/sending'

type Booking<Wish, Made> = Omit<Sending<Wish, Made>, 'noteBefore' | 'find' | 'idOf'> &
  Omit<Parameters<typeof newAmong<Wish, Made>>[0], 'isEnough'>

/** `sendOnce` for a booking: the same time may be booked for others, or have been cancelled. */
export const bookOnce = <Wish extends object, Made>({
  alike,
  idOf,
  isOver = () => false,
  mayBeAnother,
  ...booking
}: Booking<Wish, Made>) =>
  sendOnce({
    ...booking,
    isOver,
    ...newAmong({ alike, idOf, isEnough: (made) => !isOver(made), mayBeAnother }),
  })

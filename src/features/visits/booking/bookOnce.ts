import { type Sending, sendOnce } from '@/core/sending'
import { isRefusal } from '@/core/server'

type Booking<Wish, Made> = Omit<Sending<Wish, Made>, 'noteBefore' | 'find' | 'idOf'> & {
  /** The records that say what this booking would: the same time may be booked for others, or have been cancelled. */
  alike(wish: Wish): Promise<Made[]>
  idOf(made: Made): string | undefined
}

/** Whoever is refused the list can book all the same. */
function noneIfRefused(failure: unknown): [] {
  if (!isRefusal(failure)) throw failure
  return []
}

/** `sendOnce` for a booking. Without an answer, it is the record alike that was not there before. */
export const bookOnce = <Wish extends object, Made>({ alike, idOf, ...booking }: Booking<Wish, Made>) =>
  sendOnce<Wish, Made, { before: (string | undefined)[] }>({
    ...booking,
    noteBefore: async (wish) => ({ before: (await alike(wish).catch(noneIfRefused)).map(idOf) }),
    find: async (sent) => (await alike(sent)).filter((one) => !sent.before.includes(idOf(one))),
    idOf,
  })

import { type Sending, sendOnce } from '@/core/sending'
import { isRefusal } from '@/core/server'

type Booking<Wish, Made> = Omit<Sending<Wish, Made>, 'noteBefore' | 'find' | 'idOf'> & {
  /** The records that say what this booking would: the same time may be booked for others, or have been cancelled. */
  alike(wish: Wish): Promise<Made[]>
  idOf(made: Made): string | undefined
}

interface Noted {
  /** The ids of those that were there; absent when the list was refused, as some services do while it is empty. */
  before?: (string | undefined)[]
}

const ifRefused =
  <Value>(value: Value) =>
  (failure: unknown) => {
    if (!isRefusal(failure)) throw failure
    return value
  }

/** `sendOnce` for a booking. Without an answer, it is the record alike that was not there before. */
export const bookOnce = <Wish extends object, Made>({ alike, idOf, ...booking }: Booking<Wish, Made>) =>
  sendOnce<Wish, Made, Noted>({
    ...booking,
    noteBefore: (wish) => alike(wish).then((found) => ({ before: found.map(idOf) }), ifRefused({})),
    async find(sent) {
      const { before } = sent
      const found = await (before ? alike(sent) : alike(sent).catch(ifRefused([])))
      return found.filter((one) => !before?.includes(idOf(one)))
    },
    idOf,
  })

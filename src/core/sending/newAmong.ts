import { isRefusal } from '../server'
import type { Sending } from './sendOnce'

interface Alike<Wish, Made> {
  /** The records that say what the sent one would: there may have been such before. */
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

/** How `sendOnce` finds a record when no answer comes: it is the one alike that was not there before. */
export const newAmong = <Wish, Made>({
  alike,
  idOf,
}: Alike<Wish, Made>): Required<Pick<Sending<Wish, Made, Noted>, 'noteBefore' | 'find' | 'idOf'>> => ({
  noteBefore: (wish) => alike(wish).then((found) => ({ before: found.map(idOf) }), ifRefused({})),
  async find(sent) {
    const { before } = sent
    const found = await (before ? alike(sent) : alike(sent).catch(ifRefused([])))
    return found.filter((one) => !before?.includes(idOf(one)))
  },
  idOf,
})

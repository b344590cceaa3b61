import { isRefusal, isRefusedByCode } from '../server'
import { cannotTell, type Sending } from './sending'

interface Alike<Wish, Made> {
  /** The records that say what the sent one would: there may have been such before. */
  alike(wish: Wish): Promise<Made[]>
  idOf(made: Made): string | undefined
  /**
   * Whether one of them does for the wish, even if it was there before. With it a list that does not come keeps nobody
   * from sending; people are asked before they send the same again.
   */
  isEnough?(made: Made): boolean
  /** With `isEnough`: it may rightly stand beside the sent one, and proves nothing unless it is known to be new. */
  mayBeAnother?(made: Made, wish: Wish): boolean
}

interface Noted {
  /** The ids of those that were there; absent when nobody knows. */
  before?: (string | undefined)[]
}

/** Some services refuse a list while it is empty. A `code` alone may say anything. */
function emptyIfRefused(failure: unknown): [] {
  if (!isRefusal(failure) || isRefusedByCode(failure)) throw failure
  return []
}

/** The records of several lists. A service that answers some of them has refused the others for being empty. */
export async function joinLists<Made>(lists: Promise<Made[]>[]) {
  const refusals: unknown[] = []
  const orEmpty = (failure: unknown) => {
    refusals.push(failure)
    return emptyIfRefused(failure)
  }
  const found = await Promise.all(lists.map((list) => list.catch(orEmpty)))
  if (refusals.length === lists.length) throw refusals[0]
  return found.flat()
}

/** How `sendOnce` finds a record when no answer comes: it is the one alike that was not there before. */
export const newAmong = <Wish, Made>({
  alike,
  idOf,
  isEnough,
  mayBeAnother,
}: Alike<Wish, Made>): Pick<Sending<Wish, Made, Noted>, 'mayBeRepeated'> &
  Required<Pick<Sending<Wish, Made, Noted>, 'noteBefore' | 'find' | 'idOf'>> => ({
  async noteBefore(wish) {
    return { before: (await alike(wish).catch(emptyIfRefused)).map(idOf) }
  },
  async find(sent) {
    const { before } = sent
    const found = await alike(sent).catch((failure) => {
      const none = emptyIfRefused(failure)
      // It has held some, and is not refused for being empty.
      if (before?.length) throw cannotTell
      return none
    })
    if (before) return found.filter((one) => !before.includes(idOf(one)))
    const enough = found.filter((one) => isEnough?.(one))
    if (sent.lost === 'missing') return enough
    // They may be older ones, above all where the server has said no.
    const proving = sent.lost === 'refused' ? [] : enough.filter((one) => !mayBeAnother?.(one, sent))
    if (enough.length && !proving.length) throw cannotTell
    return proving
  },
  idOf,
  mayBeRepeated: Boolean(isEnough),
})

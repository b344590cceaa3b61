import { mayMeanEmpty, orEmpty } from './lists'
import { cannotTell } from './sending'
import type { Sent } from './sent'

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

/** How `sendOnce` finds a record when no answer comes: it is the one alike that was not there before. */
export const newAmong = <Wish, Made>({ alike, idOf, isEnough, mayBeAnother }: Alike<Wish, Made>) => ({
  async noteBefore(wish: Wish): Promise<Noted> {
    return { before: (await alike(wish).catch(orEmpty)).map(idOf) }
  },

  async find(sent: Sent<Wish & Noted>) {
    const { before } = sent
    const found = await alike(sent).catch((failure) => {
      // A list that has held some is not refused for being empty.
      if (before?.length && mayMeanEmpty(failure)) throw cannotTell
      return orEmpty(failure)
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

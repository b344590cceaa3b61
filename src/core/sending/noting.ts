import { store } from '../store'
import { inTime, type Settled, settled } from './search'
import type { Sending } from './sending'

/** People read what they confirm, and what was noted as they began still holds. */
const reading = 5 * 60_000

/** Asks what was there before a sending, for `find` to compare with. */
export function noting<Wish, Made>({ noteBefore, mayBeRepeated }: Sending<Wish, Made>) {
  let prepared: { wish: string; family?: string; at: number; noted: Promise<object> } | undefined

  /** As people are asked to confirm a wish: what is noted before its sending is then there when they do. */
  function prepare(wish: Wish) {
    if (!noteBefore) return
    const family = store.familyinfo.id
    prepared = { wish: JSON.stringify(wish), family, at: Date.now(), noted: noteBefore(wish) }
    // It is asked for anew when it is needed.
    prepared.noted.catch(() => {})
  }

  /** Only once, since the sending after it may make what it does not know. */
  function takePrepared(wish: Wish) {
    const known = prepared
    prepared = undefined
    const isSame = known?.wish === JSON.stringify(wish) && known.family === store.familyinfo.id
    return isSame && Date.now() - known.at < reading ? known.noted : undefined
  }

  /** What was prepared does only when `isFirst`: an earlier one may have been made since. */
  async function noteFor(wish: Wish, { isFirst = false } = {}): Promise<Settled<object>> {
    if (!noteBefore) return {}
    const known = isFirst ? takePrepared(wish) : undefined
    const noted = known ? known.catch(() => noteBefore(wish)) : noteBefore(wish)
    // What can be repeated goes out without it: a later answer may hold the new record.
    return settled(mayBeRepeated ? inTime(noted).catch(() => ({})) : noted)
  }

  return { prepare, noteFor }
}

import { isRefusal, isRefusedByCode, longestDelay, serverNow } from '../server'
import { store } from '../store'
import { pause } from '../use/timers'

export interface Change {
  /**
   * Which record it changes, where a newer change has to count: a late one must not replace it. Cancelling and deleting
   * need none.
   */
  record?: string
  send(): Promise<unknown>
  /** Whether the record stands as wanted: an answer may get lost after the change was made. */
  isDone(): Promise<boolean>
}

interface Turn extends Pick<Change, 'isDone'> {
  isSent?: true
  /** On the server's clock: so long it may still arrive. */
  until: number
}

/** By their records, the newest changes. */
const newest = new Map<string, Turn>()

const stands = ({ isDone }: Turn) => isDone().catch(() => false)

/** Until it has arrived, or will not any more. */
async function awaitEnd(turn?: Turn) {
  while (turn && serverNow() < turn.until) {
    if (turn.isSent && (await stands(turn))) return
    await pause(2000)
  }
}

/** Changes a record, which does no harm when it is done twice. It fails when it is not known to be done. */
export async function changeInTurn({ record, send, isDone }: Change) {
  const family = store.familyinfo.id
  const own: Turn = { isDone, until: Number.POSITIVE_INFINITY }
  if (record) {
    const earlier = newest.get(record)
    newest.set(record, own)
    await awaitEnd(earlier)
  }
  own.isSent = true
  try {
    if (family !== store.familyinfo.id) throw new Error('Another family has signed in meanwhile')
    await send()
    own.until = 0
  } catch (failure) {
    own.until = isRefusal(failure) && !isRefusedByCode(failure) ? 0 : serverNow() + longestDelay
    if (!(await stands(own))) throw failure
    own.until = 0
  }
}

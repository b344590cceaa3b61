import { isRefusal, serverNow } from '../server'
import { settling, sleep } from './sendOnce'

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

interface Open {
  isDone: Change['isDone']
  /** Absent while it is on its way. */
  failedAt?: number
}

/** By their records, the changes that may still arrive. */
const open = new Map<string, Open>()

const mayArrive = ({ failedAt = Infinity }: Open) => serverNow() < failedAt + settling

/** Until all changes before it have arrived, or will not any more. */
async function awaitEarlier(record: string) {
  for (let earlier = open.get(record); earlier && mayArrive(earlier); earlier = open.get(record)) {
    if (!(await stands(earlier))) await sleep(2000)
    else if (open.get(record) === earlier) open.delete(record)
  }
}

const stands = ({ isDone }: Pick<Change, 'isDone'>) => isDone().catch(() => false)

/** Changes a record, which does no harm when it is done twice. It fails when it is not known to be done. */
export async function changeInTurn({ record, send, isDone }: Change) {
  const own: Open = { isDone }
  if (record) {
    await awaitEarlier(record)
    open.set(record, own)
  }
  const settle = () => record && open.get(record) === own && open.delete(record)
  try {
    await send()
    settle()
  } catch (failure) {
    const isMade = await stands(own)
    if (isMade || isRefusal(failure)) settle()
    else own.failedAt = serverNow()
    if (!isMade) throw failure
  }
}

import { isRefusal } from '@/core/server'
import { keptForFamily } from '@/core/store'
import { type KindName, recordKinds } from './kinds'
import { type EventId, isDue, removeEvent } from './phoneCalendar'
import { endRenewals, renewEvent } from './renewal'

/** A change or a deletion on its way. It is noted until its outcome is known: the app may be closed before. */
interface Doubt {
  kind: KindName
  id: string
  event: EventId
  /** Milliseconds since 1970. */
  at: number
}

const keptDoubts = () => keptForFamily<Doubt[]>('doubts')
const others = (id: string) => (keptDoubts().read() ?? []).filter((one) => one.id !== id)
/** So long after its failure a request may still be carried out. */
const settling = 30 * 60_000

export function noteDoubt(kind: KindName, { id, calendarId, iosCalendarId }: EventId & { id: string }) {
  const doubt = { kind, id, event: { calendarId, iosCalendarId }, at: Date.now() }
  keptDoubts().write([...others(id), doubt])
}

export function dropDoubt(id: string) {
  const left = others(id)
  keptDoubts().write(left.length ? left : undefined)
}

export async function isGone(kind: KindName, id: string) {
  const { isOwn } = keptDoubts()
  try {
    await recordKinds[kind].find(id)
    return false
  } catch (failure) {
    // Another family, which has signed in meanwhile, is refused as well.
    if (isRefusal(failure) && isOwn()) return true
    throw failure
  }
}

async function endDoubt({ kind, id, event, at }: Doubt) {
  if (await isGone(kind, id)) await removeEvent(event)
  else if (Date.now() - at < settling) return
  else void renewEvent(kind, id)
  dropDoubt(id)
}

/**
 * Ends what a lost connection has left open, and writes the events that these records lack: that of a lunar day whose
 * date has come and gone, and that of a record which has turned up after it was taken for lost.
 */
export async function catchUp(kind: KindName, records: (EventId & { id: string })[]) {
  for (const record of records) if (isDue(record)) void renewEvent(kind, record.id)
  await Promise.all([
    endRenewals(),
    ...(keptDoubts().read() ?? []).map((doubt) => endDoubt(doubt).catch(() => {})),
  ])
}

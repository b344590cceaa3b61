import { isRefusal } from '@/core/server'
import { keptForFamily } from '@/core/store'
import { type KindName, recordKinds } from './kinds'
import { type EventId, removeEvent } from './phoneCalendar'

/** Something that people want to be gone. It is noted until it is: the app may be closed before the answer comes. */
interface Deletion {
  kind: KindName
  id: string
  event: EventId
  /** Milliseconds since 1970. */
  at: number
}

const keptDeletions = () => keptForFamily<Deletion[]>('deletions')
/** So long after its failure a deletion may still be carried out. */
const settling = 30 * 60_000

export const noteDeletion = (kind: KindName, { id, calendarId, iosCalendarId }: EventId & { id: string }) =>
  keptDeletions().write([
    ...(keptDeletions().read() ?? []).filter((one) => one.id !== id),
    { kind, id, event: { calendarId, iosCalendarId }, at: Date.now() },
  ])

/** Nobody but the server knows: a lost answer may have said yes. */
export const isGone = (kind: KindName, id: string): Promise<boolean> =>
  (recordKinds[kind].find(id) as Promise<unknown>).then(
    () => false,
    (failure) => {
      if (isRefusal(failure)) return true
      throw failure
    },
  )

/** It is gone, and so is its event then; or the server keeps it. */
export async function endDeletion(id: string, isDone: boolean) {
  const kept = keptDeletions()
  const noted = kept.read() ?? []
  const left = noted.filter((one) => one.id !== id)
  kept.write(left.length ? left : undefined)
  if (isDone) for (const { event } of noted.filter((one) => one.id === id)) await removeEvent(event)
}

/** Finds out about those that were never answered. */
export async function endDeletions() {
  for (const { kind, id, at } of keptDeletions().read() ?? []) {
    const isDone = await isGone(kind, id).catch(() => undefined)
    if (isDone || (isDone === false && Date.now() - at > settling)) await endDeletion(id, isDone)
  }
}

import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'
import { sealed, store } from '@/core/store'
import { type PhoneEvent, scheduleOf } from './event'
import type { KindName } from './kinds'
import { deleteFromPhone, type EventId, eventIdOf, writeIntoPhone } from './phoneCalendar'

/**
 * An event that this phone has written. No other is ever deleted: the family's other phone counts its events by itself,
 * and what a record names may be somebody's dentist here.
 */
interface OwnEvent {
  id: string
  family?: string
  kind: KindName
  /** Its record's id, which the server only tells afterwards. */
  record?: string
  /** The fingerprint of what it says; nothing any more once it is deleted. */
  says?: string
  /** That of the record as people last saw it. */
  seen?: string
}

const kept = sealed(localStorage)
const all = () => kept.get<OwnEvent[]>('ownEvents') ?? []
const change = (id: string, changes: Partial<OwnEvent>) =>
  kept.set(
    'ownEvents',
    all().map((event) => (event.id === id ? { ...event, ...changes } : event)),
  )

/** Of the family that is signed in. */
const eventsOfKind = (kind: KindName) =>
  all().filter((event) => event.kind === kind && event.family === store.familyinfo.id)

/** With those that are deleted: a record may still name one. */
export const ownEventsOf = (kind: KindName, record: string) =>
  eventsOfKind(kind).filter((event) => event.record === String(record))

export const assignEvent = (id: string, record: string) => change(id, { record: String(record) })

/** Finds the event of a record that was made here, should the line have failed right afterwards. */
export function recognise(kind: KindName, record: EventId & { id: string }) {
  const named = eventIdOf(record)
  const event = eventsOfKind(kind).find((one) => one.id === named && !one.record)
  if (event) assignEvent(event.id, record.id)
}

/**
 * Compares what people see with what they saw before. Answers the records whose event may have to follow: those that have
 * changed, and when all there are is shown, those that are gone.
 */
export function noticeChanges(
  kind: KindName,
  shown: { id: string; event?: string; seen: string }[],
  areAll: boolean,
) {
  const changed = new Set<string>()
  const events = all()
  for (const event of events) {
    if (event.kind !== kind || event.family !== store.familyinfo.id) continue
    const record = shown.find(({ id, event: named }) =>
      event.record ? event.record === id : event.id === named,
    )
    if (record) {
      if (event.seen === record.seen) continue
      Object.assign(event, { record: record.id, seen: record.seen })
    } else if (!areAll || !event.says) continue
    if (event.record) changed.add(event.record)
  }
  if (changed.size) kept.set('ownEvents', events)
  return [...changed]
}

/** Tells whether something has changed, without keeping all its words. */
export const fingerprint = (content: unknown) => bytesToHex(md5(utf8ToBytes(JSON.stringify(content))))

/** Answers its id, or nothing when the phone's calendar is closed. */
export async function writeEvent(kind: KindName, event: PhoneEvent, record?: string) {
  const family = store.familyinfo.id
  const schedule = scheduleOf(event)
  const id = await writeIntoPhone(schedule)
  if (id) kept.set('ownEvents', [...all(), { id, family, kind, record, says: fingerprint(schedule) }])
  return id
}

export async function deleteEvent(id: string) {
  change(id, { says: undefined, seen: undefined })
  await deleteFromPhone(id)
}

export async function deleteEventsOf(kind: KindName, record: string) {
  for (const { id, says } of ownEventsOf(kind, record)) if (says) await deleteEvent(id)
}

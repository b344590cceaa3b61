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
}

const kept = sealed(localStorage)
const all = () => kept.get<OwnEvent[]>('ownEvents') ?? []
const change = (id: string, changes: Partial<OwnEvent>) =>
  kept.set(
    'ownEvents',
    all().map((event) => (event.id === id ? { ...event, ...changes } : event)),
  )

/** Of the family that is signed in; with those that are deleted, since a record may still name one. */
export const ownEvents = (kind: KindName) =>
  all().filter((event) => event.kind === kind && event.family === store.familyinfo.id)

export const ownEventsOf = (kind: KindName, record: string) =>
  ownEvents(kind).filter((event) => event.record === String(record))

/** Learns whose the events of new records are. */
export function recognise(kind: KindName, records: (EventId & { id: string })[]) {
  for (const { id, record } of ownEvents(kind)) {
    const owner = record ? undefined : records.find((one) => eventIdOf(one) === id)
    if (owner) change(id, { record: String(owner.id) })
  }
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
  change(id, { says: undefined })
  await deleteFromPhone(id)
}

/** Once the record is gone. */
export async function deleteEventsOf(kind: KindName, record: string) {
  for (const { id, says } of ownEventsOf(kind, record)) if (says) await deleteEvent(id)
}

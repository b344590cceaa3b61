import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'
import { sealed, store } from '@/core/store'
import type { PhoneEvent } from '@/platform/calendar'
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
  title: string
  /** Its record's id, which the server only tells afterwards. */
  record?: string
  /** The fingerprint of what it says; nothing any more once it is deleted. */
  says?: string
}

/** A record as people see it. */
export interface NamedRecord extends EventId {
  id: string
  title: string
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

export const giveTo = (record: string, event: string) => change(event, { record: String(record) })

/**
 * Finds the record of an event whose sending was cut off before it learned the id. The number alone says nothing: on the
 * family's other phone another event has it.
 */
export function recognise(kind: KindName, records: NamedRecord[]) {
  for (const { id, title, record } of ownEvents(kind)) {
    const owner = record ? undefined : records.find((one) => eventIdOf(one) === id && one.title === title)
    if (owner) giveTo(owner.id, id)
  }
}

/** Tells whether something has changed, without keeping all its words. */
export const fingerprint = (content: unknown) => bytesToHex(md5(utf8ToBytes(JSON.stringify(content))))

/** Answers its id, or nothing when the phone's calendar is closed. */
export async function writeEvent(kind: KindName, event: PhoneEvent, record?: string) {
  const family = store.familyinfo.id
  const id = await writeIntoPhone(event)
  if (id) {
    const own: OwnEvent = { id, family, kind, title: event.title, record, says: fingerprint(event) }
    // A phone whose calendar was emptied may count anew.
    kept.set('ownEvents', [...all().filter((other) => other.id !== id), own])
  }
  return id
}

export async function deleteEvent(id: string) {
  const isLeft = await deleteFromPhone(id)
  if (!isLeft) change(id, { says: undefined })
}

/** Once the record is gone. Answers whether the phone still rings for it, since its calendar is closed. */
export async function deleteEventsOf(kind: KindName, record: string) {
  for (const { id, says } of ownEventsOf(kind, record)) if (says) await deleteEvent(id)
  return ownEventsOf(kind, record).some(({ says }) => says)
}

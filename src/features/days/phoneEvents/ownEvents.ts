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
  /** What it was written from; nothing any more once it is deleted. */
  says?: string
  /** What the server last showed of the record. */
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

/** Answers true when a record that has an event of this phone is shown as it never was before. */
export function isShownAnew(kind: KindName, record: string, seen: string) {
  const event = ownEventsOf(kind, record).pop()
  if (!event || event.seen === seen) return false
  change(event.id, { seen })
  return true
}

/** The records of a kind for which this phone rings. */
export const ringingFor = (kind: KindName) =>
  eventsOfKind(kind).flatMap(({ says, record }) => (says && record ? [record] : []))

export const textOf = (event: PhoneEvent) => JSON.stringify(scheduleOf(event))

/** Answers its id, or nothing when the phone's calendar is closed. */
export async function writeEvent(kind: KindName, event: PhoneEvent, record?: string) {
  const family = store.familyinfo.id
  const id = await writeIntoPhone(scheduleOf(event))
  if (id) kept.set('ownEvents', [...all(), { id, family, kind, record, says: textOf(event) }])
  return id
}

export async function deleteEvent(id: string) {
  change(id, { says: undefined, seen: undefined })
  await deleteFromPhone(id)
}

export async function deleteEventsOf(kind: KindName, record: string) {
  for (const { id, says } of ownEventsOf(kind, record)) if (says) await deleteEvent(id)
}

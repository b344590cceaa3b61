import { isRefusal } from '@/core/server'
import { keptForFamily } from '@/core/store'
import { scheduleOf } from './event'
import { findIfAny, type KindName, type RecordKind, recordKinds } from './kinds'
import { deleteEvent, deleteEventsOf, fingerprint, noticeChanges, ownEventsOf, writeEvent } from './ownEvents'
import { type EventId, eventIdOf, namingEvent } from './phoneCalendar'

/** A record whose event may differ from it. It is kept until both are known to agree: the app may be closed before. */
interface Doubt {
  kind: KindName
  id: string
  /** Until then a request without an answer may still be carried out. */
  until: number
}

const keptDoubts = () => keptForFamily<Doubt[]>('doubts')
const doubts = () => keptDoubts().read() ?? []
const longestRequest = 30 * 60_000
const pauses = [0, 2, 5, 10, 20, 40, 60].map((seconds) => seconds * 1000)

const sleep = (milliseconds: number) => new Promise((wake) => setTimeout(wake, milliseconds))

const others = (id: string) => doubts().filter((one) => String(one.id) !== String(id))

const doubt = (kind: KindName, id: string, until: number) =>
  keptDoubts().write([...others(id), { kind, id, until }])

/** Noted before a record is changed or deleted. */
export const expectChange = (kind: KindName, id: string) => doubt(kind, id, Date.now() + longestRequest)

export const dropDoubt = (id: string) => keptDoubts().write(others(id))

/** The record is changed or gone, and its event has to follow. Nobody has to wait for it. */
export function followChange(kind: KindName, id: string) {
  doubt(kind, id, Date.now())
  return settle()
}

/** Tries again for a while; what a bad line then leaves open waits for the next `catchUp`. */
export async function settle() {
  for (const pause of pauses) {
    await sleep(pause)
    for (const one of doubts()) await inTurn(() => endDoubt(one))
    if (!doubts().length) return
  }
}

let turn: Promise<unknown> = Promise.resolve()
const longestTurn = 10_000

/**
 * One after the other, or a record would be saved with its event over what people have just changed. One that gets no
 * answer does not hold up the others for long.
 */
export function inTurn<Answer>(job: () => Promise<Answer>) {
  const course = turn.then(job)
  turn = Promise.race([course.catch(() => {}), sleep(longestTurn)])
  return course
}

async function endDoubt({ kind, id, until }: Doubt) {
  const { isOwn } = keptDoubts()
  const isOpen = () => isOwn() && doubts().some((one) => one.id === id && one.until === until)
  if (!isOpen()) return
  const isInStep = await bringInStep(kind, id, isOwn).then(
    () => true,
    () => false,
  )
  if (isInStep && until <= Date.now() && isOpen()) dropDoubt(id)
}

async function bringInStep(kind: KindName, id: string, isOwn: () => boolean) {
  const { eventOf, save } = recordKinds[kind] as RecordKind
  const record = await findIfAny(kind, id)
  // Another family, which has signed in meanwhile, finds none of these.
  if (!isOwn()) return
  if (!record) return deleteEventsOf(kind, id)
  const event = eventOf(record)
  const former = ownEventsOf(kind, id)
  const says = fingerprint(scheduleOf(event))
  const current = former.find((one) => one.says === says)?.id ?? (await writeEvent(kind, event, id))
  if (!current) return
  for (const one of former) if (one.says && one.id !== current) await deleteEvent(one.id)
  const named = eventIdOf(record)
  // One that another phone has written stays named: that phone has it follow by itself.
  if (named === current || (named && !former.some((one) => one.id === named))) return
  try {
    await save({ ...record, ...namingEvent(current) })
  } catch (failure) {
    if (!isRefusal(failure)) throw failure
    if (!(await findIfAny(kind, id)) && isOwn()) await deleteEventsOf(kind, id)
  }
}

/**
 * For records that people see. It ends what a lost connection has left open, and has the phone's events follow what has
 * changed by itself: the coming date of a lunar day, a record that seemed lost, what was done on another phone.
 */
export function catchUp(kind: KindName, records: (EventId & { id: string })[]) {
  const { said } = recordKinds[kind] as RecordKind
  const shown = records.map((record) => ({
    id: String(record.id),
    event: eventIdOf(record),
    seen: fingerprint(said(record)),
  }))
  // Notes are shown one by one.
  for (const id of noticeChanges(kind, shown, kind === 'day')) doubt(kind, id, Date.now())
  return settle()
}

import { changeInTurn, forgetting } from '@/core/sending'
import { keptForFamily } from '@/core/store'
import { pause } from '@/core/use'
import { onForeground } from '@/platform/foreground'
import { contentOf, findIfAny, type KindName, type RecordKind, recordKinds } from './kinds'
import {
  deleteEvent,
  deleteEventsOf,
  fingerprint,
  type NamedRecord,
  ownEvents,
  ownEventsOf,
  recognise,
  writeEvent,
} from './ownEvents'
import { eventIdOf, isBeingOpened, namingEvent } from './phoneCalendar'

/** A record whose event may differ from it. It is kept until both are known to agree: the app may be closed before. */
interface Doubt {
  kind: KindName
  id: string
  /** Until then a request without an answer may still be carried out. */
  until: number
}

const keptDoubts = () => keptForFamily<Doubt[]>('doubts')
const doubts = () => keptDoubts().read() ?? []
const pauses = [0, 2, 5, 10, 20, 40, 60].map((seconds) => seconds * 1000)

const others = (id: string) => doubts().filter((one) => one.id !== String(id))

const doubt = (kind: KindName, id: string, until = Date.now()) =>
  keptDoubts().write([...others(id), { kind, id: String(id), until }])

/** Noted before a record is changed or deleted. */
export const expectChange = (kind: KindName, id: string) => doubt(kind, id, Date.now() + forgetting)

export const dropDoubt = (id: string) => keptDoubts().write(others(id))

/** The record is changed or gone, and its event has to follow. Nobody has to wait for it. */
export function followChange(kind: KindName, id: string) {
  doubt(kind, id)
  return settle()
}

/** The phone's calendar was closed to the record's event, which follows when people come back from opening it. */
export async function awaitCalendar(kind: KindName, id: string) {
  if (await isBeingOpened()) doubt(kind, id)
}

/** Tries again for a while; what a bad line then leaves open waits until people come back or see its list. */
export async function settle() {
  for (const milliseconds of pauses) {
    await pause(milliseconds)
    for (const one of doubts()) await inTurn(() => endDoubt(one)).catch(() => {})
    if (!doubts().length) return
  }
}

onForeground(() => void settle())
// What the last run of the app left open.
void settle()

let turn: Promise<unknown> = Promise.resolve()
const longestTurn = 10_000

/**
 * One after the other, or a record would be saved with its event over what people have just changed. One that gets no
 * answer does not hold up the others for long.
 */
export function inTurn<Answer>(job: () => Promise<Answer>) {
  const course = turn.then(job)
  turn = Promise.race([course.catch(() => {}), pause(longestTurn)])
  return course
}

async function endDoubt({ kind, id, until }: Doubt) {
  const { isOwn } = keptDoubts()
  const isOpen = () => isOwn() && doubts().some((one) => one.id === id && one.until === until)
  if (!isOpen()) return
  await bringInStep(kind, id, isOpen)
  if (until <= Date.now() && isOpen()) dropDoubt(id)
}

/** People may think about the question for the calendar for longer than a turn lasts. */
let writing: Promise<string | undefined> = Promise.resolve(undefined)

async function bringInStep(kind: KindName, id: string, isOpen: () => boolean) {
  const { eventOf } = recordKinds[kind] as RecordKind
  const record = await findIfAny(kind, id)
  await writing
  // The answer may be late: people have changed the record since, or another family has signed in.
  if (!isOpen()) return
  if (!record) return void (await deleteEventsOf(kind, id))
  recognise(kind, [record])
  const event = eventOf(record)
  const own = ownEventsOf(kind, id)
  const says = fingerprint(event)
  let current = own.find((one) => one.says === says)?.id
  if (!current) {
    writing = writeEvent(kind, event, id)
    current = await writing
  }
  if (!current) {
    // Otherwise people would be asked for the calendar again and again.
    if (isOpen()) dropDoubt(id)
    return void awaitCalendar(kind, id)
  }
  for (const one of own) if (one.says && one.id !== current) await deleteEvent(one.id)
  const named = eventIdOf(record)
  // One that another phone has written stays named: that phone has it follow by itself.
  const isOutdated = !named || own.some((one) => one.id === named)
  // What people change now comes first, and its own event after it.
  if (named !== current && isOutdated && isOpen()) await nameEvent(kind, id, current, isOpen)
}

/** By this name a newer change of a record waits for an older one that may still arrive. */
export const changeName = (kind: KindName, id: string) => `${kind} ${id}`

/** The record is saved whole, and read anew for it: the phone may have asked people for its calendar meanwhile. */
function nameEvent(kind: KindName, id: string, event: string, isOpen: () => boolean) {
  const { find, save } = recordKinds[kind] as RecordKind
  return changeInTurn({
    record: changeName(kind, id),
    async send() {
      const record = await find(id)
      if (isOpen()) await save({ ...record, ...namingEvent(event) })
    },
    isDone: async () => eventIdOf(await find(id)) === event,
  })
}

/**
 * For records that people see. It ends what a lost connection has left open, and has the phone's events follow what has
 * changed by itself: the coming date of a lunar day, a record that seemed lost, what was done on another phone.
 */
export function catchUp(kind: KindName, records: NamedRecord[]) {
  const seen = keptForFamily<Record<string, string>>(`seen.${kind}`)
  const before = seen.read() ?? {}
  const now = Object.fromEntries(records.map((record) => [record.id, fingerprint(contentOf(kind, record))]))
  // Notes are shown one by one, so that a missing one is not gone.
  const areAll = kind === 'day'
  seen.write(areAll ? now : { ...before, ...now })
  recognise(kind, records)
  for (const { record: id, says } of ownEvents(kind)) {
    if (!id) continue
    const mayDiffer = now[id] ? now[id] !== before[id] : areAll && says
    if (mayDiffer) doubt(kind, id)
  }
  return settle()
}

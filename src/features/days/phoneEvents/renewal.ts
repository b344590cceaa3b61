import { isRefusal } from '@/core/server'
import { keptForFamily } from '@/core/store'
import { type KindName, type RecordKind, recordKinds } from './kinds'
import { type EventId, eventIdOf, namingEvent, removeEvent, replaceEvent, writeEvent } from './phoneCalendar'

/** A record whose event has to follow it. It is kept until the server knows the new event, also through restarts. */
interface Renewal {
  kind: KindName
  id: string
  written?: EventId
  /** The event before it. */
  former?: EventId
}

const keptRenewals = () => keptForFamily<Renewal[]>('phoneEvents')
const pauses = [0, 2, 5, 10, 20, 40, 60].map((seconds) => seconds * 1000)
let course: Promise<void> | undefined

/** Brings the phone's event in line with a record that the server has just taken. Nobody has to wait for it. */
export function renewEvent(kind: KindName, id: string) {
  const kept = keptRenewals()
  const renewals = kept.read() ?? []
  const isWaiting = renewals.some((one) => one.kind === kind && one.id === id && !one.written)
  if (!isWaiting) kept.write([...renewals, { kind, id }])
  return endRenewals()
}

/** Goes on with those that a lost connection has left open. */
export function endRenewals() {
  course ??= workOff().finally(() => {
    course = undefined
  })
  return course
}

async function workOff() {
  const kept = keptRenewals()
  const waiting = () => (kept.isOwn() && kept.read()) || []
  for (const pause of pauses) {
    await new Promise((wake) => setTimeout(wake, pause))
    /** Records for which the line is still bad. */
    const stuck = new Set<string>()
    for (let next = waiting()[0]; next; next = waiting().find(({ id }) => !stuck.has(id))) {
      if (!(await renew(next, kept))) stuck.add(next.id)
    }
    if (!waiting().length) return
  }
}

/** Answers false while nobody can tell which event the server knows. */
async function renew(renewal: Renewal, kept: ReturnType<typeof keptRenewals>) {
  const { kind, id } = renewal
  const { eventOf, find, save } = recordKinds[kind] as RecordKind
  let { written, former } = renewal
  /** In place of the first of this record. */
  function note(...change: Renewal[]) {
    const renewals = kept.read() ?? []
    renewals.splice(
      renewals.findIndex((one) => one.id === id),
      1,
      ...change,
    )
    kept.write(renewals.length ? renewals : undefined)
  }

  try {
    const record = await find(id)
    if (!written) {
      written = await writeEvent(eventOf(record))
      former = namingEvent(eventIdOf(record))
      note({ kind, id, written, former })
    }
    if (eventIdOf(written)) {
      if (eventIdOf(record) !== eventIdOf(written)) await save({ ...record, ...written })
      await replaceEvent(former, written)
    }
  } catch (failure) {
    // Another family, which has signed in meanwhile, is refused as well.
    if (!isRefusal(failure) || !kept.isOwn()) return false
    if (written) await removeEvent(written)
  }
  note()
  return true
}

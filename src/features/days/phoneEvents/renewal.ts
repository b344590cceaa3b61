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
  for (const pause of pauses) {
    await new Promise((wake) => setTimeout(wake, pause))
    while (kept.isOwn() && kept.read()?.length) {
      const first = kept.read()![0]!
      const note = (change?: Renewal) => {
        const [, ...others] = kept.read() ?? []
        kept.write(change ? [change, ...others] : others)
      }
      if (!(await renew(first, note))) break
      note()
    }
    if (!kept.isOwn() || !kept.read()?.length) return
  }
}

/** Answers false while nobody can tell which event the server knows. */
async function renew({ kind, id, written, former }: Renewal, note: (change: Renewal) => void) {
  const { eventOf, find, save } = recordKinds[kind] as RecordKind
  try {
    const record = await find(id)
    if (!written) {
      written = await writeEvent(eventOf(record))
      if (!eventIdOf(written)) return true
      former = namingEvent(eventIdOf(record))
      note({ kind, id, written, former })
    }
    if (eventIdOf(record) !== eventIdOf(written)) await save({ ...record, ...written })
    await replaceEvent(former, written)
  } catch (failure) {
    if (!isRefusal(failure)) return false
    if (written) await removeEvent(written)
  }
  return true
}

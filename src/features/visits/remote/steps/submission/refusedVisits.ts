import { knowsServerTime, serverNow } from '@/core/server'
import { keptForFamily } from '@/core/store'

interface Refused {
  /** For people: the inmate and the time. */
  name: string
  /** On the server's clock. */
  at: number
}

/** So long a visit that was refused by `code` alone may still be made, or have been. */
const doubtful = 30 * 60_000

const isRecent = ({ at }: Refused) => !knowsServerTime() || serverNow() - at < doubtful

/** The family's visits that were refused by `code` alone: no list tells whether they were made all the same. */
export function refusedVisits() {
  const note = keptForFamily<Refused[]>('refusedVisits')
  const recent = () => (note.read() ?? []).filter(isRecent)
  return {
    has: (name: string) => recent().some((one) => one.name === name),
    add: (name: string) => note.write([...recent(), { name, at: serverNow() }]),
  }
}

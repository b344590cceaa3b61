import { keptForFamily } from '@/core/store'

/**
 * The name of a note about one unit's server, so that one which does not answer holds up no other. Earlier versions have
 * kept a single note for all of them: it goes to the unit that it is about.
 */
export function noteAt<Note>(name: string, unit: string, unitOf: (earlier: Note) => string) {
  const nameFor = (one: string) => `${name}-${one}`
  const shared = keptForFamily<Note>(name)
  const earlier = shared.read()
  if (earlier) {
    keptForFamily<Note>(nameFor(unitOf(earlier))).write(earlier)
    shared.remove()
  }
  return nameFor(unit)
}

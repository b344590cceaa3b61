import { tidyIdCard, tidyName } from '@/core/format'
import { store } from '@/core/store'
import type { Relation, TypedInmate } from '@/ui'

interface Person extends Relation {
  name: string
  idCard: string
  phone: string
  /** The addresses of the uploads, by the names of their places. */
  photos: Partial<Record<string, string>>
}

export interface TypedVisitor extends Person {
  workUnit: string
  workAddress: string
  matter: string
}

export interface Companion extends Person {
  isShown: boolean
}

/** Everything that either form asks for. */
export interface Entries extends TypedInmate {
  unit: { syoufk: string; syouname: string }
  visitor: TypedVisitor
  companions: Companion[]
}

/** At most so many come along. */
export const mostCompanions = 2

const noPerson = () => ({ name: '', idCard: '', phone: '', photos: {} })

/** Each begins with another entry of the list of relations. */
const relationAt = (position: number): Relation => ({
  relation: store.relations[position] ?? '',
  otherRelation: '',
})

export const newEntries = (): Entries => ({
  unit: { syoufk: '', syouname: '' },
  perinfoname: '',
  perinfotype: 'code',
  perinfoidcard: '',
  visitor: { ...noPerson(), ...relationAt(0), workUnit: '', workAddress: '', matter: '' },
  companions: Array.from({ length: mostCompanions }, (_, at) => ({
    ...noPerson(),
    ...relationAt(at + 1),
    isShown: false,
  })),
})

/** At the tap that submits. */
export function tidy(entries: Entries) {
  entries.perinfoname = tidyName(entries.perinfoname)
  entries.perinfoidcard = tidyIdCard(entries.perinfoidcard)
  for (const person of [entries.visitor, ...entries.companions]) person.idCard = tidyIdCard(person.idCard)
}

/** Their relation stays: it is in sight, and therefore chosen, when they are added again. */
export const removeCompanion = (companion: Companion) =>
  Object.assign(companion, noPerson(), { isShown: false })

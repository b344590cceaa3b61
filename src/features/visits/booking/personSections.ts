import type { ConfirmedSection } from './ConfirmSheet.vue'

/** A section for each, under one heading. */
export const personSections = <Person>(
  heading: string,
  people: readonly Person[],
  linesOf: (person: Person) => ConfirmedSection['lines'],
) =>
  people.map((person, index): ConfirmedSection => ({ title: index ? '' : heading, lines: linesOf(person) }))

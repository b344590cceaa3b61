import { formatDate } from '@/core/format'
import type { Party, VisitFlow } from '../flows/flow'
import type { Choice } from './bookableDays'
import type { ConfirmedSection } from './ConfirmSheet.vue'

/** A section for each, under one heading. */
export const personSections = <Person>(
  heading: string,
  people: readonly Person[],
  linesOf: (person: Person) => ConfirmedSection['lines'],
) =>
  people.map((person, index): ConfirmedSection => ({ title: index ? '' : heading, lines: linesOf(person) }))

export const toBeConfirmed = (
  { person, confirmation }: VisitFlow,
  { inmate, family, followman }: Party,
  { date, slot }: Choice,
): ConfirmedSection[] => [
  {
    title: person,
    lines: [
      ['姓名', inmate.name],
      ['预约时间', `${formatDate(date)} ${slot}`],
    ],
  },
  ...personSections(confirmation.family, family, ({ name, relation, idcard }) => [
    ['姓名', name],
    ['关系', relation || '无'],
    ['身份证', idcard || '无'],
  ]),
  ...personSections('随行人员', followman, ({ name, idcard }) => [
    ['姓名', name],
    ['身份证', idcard || '无'],
  ]),
]

/*
 * Turns the party and the chosen time into titled sections of labels and texts: first the inmate
 * with the time, then the relatives, then those who come along. A missing relation or identity
 * number shows as 无.
 */
import { formatDate } from '@/core/format'
import { type Choice, type ConfirmedSection, personSections } from '@/features/visits/booking'
import type { Party, VisitFlow } from '../flows/flow'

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

import { formatDate } from '@/core/format'
import type { Party, VisitFlow } from '../flows/flow'
import type { Choice } from './bookableDays'
import type { ConfirmedSection } from './ConfirmSheet.vue'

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
  ...family.map(
    ({ name, relation, idcard }, index): ConfirmedSection => ({
      title: index ? '' : confirmation.family,
      lines: [
        ['姓名', name],
        ['关系', relation || '无'],
        ['身份证', idcard || '无'],
      ],
    }),
  ),
  ...followman.map(
    ({ name, idcard }, index): ConfirmedSection => ({
      title: index ? '' : '随行人员',
      lines: [
        ['姓名', name],
        ['身份证', idcard || '无'],
      ],
    }),
  ),
]

import { toDate } from '@/core/format'
import { dayText } from '@/ui'

/** Every day of the year that begins tomorrow. */
export function comingDays(today: string) {
  const first = toDate(today)
  return Array.from({ length: 364 }, (_, day) =>
    dayText(new Date(first.getFullYear(), first.getMonth(), first.getDate() + day + 1)),
  )
}

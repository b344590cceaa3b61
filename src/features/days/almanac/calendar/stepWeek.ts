import { addMonths, daysOf } from '@/ui'

/** The day to which a step by a week leads. It stops at either end of a month, so that a step never skips a row. */
export function stepWeek(date: string, step: number) {
  const month = date.slice(0, 7)
  const cells = daysOf(month)
  const days = cells.filter((day) => !day.isOutside)
  const at = days.findIndex((day) => day.date === date)
  const aWeekOn = days[at + 7 * step]
  if (aWeekOn) return aWeekOn.date

  const end = days[step > 0 ? days.length - 1 : 0]!
  const rowOf = (day: (typeof cells)[number]) => Math.floor(cells.indexOf(day) / 7)
  if (rowOf(end) !== rowOf(days[at]!)) return end.date
  const beyond = daysOf(addMonths(month, step)).filter((day) => !day.isOutside)
  return beyond[step > 0 ? 0 : beyond.length - 1]!.date
}

import { toDate } from '@/core/format/dates'
import { dayText } from './month'

/** A day that a page offers; `timeList` comes back with the choice. */
export interface OfferedDate {
  date: string
  canSelect?: boolean
  timeList?: unknown
}

/** What a page hands to `selectDate`. */
export interface CalendarCell extends Omit<OfferedDate, 'date'> {
  date: Date
}

/** A day that is offered twice is what its later entry says. */
export function cellOf(offered: readonly OfferedDate[], date: string): CalendarCell {
  const entry = offered.filter((day) => day.date === date).pop()
  return { date: toDate(date), canSelect: entry?.canSelect === true, timeList: entry?.timeList }
}

/** What the page hears of a choice; nothing when the day cannot be chosen. */
export const choiceOf = ({ date, canSelect, timeList }: CalendarCell) =>
  canSelect === true ? { date: dayText(date), timeList } : undefined

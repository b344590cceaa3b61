import { dateFormat, toDate } from '@/core/format/dates'

/** Months are texts like "2025-01", days like "2025-01-31": they compare, sort and travel as they are. */
export interface GridDay {
  date: string
  /** Day of the month. */
  day: number
  /** Belongs to the month before or after. */
  isOutside: boolean
}

export const weekdays = ['日', '一', '二', '三', '四', '五', '六']

export const dayText = (date: Date) => dateFormat('YYYY-mm-dd', date)
export const monthText = (date: Date) => dateFormat('YYYY-mm', date)

export function addMonths(month: string, step: number) {
  const first = toDate(month)
  return monthText(new Date(first.getFullYear(), first.getMonth() + step, 1))
}

/** Whole weeks from Sunday to Saturday that hold the month, and the next ones where `leastWeeks` are wanted. */
export function daysOf(month: string, leastWeeks = 0): GridDay[] {
  const first = toDate(month)
  const [year, index] = [first.getFullYear(), first.getMonth()]
  const before = first.getDay()
  const length = new Date(year, index + 1, 0).getDate()
  const weeks = Math.max(Math.ceil((before + length) / 7), leastWeeks)
  return Array.from({ length: weeks * 7 }, (_, cell) => {
    const day = new Date(year, index, cell - before + 1)
    return { date: dayText(day), day: day.getDate(), isOutside: monthText(day) !== month }
  })
}

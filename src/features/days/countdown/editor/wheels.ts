import { toDate } from '@/core/format/dates'
import { cDay, cyclical, lunar2solar, lunarMonth, monthDays, solar2lunar } from '@/features/days/lunar'
import { dayText } from '@/ui'

/** The numbers of a year, a month and a day, by the calendar in use. */
export type Wheels = [year: number, month: number, day: number]

interface Calendar {
  year(year: number): string
  month(month: number): string
  day(day: number): string
  length(year: number, month: number): number
  /** Between its wheels and a solar date like "2024-02-10". */
  dateOf(wheels: Wheels): string
  wheelsOf(date: string): Wheels
}

const firstYear = 1900
const lastYear = 2079

export const solar: Calendar = {
  year: (year) => `${year}年`,
  month: (month) => `${month}月`,
  day: (day) => `${day}日`,
  length: (year, month) => new Date(year, month, 0).getDate(),
  dateOf: ([year, month, day]) => dayText(new Date(year, month - 1, day)),
  wheelsOf(date) {
    const day = toDate(date)
    return [day.getFullYear(), day.getMonth() + 1, day.getDate()]
  },
}

/** Without leap months: a day in one stands on the month of the same number. */
export const lunar: Calendar = {
  year: (year) => `${cyclical(year - 1864)} ${year}年`,
  month: (month) => lunarMonth[month - 1] ?? '',
  day: cDay,
  length: monthDays,
  dateOf: (wheels) => lunar2solar(...wheels).date ?? '',
  wheelsOf(date) {
    const day = solar2lunar(...solar.wheelsOf(date))
    if (!day || day.lYear < firstYear) return [firstYear, 1, 1]
    return [day.lYear, day.lMonth, Math.min(day.lDay, monthDays(day.lYear, day.lMonth))]
  },
}

const column = (first: number, last: number, name: (value: number) => string) =>
  Array.from({ length: last - first + 1 }, (_, at) => ({ text: name(first + at), value: first + at }))

export const columnsOf = (calendar: Calendar, [year, month]: Wheels) => [
  column(firstYear, lastYear, calendar.year),
  column(1, 12, calendar.month),
  column(1, calendar.length(year, month), calendar.day),
]

/** The wheels to the right of the one that was turned begin anew. */
export function turn(from: Wheels, to: readonly number[]) {
  const turned = to.findIndex((value, at) => value !== from[at])
  return to.map((value, at) => (turned >= 0 && at > turned ? 1 : value)) as Wheels
}

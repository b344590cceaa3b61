/*
 * Names the periods of a horoscope and puts their dates into words, counting in the local time of
 * the device.
 */
import { formatDate } from '@/core/format'

export const periods = [
  { name: 'today', title: '今天' },
  { name: 'tomorrow', title: '明天' },
  { name: 'week', title: '本周' },
  { name: 'month', title: '本月' },
  { name: 'year', title: '本年' },
] as const
export type Period = (typeof periods)[number]['name']

/** First and last day of a longer period around a moment. */
export function rangeOf(period: Exclude<Period, 'today' | 'tomorrow'>, now = new Date()) {
  const [year, month, day] = [now.getFullYear(), now.getMonth(), now.getDate()]
  // `getDay` starts with Sunday as 0, and the shift makes Monday 0 and Sunday 6. Sunday, 5 January
  // gives 5 - 6 = -1, which `Date` reads as 30 December.
  const monday = day - ((now.getDay() + 6) % 7)
  // Day 0 of the next month is the last day of this one, whatever its length.
  const [first, last] = {
    week: [new Date(year, month, monday), new Date(year, month, monday + 6)],
    month: [new Date(year, month, 1), new Date(year, month + 1, 0)],
    year: [new Date(year, 0, 1), new Date(year, 11, 31)],
  }[period]
  return `${formatDate(first)}-${formatDate(last)}`
}

/** "2024-5-6" as it stands: "2024年5月6日". */
export function dayWords(date?: string | null) {
  const [year, month, day] = date?.split('-') ?? []
  return day ? `${year}年${month}月${day}日` : ''
}

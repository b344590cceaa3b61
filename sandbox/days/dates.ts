import { randomUUID } from 'node:crypto'
import { SolarDay } from 'tyme4ts'

export { daysBetween } from '../../src/core/format/dates'

/** "2024-07-06" from "2024-7-6"; nothing from what is no day. */
export function dateOf(text: unknown) {
  const [year, month, day] = String(text).split(/\D+/).map(Number)
  const time = Date.UTC(year!, month! - 1, day)
  if (Number.isNaN(time) || new Date(time).getUTCDate() !== day) return undefined
  return new Date(time).toISOString().slice(0, 10)
}

const aDay = 24 * 3600_000

export const shifted = (date: string, days: number) =>
  new Date(Date.parse(date) + days * aDay).toISOString().slice(0, 10)

export const weekday = (date: string) => `周${'日一二三四五六'[new Date(date).getUTCDay()]}`

/** What the almanac knows of a date. */
export const solarDay = (date: string) =>
  SolarDay.fromYmd(Number(date.slice(0, 4)), Number(date.slice(5, 7)), Number(date.slice(8)))

/** "2024年07月06日" */
export const inWords = (date: string) => date.replace('-', '年').replace('-', '月').concat('日')

/** The reminders by their codes, which are sent; their texts are answered. */
const reminders: Record<string, string> = {
  0: '5分钟前',
  1: '10分钟前',
  3: '15分钟前',
  5: '30分钟前',
  7: '1小时前',
  14: '2小时前',
}

export const reminderTexts = (codes: string[]) => codes.map((code) => reminders[code] ?? '')

export const newId = () => randomUUID().slice(0, 8)

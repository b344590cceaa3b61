import { shifted } from './dates'

export interface Repeating {
  /** The day that was chosen: "2024-07-06". */
  targetTime: string
  isSolar: string
  /** "0" never, "1" every month, "2" every year. */
  repetition: string
}

/** Where a date stands in its month. */
interface Place {
  month: number
  day: number
  isLeap?: boolean
}
const solar = (date: string): Place => ({ month: Number(date.slice(5, 7)), day: Number(date.slice(8)) })

/** Where a month is too short for the day, its last day stands for it. */
export function fallsOn({ targetTime, repetition }: Repeating, date: string) {
  if (date <= targetTime || repetition === '0') return date === targetTime
  const own = solar(targetTime)
  const { month, day, isLeap } = solar(date)
  if (repetition === '2' && (month !== own.month || isLeap)) return false
  return day === own.day || (day < own.day && solar(shifted(date, 1)).day === 1)
}

/** The first day that it falls on from a date on, or its only one. */
export function nextFrom(one: Repeating, date: string) {
  if (one.repetition === '0' || date <= one.targetTime) return one.targetTime
  let next = date
  while (!fallsOn(one, next)) next = shifted(next, 1)
  return next
}

import { shifted, solarDay } from './dates'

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

/** Each is slow to find, and a list of days asks for the same ones over and over. */
const lunarPlaces = new Map<string, Place>()

function lunar(date: string) {
  let place = lunarPlaces.get(date)
  if (!place) {
    const lunarDay = solarDay(date).getLunarDay()
    const month = lunarDay.getLunarMonth()
    place = { month: month.getMonth(), day: lunarDay.getDay(), isLeap: month.isLeap() }
    lunarPlaces.set(date, place)
  }
  return place
}

/** Where a month is too short for the day, its last day stands for it. */
export function fallsOn({ targetTime, isSolar, repetition }: Repeating, date: string) {
  if (date <= targetTime || repetition === '0') return date === targetTime
  const placeOf = isSolar === '1' ? solar : lunar
  const own = placeOf(targetTime)
  const { month, day, isLeap } = placeOf(date)
  if (repetition === '2' && (month !== own.month || isLeap)) return false
  return day === own.day || (day < own.day && placeOf(shifted(date, 1)).day === 1)
}

/** The first day that it falls on from a date on, or its only one. */
export function nextFrom(one: Repeating, date: string) {
  if (one.repetition === '0' || date <= one.targetTime) return one.targetTime
  let next = date
  while (!fallsOn(one, next)) next = shifted(next, 1)
  return next
}

import { daysBetween } from '@/core/format'
import { nextFestival, solar2lunar } from '@/features/days/lunar'
import { dayText } from '@/ui'
import type { DayToRemember } from './event'

const lunarOn = (date: Date) => solar2lunar(date.getFullYear(), date.getMonth() + 1, date.getDate())

export const shifted = (date: Date, days: number) =>
  new Date(date.getFullYear(), date.getMonth(), date.getDate() + days, date.getHours())

/** The first time from a moment on that has the hour of a day. */
function firstTime(day: Date, from: Date) {
  const today = new Date(from.getFullYear(), from.getMonth(), from.getDate(), day.getHours())
  return today < from ? shifted(today, 1) : today
}

/** When a day comes next that wanders among the solar dates; nothing for any other. */
export function comingDate({ type, title, isSolar, repetition }: DayToRemember, date: Date, from: Date) {
  if (repetition === '0') return undefined
  const mayBeFestival = !type || type === '4'
  const festival = mayBeFestival ? comingFestival(title, date, from) : undefined
  return festival ?? (isSolar === '0' ? comingLunarDate(date, repetition === '1', from) : undefined)
}

function comingFestival(name: string, day: Date, from: Date) {
  const date = nextFestival(name, dayText(day), dayText(firstTime(day, from)))
  return date ? shifted(day, daysBetween(dayText(day), date)) : undefined
}

const longestLunarYear = 385

/**
 * The first day from a moment on that has the lunar date of a day: in any month, or in its own month alone. Where a
 * month is too short, its last day stands for the 30th.
 */
function comingLunarDate(day: Date, monthly: boolean, from: Date) {
  const own = lunarOn(day)
  if (!own || from <= day) return day
  const first = firstTime(day, from)
  for (let passed = 0; passed <= longestLunarYear; passed++) {
    const date = shifted(first, passed)
    const lunar = lunarOn(date)
    if (!lunar || (!monthly && (lunar.isLeap || lunar.lMonth !== own.lMonth))) continue
    if (lunar.lDay === own.lDay || (lunar.lDay < own.lDay && lunarOn(shifted(date, 1))?.lDay === 1))
      return date
  }
  return day
}

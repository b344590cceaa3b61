import { solar2lunar } from '@/features/days/lunar'

const lunarOn = (date: Date) => solar2lunar(date.getFullYear(), date.getMonth() + 1, date.getDate())

export const shifted = (date: Date, days: number) =>
  new Date(date.getFullYear(), date.getMonth(), date.getDate() + days, date.getHours())

const longestLunarYear = 385

/**
 * The first day from a moment on that has the lunar date of a day: in any month, or in its own month alone. Where a
 * month is too short, its last day stands for the 30th.
 */
export function comingLunarDate(day: Date, monthly: boolean, from: Date) {
  const own = lunarOn(day)
  if (!own || from <= day) return day
  const first = new Date(from.getFullYear(), from.getMonth(), from.getDate(), day.getHours())
  for (let passed = first < from ? 1 : 0; passed <= longestLunarYear; passed++) {
    const date = shifted(first, passed)
    const lunar = lunarOn(date)
    if (!lunar || (!monthly && (lunar.isLeap || lunar.lMonth !== own.lMonth))) continue
    if (lunar.lDay === own.lDay || (lunar.lDay < own.lDay && lunarOn(shifted(date, 1))?.lDay === 1))
      return date
  }
  return day
}

import { lunarOf } from './lunarDate'

interface DatedDay {
  /** Begins with the solar date, "2024年07月06" or "2024-07-06", and ends with the weekday. */
  targetTime?: string | null
  /** Anything but "1" follows the lunar calendar. */
  isSolar: string
}

/** The date of a countdown day by the calendar that it follows. */
export function dateWords({ targetTime, isSolar }: DatedDay) {
  if (!targetTime) return ''
  const lunar = isSolar !== '1' && lunarOf(targetTime)
  return lunar ? `${lunar.lYear}年${lunar.IMonthCn}${lunar.IDayCn} ${targetTime.slice(-2)}` : targetTime
}

/** Says how far a day is, in three parts: "还有", "12", "天". They are empty for a day that was never counted. */
export function countWords(dayNumber?: number | string | null) {
  const days = Number.parseInt(`${dayNumber}`, 10)
  if (Number.isNaN(days)) return { word: '', count: '', unit: '' }
  if (days === 0) return { word: '就是', count: '今天', unit: '' }
  return { word: days < 0 ? '已经' : '还有', count: `${Math.abs(days)}`, unit: '天' }
}

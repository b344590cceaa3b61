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

interface CountedDay {
  /** Nothing for a day that was never counted; the words are empty then. */
  when?: 'past' | 'today' | 'ahead'
  word: string
  count: string
  unit: string
}

/** Says how far a day is, in three parts: "还有", "12", "天". */
export function countWords(dayNumber?: number | string | null): CountedDay {
  const days = Number.parseInt(`${dayNumber}`, 10)
  const count = `${Math.abs(days)}`
  if (days < 0) return { when: 'past', word: '已经', count, unit: '天' }
  if (days > 0) return { when: 'ahead', word: '还有', count, unit: '天' }
  return days === 0
    ? { when: 'today', word: '就是', count: '今天', unit: '' }
    : { word: '', count: '', unit: '' }
}

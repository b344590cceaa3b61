/*
 * Lists the festivals month by month, each with its coming date and a note in its own calendar.
 * The dates of this year and the next are looked up once, and `festival` picks between them.
 */
import { serverToday } from '@/core/server'
import { festivalDates, lunarOf } from '@/features/days/lunar'

/**
 * The grouping is fixed and does not follow the dates that are found.
 */
const months = [
  ['一月', '元旦 小寒 大寒'],
  ['二月', '立春 除夕 春节 情人节 雨水 元宵节'],
  ['三月', '妇女节 植树节 春分'],
  ['四月', '清明节'],
  ['五月', '劳动节 青年节 母亲节'],
  ['六月', '儿童节 芒种 夏至'],
  ['七月', '建党节 小暑 大暑'],
  ['八月', '建军节 父亲节 立秋 七夕 中元节'],
  ['九月', '教师节 中秋节 秋分'],
  ['十月', '国庆节 重阳节 霜降'],
  ['十一月', '立冬'],
  ['十二月', '大雪 冬至 圣诞节'],
] as const

/**
 * These names must match those in `months`; one that is missing here is treated as solar.
 */
const lunar = ['除夕', '春节', '元宵节', '七夕', '中元节', '中秋节', '重阳节']

export interface Festival {
  name: string
  /** Its date by the calendar that it follows. */
  note: string
  /** The solar date, "2024-02-10". */
  targetTime: string
  isSolar: '1' | '0'
}

/** With their coming dates; a solar festival counts as coming until its month is over. */
export function comingFestivals(today = serverToday()) {
  const year = Number(today.slice(0, 4))
  const [dates, nextDates] = [festivalDates(year), festivalDates(year + 1)]

  function festival(name: string): Festival {
    const isLunar = lunar.includes(name)
    const inYear = dates[name] ?? ''
    // Dates compare as text. "2027-01-01" is not less than "2027-01", so 元旦 stays through January
    // and is over from "2027-02" on. A lunar festival is over the day after it.
    const isOver = inYear < (isLunar ? today : today.slice(0, 7))
    const targetTime = (isOver && nextDates[name]) || inYear
    if (isLunar) {
      const { IMonthCn, IDayCn } = lunarOf(targetTime)!
      return { name, note: IMonthCn + IDayCn, targetTime, isSolar: '0' }
    }
    const [, month, day] = targetTime.split('-').map(Number)
    return { name, note: `${month}月${day}日`, targetTime, isSolar: '1' }
  }
  return months.map(([name, festivals]) => ({ name, options: festivals.split(' ').map(festival) }))
}

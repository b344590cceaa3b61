import { lunarOf, monthDays, sTerm } from './lunarDate'

const solarTerm =
  '小寒 大寒 立春 雨水 惊蛰 春分 清明 谷雨 立夏 小满 芒种 夏至 小暑 大暑 立秋 处暑 白露 秋分 寒露 霜降 立冬 小雪 大雪 冬至'.split(
    ' ',
  )

const sFtv: Record<string, string> = {
  '01-01': '元旦',
  '02-14': '情人节',
  '03-08': '妇女节',
  '03-12': '植树节',
  '04-01': '愚人节',
  '05-01': '劳动节',
  '05-04': '青年节',
  '06-01': '儿童节',
  '07-01': '建党节',
  '07-07': '中国人民抗日战争纪念日',
  '08-01': '建军节',
  '08-08': '父亲节',
  '09-10': '教师节',
  '10-01': '国庆节',
  '12-25': '圣诞节',
}
const publicHolidays = ['元旦', '劳动节', '国庆节']

const lFtv: Record<string, string> = {
  '1-1': '春节',
  '1-15': '元宵节',
  '5-5': '端午节',
  '7-7': '七夕',
  '7-15': '中元节',
  '8-15': '中秋节',
  '9-9': '重阳节',
  '12-8': '腊八节',
  '12-23': '小年',
}

/** The names that stand out in a calendar. */
const fesFont = [...Object.values(sFtv), '母亲节', ...Object.values(lFtv), '除夕', '小寒', '大寒']

interface DayFestivals {
  solarFestival: string
  lunarFestival: string
  solarTerms: string
  /** A public holiday by the solar calendar. */
  isFes: boolean
}

/** What a day like "2025-01-31" is called beside its date. */
function festivalsOf(date: string): DayFestivals {
  const [year, month, day] = date.split('-').map(Number) as [number, number, number]
  const termAt = [month * 2 - 2, month * 2 - 1].find((n) => sTerm(year, n) === day)
  const solarTerms = solarTerm[termAt ?? -1] ?? ''
  const isMothersDay =
    month === 5 && day > 7 && day < 15 && new Date(Date.UTC(year, 4, day)).getUTCDay() === 0
  const solarFestival =
    sFtv[date.slice(5)] ?? (isMothersDay ? '母亲节' : solarTerms === '清明' ? '清明节' : '')
  return {
    solarFestival,
    lunarFestival: lunarFestivalOf(date),
    solarTerms,
    isFes: publicHolidays.includes(solarFestival),
  }
}

/** A leap month repeats none of the month before it, and the year's last day may be the 29th. */
function lunarFestivalOf(date: string) {
  const lunar = lunarOf(date)
  if (!lunar || lunar.isLeap) return ''
  const { lYear, lMonth, lDay } = lunar
  if (lMonth === 12 && lDay === monthDays(lYear, 12)) return '除夕'
  return lFtv[`${lMonth}-${lDay}`] ?? ''
}

const foundDates = new Map<number, Record<string, string | undefined>>()

/** By their names, the days of a solar year on which its festivals and solar terms fall. */
export function festivalDates(year: number) {
  const found = foundDates.get(year) ?? findDates(year)
  foundDates.set(year, found)
  return found
}

function findDates(year: number): Record<string, string | undefined> {
  const days = Array.from({ length: 366 }, (_, at) =>
    new Date(Date.UTC(year, 0, at + 1)).toJSON().slice(0, 10),
  )
  const named = days.flatMap((date) => {
    const { solarFestival, lunarFestival, solarTerms } = festivalsOf(date)
    return [solarFestival, lunarFestival, solarTerms].map((name) => [name, date])
  })
  // The first of two stays: the 366th day may be the next year's.
  return Object.fromEntries(named.reverse())
}

/** Neither calendar has them on the same date each year. */
const wandering = ['母亲节', '清明节', '除夕', ...solarTerm]

/** Whether a day is called like a festival that wanders, but does not lie on its date. */
export const missesFestival = (name: string, date: string) =>
  wandering.includes(name) && festivalDates(Number(date.slice(0, 4)))[name] !== date

/** When a festival that wanders comes next, from a date on; nothing when `date` is not its own. */
export function nextFestival(name: string, date: string, from: string) {
  if (!wandering.includes(name) || missesFestival(name, date)) return undefined
  const first = from > date ? from : date
  const year = Number(first.slice(0, 4))
  return [year, year + 1].map((one) => festivalDates(one)[name]).find((next) => next && next >= first)
}

/** The short text below a day's number in a calendar, if it stands out, and if the day is a public holiday. */
export function dayLabel(date: string) {
  const { solarFestival, lunarFestival, solarTerms, isFes } = festivalsOf(date)
  const festival = solarFestival.length > 4 ? `${solarFestival.slice(0, 3)}…` : solarFestival
  const text = lunarFestival || festival || solarTerms || lunarOf(date)?.IDayCn || ''
  return { text, isFestival: fesFont.includes(text), isFes }
}

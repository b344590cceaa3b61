import table from './years.txt?raw'

/** A day by both calendars. */
interface LunarDateInfo {
  lYear: number
  /** 1 to 12; a leap month has the number of the month before it. */
  lMonth: number
  lDay: number
  isLeap: boolean
  IMonthCn: string
  IDayCn: string
  /** Names of the year, the month and the day by stem and branch, such as "甲辰". */
  gzYear: string
  gzMonth: string
  gzDay: string
  cYear: number
  cMonth: number
  cDay: number
  /** "2024-02-10" */
  date: string
}

interface LunarMonth {
  lYear: number
  lMonth: number
  isLeap: boolean
  length: number
  /** Days from 1970 to its first day. */
  start: number
}

export const lunarMonth = [...'正二三四五六七八九十'].map((name) => `${name}月`).concat('十一月', '腊月')
const digits = '日一二三四五六七八九十'
const stems = '甲乙丙丁戊己庚辛壬癸'
const branches = '子丑寅卯辰巳午未申酉戌亥'

/** The name of the nth pair of stem and branch; a lunar year is the pair of its number less 1864. */
export const cyclical = (n: number) => stems.charAt(n % 10) + branches.charAt(n % 12)

export const cDay = (day: number) =>
  day % 10 ? `${'初十廿'.charAt(day / 10)}${digits[day % 10]}` : `${['初', '二', '三'][day / 10 - 1]}十`

const dayLength = 24 * 60 * 60 * 1000

/** Of each lunar year its months, and for the solar year of the same number the days on which its terms begin. */
const years = readYears()

function readYears() {
  let start = Date.UTC(1899, 1, 10) / dayLength
  return new Map(
    table
      .trim()
      .split('\n')
      .map((line) => {
        const [year, lunarInfo = '', termDays = ''] = line.split(' ')
        const months = monthsOf(Number(year), Number.parseInt(lunarInfo, 16), start)
        start += months.reduce((days, { length }) => days + length, 0)
        return [Number(year), { months, termDays }] as const
      }),
  )
}

/** Reads the bits that scripts/lunar.js writes. */
function monthsOf(lYear: number, lunarInfo: number, newYear: number): LunarMonth[] {
  const leapMonth = lunarInfo & 15
  const months = lunarMonth.flatMap((_, at) => {
    const month = { lYear, lMonth: at + 1, isLeap: false, length: 29 + ((lunarInfo >> (15 - at)) & 1) }
    return month.lMonth === leapMonth
      ? [month, { ...month, isLeap: true, length: 29 + (lunarInfo >> 16) }]
      : month
  })
  let start = newYear
  return months.map((month) => {
    start += month.length
    return { ...month, start: start - month.length }
  })
}

/** Of the 24 solar terms from 小寒 on, the day of the month on which the nth begins. */
export const sTerm = (year: number, n: number) => Number.parseInt(years.get(year)?.termDays[n] ?? '', 32)

/** 29 or 30; the leap month beside it has a length of its own. */
export const monthDays = (lYear: number, lMonth: number) =>
  years.get(lYear)?.months.find((month) => month.lMonth === lMonth)?.length ?? 0

/** Nothing outside the years 1900 to 2079. */
export function solar2lunar(year: number | string, month: number, day: number): LunarDateInfo | undefined {
  const date = Date.UTC(Number(year), month - 1, day) / dayLength
  const found = [Number(year), Number(year) - 1]
    .flatMap((lYear) => years.get(lYear)?.months ?? [])
    .find(({ start, length }) => date >= start && date < start + length)
  return found && describe(found, date - found.start + 1)
}

/** The same for a text that begins with a date: "2024-02-10", "2024年02月10日 周六". */
export function lunarOf(date: string) {
  const [year = 0, month = 0, day = 0] = date.split(/\D+/).map(Number)
  return solar2lunar(year, month, day)
}

/** Holds nothing when there is no such day, such as the 30th of a month of 29 days. */
export function lunar2solar(lYear: number | string, lMonth: number, lDay: number): Partial<LunarDateInfo> {
  const month = years.get(Number(lYear))?.months.find((entry) => entry.lMonth === lMonth)
  return month && lDay >= 1 && lDay <= month.length ? describe(month, lDay) : {}
}

function describe({ lYear, lMonth, isLeap, start }: LunarMonth, lDay: number): LunarDateInfo {
  const day = start + lDay - 1
  const solar = new Date(day * dayLength)
  return {
    lYear,
    lMonth,
    lDay,
    isLeap,
    IMonthCn: (isLeap ? '闰' : '') + lunarMonth[lMonth - 1],
    IDayCn: cDay(lDay),
    gzYear: cyclical(lYear - 1864),
    gzMonth: cyclical((lYear - 1864) * 12 + lMonth + 1),
    gzDay: cyclical(day + 26177),
    cYear: solar.getUTCFullYear(),
    cMonth: solar.getUTCMonth() + 1,
    cDay: solar.getUTCDate(),
    date: solar.toJSON().slice(0, 10),
  }
}

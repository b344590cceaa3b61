/*
 * Checks how dates are written and how ages are told, with the clock faked at one moment and the
 * phone in another zone than the services. Patterns are filled from the phone's local fields,
 * while ages and day names are counted in Chinese time. The offset learnt from the server is
 * shared between tests, so the one that changes it has to put it right again.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { learnServerTime } from '../server/clock'
import { dateFormat, format, formatDate, formatMouth, gettime, timeFormat, timeFrom } from '.'

/** On the phone, in New York, it is still the evening before. */
const now = new Date('2024-03-05T08:07:09+08:00')
/**
 * Built from local fields, so it is 13 hours later than `now`; the pattern functions read local
 * fields and give 08:07:09 for it.
 */
const local = new Date(2024, 2, 5, 8, 7, 9)
const minute = 60_000
const day = 24 * 60 * minute
/**
 * The Swedish locale writes "2024-03-05 08:07:09", the form the services use. A negative argument
 * gives a time to come.
 */
const before = (milliseconds: number) =>
  new Date(now.getTime() - milliseconds).toLocaleString('sv', { timeZone: 'Asia/Shanghai' })

// In a Chinese zone local and server time would agree, and a mix-up of the two would pass
// unnoticed.
it('runs where a time that is read in the wrong zone shows', () =>
  expect(now.getTimezoneOffset()).toBe(5 * 60))

beforeEach(() => void vi.useFakeTimers({ now }))
afterEach(() => void vi.useRealTimers())

describe('written by a pattern', () => {
  // "YYY" still gives four digits because padding never shortens, and 0 counts as no date, not as
  // 1970.
  it.each([
    ['YYYY-mm-dd HH:MM:SS', '2024-03-05 08:07:09', '2024-03-05 08:07:09'],
    ['YYY/mm/dd HH:MM', '2024/3/5 8:07', '2024/03/05 08:07'],
    ['m-d', '2024-03-05', '3-5'],
    ['YYYY-mm-dd', '2024-03-9', '2024-03-09'],
    ['YYYY-mm-dd', local.getTime(), '2024-03-05'],
    ['YYYY-mm-dd', undefined, ''],
    ['YYYY-mm-dd', 0, ''],
    ['YYYY-mm-dd', '尽快', ''],
  ])('%s of %s', (pattern, date, text) => expect(dateFormat(pattern, date)).toBe(text))

  // Only the first run of a letter is filled in, hence "05 dd".
  it.each([
    ['yyyy-MM-dd hh:mm:ss', '2024-03-05 08:07:09'],
    ['yy/M/d', '24/3/5'],
    ['dd dd', '05 dd'],
    ['q S', '1 0'],
  ])('%s', (pattern, text) => expect(format(local, pattern)).toBe(text))

  it('in Chinese and by month', () => {
    expect(formatDate('2021-03-05')).toBe('2021年03月05日')
    expect(['09', '12', '9', '13'].map(formatMouth)).toEqual(['Sept', 'Dec', undefined, undefined])
  })
})

it.each([
  ['2024-03-05 00:00:00', '今天 00:00'],
  ['2024-03-04 23:59:00', '昨天 23:59'],
  ['2024-03-03 23:59:00', '前天 23:59'],
  ['2024-03-02 23:59:00', '2024-03-02 23:59'],
  ['2024-03-06 00:10:00', '2024-03-06 00:10'],
  ['2024/3/4 8:07', '昨天 08:07'],
  [now.getTime(), '今天 08:07'],
])('names the day of %s', (time, text) => expect(gettime(time)).toBe(text))

// Exactly four days is no longer recent. 70 days back falls in the year before, so the year is
// written too. Five seconds ahead is within the leeway of 30, a minute is not.
it.each([
  [5 * minute - 1000, '刚刚'],
  [5 * minute, '5分钟前'],
  [day - minute, '23小时前'],
  [day, '1天前'],
  [4 * day - minute, '3天前'],
  [4 * day, '03-01'],
  [70 * day, '2023-12-26'],
  [-5000, '刚刚'],
  [-minute, ''],
])('tells a list that something was %i ms ago', (ago, text) => expect(timeFormat(before(ago))).toBe(text))

// Here a time to come also reads as just now. Ten digits are taken as seconds, longer numbers as
// milliseconds.
it.each([
  [before(299_000), '刚刚'],
  [before(-minute), '刚刚'],
  [before(29 * day), '29天前'],
  [before(30 * day), '2024-02-04'],
  [now.getTime() - 2 * 60 * minute, '2小时前'],
  [Math.floor(now.getTime() / 1000) - 7200, '2小时前'],
])('tells the mailbox how long ago %s was', (time, text) => expect(timeFrom(time)).toBe(text))

it('goes by the server where the phone is a day behind', () => {
  vi.setSystemTime(now.getTime() - day)
  const learn = () => learnServerTime(now.toUTCString(), Date.now())
  learn()
  expect([timeFormat(before(10 * minute)), gettime(before(0)), timeFrom(before(10 * minute))]).toEqual([
    '10分钟前',
    '今天 08:07',
    '10分钟前',
  ])
  // With the phone's clock right again, learning once more clears the day's offset for whatever
  // runs next.
  vi.setSystemTime(now)
  learn()
})

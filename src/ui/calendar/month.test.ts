/*
 * Checks the calendar's grid and its month arithmetic on months that start, end or cross a year at
 * awkward places.
 */
import { expect, test } from 'vitest'
import { addMonths, daysOf } from './month'

// 2024-02 starts on a Thursday: 4 blanks and 29 days make 33 cells, rounded up to 35, which leaves
// 2.
test.each([
  // month, blank days before it, its days, days after it
  ['2015-02', 0, 28, 0],
  ['2024-02', 4, 29, 2],
  ['2025-02', 6, 28, 1],
  ['2025-06', 0, 30, 5],
  ['2025-11', 6, 30, 6],
])('%s stands in whole weeks from Sunday to Saturday', (month, before, length, after) => {
  const days = daysOf(month)
  const own = days.filter((day) => !day.isOutside)
  expect(days.findIndex((day) => !day.isOutside)).toBe(before)
  expect(own.map(({ day }) => day)).toEqual(Array.from({ length }, (_, at) => at + 1))
  expect(days).toHaveLength(before + length + after)
  expect(own[0]?.date).toBe(`${month}-01`)
})

test('the days around a month carry their own dates', () => {
  const dates = daysOf('2025-01').map(({ date }) => date)
  expect(dates[0]).toBe('2024-12-29')
  expect(dates[dates.length - 1]).toBe('2025-02-01')
})

test('a month of four weeks is followed by the next one where five are wanted', () => {
  // This February fills exactly four weeks from a Sunday; the fifth adds March 1 to 7.
  const days = daysOf('2026-02', 5)
  expect(days).toHaveLength(35)
  expect(days[34]).toMatchObject({ date: '2026-03-07', isOutside: true })
})

// Thirteen months from January give month index 13, which `Date` carries into the next year's
// February.
test.each([
  ['2024-12', 1, '2025-01'],
  ['2025-01', -1, '2024-12'],
  ['2025-01', 13, '2026-02'],
])('%s and %i months are %s', (month, step, result) => expect(addMonths(month, step)).toBe(result))

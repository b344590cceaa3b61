/*
 * Checks that wheel numbers and solar dates convert both ways in each calendar, and that
 * `columnsOf` and `turn` keep to their ranges.
 */
import { expect, test } from 'vitest'
import { columnsOf, lunar, solar, turn } from './wheels'

const lastOf = (column: { text: string }[] = []) => column[column.length - 1]?.text

test.each([
  [solar, [2024, 2, 1], '2024-02-01', '29日'],
  [solar, [1900, 2, 28], '1900-02-28', '28日'],
  [lunar, [2024, 1, 1], '2024-02-10', '廿九'],
  [lunar, [2023, 12, 30], '2024-02-09', '三十'],
] as const)('the wheels offer the days of a month by either calendar', (calendar, wheels, date, last) => {
  expect(calendar.dateOf([...wheels])).toBe(date)
  expect(calendar.wheelsOf(date)).toEqual(wheels)
  // Index 2 is the day column, whose length follows from the year and month: February 2024 ends at
  // 29.
  expect(lastOf(columnsOf(calendar, [...wheels])[2])).toBe(last)
})

test('a lunar year is named by its stem and branch, too', () => {
  const [years, months] = columnsOf(lunar, [2024, 1, 1])
  expect([years?.[0]?.text, lastOf(years), lastOf(months)]).toEqual(['庚子 1900年', '己亥 2079年', '腊月'])
})

test('the lunar wheels find a place for days that they lack', () => {
  // The 30th of a leap month whose namesake has 29 days, and a day of the year before the first.
  expect(lunar.wheelsOf('2017-08-21')).toEqual([2017, 6, 29])
  expect(lunar.wheelsOf('1900-01-01')).toEqual([1900, 1, 1])
})

test('a wheel takes those to its right back to their beginning', () => {
  expect(turn([2024, 5, 9], [2024, 6, 9])).toEqual([2024, 6, 1])
  expect(turn([2024, 5, 9], [2024, 5, 10])).toEqual([2024, 5, 10])
  // Nothing differs, so no wheel counts as turned and the day stays 9 instead of falling to 1.
  expect(turn([2024, 5, 9], [2024, 5, 9])).toEqual([2024, 5, 9])
})

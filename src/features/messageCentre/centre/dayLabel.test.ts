/*
 * Checks the day labels across a month's end: with today at 2025-03-01, 28 February counts as
 * yesterday.
 */
import { expect, test } from 'vitest'
import { dayLabel } from './dayLabel'

test.each([
  ['2025-03-01 23:59:59', '今天'],
  ['2025/2/28 00:00:01', '昨天'],
  ['2025-02-27 12:00:00', '前天'],
  ['2025-02-26 23:00:00', '02-26'],
  ['2025-03-02 00:00:00', '2025-03-02'],
  [undefined, ''],
])('on the first of March, %s is "%s"', (time, label) => {
  expect(dayLabel(time, '2025-03-01')).toBe(label)
})

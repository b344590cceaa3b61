/*
 * Checks weeks over a new year, from their Monday and their Sunday, a leap February, and late
 * evenings in local time.
 */
import { expect, it } from 'vitest'
import { rangeOf } from './periods'

it.each([
  ['week', '2024-12-30', '2024年12月30日-2025年01月05日'],
  ['week', '2025-01-05', '2024年12月30日-2025年01月05日'],
  ['month', '2024-02-10', '2024年02月01日-2024年02月29日'],
  ['year', '2024-02-10', '2024年01月01日-2024年12月31日'],
] as const)('the %s around %s is %s', (period, day, range) => {
  expect(rangeOf(period, new Date(`${day}T23:30`))).toBe(range)
})

/*
 * Checks steps of a week inside a month, at its first and last rows, and across the end of a month
 * or year.
 */
import { expect, test } from 'vitest'
import { stepWeek } from './stepWeek'

test.each([
  ['2024-05-08', 1, '2024-05-15'],
  ['2024-05-25', 1, '2024-05-31'],
  ['2024-05-28', 1, '2024-06-01'],
  ['2024-12-30', 1, '2025-01-01'],
  ['2026-02-25', 1, '2026-03-01'],
  ['2024-05-08', -1, '2024-05-01'],
  ['2024-05-05', -1, '2024-05-01'],
  ['2024-05-03', -1, '2024-04-30'],
])('from %s a step of %i leads to %s', (date, step, next) => expect(stepWeek(date, step)).toBe(next))

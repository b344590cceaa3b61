import { expect, test } from 'vitest'
import { isDue } from './periods'

test.each([
  ['disposable', undefined, '2025-03-04', true],
  ['disposable', '2020-01-01', '2025-03-04', false],
  ['monthly', '2020-01-01', '2025-03-04', false],
  ['every', '2025-03-04', '2025-03-04', true],
  ['everyday', '2025-03-04', '2025-03-04', false],
  ['everyday', '2025-02-04', '2025-03-04', true],
  ['everyday', '2024-12-31', '2025-01-01', true],
  ['weekly', '2025-02-28', '2025-03-06', false],
  ['weekly', '2025-02-28', '2025-03-07', true],
  // As earlier versions have noted it.
  ['everyday', 4, '2025-03-04', false],
  ['weekly', 28, '2025-03-06', false],
  ['weekly', 28, '2025-03-07', true],
  ['weekly', 31, '2025-03-01', true],
])('a pop-up for "%s", last shown %s, is due on %s: %s', (period, shown, today, due) => {
  expect(isDue(period, shown, today)).toBe(due)
})

/*
 * Checks that the days begin tomorrow, even across a year's end.
 */
import { expect, test } from 'vitest'
import { comingDays } from './comingDays'

test('official business can be asked for from tomorrow on', () => {
  const days = comingDays('2026-12-31')
  expect([days[0], days.at(-1)]).toEqual(['2027-01-01', '2027-12-30'])
})

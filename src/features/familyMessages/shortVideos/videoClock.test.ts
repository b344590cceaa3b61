/*
 * Checks that seconds are cut, not rounded, and minutes run past 59.
 */
import { expect, it } from 'vitest'
import { videoClock } from './videoClock'

it.each([
  [Number.NaN, '00 : 00'],
  [-1, '00 : 00'],
  [59.9, '00 : 59'],
  [65, '01 : 05'],
  [3725, '62 : 05'],
])('shows %s seconds as %s', (seconds, text) => {
  expect(videoClock(seconds)).toBe(text)
})

/*
 * Checks that halfway points fall to the smaller step, and that a size outside the list, such as
 * 30, gives step 1.
 */
import { expect, test } from 'vitest'
import { nearestStep, stepOf } from './steps'

test.each([
  [0.2, 0],
  [0.5, 0],
  [0.51, 1],
  [1.5, 1],
  [2.5, 2],
  [2.6, 3],
])('a knob let go at %s rests at step %s', (point, step) => expect(nearestStep(point)).toBe(step))

test('a size between the steps is shown as the standard one', () => {
  expect([24, 28, 30, 32, 36].map(stepOf)).toEqual([0, 1, 1, 2, 3])
})

/*
 * Checks how typed money is shown and whether the shown text then counts as a finished amount.
 */
import { expect, it } from 'vitest'
import { isAmount, isBegunAmount, typedAmount } from '.'

// A comma becomes a point, so "1,500" shows as "1.500", whose three decimals get it refused.
it.each([
  ['12.34', '12.34', true],
  ['0.5', '0.5', true],
  ['1,5', '1.5', true],
  ['１２。５', '12.5', true],
  ['1,500', '1.500', false],
  ['1,500.00', '1.500.00', false],
  ['12.', '12.', false],
  ['.5', '.5', false],
  ['01', '01', false],
  ['-1', '-1', false],
  ['1e2', '1e2', false],
  ['', '', false],
])('"%s" is shown as "%s", and read: %s', (typed, shown, isRead) => {
  expect([typedAmount(typed), isAmount(typedAmount(typed))]).toEqual([shown, isRead])
})

it('lets people finish "12."', () => expect(isBegunAmount('12.')).toBe(true))

/*
 * Checks how money and large counts are written, and that sums come out as decimals.
 */
import { expect, it } from 'vitest'
import { addMoney, bigNumberTransform, fmtVal, numFilter, numFormat, returnFloat, subtractMoney } from '.'

// A missing value gives the number 0 from `returnFloat` but "0.00" from `numFilter`. Large counts
// are cut, not rounded: 99,999,999 is 9.99 units of ten million and shows 9.
it.each([
  [returnFloat, 12.5, '12.50'],
  [returnFloat, '3.14159元', '3.14'],
  [returnFloat, 0, '0.00'],
  [returnFloat, '', 0],
  [returnFloat, undefined, 0],
  [numFilter, 3, '3.00'],
  [numFilter, undefined, '0.00'],
  [numFormat, 999, 999],
  [numFormat, 1000, '1.0k'],
  [numFormat, 10000, '10.0k'],
  [numFormat, 12345, '1.2万'],
  [bigNumberTransform, 10001, '1万+'],
  [bigNumberTransform, 99_999_999, '9千万+'],
  [bigNumberTransform, 1_234_567_890, '12亿+'],
  [bigNumberTransform, 123_456_789_012, '1千亿+'],
  [bigNumberTransform, 12_345_678_901_234, '12万亿+'],
] as [(value: unknown) => unknown, unknown, unknown][])('%o of %s is %s', (write, value, text) =>
  expect(write(value)).toBe(text),
)

// Only a number is split; a price given as text yields 0 for both parts.
it('splits a price at its point', () => {
  expect([fmtVal(12.5, 0), fmtVal(12.5, 1), fmtVal('12.5', 0), fmtVal('12.5', 1)]).toEqual(['12', '50', 0, 0])
})

// The sum is rounded to the longest fraction among the amounts: 0.30000000000000004 to one decimal
// is 0.3.
it('adds money without the errors of binary fractions', () => {
  expect([addMoney(0.1, 0.2), addMoney('12.50', 3), addMoney(1.1, 2.2, 3.3)]).toEqual([0.3, 15.5, 6.6])
  expect([subtractMoney(0.3, 0.1), subtractMoney('1', '2.05')]).toEqual([0.2, -1.05])
})

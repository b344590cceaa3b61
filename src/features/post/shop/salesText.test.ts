/*
 * Checks the sales label: none reads as 0, 10,000 stays whole, 12,860 is shortened.
 */
import { expect, it } from 'vitest'
import { salesText } from './salesText'

it.each([
  [undefined, '已售0'],
  [null, '已售0'],
  ['36', '已售36'],
  [10_000, '已售10000'],
  [12_860, '已售1万+'],
])('says of %s sold goods "%s"', (sales, text) => expect(salesText(sales)).toBe(text))

/*
 * Checks which coupons fit which orders, and the words given when one does not.
 */
import { expect, it } from 'vitest'
import { whyNotFor } from './pickRule'

const unmet = '不满足优惠券使用条件'
const elsewhere = '仅限Posvi使用'

// A threshold that is null or empty counts as 0, yet a total of NaN still fails, since NaN >= 0 is
// false.
it.each([
  [22, 30, 22, 30, undefined],
  [22, 29.99, '22', '30', unmet],
  [22, 0, 21, null, undefined],
  [23, 5, 21, '', undefined],
  [22, 30, 23, null, elsewhere],
  [21, 30, 22, null, elsewhere],
  [24, 30, 21, null, elsewhere],
  [24, 30, 24, 5, undefined],
  [22, Number.NaN, 22, null, unmet],
])(
  'an order of class %s over %s and a coupon of class %j from %j: %s',
  (order, total, sceneClass, threshold, said) => {
    const coupon = { conValue: 5, sceneClass, threshold, sceneDesc: '仅限Quenlow使用' }
    expect(whyNotFor({ sceneClass: order, total }, coupon)).toBe(said)
  },
)

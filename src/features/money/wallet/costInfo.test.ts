/*
 * A balance below 0 is a debt whatever the status says; status 0 needs a fee above 0.
 */
import { expect, it } from 'vitest'
import { isUnpaid } from './costInfo'

it.each([
  [{ balance: -3, payStatus: 1 }, true],
  [{ balance: 0, payStatus: 0, consumeAcount: 5 }, true],
  [{ balance: 0, payStatus: 0, consumeAcount: 0 }, false],
])('the charge %j is unpaid: %s', (charge, unpaid) => {
  expect(isUnpaid(charge)).toBe(unpaid)
})

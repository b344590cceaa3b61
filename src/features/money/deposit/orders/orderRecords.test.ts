/*
 * Checks that a refund amount follows the state for status 4, but not for a paid order.
 */
import { expect, it } from 'vitest'
import { listedState } from './orderRecords'

it.each([
  [{ orderStatus: 4, refundMoney: 15 }, '退款成功(￥15)'],
  [{ orderStatus: 5 }, '退款中'],
  [{ orderStatus: 1, refundMoney: 0 }, '支付成功'],
])('lists the order %j as %s', (order, shown) => {
  expect(listedState({ id: '1', orderCode: '1', ...order })).toBe(shown)
})

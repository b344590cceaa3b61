/*
 * Runs server bodies through a mocked `transfer` to check which standing `depositOrders` reads
 * from them, be it from `payStatus` or from a failure.
 */
import { expect, it, vi } from 'vitest'
import { transfer } from '@/core/server/transport'
import { depositOrders } from './depositOrders'

vi.mock('@/core/server/transport', () => ({ transfer: vi.fn() }))

const paidWith = (payStatus: unknown) => ({ status: 1, result: { payStatus } })

it.each<[object, string]>([
  [paidWith(1), 'paid'],
  [paidWith('8'), 'paid'],
  [paidWith(7), 'settling'],
  [paidWith(0), 'unpaid'],
  [paidWith(6), 'unpaid'],
  ...[2, '3', 4, 5, 9].map((code): [object, string] => [paidWith(code), 'closed']),
  [{ status: 0, message: '订单未支付' }, 'unpaid'],
  [{ status: 0, code: 500 }, 'unpaid'],
  [{ status: 0, code: 200 }, 'closed'],
  [{ code: 500, message: '系统繁忙' }, 'open'],
  [{ status: 500, message: '系统繁忙' }, 'open'],
])('after %j a deposit is %s', async (body, standing) => {
  vi.mocked(transfer).mockResolvedValue({ status: 200, body })
  // `standing` rethrows a failure that says neither closed nor unpaid; "open" is this test's word
  // for that. Without a wish, no bookings are looked up.
  const told = await depositOrders.standing('1').catch(() => ({ is: 'open' }))
  expect(told.is).toBe(standing)
})

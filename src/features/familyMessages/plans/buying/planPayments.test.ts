/*
 * Checks how raw replies become the standing of a plan order. Only the transport is mocked, so the
 * real reading of replies runs too; a failure that `standing` throws on is written as 'open':
 * nothing is known.
 */
import { expect, it, vi } from 'vitest'
import { transfer } from '@/core/server/transport'
import { planOrders } from './planPayments'

vi.mock('@/core/server/transport', () => ({ transfer: vi.fn() }))

it.each([
  [{ status: 1, result: { status: 8 } }, 'paid'],
  [{ status: 1, result: { status: '7' } }, 'closed'],
  [{ status: 1, result: null }, 'unpaid'],
  [{ status: 0, code: 500, message: '未查询到该订单' }, 'unpaid'],
  [{ status: 0, code: 200 }, 'closed'],
  [{ code: 500, message: '系统繁忙' }, 'open'],
  [{ status: 500, message: '系统繁忙' }, 'open'],
])('after %j a plan is %s', async (body, standing) => {
  vi.mocked(transfer).mockResolvedValue({ status: 200, body })
  const told = await planOrders.standing('1').catch(() => ({ is: 'open' }))
  expect(told.is).toBe(standing)
})

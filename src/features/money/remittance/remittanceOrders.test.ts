import { expect, it, vi } from 'vitest'
import { transfer } from '@/core/server/transport'
import { remittanceOrders } from './remittanceOrders'

vi.mock('@/core/server/transport', () => ({ transfer: vi.fn() }))

it.each([
  [{ status: 1, result: { result: 1 } }, 'paid'],
  [{ status: 1, result: { result: '1' } }, 'paid'],
  [{ status: 1, result: { result: 0 } }, 'unpaid'],
  [{ status: 0, code: 200, message: '未支付' }, 'unpaid'],
  [{ code: 500, message: '系统维护中' }, 'open'],
])('after %j a remittance is %s', async (body, standing) => {
  vi.mocked(transfer).mockResolvedValue({ status: 200, body })
  const told = await remittanceOrders.standing('1').catch(() => ({ is: 'open' }))
  expect(told.is).toBe(standing)
})

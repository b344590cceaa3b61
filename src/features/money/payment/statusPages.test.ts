import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { goBack, openPage, relaunch } from '@/core/pages'
import { mountPages } from '@/core/pages/mountPages'
import { appLeaves, appReturns } from '@/platform/foreground'
import { orderKind } from './cashier'
import type { OrderStanding } from './order'
import { useOrderStanding } from './statusPages'

const standing = vi.fn(async (): Promise<OrderStanding> => ({ is: 'settling' }))
const kind = orderKind({ name: 'followed', place: async () => ({ code: '' }), standing })
mountPages({
  'pages/index/home': () => {},
  'pages/video/index/index': () => {},
  'pages/aiphone/deposit/pay_detail': () => void useOrderStanding(kind),
})

const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000)
const looksWithin = async (seconds: number) => {
  standing.mockClear()
  await pass(seconds)
  return standing.mock.calls.length
}

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.clearAllTimers()
  vi.useRealTimers()
})

it.each<[string, () => unknown, () => unknown]>([
  ['lies beneath another page', () => openPage('pages/video/index/index'), () => goBack()],
  ['is in the background with the app', appLeaves, appReturns],
])('a status page that %s asks nothing, and at once when people are back', async (_, leave, comeBack) => {
  await relaunch('pages/index/home')
  await openPage('pages/aiphone/deposit/pay_detail', { id: 'order-1' })
  await pass(10)
  expect(await looksWithin(10)).toBeGreaterThan(3)
  await leave()
  // What was asked before is still answered.
  await pass(3)
  expect(await looksWithin(600)).toBe(0)
  await comeBack()
  expect(standing).toHaveBeenCalledOnce()
  expect(await looksWithin(10)).toBeGreaterThan(3)
})

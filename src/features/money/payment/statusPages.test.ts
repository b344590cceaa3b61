import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { goBack, openPage, relaunch } from '@/core/pages'
import { mountPages } from '@/core/pages/mountPages'
import { keptForFamily } from '@/core/store'
import { appLeaves, appReturns } from '@/platform/foreground'
import { orderKind } from './cashier'
import type { OrderStanding } from './order'
import { useOrderStanding } from './statusPages'

const standing = vi.fn(async (): Promise<OrderStanding> => ({ is: 'settling' }))
const kind = orderKind({ name: 'followed', place: async () => ({ code: '' }), standing })
let page: ReturnType<typeof useOrderStanding>
mountPages({
  'pages/index/home': () => {},
  'pages/video/index/index': () => {},
  'pages/aiphone/deposit/pay_detail': () => {
    page = useOrderStanding(kind)
  },
})

const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000)
const looksWithin = async (seconds: number) => {
  standing.mockClear()
  await pass(seconds)
  return standing.mock.calls.length
}

/** All that people see of the payment meanwhile. */
async function shownWithin(seconds: number) {
  const shown = new Set<string | undefined>()
  for (let half = 0; half < seconds * 2; half++) {
    await pass(0.5)
    shown.add(page.standing.value?.is)
  }
  return [...shown]
}

beforeEach(() => {
  vi.useFakeTimers()
  standing.mockReset().mockResolvedValue({ is: 'settling' })
})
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

it.each(['closed', 'unpaid'] as const)(
  'a payment that is being settled does not fail by one odd answer: %s',
  async (is) => {
    const held = keptForFamily('order.followed')
    const newer = { code: 'order-2', isInFlight: true }
    held.write(newer)
    await relaunch('pages/index/home')
    await openPage('pages/aiphone/deposit/pay_detail', { id: 'order-1' })
    await pass(10)
    standing.mockResolvedValueOnce({ is })
    expect(await shownWithin(8)).toEqual(['settling'])
    standing.mockResolvedValue({ is })
    expect(await shownWithin(4)).toEqual(['settling', is])
    expect(held.read()).toEqual(newer)
  },
)

it.each([
  ['is awaited for a minute', 'unpaid', ['settling'], ['settling', 'unpaid']],
  ['has failed once the server has closed it twice', 'closed', [undefined, 'closed'], ['closed']],
] as const)('a payment during which the phone has ended the app %s', async (_, is, first, then) => {
  keptForFamily('handedOver').write({ code: 'order-1', at: Date.now(), run: 0 })
  standing.mockResolvedValue({ is })
  await relaunch('pages/index/home')
  await openPage('pages/aiphone/deposit/pay_detail', { id: 'order-1' })
  await pass(first[0] ? 5 : 0)
  expect(await shownWithin(50)).toEqual(first)
  expect(await shownWithin(10)).toEqual(then)
})

it('a payment that was closed by a disturbance is still found to be made', async () => {
  await relaunch('pages/index/home')
  await openPage('pages/aiphone/deposit/pay_detail', { id: 'order-1' })
  await pass(10)
  standing.mockResolvedValue({ is: 'closed' })
  await pass(10)
  standing.mockResolvedValue({ is: 'paid' })
  expect(await shownWithin(4)).toEqual(['closed', 'paid'])
})

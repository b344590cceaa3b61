/*
 * Mounts useOrderResult in a page under a fake clock, with askResult mocked as the server. Opening
 * the page reads the order, and advancing the clock then drives the repeated reads, while
 * shownWithin gathers the statuses on view. The page variable is filled when the page is set up,
 * so it has to be opened before anything is sampled.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { openPage, relaunch } from '@/core/pages'
import { mountPages } from '@/core/pages/mountPages'
import { askResult } from '@/core/server'
import { keptForFamily } from '@/core/store'
import { startedAt } from '@/platform/foreground'
import { useOrderResult } from './useOrderResult'

vi.mock('@/core/server', async (original) => ({ ...(await original<object>()), askResult: vi.fn() }))
let page: ReturnType<typeof useOrderResult>
mountPages({
  'pages/index/home': () => {},
  'pages/e_mailbox/order_suc': () => {
    page = useOrderResult()
  },
})

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/** All that people see of the payment meanwhile. */
async function shownWithin(seconds: number) {
  const shown = new Set<number | undefined>()
  // Two samples a second, so 4 seconds give 8. The set keeps the order of first sight: [2, 3] also
  // proves that 2 came before 3.
  for (let half = 0; half < seconds * 2; half++) {
    await vi.advanceTimersByTimeAsync(500)
    shown.add(page.loaded.record.value?.payStatus)
  }
  return [...shown]
}

it('offers no second payment for one odd answer while the first is being settled', async () => {
  vi.mocked(askResult).mockResolvedValue({ payStatus: '2' })
  await relaunch('pages/index/home')
  await openPage('pages/e_mailbox/order_suc', { id: 'post-1' })
  expect(await shownWithin(4)).toEqual([2])
  // Answers a single call; the calls after it get '2' again.
  vi.mocked(askResult).mockResolvedValueOnce({ payStatus: '1' })
  expect(await shownWithin(8)).toEqual([2])
  vi.mocked(askResult).mockResolvedValue({ payStatus: '3' })
  expect(await shownWithin(5)).toEqual([2, 3])
})

it('calls nothing unpaid for a minute when the phone has ended the app during the payment', async () => {
  // Set before the write below, so that its `at` equals startedAt.
  vi.setSystemTime(startedAt)
  keptForFamily('handedOver').write({ code: 'post-2', at: Date.now(), run: 0 })
  vi.mocked(askResult).mockResolvedValue({ orderStatus: 1, payStatus: '1' })
  await relaunch('pages/index/home')
  await openPage('pages/e_mailbox/order_suc', { id: 'post-2' })
  expect(await shownWithin(55)).toEqual([2])
  // The spans add up: the change to 1 has to fall between 55 and 70 seconds.
  expect(await shownWithin(15)).toEqual([2, 1])
})

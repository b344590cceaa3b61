/*
 * Checks how long an order counts as one that may still be paid, across restarts of the app.
 * `start` plays a restart: it loads the modules afresh, so what they held in memory is gone, while
 * localStorage carries over. The tests then move the fake clock and ask the newest run.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'

// These load half the app while they run, and a busy machine takes its time for that.
vi.setConfig({ testTimeout: 60_000 })

/** As a run of the app has it; only the phone's storage joins two of them. */
async function start() {
  // The new run begins a millisecond after the moment the last one had reached, since `isAwaited`
  // tells runs apart by `startedAt`.
  vi.useFakeTimers({ now: Date.now() + 1 })
  vi.resetModules()
  const { learnServerTime } = await import('@/core/server/clock')
  const { store } = await import('@/core/store')
  store.familyinfo = { id: 'family-1' }
  return { ...(await import('./stillPaying')), learnServerTime }
}

const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000)

beforeEach(() => localStorage.clear())
afterEach(() => {
  vi.clearAllTimers()
  vi.useRealTimers()
})

it('news of a payment is awaited for one minute, however often the app is started anew', async () => {
  const first = await start()
  first.noteHandOver('order-1')
  await pass(300)
  expect(first.isAwaited('order-1')).toBe(false)
  const second = await start()
  await pass(20)
  expect([second.isAwaited('order-1'), second.isAwaited('order-2')]).toEqual([true, false])
  const third = await start()
  await pass(35)
  // Counted from the start of the second run, 20 and 35 seconds make 55, still under the minute.
  // Ten more make 65.
  expect(third.isAwaited('order-1')).toBe(true)
  await pass(10)
  expect(third.isAwaited('order-1')).toBe(false)
})

it.each([-60, 60])(
  'and as long when the phone’s clock is put right by %s minutes meanwhile',
  async (minutes) => {
    ;(await start()).noteHandOver('order-1')
    const { isAwaited, learnServerTime } = await start()
    await pass(10)
    const now = Date.now()
    // This moves the date alone, not the time since the start that `isAwaited` subtracts. The
    // server's time, learnt next, makes up for the jump.
    vi.setSystemTime(now + minutes * 60_000)
    learnServerTime(new Date(now).toUTCString(), Date.now())
    expect(isAwaited('order-1')).toBe(true)
    await pass(55)
    expect(isAwaited('order-1')).toBe(false)
  },
)

it.each<[string, unknown, number]>([
  ['by a code', { http: 200, code: 500 }, 15],
  ['by its status', { status: 0 }, 0],
  ['by the line', { errMsg: 'no connection' }, 15],
])(
  'after a restart a payment from the balance that was ended %s is awaited no longer than before it',
  async (_, failure, left) => {
    const { noteTry } = await start()
    noteTry('order-1', Promise.reject(failure))
    await pass(5)
    const { awaitBalance, isBeingPaid } = await start()
    // Twenty seconds are granted after a failure that proves nothing, less the five that have
    // passed. Rounding up absorbs the millisecond that `start` adds.
    expect(Math.ceil(awaitBalance({ code: 'order-1' }) / 1000)).toBe(left)
    await pass(left)
    expect(isBeingPaid({ code: 'order-1' })).toBe(false)
  },
)

/*
 * Runs `useLock` on fake timers through a whole countdown. Replies without a usable time fall back
 * to 60 seconds, and those without a count keep the limit of 3.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope, nextTick } from 'vue'
import { useLock } from './useLock'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test.each([
  ['the time that the server names', { lockTime: 30, errorMaxCount: 5 }, 30, 5],
  ['a minute when it names none', null, 60, 3],
  ['a minute when it names no usable one', { lockTime: 0 }, 60, 3],
])('a lock lasts %s, and is told from its first second to its last', async (_, reply, seconds, limit) => {
  const lock = effectScope().run(useLock)!
  lock.begin(reply)
  // `isTold` is set by a watcher, which runs after the current tick.
  await nextTick()
  expect(lock).toMatchObject({ isLocked: true, isTold: true, left: seconds, limit })
  await vi.advanceTimersByTimeAsync((seconds - 1) * 1000)
  expect(lock).toMatchObject({ isLocked: true, isTold: true, left: 1 })
  await vi.advanceTimersByTimeAsync(1000)
  expect(lock).toMatchObject({ isLocked: false, isTold: false })
})

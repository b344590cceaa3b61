/*
 * Checks how `installPackage` waits for another installation, without running a command or really
 * waiting. `run` gives prepared answers in turn, and the mocked pause moves the fake clock on by
 * the time it was asked for, so `Date.now()` tells how long the waiting would have taken.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { run } from './run.js'
import { installPackage } from './systemPackage.js'

vi.mock('./run.js')
vi.mock('node:timers/promises', () => ({ setTimeout: (time) => vi.advanceTimersByTimeAsync(time) }))

const done = { ok: true, output: 'Setting up hello (2.10-3) ...' }
const failure = (output) => ({ ok: false, output })
const locked = failure(`Reading package lists...
E: Could not get lock /var/lib/apt/lists/lock. It is held by process 2720 (apt-get)
E: Unable to lock directory /var/lib/apt/lists/`)
const lockedLater = failure('dpkg: error: dpkg frontend lock was locked by another process with pid 2720')
const forbidden = failure(`Reading package lists...
E: Could not open lock file /var/lib/apt/lists/lock - open (13: Permission denied)
E: Unable to lock directory /var/lib/apt/lists/`)

beforeEach(() => {
  vi.useFakeTimers()
  return () => vi.useRealTimers()
})

// Two locked answers cost two pauses of 10 seconds, hence 20; the third case ends after 12 pauses,
// at 120 seconds.
it.each([
  ['is done as soon as another installation has ended', [locked, lockedLater, done], done, 20],
  ['gives up when another installation does not end', Array(20).fill(locked), locked, 120],
  ['tells any other failure at once', [forbidden, done], forbidden, 0],
])('%s', async (_, answers, told, seconds) => {
  // Giving up leaves prepared answers unused, which the next case would otherwise receive.
  vi.mocked(run).mockReset()
  for (const answer of answers) vi.mocked(run).mockResolvedValueOnce(answer)
  const start = Date.now()
  expect(await installPackage('hello')).toBe(told)
  expect(Date.now() - start).toBe(seconds * 1000)
})

import { serverNow } from '../server'
import { pause } from '../use/timers'

const second = 1000
const pauses = [2, 3].map((seconds) => seconds * second)
const usualPause = 5 * second

/**
 * Looks until it finds, or until that time on the server's clock, but for no more than `patience`. The last look begins
 * when the time is over.
 */
export async function search<Found>(
  look: () => Promise<Found | undefined>,
  until: number,
  patience = Number.POSITIVE_INFINITY,
) {
  const end = Date.now() + patience
  for (let turn = 0; ; turn++) {
    const begun = Date.now()
    const found = await look()
    // Only now: the first reply may have corrected the clock.
    const left = Math.min(until - serverNow(), end - Date.now())
    if (found !== undefined || left + Date.now() - begun <= 0) return found
    await pause(Math.min(pauses[turn] ?? usualPause, Math.max(0, Math.ceil(left))))
  }
}

/** Nobody waits longer for what is good to know. */
const longestWait = 3 * second

export const inTime = <Found>(answer: Promise<Found>, patience = longestWait) =>
  Promise.race([
    answer,
    pause(patience).then((): never => {
      throw new Error('No answer in time')
    }),
  ])

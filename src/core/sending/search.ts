import { serverNow } from '../server'
import { pause } from '../use/timers'

const second = 1000
const firstPauses = [2 * second, 3 * second]
const usualPause = 5 * second

/** Looks until it finds, or until that time on the server's clock. The last look begins when the time is over. */
export async function search<Found>(look: () => Promise<Found | undefined>, until: number) {
  for (let turn = 0; ; turn++) {
    const begun = Date.now()
    const found = await look()
    const taken = Date.now() - begun
    // Only now: the first reply may have corrected the clock.
    const left = until - serverNow()
    if (found !== undefined || left + taken <= 0) return found
    await pause(Math.min(firstPauses[turn] ?? usualPause, Math.max(0, Math.ceil(left))))
  }
}

/** After so long without a reply the records are asked, since they often know before the request has timed out. */
const impatience = 10 * second

/** What a look finds while the reply hangs. It never ends when the reply has come before. */
export const lookAhead = <Found>(reply: Promise<unknown>, look: () => Promise<Found | undefined>) =>
  new Promise<Found>((tell) => {
    let isOpen = true
    const end = () => {
      isOpen = false
    }
    reply.then(end, end)
    async function again() {
      const found = isOpen ? await look().catch(() => undefined) : undefined
      if (found !== undefined) tell(found)
      else if (isOpen) setTimeout(again, impatience)
    }
    setTimeout(again, impatience)
  })

/** Nobody waits longer for what is good to know. */
const longestWait = 3 * second

export const inTime = <Found>(answer: Promise<Found>, patience = longestWait) =>
  Promise.race([
    answer,
    pause(patience).then((): never => {
      throw new Error('No answer in time')
    }),
  ])

/** What has come of a request. */
export interface Settled<Answer> {
  answer?: Answer
  failure?: unknown
}

export const settled = <Answer>(request: Promise<Answer>): Promise<Settled<Answer>> =>
  request.then(
    (answer) => ({ answer }),
    // What fails without a reason has failed, too.
    (failure) => ({ failure: failure ?? new Error('No reason was given') }),
  )

import { isRefusal, isRefusedByCode, longestDelay, longestRequest, serverNow } from '@/core/server'
import { keptForFamily } from '@/core/store'
import { pause } from '@/core/use'
import { startedAt } from '@/platform/foreground'
import { isFresh } from './order'

// What may still pay an order that the server calls unpaid: the balance, or a payment app whose news is late. Both
// outlive a restart, so ask after a reply, which corrects the phone's clock.

/** The balance's tries to pay an order. `until` is on the server's clock. */
const tries = new Set<{ code: string; until: number }>()
export const isBeingPaid = ({ code }: { code: string }) => [...tries].some((one) => one.code === code)
/** Their latest end, for when the app is started anew before it. */
const triedUntil = (code: string) => keptForFamily<number>(`balanceTriedUntil.${code}`)

/** Answers what changes how long it lasts. Another try may be refused at once, while this one is still on its way. */
function beginTry(code: string, milliseconds: number) {
  const latest = triedUntil(code)
  const own = { code, until: 0 }
  function lastFor(milliseconds: number) {
    own.until = serverNow() + milliseconds
    if (milliseconds) tries.add(own)
    else tries.delete(own)
    const ends = [...tries].flatMap((one) => (one.code === code ? one.until : []))
    latest.write(ends.length ? Math.max(...ends) : undefined)
  }
  lastFor(milliseconds)
  return lastFor
}

/** The balance has been asked to pay. Only a yes, or a no by `status`, ends that at once. */
export function noteTry(code: string, reply: Promise<unknown>) {
  const lastFor = beginTry(code, longestRequest + longestDelay)
  reply.then(
    () => lastFor(0),
    async (failure) => {
      if (!isRefusal(failure) || isRefusedByCode(failure)) {
        // A reload breaks off what is on its way, which is no failure, and gets no further than here.
        await pause(0)
        lastFor(longestDelay)
        await pause(longestDelay)
      }
      lastFor(0)
    },
  )
}

/** Nobody waits for the balance any more since the app was started anew: answers for how long it may still pay. */
export function awaitBalance(order: { code: string }) {
  const left = (triedUntil(order.code).read() ?? 0) - serverNow()
  if (isBeingPaid(order) || left <= 0) return 0
  const lastFor = beginTry(order.code, left)
  void pause(left).then(() => lastFor(0))
  return left
}

/** Ask it before any payment, by whatever method: it also takes up what an earlier run of the app waited for. */
export const mayBalancePay = (order: { code: string }) => isBeingPaid(order) || awaitBalance(order) > 0

/** So long after people are back, the server may hear of a payment that was made before. */
const longestNews = 60_000

interface HandedOver {
  code: string
  at: number
  /** The run of the app that did so, and when the next one began. */
  run: number
  backAt?: number
}
/** The order that went to a payment app last, until the server has told what became of it. */
const handedOver = () => keptForFamily<HandedOver>('handedOver')

export const noteHandOver = (code: string) => handedOver().write({ code, at: serverNow(), run: startedAt })

/** The phone has ended the app while a payment app had this order: unpaid now, it may still turn out to be paid. */
export function isAwaited(code: string) {
  const slot = handedOver()
  const last = slot.read()
  if (last?.code !== code || last.run === startedAt || !isFresh(last)) return false
  // Noted once, since further restarts keep nobody from paying for longer.
  const { backAt = serverNow() - performance.now() } = last
  if (!last.backAt) slot.write({ ...last, backAt })
  return serverNow() - backAt < longestNews
}

export function endAwaiting(code: string) {
  const slot = handedOver()
  if (slot.read()?.code === code) slot.remove()
}

import { isRefusal, isRefusedByCode, serverNow } from '@/core/server'
import { keptForFamily } from '@/core/store'
import { pause } from '@/core/use'
import { startedAt } from '@/platform/foreground'
import { isFresh } from './order'

// What may still pay an order that the server calls unpaid: the balance, or a payment app whose news is late. Both
// outlive a restart, so ask after a reply, which corrects the phone's clock.

/** A busy server may make a payment from the balance so many seconds after the request has failed. */
export const settling = 20
const longestRequest = 120

/** The balance's tries to pay an order. `until` is on the server's clock. */
const tries = new Set<{ code: string; until: number }>()
export const isBeingPaid = ({ code }: { code: string }) => [...tries].some((one) => one.code === code)
/** Their latest end, for when the app is started anew before it. */
const triedUntil = (code: string) => keptForFamily<number>(`balanceTriedUntil.${code}`)

/** Answers what changes how long it lasts. Another try may be refused at once, while this one is still on its way. */
function beginTry(code: string, seconds: number) {
  const latest = triedUntil(code)
  const own = { code, until: 0 }
  function lastFor(seconds: number) {
    own.until = serverNow() + seconds * 1000
    if (seconds) tries.add(own)
    else tries.delete(own)
    const ends = [...tries].flatMap((one) => (one.code === code ? one.until : []))
    latest.write(ends.length ? Math.max(...ends) : undefined)
  }
  lastFor(seconds)
  return lastFor
}

/** The balance has been asked to pay. Only a yes, or a no by `status`, ends that at once. */
export function noteTry(code: string, reply: Promise<unknown>) {
  const lastFor = beginTry(code, longestRequest + settling)
  reply.then(
    () => lastFor(0),
    async (failure) => {
      if (!isRefusal(failure) || isRefusedByCode(failure)) {
        // A reload breaks off what is on its way, which is no failure, and gets no further than here.
        await pause(0)
        lastFor(settling)
        await pause(settling * 1000)
      }
      lastFor(0)
    },
  )
}

/** Nobody waits for the balance any more since the app was started anew: answers for how many seconds it may still pay. */
export function awaitBalance(order: { code: string }) {
  const seconds = Math.ceil(((triedUntil(order.code).read() ?? 0) - serverNow()) / 1000)
  if (isBeingPaid(order) || seconds <= 0) return 0
  const lastFor = beginTry(order.code, seconds)
  void pause(seconds * 1000).then(() => lastFor(0))
  return seconds
}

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

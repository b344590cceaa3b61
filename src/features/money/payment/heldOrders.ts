import { serverNow } from '@/core/server'
import { keptForFamily } from '@/core/store'
import { isFresh, type Order } from './order'
import type { OrderService } from './orderKind'

function keptInMemory<Value>() {
  let kept: Value | undefined
  const write = (value?: Value) => {
    kept = value
  }
  return { read: () => kept, write, isOwn: () => true }
}

/**
 * The orders of a kind whose result is still to come. What this answers gives those of the family that is signed in then,
 * so call it before anything is awaited: a late answer is kept for the family that asked.
 */
export function heldOrders<Wish>(kind: OrderService<Wish>) {
  const ofPage = kind.endsWithPage ? keptInMemory<Order<Wish>>() : undefined

  return function ownOrders() {
    const slot = ofPage ?? keptForFamily<Order<Wish>>(`order.${kind.name}`)
    const toldPaidAt = keptForFamily<number>(`toldPaidAt.${kind.name}`)

    /** The one that people went on with, and then those beside it. */
    function all(): Order<Wish>[] {
      const held = slot.read()
      if (!held) return []
      const { beside = [], ...last } = held
      return [last, ...beside]
    }
    const others = (code: string) => all().filter((order) => order.code !== code)
    const withNews = (code: string, news: Partial<Order<Wish>>) =>
      all().map((order) => (order.code === code ? { ...order, ...news } : order))

    function keep([last, ...beside]: Order<Wish>[]) {
      // People who were signed out meanwhile hear of it once they are back.
      if (slot.isOwn()) slot.write(last && { ...last, beside })
    }

    return {
      all,
      find: (code: string) => all().find((order) => order.code === code),
      /** The one that people went on with. */
      last: slot.read,
      /** People go on with it, and of the others only with those beside it. */
      hold(order: Order<Wish>) {
        slot.write(order)
        return order
      },
      /** Notes it of the order that people went on with, if that is still this one. */
      note(code: string, news: Partial<Order<Wish>>) {
        const last = slot.read()
        if (last?.code === code) slot.write({ ...last, ...news })
      },
      /** It keeps its place, but one that is closed now gives way to those that are not. */
      noteStage(code: string, stage: Order<Wish>['stage']) {
        const now = withNews(code, { stage })
        const isClosed = (order: Order<Wish>) => order.stage === 'closed'
        keep(stage === 'closed' ? [...now.filter((order) => !isClosed(order)), ...now.filter(isClosed)] : now)
      },
      /** People have heard that it was not paid. */
      noteToldUnpaid(code: string) {
        if (all().some((order) => order.code === code && order.isUnheard))
          keep(withNews(code, { isUnheard: false }))
      },
      /** People have heard that it was paid. What is due elsewhere, too, may have changed with it. */
      noteToldPaid(code: string) {
        keep(others(code))
        if (kind.endedText) toldPaidAt.write(serverNow())
      },
      hasLatelyToldPaid: () => isFresh({ at: toldPaidAt.read() ?? 0 }),
      drop: (code: string) => keep(others(code)),
      dropAll: () => slot.write(undefined),
    }
  }
}

export type HeldOrders<Wish> = ReturnType<ReturnType<typeof heldOrders<Wish>>>

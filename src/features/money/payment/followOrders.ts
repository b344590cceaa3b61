import { pause } from '@/core/use'
import { secondThought } from './askSurely'
import { type HeldOrders, heldOrders } from './heldOrders'
import { isRecent, type Order, type OrderStanding, type PayOutcome, wasJustCalledPaid } from './order'
import type { OrderService } from './orderKind'
import { awaitBalance, endAwaiting, isAwaited } from './stillPaying'

/** How often an order is looked at in so many milliseconds. */
export const looksIn = (time: number) => Math.ceil(time / secondThought) + 1

const isOver = ({ is }: OrderStanding) => is === 'paid' || is === 'closed'

/** Asks the server what became of orders, and keeps those that are held in step with its answers. */
export function followOrders<Wish>(kind: OrderService<Wish>, ownOrders = heldOrders(kind)) {
  function ask(orders: HeldOrders<Wish>, code: string, wish?: Wish) {
    const order = orders.find(code)
    return kind.standing(code, order?.wish ?? wish, order?.wentAt ?? order?.at)
  }

  /** One look. Before "closed" counts for the first time, the server has to say so twice. */
  async function look(code: string, wish?: Wish): Promise<OrderStanding> {
    const orders = ownOrders()
    let standing = await ask(orders, code, wish)
    if (standing.is === 'closed' && orders.find(code)?.stage !== 'closed') {
      await pause(secondThought)
      standing = await ask(orders, code, wish)
    }
    const order = orders.find(code)
    if (order) noteStanding(orders, order, standing)
    if (isOver(standing)) endAwaiting(code)
    if (standing.is !== 'unpaid') return standing
    const mayArrive = isAwaited(code) || (order && wasJustCalledPaid(order))
    return mayArrive ? { ...standing, is: 'settling', isAwaited: true } : standing
  }

  /** A paid order stays as it is until people have heard of it, since perhaps nobody waits for this answer any more. */
  function noteStanding(orders: HeldOrders<Wish>, order: Order<Wish>, { is }: OrderStanding) {
    if (is === 'paid') return
    const { code, stage } = order
    const isClosed = is === 'closed'
    // The server is asked once more then, before another order is placed.
    const mayStillCome = stage !== 'placed' && isRecent(order)
    if (isClosed && !mayStillCome) orders.drop(code)
    else if (isClosed !== (stage === 'closed')) orders.noteStage(code, isClosed ? 'closed' : 'unpaid')
  }

  /** So many looks, a second apart, and more until "unpaid" is no odd answer. */
  async function lookOften(
    code: string,
    looks: number,
    wish?: Wish,
    before?: OrderStanding,
  ): Promise<OrderStanding> {
    const standing = await look(code, wish)
    const isOdd = standing.is === 'unpaid' && before?.is !== 'unpaid'
    if (isOver(standing) || (looks <= 1 && !isOdd)) return standing
    await pause(secondThought)
    return lookOften(code, looks - 1, wish, standing)
  }

  /** What the server only keeps for a payment app can be paid anew. */
  async function freed(code: string, standing: OrderStanding, wish?: Wish): Promise<OrderStanding> {
    if (standing.is !== 'settling' || !kind.giveUp || isAwaited(code)) return standing
    if (await kind.giveUp(code)) return { is: 'unpaid' }
    // "unpaid" would contradict what it has just said.
    const now = await look(code, wish)
    return now.is === 'unpaid' ? standing : now
  }

  /** Asks a few times, since the news of a payment may reach the server after people have come back. */
  async function follow(code: string, looks = kind.looks ?? 4, wish?: Wish) {
    const orders = ownOrders()
    const wentAt = orders.find(code)?.wentAt
    const standing = await freed(code, await lookOften(code, looks, wish), wish)
    // A late answer tells nothing of a payment for which people have left since.
    if (standing.is === 'unpaid' && orders.find(code)?.wentAt === wentAt) {
      orders.note(code, { stage: 'unpaid' })
      endAwaiting(code)
    }
    return standing
  }

  /** What has become of an order that went to be paid. */
  async function check(order: Order<Wish>, looks?: number): Promise<PayOutcome<Wish>> {
    try {
      let { is } = await follow(order.code, looks)
      const left = is === 'unpaid' ? awaitBalance(order) : 0
      if (left) is = (await follow(order.code, looksIn(left))).is
      return { is: is === 'paid' || is === 'settling' ? is : 'notPaid', order }
    } catch (failure) {
      return { is: 'unanswered', failure, order }
    }
  }

  /** Changes nothing that is held: by the time of the answer nobody may be there to hear it. */
  const isPaid = (code: string) =>
    ask(ownOrders(), code).then(
      ({ is }) => is === 'paid',
      () => false,
    )

  return { look, freed, follow, check, isPaid }
}

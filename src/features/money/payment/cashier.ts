import { inTime, lookAhead } from '@/core/sending'
import { isRefusal, isRefusedByCode, longestDelay, serverNow } from '@/core/server'
import { followOrders, looksIn } from './followOrders'
import { type HeldOrders, heldOrders } from './heldOrders'
import {
  isFresh,
  isRecent,
  type Order,
  type OrderStanding,
  type PayData,
  type PayMethod,
  type PayOutcome,
  type Placed,
} from './order'
import { isSame, type OrderKind } from './orderKind'
import { endAwaiting, isAwaited, isBeingPaid, mayBalancePay, noteHandOver, noteTry } from './stillPaying'

/** Nobody waits longer to hear of an order that is probably not paid. */
const longestLook = 4000
const unclearText = '刚才的提交还在处理，请过一会儿再试'

/** What people want with one tap. */
interface Tap<Wish> {
  wish: Wish
  method: PayMethod
  /** Once this says no, nothing more is sent. */
  isWanted(): boolean
  /** People go on beside an order without a result. */
  isDecided?: boolean
}

/** An order that only the payment app is still needed for. */
export interface ReadyOrder<Wish> {
  is: 'ready'
  order: Order<Wish>
  payData: PayData
}

/** The balance pays no order twice, but a payment app or another order would take money beside it. */
const perhapsPaid = <Wish>(order: Order<Wish>): PayOutcome<Wish> => ({
  is: 'unanswered',
  failure: { message: unclearText },
  order: { ...order, stage: 'inFlight' },
})

/**
 * Places and pays orders of a kind for the signed-in family, and places none before the server has told of those that are
 * held. `onExtra` hears of an order that got no answer and now waits to be paid beside the one that people went on with.
 */
export function createCashier<Wish>(kind: OrderKind<Wish>, onExtra?: (order: Order<Wish>) => unknown) {
  type Outcome = PayOutcome<Wish>
  const ownOrders = heldOrders(kind)
  const { look, freed, follow, check, isPaid } = followOrders(kind, ownOrders)

  /** The whole way to the door of the payment app. */
  async function prepare(tap: Tap<Wish>): Promise<Outcome | ReadyOrder<Wish> | undefined> {
    const orders = ownOrders()
    const outcome = await order(tap)
    if (outcome?.is !== 'placed') return outcome
    if (tap.isWanted()) return pay(orders, outcome.order, tap.method)
    // People who have left are told that it waits to be paid.
    return kind.pay && !isBeingPaid(outcome.order) ? outcome : undefined
  }

  /** Orders without paying. */
  async function order(tap: Tap<Wish>): Promise<Outcome | undefined> {
    const orders = ownOrders()
    const earlier = orders.all()
    const waiting: Extract<Outcome, { is: 'placed' | 'undecided' | 'notPaid' }>[] = []
    for (const held of earlier) {
      const outcome = await findOut(held, tap)
      if (outcome?.is === 'placed' || outcome?.is === 'undecided' || outcome?.is === 'notPaid')
        waiting.push(outcome)
      else if (outcome) return outcome
    }
    const mayHaveEnded = earlier.length > 0 || orders.hasLatelyToldPaid()
    const message = mayHaveEnded && (await kind.endedText?.(tap.wish))
    if (message) return { is: 'refused', failure: { message } }

    // The first that can be paid, or about which people have yet to decide.
    const mustDecide = kind.besideText && !tap.isDecided
    const next = waiting.find(({ is }) => is === 'placed' || (is === 'undecided' && mustDecide))
    const beside = waiting.filter((one) => one !== next).map((one) => one.order)
    if (next) return { ...next, order: { ...next.order, beside } }
    try {
      return await place(orders, tap, beside)
    } catch (failure) {
      return { is: isRefusal(failure) ? 'refused' : 'unanswered', failure }
    }
  }

  /**
   * What has become of a held order: the end of this try, or that order, which still waits or whose money may come late.
   * Otherwise nobody needs it any more.
   */
  async function findOut(held: Order<Wish>, tap: Tap<Wish>): Promise<Outcome | undefined> {
    try {
      return outcomeOf(held, await standingOf(held), tap)
    } catch (failure) {
      // Called closed twice already, it keeps nobody from paying. Its money may still come.
      if (held.stage === 'closed') return isRecent(held) ? { is: 'undecided', order: held } : undefined
      // People may have deleted it from their list.
      return isRefusal(failure) && !isRecent(held) ? undefined : { is: 'unanswered', failure, order: held }
    }
  }

  function outcomeOf(held: Order<Wish>, standing: OrderStanding, tap: Tap<Wish>): Outcome | undefined {
    const isForThis = (kind.isAlike ?? isSame)(held.wish, tap.wish)
    const order: Order<Wish> = {
      ...held,
      // Its page reads the wish as it has written it.
      wish: isForThis ? tap.wish : held.wish,
      // That was the last answer, and this is a new one.
      stage: held.stage === 'closed' ? 'unpaid' : held.stage,
    }
    // Pay data is for one method, and runs out.
    const canBePaid = isForThis && (kind.pay || (order.method === tap.method && isFresh(order)))
    const again: Outcome | undefined = canBePaid ? { is: 'placed', order } : undefined

    switch (standing.is) {
      case 'paid':
        if (isForThis && isRecent(order)) return { is: 'paid', order }
        return { is: 'earlierPaid', order, tooLate: standing.tooLate }
      case 'settling':
        // After so long it has failed.
        if (!isRecent(order)) return again
        return whileSettling(order, { isForThis, isAwaited: standing.isAwaited, again })
      case 'unpaid':
        // Of an order for this `pay` asks.
        if (!isForThis && mayBalancePay(order)) return perhapsPaid(order)
        return again ?? leave(order)
      case 'closed':
        return leave(order)
      case 'unknown':
        return again
    }
  }

  /** Its money may be on its way. `again` is missing where this tap cannot pay it anew. */
  function whileSettling(
    order: Order<Wish>,
    { isForThis, isAwaited, again }: { isForThis: boolean; isAwaited?: boolean; again?: Outcome },
  ): Outcome | undefined {
    // It stays as it is beside the new one, or its own next payment would not know that money is on its way.
    if (!isForThis && kind.paysBeside) return { is: 'notPaid', order }
    // Some servers say so before anybody has paid.
    const mayBeUnpaid = kind.reopens && !isAwaited
    if (!mayBeUnpaid) return { is: isForThis ? 'settling' : 'earlierSettling', order }
    if (again) return again
    if (order.stage === 'placed') return undefined
    return { is: kind.besideText ? 'undecided' : 'earlierSettling', order }
  }

  /** People go on without an order that is not paid. */
  function leave(order: Order<Wish>): Outcome | undefined {
    // What has never gone to be paid is paid by nobody.
    if (order.stage === 'placed' || !isRecent(order)) return undefined
    // People who have not heard of that know better whether they have paid. Of the balance `isUnheard` says nothing.
    if (kind.besideText && (order.isUnheard ?? order.stage === 'inFlight')) return { is: 'undecided', order }
    // With `pay` people find it in a list.
    if (kind.pay) return undefined
    // It keeps nobody from paying, and they hear of it if its money comes late.
    return { is: 'notPaid', order: { ...order, stage: 'closed' } }
  }

  function standingOf(held: Order<Wish>) {
    const { code, stage } = held
    // One odd answer must not free it.
    if (stage === 'inFlight' && !isBeingPaid(held)) return follow(code, 1)
    const seen = stage === 'closed' ? inTime(look(code), longestLook) : look(code)
    return seen.then((standing) => freed(code, standing))
  }

  async function place(
    orders: HeldOrders<Wish>,
    tap: Tap<Wish>,
    beside: Order<Wish>[],
  ): Promise<Outcome | undefined> {
    const { wish, isWanted } = tap
    while (isWanted()) {
      const { order: placed, wasAnswered, isNews } = await send(tap)
      // Those that were found to be paid meanwhile, people have been told of.
      const order = { ...placed, beside: beside.filter(({ code }) => orders.find(code)) }
      if (isWanted()) orders.hold(order)
      else {
        // People have stopped waiting here, and may have gone on with it.
        const isKnown = !isNews || orders.last()?.code === order.code
        if (isKnown || (await isPaid(order.code))) return undefined
        // What they pay meanwhile stays in sight.
        if (kind.pay && orders.last()?.stage !== 'inFlight') orders.hold(order)
      }

      // An earlier order that was not answered may turn up in place of this one.
      const isEqual = isSame(order.wish, wish)
      if (!isEqual && !kind.isForSame?.(order.wish, wish)) {
        if (isNews) void tellExtra(order)
        continue
      }
      // People may have found it in a list meanwhile, and paid for it there.
      if (!wasAnswered && (await isPaid(order.code))) return { is: 'paid', order }
      return { is: isEqual ? 'placed' : 'turnedUp', order }
    }
    return undefined
  }

  /** Answers the order that this has made, or an earlier one that had not been answered. */
  async function send({ wish, method, isWanted }: Tap<Wish>) {
    const orderOf = (placed: Placed, own = wish): Order<Wish> => ({
      ...placed,
      wish: own,
      method,
      at: serverNow(),
      stage: 'placed',
    })
    if (!kind.placing)
      return { order: orderOf(await kind.place(wish, method)), wasAnswered: true, isNews: true }
    const outcome = await kind.placing.submit({ wish, method }, { isWanted, isRepeated: true })
    if (outcome?.is === 'made') {
      const { made, sent, wasAnswered, isNews, extra } = outcome
      void extra.then((one) => one && tellExtra(orderOf(one.made, one.sent.wish)))
      return { order: orderOf(made, sent.wish), wasAnswered, isNews }
    }
    if (outcome?.is === 'refused') throw outcome.failure
    if (kind.placing.unclear()) throw { message: unclearText }
    throw (outcome?.is === 'lost' && outcome.words) || { errMsg: 'order not answered' }
  }

  /** People may have paid it elsewhere. */
  const tellExtra = (order: Order<Wish>) =>
    look(order.code, order.wish).then(
      ({ is }) => is === 'unpaid' && onExtra?.(order),
      (failure) => console.warn('Nobody knows how an extra order stands', failure),
    )

  /** Up to the door of the payment app, if one is needed. */
  async function pay(
    orders: HeldOrders<Wish>,
    placed: Order<Wish>,
    method: PayMethod,
  ): Promise<Outcome | ReadyOrder<Wish>> {
    // Asked before the balance pays, too: after a restart this takes up what was waited for.
    const isBalancePaying = mayBalancePay(placed)
    if (isBalancePaying && method !== 'balance') return perhapsPaid(placed)
    if (!kind.pay) return readyOrDone({ ...placed, stage: 'unpaid' }, placed.payData)
    if (isAwaited(placed.code)) return perhapsPaid(placed)

    const isFromBalance = method === 'balance'
    const stage = isFromBalance ? 'inFlight' : 'unpaid'
    const order = orders.hold({ ...placed, method, at: serverNow(), stage })
    try {
      const reply = kind.pay(order.code, method, order.wish)
      const payData = await (isFromBalance ? fromBalance(order.code, reply) : reply)
      return readyOrDone(order, payData)
    } catch (failure) {
      return payingFailed(orders, order, failure)
    }
  }

  /** Without pay data no payment app is needed. */
  function readyOrDone(order: Order<Wish>, payData?: PayData): Outcome | ReadyOrder<Wish> {
    if (payData) return { is: 'ready', order, payData }
    return { is: order.method === 'balance' ? 'paid' : 'nothingDue', order }
  }

  /** The server may know of a payment from the balance long before it answers. */
  function fromBalance(code: string, reply: Promise<PayData | undefined>) {
    const ahead = lookAhead(reply, async () => (await isPaid(code)) || undefined)
    const news = Promise.race([reply, ahead.then(() => undefined)])
    noteTry(code, news)
    return news
  }

  /** Only a no by `status` says for certain that the balance has not paid. */
  async function payingFailed(
    orders: HeldOrders<Wish>,
    order: Order<Wish>,
    failure: unknown,
  ): Promise<Outcome> {
    const unanswered: Outcome = { is: 'unanswered', failure, order }
    const isFromBalance = order.method === 'balance'
    if (!isRefusal(failure)) return isFromBalance ? check(order, looksIn(longestDelay)) : unanswered
    if (isFromBalance && isRefusedByCode(failure)) {
      const seen = await inTime(check(order, 1), longestLook).catch(() => unanswered)
      if (seen.is !== 'notPaid') return seen
    }
    // People may have gone on with another one meanwhile.
    orders.note(order.code, { stage: 'unpaid' })
    return { is: 'refused', failure, order: { ...order, stage: 'unpaid' } }
  }

  /** It goes to the payment app. The answer notes that the app calls it paid, whoever is signed in by then. */
  function beginPaying(order: Order<Wish>) {
    const orders = ownOrders()
    orders.hold({ ...order, stage: 'inFlight', wentAt: serverNow(), isUnheard: true })
    noteHandOver(order.code)
    return () => orders.note(order.code, { calledPaidAt: serverNow() })
  }

  /** The phone lacks the payment app. */
  function takeBack(order: Order<Wish>) {
    endAwaiting(order.code)
    return ownOrders().hold(order)
  }

  return {
    held: () => ownOrders().last(),
    /** People have heard that it is paid. */
    noteTold: ({ code }: Order<Wish>) => ownOrders().noteToldPaid(code),
    /** People have heard that it is not. */
    noteToldUnpaid: ({ code }: Order<Wish>) => ownOrders().noteToldUnpaid(code),
    letGo: () => ownOrders().dropAll(),
    prepare,
    order,
    beginPaying,
    takeBack,
    check,
  }
}

import { inTime, lookAhead } from '@/core/sending'
import { isRefusal, isRefusedByCode, longestDelay, serverNow } from '@/core/server'
import { keptForFamily } from '@/core/store'
import { pause } from '@/core/use'
import { secondThought } from './askSurely'
import {
  isFresh,
  type Order,
  type OrderStage,
  type OrderStanding,
  type PayData,
  type PayMethod,
  type PayOutcome,
  type Placed,
} from './order'
import { isSame, type OrderKind } from './orderKind'
import {
  awaitBalance,
  endAwaiting,
  isAwaited,
  isBeingPaid,
  mayBalancePay,
  noteHandOver,
  noteTry,
} from './stillPaying'

/** Nobody waits longer to hear that a payment was refused. */
const longestLook = 4000
const unclearText = '刚才的提交还在处理，请过一会儿再试'
/** How often an order is looked at in so many milliseconds. */
const looksIn = (time: number) => Math.ceil(time / secondThought) + 1
const isOver = ({ is }: OrderStanding) => is === 'paid' || is === 'closed'

/** For so long the money may be on its way from the payment app to the server. */
const longestWay = 10 * 60_000
const isOnItsWay = ({ calledPaidAt = 0 }: { calledPaidAt?: number }) =>
  serverNow() - calledPaidAt < longestWay

/** The balance pays no order twice, but a payment app or another order would take money beside it. */
const mayBePaid = <Wish>(order: Order<Wish>): PayOutcome<Wish> => ({
  is: 'unanswered',
  failure: { message: unclearText },
  order: { ...order, stage: 'inFlight' },
})

/** An order, and those beside which it was made, the last one first. */
const allOf = <Wish>(order?: Order<Wish>): Order<Wish>[] => (order ? [order, ...allOf(order.beside)] : [])
const inOne = <Wish>(orders: Order<Wish>[]) =>
  orders.reduceRight<Order<Wish> | undefined>((beside, order) => ({ ...order, beside }), undefined)

/** An order that only the payment app is still needed for. */
export interface ReadyOrder<Wish> {
  is: 'ready'
  order: Order<Wish>
  payData: PayData
}

function keptInMemory<Value>() {
  let kept: Value | undefined
  const write = (value?: Value) => {
    kept = value
  }
  return { read: () => kept, write, isOwn: () => true }
}

/**
 * Holds one order of a kind for the signed-in family, and places no other until the server has told of that one.
 * `onExtra` hears of an order that got no answer and now waits to be paid beside the one that people went on with.
 */
export function createCashier<Wish>(kind: OrderKind<Wish>, onExtra?: (order: Order<Wish>) => unknown) {
  type Outcome = PayOutcome<Wish>
  const ofPage = kind.endsWithPage ? keptInMemory<Order<Wish>>() : undefined
  /** Taken before anything is awaited, so that a late answer is kept for the family that asked. */
  const ownSlot = () => ofPage ?? keptForFamily<Order<Wish>>(`order.${kind.name}`)
  type Slot = ReturnType<typeof ownSlot>

  function hold(order: Order<Wish>, slot: Slot = ownSlot()) {
    slot.write(order)
    return order
  }

  const letGo = () => ownSlot().write(undefined)

  /** What it was made beside is held again. People who were signed out meanwhile hear of it once they are back. */
  function drop(code: string, slot: Slot, last: Order<Wish>[] = []) {
    const others = allOf(slot.read()).filter((order) => order.code !== code)
    if (slot.isOwn()) slot.write(inOne([...others, ...last]))
  }

  /** The phone lacks the payment app. */
  function takeBack(order: Order<Wish>) {
    endAwaiting(order.code)
    return hold(order)
  }

  /** It goes to the payment app. The answer notes that the app calls it paid, whoever is signed in by then. */
  function beginPaying(order: Order<Wish>) {
    const slot = ownSlot()
    hold({ ...order, stage: 'inFlight' }, slot)
    noteHandOver(order.code)
    return function noteCalledPaid() {
      const held = slot.read()
      if (held?.code === order.code) hold({ ...held, calledPaidAt: serverNow() }, slot)
    }
  }

  /** An order that has come to its end is held no longer: from then on its `wish` is the page's to know. */
  async function look(code: string, wish?: Wish): Promise<OrderStanding> {
    const slot = ownSlot()
    const own = () => allOf(slot.read()).find((order) => order.code === code)
    const ask = () => kind.standing(code, own()?.wish ?? wish, own()?.at)
    let standing = await ask()
    if (standing.is === 'closed' && own()?.stage !== 'closed') {
      await pause(secondThought)
      standing = await ask()
    }
    const order = own()
    if (isOver(standing)) {
      endAwaiting(code)
      // Its money may still come: the server is asked once more before another order is placed.
      const mayStillCome = standing.is === 'closed' && order && order.stage !== 'placed' && isFresh(order)
      if (order) drop(code, slot, mayStillCome ? [{ ...order, stage: 'closed' }] : [])
    } else if (order?.stage === 'closed') drop(code, slot, [{ ...order, stage: 'unpaid' }])
    const mayArrive = standing.is === 'unpaid' && (isAwaited(code) || (order && isOnItsWay(order)))
    return mayArrive ? { ...standing, is: 'settling', isAwaited: true } : standing
  }

  const isPaid = (code: string) =>
    look(code).then(
      ({ is }) => is === 'paid',
      () => false,
    )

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
    const slot = ownSlot()
    let standing = await look(code, wish)
    let before: OrderStanding['is'] | undefined
    const isOdd = () => standing.is === 'unpaid' && before !== 'unpaid'
    for (let left = looks - 1; !isOver(standing) && (left > 0 || isOdd()); left--) {
      before = standing.is
      await pause(secondThought)
      standing = await look(code, wish)
    }
    standing = await freed(code, standing, wish)
    if (standing.is !== 'unpaid') return standing
    const order = slot.read()
    if (order?.code === code) slot.write({ ...order, stage: 'unpaid' })
    endAwaiting(code)
    return standing
  }

  /** What has become of an order that went to be paid. */
  async function check(order: Order<Wish>, looks?: number): Promise<Outcome> {
    try {
      let { is } = await follow(order.code, looks)
      const left = is === 'unpaid' ? awaitBalance(order) : 0
      if (left) is = (await follow(order.code, looksIn(left))).is
      return { is: is === 'paid' || is === 'settling' ? is : 'notPaid', order }
    } catch (failure) {
      return { is: 'unanswered', failure, order }
    }
  }

  /** What has become of a held order: the end of this try, or that order, which still waits. Else it is in nobody's way. */
  async function findOut(held: Order<Wish>, wish: Wish, method: PayMethod): Promise<Outcome | undefined> {
    const isForThis = (kind.isAlike ?? isSame)(held.wish, wish)
    const wasClosed = held.stage === 'closed'
    const order: Order<Wish> = {
      ...held,
      // Its page reads the wish as it has written it.
      wish: isForThis ? wish : held.wish,
      stage: wasClosed ? 'unpaid' : held.stage,
    }
    /** Judged after the server's reply, which corrects the clock. */
    const isRecent = () => isFresh(order) || isOnItsWay(order)
    try {
      // One odd answer must not free it.
      const mayBeSettling = order.stage === 'inFlight' && !isBeingPaid(order)
      const { is, isAwaited: isLate } = mayBeSettling
        ? await follow(order.code, 1)
        : await freed(
            order.code,
            await (wasClosed ? inTime(look(order.code), longestLook) : look(order.code)),
          )
      if (is === 'paid') return { is: isForThis && isRecent() ? 'paid' : 'earlierPaid', order }
      const isSettling = is === 'settling' && isRecent()
      const mayBeUnpaid = isSettling && kind.reopens && !isLate
      if (isSettling && !mayBeUnpaid) return { is: isForThis ? is : 'earlierSettling', order }
      if (is === 'unpaid' && !isForThis && mayBalancePay(order)) return mayBePaid(order)
      const canBePaid = kind.pay || (order.method === method && isFresh(order))
      if (is !== 'closed' && isForThis && canBePaid) return { is: 'placed', order }
      // What has never gone to be paid is paid by nobody.
      if (!mayBeUnpaid || order.stage === 'placed') return undefined
      return { is: kind.besideText ? 'undecided' : 'earlierSettling', order }
    } catch (failure) {
      // Called closed twice already, it keeps nobody from paying.
      if (wasClosed) return kind.besideText && { is: 'undecided', order: held }
      // People may have deleted it from their list.
      return isRefusal(failure) && !isRecent() ? undefined : { is: 'unanswered', failure, order }
    }
  }

  async function send(wish: Wish, method: PayMethod, isWanted: () => boolean) {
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

  async function place(
    slot: Slot,
    wish: Wish,
    method: PayMethod,
    isWanted: () => boolean,
    beside?: Order<Wish>,
  ): Promise<Outcome | undefined> {
    while (isWanted()) {
      const { order: placed, wasAnswered, isNews } = await send(wish, method, isWanted)
      const order = { ...placed, beside }
      // People have stopped waiting here, and may have gone on with it.
      const isKnown = () => !isNews || slot.read()?.code === order.code
      if (!isWanted() && (isKnown() || (await isPaid(order.code)))) return undefined
      if (isWanted() || (kind.pay && slot.read()?.stage !== 'inFlight')) hold(order, slot)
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

  /** The server may know of a payment from the balance long before it answers. */
  function fromBalance(code: string, reply: Promise<PayData | undefined>) {
    const ahead = lookAhead(reply, async () => (await isPaid(code)) || undefined)
    const news = Promise.race([reply, ahead.then(() => undefined)])
    noteTry(code, news)
    return news
  }

  /** Up to the door of the payment app, if one is needed. */
  async function pay(
    slot: Slot,
    placed: Order<Wish>,
    method: PayMethod,
  ): Promise<Outcome | ReadyOrder<Wish>> {
    if (mayBalancePay(placed) && method !== 'balance') return mayBePaid(placed)
    if (kind.pay && isAwaited(placed.code)) return mayBePaid(placed)
    const isFromBalance = kind.pay && method === 'balance'
    const stage: OrderStage = isFromBalance ? 'inFlight' : 'unpaid'
    const order = kind.pay ? hold({ ...placed, method, at: serverNow(), stage }, slot) : { ...placed, stage }
    try {
      const reply = kind.pay?.(order.code, method, order.wish)
      const payData = await (reply && isFromBalance
        ? fromBalance(order.code, reply)
        : (reply ?? order.payData))
      if (payData) return { is: 'ready', order, payData }
      drop(order.code, slot)
      return { is: method === 'balance' ? 'paid' : 'nothingDue', order }
    } catch (failure) {
      if (isRefusal(failure)) {
        if (isFromBalance && isRefusedByCode(failure)) {
          const untold = pause(longestLook).then((): Outcome => ({ is: 'unanswered', failure, order }))
          const seen = await Promise.race([check(order, 1), untold])
          if (seen.is !== 'notPaid') return seen
        }
        return { is: 'refused', failure, order: hold({ ...order, stage: 'unpaid' }, slot) }
      }
      return isFromBalance ? check(order, looksIn(longestDelay)) : { is: 'unanswered', failure, order }
    }
  }

  /**
   * Orders without paying. Nothing more is sent once it is not wanted any more. `isDecided`: people go on beside an order
   * without a result.
   */
  async function order(
    wish: Wish,
    method: PayMethod,
    isWanted: () => boolean,
    isDecided = false,
  ): Promise<Outcome | undefined> {
    const slot = ownSlot()
    const waiting: Extract<Outcome, { is: 'placed' | 'undecided' }>[] = []
    const earlier = allOf(slot.read())
    for (const held of earlier) {
      const outcome = await findOut(held, wish, method)
      if (outcome?.is === 'placed' || outcome?.is === 'undecided') waiting.push(outcome)
      else if (outcome) return outcome
    }
    const next = waiting.find(({ is }) => is === 'placed' || !isDecided)
    const message = earlier.length > 0 && (await kind.endedText?.(wish))
    if (message) return { is: 'refused', failure: { message } }
    const beside = inOne(waiting.flatMap((one) => (one === next ? [] : one.order)))
    if (next) return { ...next, order: { ...next.order, beside } }
    try {
      return await place(slot, wish, method, isWanted, beside)
    } catch (failure) {
      return { is: isRefusal(failure) ? 'refused' : 'unanswered', failure }
    }
  }

  async function prepare(
    wish: Wish,
    method: PayMethod,
    isWanted: () => boolean,
    isDecided: boolean,
  ): Promise<Outcome | ReadyOrder<Wish> | undefined> {
    const slot = ownSlot()
    const outcome = await order(wish, method, isWanted, isDecided)
    if (outcome?.is !== 'placed') return outcome
    if (isWanted()) return pay(slot, outcome.order, method)
    return kind.pay && !isBeingPaid(outcome.order) ? outcome : undefined
  }

  return { held: () => ownSlot().read(), letGo, takeBack, beginPaying, order, prepare, check, follow }
}

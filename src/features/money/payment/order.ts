import { type Failure, isRefusal, isRefusedByCode, serverNow } from '@/core/server'
import type { Row } from '@/core/store'

export type PayMethod = 'alipay' | 'wechat' | 'balance'

/** The server's word to the payment app, passed on unread. */
export type PayData = Row & { body?: unknown }

/** What the server answers to an order. */
export interface Placed {
  code: string
  /** From a service that places and pays in one request; missing there when nothing is due. */
  payData?: PayData
}

export interface Order<Wish> extends Placed {
  /** What is paid for. An equal wish is the same thing. */
  wish: Wish
  method: PayMethod
  /** When it was placed or last given to be paid, in milliseconds on the server's clock. */
  at: number
  stage: OrderStage
  /** When it last went to a payment app, which may be long after it was placed. */
  wentAt?: number
  /** It has gone to a payment app, and people have not heard yet that it was not paid. */
  isUnheard?: boolean
  /** When the payment app called it paid: no proof, but too much to let people pay again at once. */
  calledPaidAt?: number
  /** They had no result yet when people decided to pay this one as well. */
  beside?: Order<Wish>[]
}

type OrderStage =
  /** It has never gone to be paid. */
  | 'placed'
  /** It has, and people have not heard what became of it. */
  | 'inFlight'
  /** It is about to go to a payment app, or the server has called it unpaid. */
  | 'unpaid'
  /** Closed by the server, or left unpaid. It is asked about once more, since the money may be late. */
  | 'closed'

/** After so long a payment that was being settled has failed, and pay data has run out. */
const goodFor = 30 * 60_000
export const isFresh = ({ at }: { at: number }) => serverNow() - at < goodFor

/** For so long the money may be on its way from the payment app to the server. */
const longestWay = 10 * 60_000
const isJustNow = (time = 0) => serverNow() - time < longestWay
export const wasJustCalledPaid = (order: Order<unknown>) => isJustNow(order.calledPaidAt)

/** Its payment may still be settled. Ask after a reply, which corrects the phone's clock. */
export const isRecent = (order: Order<unknown>) =>
  isFresh(order) || isJustNow(order.wentAt) || wasJustCalledPaid(order)

/** "closed": it cannot be paid any more, and was not. "unknown": nothing tells of a payment, which may be late. */
export interface OrderStanding {
  is: 'paid' | 'settling' | 'unpaid' | 'closed' | 'unknown'
  /** The server calls it unpaid, but the news of a payment may still be on its way. */
  isAwaited?: boolean
  /** As the server writes it. */
  paidAt?: string
  /** Why it was not paid, where the server says so. */
  reason?: string
  /** Told in place of a success: it is paid, and what it was for has ended meanwhile. */
  tooLate?: { title: string; text: string }
}

/** The services answer so when they are asked about a payment that was cancelled. */
export const isClosedOrder = (failure: unknown) => isRefusal(failure) && (failure as Failure).code === 200
/** A no by `status` says that nobody has paid. Nothing but a `code` may come from a disturbed service. */
export const isUnpaidOrder = (failure: unknown) => isRefusal(failure) && !isRefusedByCode(failure)

export type PayOutcome<Wish> =
  | { is: 'paid' | 'nothingDue' | 'settling' | 'appMissing'; order: Order<Wish> }
  | { is: 'notPaid'; order: Order<Wish> }
  /** It waits on the server, and nobody has tried to pay it yet. */
  | { is: 'placed'; order: Order<Wish> }
  /** An unanswered order for the same has turned up. It was made at other terms, which people have to see before they pay. */
  | { is: 'turnedUp'; order: Order<Wish> }
  /** Nobody knows whether this order is paid, and people have to say whether they pay another one beside it. */
  | { is: 'undecided'; order: Order<Wish> }
  /** Of an earlier order; what was asked for now was not ordered. */
  | { is: 'earlierPaid'; order: Order<Wish>; tooLate?: OrderStanding['tooLate'] }
  | { is: 'earlierSettling'; order: Order<Wish> }
  /** With an order "inFlight" the money may have been taken. */
  | { is: 'unanswered' | 'refused'; failure: unknown; order?: Order<Wish> }

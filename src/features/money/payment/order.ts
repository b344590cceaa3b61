import type { Sent } from '@/core/sending'
import { type Failure, isRefusal, isRefusedByCode, serverNow } from '@/core/server'
import type { Row } from '@/core/store'
import type { PayResult } from '@/platform/payment'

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
  /** It has gone to be paid, and people have not heard what became of it. Missing as long as it has never gone. */
  isInFlight?: boolean
  /** The server has called it closed last. It is asked about once more, since the money may be late. */
  isClosed?: boolean
  /** When the payment app called it paid: no proof, but too much to let people pay again at once. */
  calledPaidAt?: number
  /** It had no result yet when people decided to pay this one as well. */
  beside?: Order<Wish>
}

/** After so long a payment that was being settled has failed, and pay data has run out. */
const goodFor = 30 * 60_000
export const isFresh = ({ at }: { at: number }) => serverNow() - at < goodFor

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

/** Everything in which the orders of one service differ from those of another. */
export interface OrderService<Wish> {
  /** Under this name the phone keeps the order that it holds. */
  name: string
  place(wish: Wish, method: PayMethod): Promise<Placed>
  /**
   * For a service that pays in a second request, by any method; it answers nothing when no payment app is needed.
   * Without it, another method takes another order.
   */
  pay?(code: string, method: PayMethod, wish: Wish): Promise<PayData | undefined>
  /** The orders that an unanswered `place` may have made; needed where an unpaid one takes a coupon or stands in a list. */
  find?(sent: Sent<{ wish: Wish }>): Promise<Placed[]>
  /**
   * With `find`: whether an unanswered order that turns up is the one to pay, although another coupon, say, has been
   * wished for since. Without it only an equal wish is.
   */
  isForSame?(found: Wish, wish: Wish): boolean
  /** With `find`: what the phone has kept for an order goes once that is on the server, wherever people are by then. */
  forget?(wish: Wish, placed: Placed): void
  /**
   * For a server that keeps an order "settling" as long as somebody may be paying it: says that nobody is. False when
   * money may be on its way.
   */
  giveUp?(code: string): Promise<boolean>
  /**
   * For a server that calls an order "settling" also when nobody has paid it yet: it can be opened again at once, in the
   * same payment app.
   */
  reopens?: boolean
  /** Then asks people whether they go on when they want another app or something else. Without it that has to wait. */
  besideText?(order: Order<Wish>): string
  /** Whether two wishes are for the same thing, where pages write one in different ways. */
  isAlike?(one: Wish, other: Wish): boolean
  /** Before people who have not paid try again: why this is not to be paid any more, although a payment app would. */
  endedText?(wish: Wish): Promise<string | undefined>
  /** The wish, and since when it may have been paid, are missing for an order of which only the code is known. */
  standing(code: string, wish?: Wish, at?: number): Promise<OrderStanding>
  /** For orders that people find and pay elsewhere, too. */
  endsWithPage?: boolean
  /** How often, a second apart, the server is asked before an order counts as not paid; twice at least. */
  looks?: number
  /** In place of the payment module. What it calls paid counts as being settled until the server has heard of it. */
  open?(payData: PayData, method: PayMethod): Promise<PayResult | undefined>
  /** Told to people who have left before their order was paid, in place of the usual words. */
  paidText?: string
  /** The same, when they have left before it was placed. */
  unpaidText?(wish: Wish): string
  /** Said when the phone lacks an app, in place of the usual words. */
  missingTexts?: Partial<Record<PayMethod, string>>
}

export type PayOutcome<Wish> =
  | { is: 'paid' | 'nothingDue' | 'settling' | 'notPaid' | 'appMissing'; order: Order<Wish> }
  /** It waits on the server, and nobody has tried to pay it yet. */
  | { is: 'placed'; order: Order<Wish> }
  /** An unanswered order for the same has turned up. It was made at other terms, which people have to see before they pay. */
  | { is: 'turnedUp'; order: Order<Wish> }
  /** Nobody knows whether this order is paid, and people have to say whether they pay another one beside it. */
  | { is: 'undecided'; order: Order<Wish> }
  /** Of an order for something else; what was asked for now was not ordered. */
  | { is: 'earlierPaid' | 'earlierSettling'; order: Order<Wish> }
  /** With an order that `isInFlight` the money may have been taken. */
  | { is: 'unanswered' | 'refused'; failure: unknown; order?: Order<Wish> }

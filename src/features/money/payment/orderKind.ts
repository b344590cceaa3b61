import { type Sent, sendOnce } from '@/core/sending'
import type { PayResult } from '@/platform/payment'
import type { Order, OrderStanding, PayData, PayMethod, Placed } from './order'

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
  /** One that may be on its way holds up no payment for something else. */
  paysBeside?: boolean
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

/** Whether two wishes are for the same thing. */
export const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)

/** The orders of one service. Made once, beside the service's requests. */
export function orderKind<Wish>(service: OrderService<Wish>) {
  const { name, find } = service
  const placing =
    find &&
    sendOnce<{ wish: Wish; method: PayMethod }, Placed>({
      name: `sentOrder.${name}`,
      send: ({ wish, method }) => service.place(wish, method),
      find,
      idOf: ({ code }) => code,
      mayRecur: true,
      forget: ({ wish }, placed) => service.forget?.(wish, placed),
    })
  return { ...service, placing }
}

export type OrderKind<Wish> = ReturnType<typeof orderKind<Wish>>

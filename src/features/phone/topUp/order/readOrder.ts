/*
 * Turns the query of the order page into an order and the lines that explain it. Both come from
 * the same values, so what people read matches what is sent. The order is undefined when the query
 * lacks what it needs, while the lines are built all the same.
 */
import { addMoney, numFilter } from '@/core/format'
import type { Facts } from '@/ui'
import { creditsOf } from '../credits'
import type { TopUpWish } from './topUpOrders'

type OrderQuery = Readonly<Record<string, string | undefined>>

function wishOf(query: OrderQuery, isPushed: boolean): TopUpWish | undefined {
  const { id, parId, price, practicalValue, discountAmount, videoPrice, voicePrice, letterPrice } = query
  // `||` turns an empty string into 0 as well as a missing credit.
  const common = {
    price: Number(practicalValue),
    videoAmount: videoPrice || 0,
    voiceAmount: voicePrice || 0,
    letterAmount: letterPrice || 0,
  }
  if (isPushed) return id ? { valueId: id, ...common } : undefined
  // Written as a negation so that a missing price, which becomes NaN, is turned away too.
  if (!(Number(price) > 0)) return undefined
  return {
    amount: numFilter(price),
    discountAmount: numFilter(discountAmount),
    ...common,
    ...(parId && { parId }),
  }
}

/** What the page of amounts has handed over: what is ordered, and the lines that say so. */
export function readOrder(query: OrderQuery, isPushed: boolean) {
  const { price, practicalValue, discountAmount } = query
  const line = (label: string, amount?: string) => ({ label, value: `¥ ${amount}` })
  const facts: Facts = [
    line('充值面额：', numFilter(price)),
    ...creditsOf(query).map((credit) => line(credit.line, query[credit.field])),
    !isPushed && line('总额：', numFilter(addMoney(price || 0, discountAmount || 0))),
    line('实际支付：', numFilter(practicalValue)),
  ]
  return { wish: wishOf(query, isPushed), facts }
}

/*
 * Works out what a checkout comes to, in fen. The costs of the contents, the postage and any
 * additional postage make the total; coupon and gift are taken off it to give what is due.
 */
import { addPrices, fenOf, noPrice, type Priced, priceOf } from '@/core/format'
import type { Coupon } from '@/features/money/coupons'
import type { FirstOrderGift } from '@/features/post/letterGift'
import type { Contents, Cost } from './contents'

/** In whole fen. */
export interface CheckoutBill {
  costs: readonly Cost[]
  total: number
  coupon: number
  gift: number
  due: number
}

interface Way {
  /** Nothing until a postal method is chosen. */
  postage?: Priced
  coupon?: Pick<Coupon, 'conValue'>
  gift?: Pick<FirstOrderGift, 'cashGift'>
}

export function billOf(contents: Contents, { postage, coupon, gift }: Way): CheckoutBill {
  const { additionalPostage: extra, postageLabel = '邮递费用' } = contents
  // An additional postage of 0 still gets its line; it is left out when undefined. It counts as
  // fen already.
  const costs = [
    ...contents.costs,
    { label: postageLabel, price: postage ? priceOf(postage) : noPrice },
    ...(extra === undefined ? [] : [{ label: '附加邮费', price: { fen: extra, fullFen: extra } }]),
  ]
  const total = addPrices(...costs.map(({ price }) => price)).fen
  const off = { coupon: fenOf(coupon?.conValue), gift: fenOf(gift?.cashGift) }
  // A total of 830 less 300 and 500 leaves 30; less 800 and 500 it would be negative and becomes
  // 0.
  return { costs, total, ...off, due: Math.max(0, total - off.coupon - off.gift) }
}

import { fieldChoice } from '@/core/pages'

/** What a coupon is good for. */
export interface CouponTerms {
  /** Yuan off, from an order of `threshold` on. */
  conValue: number
  threshold?: number | string | null
  /** 21 shop goods, 22 letters, 23 postcards, 24 family messages. */
  sceneClass: number | string
  sceneDesc?: string
}

/** One that the family holds. */
export interface Coupon extends CouponTerms {
  id: string
  couponId: string
  listId?: string
  couponName: string
  /** "N" not used yet, "Y" used, "O" expired. */
  status: string
  validTime?: string
}

export interface CouponOrder {
  sceneClass: number
  /** Yuan before the coupon. */
  total: number
}

/** Where the picker leaves its choice for the checkout that opened it. */
export const pickedCoupon = fieldChoice('selectedCoupon', {})

const shopGoods = 21
export const familyMessages = 24

/** The server still calls the letter service by its older name. */
export const sceneText = ({ sceneDesc }: CouponTerms) => sceneDesc?.replace('Quenlow', 'Posvi') ?? ''

/** Nothing when the coupon fits. One for shop goods fits every order but a family message. */
export function whyNotFor({ sceneClass, total }: CouponOrder, coupon: CouponTerms) {
  const own = Number(coupon.sceneClass)
  const isForIt = own === sceneClass || (own === shopGoods && sceneClass !== familyMessages)
  const unmet = '不满足优惠券使用条件'
  if (!isForIt) return sceneText(coupon) || unmet
  return total >= Number(coupon.threshold ?? 0) ? undefined : unmet
}

export type CouponQuery = Partial<Record<'name' | 'type' | 'sceneClass' | 'total', string>>

/** The order for which a checkout has opened a page of coupons; nothing when people only look. */
export const orderOf = ({ name, type, sceneClass, total }: CouponQuery): CouponOrder | undefined =>
  name === '2' && type === 'select' ? { sceneClass: Number(sceneClass), total: Number(total) } : undefined

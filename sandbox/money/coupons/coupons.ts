/*
 * Keeps the kinds of coupons and the coupons that families hold, and works out what can be claimed
 * or used. A coupon enters through giveCoupon, is tied to an order by takeCoupon and is freed
 * again by giveBackCoupon. Its status and the remaining stock are not stored but derived from the
 * held coupons at each request. The operations list a family's coupons, list the offers and claim
 * one of them.
 */
import { dayText, now } from '../../server/clock'
import { needs, okByCode, operations, page, refuse } from '../../server/operations'
import { state } from '../../server/state'
import type { Account } from '../../world/people'

/** 21 shop goods, which fits all but messages; 22 letters, 23 postcards, 24 family messages. */
type SceneClass = 21 | 22 | 23 | 24

export interface CouponKind {
  id: string
  name: string
  /** Yuan off, from an order of `threshold` on. */
  conValue: number
  /**
   * Null means that there is no minimum.
   */
  threshold: number | null
  sceneClass: SceneClass
  /** It is offered in the centre from then on, in milliseconds; without it, it is only given. */
  begins?: number
  /**
   * How many can be claimed in total; it is not counted down, as offerRow subtracts the held
   * coupons from it.
   */
  stock: number
  /**
   * How many of this kind one family may claim.
   */
  oneLimited: number
}

interface HeldCoupon {
  id: string
  account: string
  couponId: string
  /** Its last day. */
  validTime: string
  /** 3 for one that an invitation has earned. */
  scene: number
  /** The order that has taken it. */
  order?: string
}

export const couponKinds = state<CouponKind[]>('couponKinds', () => [])
/** The newest first. */
const heldCoupons = state<HeldCoupon[]>('coupons', () => [])

const sceneDescs = {
  21: 'Quenlow信件、明信片和商品通用',
  22: '仅限Quenlow信件使用',
  23: '仅限Quenlow明信片使用',
  24: '仅限家信服务使用',
}

export const kindOf = (couponId: string) => couponKinds.find(({ id }) => id === couponId)!
/**
 * Y is taken by an order, O is expired and N can be used. An order outweighs the expiry, and the
 * last day itself still counts as usable. The dates are compared as text, so validTime must have
 * the form that dayText gives.
 */
const statusOf = ({ order, validTime }: HeldCoupon) => (order ? 'Y' : validTime < dayText() ? 'O' : 'N')

export const couponsOf = ({ id }: Account) =>
  heldCoupons
    .filter(({ account }) => account === id)
    .map((held) => {
      // The details of the kind are read afresh and merged into a copy, so a change to a returned
      // row does not reach the held coupon.
      const { name: couponName, conValue, threshold, sceneClass } = kindOf(held.couponId)
      const kind = { couponName, conValue, threshold, sceneClass, sceneDesc: sceneDescs[sceneClass] }
      return { ...held, ...kind, listId: held.id, status: statusOf(held) }
    })

export function giveCoupon({ id: account }: Account, couponId: string, own: Partial<HeldCoupon> = {}) {
  // The number comes from the length, which works as long as held coupons are not removed.
  const id = `coupon-${heldCoupons.length + 1}`
  // A coupon lasts 30 days from today unless own says otherwise.
  heldCoupons.unshift({ id, account, couponId, validTime: dayText(30), scene: 1, ...own })
}

/** An order takes one of the family's coupons, and learns how many yuan come off; one that does not fit is refused. */
export function takeCoupon(
  account: Account,
  couponRecId: string,
  order: { code: string; sceneClass: SceneClass; total: number },
) {
  const coupon = couponsOf(account).find(({ id }) => id === couponRecId)
  // This also refuses an id that the family does not hold, since coupon is then undefined.
  if (coupon?.status !== 'N') throw refuse('该优惠券已不能使用')
  // Class 21 fits an order of class 21, 22 or 23, but class 24 needs its own coupon.
  const isForIt =
    coupon.sceneClass === order.sceneClass || (coupon.sceneClass === 21 && order.sceneClass !== 24)
  // The threshold itself is enough: a coupon from 50 on is refused at 49 and accepted at 50.
  if (!isForIt || order.total < (coupon.threshold ?? 0)) throw refuse('不满足优惠券使用条件')
  // The mark must go on the stored record, because coupon is a copy made by couponsOf.
  heldCoupons.find(({ id }) => id === couponRecId)!.order = order.code
  // No more comes off than the order costs: 5 yuan off an order of 3 gives 3.
  return Math.min(coupon.conValue, order.total)
}

/** The order has come to nothing. */
export function giveBackCoupon(code: string) {
  for (const held of heldCoupons) if (held.order === code) held.order = undefined
}

const daySeconds = 24 * 3600

/** "已开始", "01:30:00", or "3天". */
function untilBegin({ begins = 0 }: CouponKind) {
  // Rounded up, so that the last part of a second still counts as not begun.
  const seconds = Math.ceil((begins - now().getTime()) / 1000)
  if (seconds <= 0) return '已开始'
  // Under a day, the seconds are read as a time after midnight in UTC, so 5400 gives 01:30:00.
  // From a day on, whole days are shown, rounded down.
  return seconds < daySeconds
    ? new Date(seconds * 1000).toISOString().slice(11, 19)
    : `${Math.floor(seconds / daySeconds)}天`
}

const daysOnOffer = 30

function offerRow(account: Account, kind: CouponKind) {
  const { begins = 0, stock, ...shown } = kind
  // Used and expired coupons count as claimed too, so using one does not put it back in stock.
  const claimed = heldCoupons.filter(({ couponId }) => couponId === kind.id)
  const own = claimed.filter((one) => one.account === account.id)
  // An offer that began two days ago has 28 days left. A started day counts in full, and at 0 the
  // offer has ended.
  const daysLeft = Math.ceil(daysOnOffer - (now().getTime() - begins) / 1000 / daySeconds)
  return {
    ...shown,
    thresholdDesc: kind.threshold ? `满${kind.threshold}元可用` : '无门槛',
    sceneDesc: sceneDescs[kind.sceneClass],
    restBeginTime: untilBegin(kind),
    restGetTime: daysLeft > 0 ? `${daysLeft}天` : '已结束',
    usableNum: stock - claimed.length,
    restPercent: `${Math.round((claimed.length / stock) * 100)}%`,
    getNum: own.length,
    validTime: own[0]?.validTime,
  }
}

/**
 * Kinds without a beginning are left out, so getCoupon cannot hand them out.
 */
const offersFor = (account: Account) =>
  couponKinds.filter(({ begins }) => begins).map((kind) => offerRow(account, kind))

export default operations({
  myDiscCard: needs('pageNo pageSize status|scene', ({ caller, data }) => {
    // A filter that is missing falls back to the row's own value and lets it pass. A threshold
    // keeps the coupons that an order of that total would reach.
    const rows = couponsOf(caller).filter(
      ({ status, scene, threshold }) =>
        status === (data.status ?? status) &&
        scene === Number(data.scene ?? scene) &&
        (threshold ?? 0) <= Number(data.threshold ?? Number.POSITIVE_INFINITY),
    )
    return okByCode(page(rows, data))
  }),

  discCard: needs('id|pageNo id|pageSize', ({ caller, data }) => {
    const rows = offersFor(caller).filter(({ id }) => id === (data.id ?? id))
    return okByCode(page(rows, data))
  }),

  getCoupon: needs('couponId', ({ caller, data }) => {
    const offer = offersFor(caller).find(({ id }) => id === data.couponId)
    const no = (message: string) => refuse(message, { code: 200 })
    // An unknown id gets this answer as well, and the lines after it can rely on offer being
    // there.
    if (offer?.restBeginTime !== '已开始') return no('活动还未开始')
    if (offer.restGetTime === '已结束') return no('活动已结束')
    if (offer.usableNum <= 0) return no('优惠券已被领完')
    if (offer.getNum >= offer.oneLimited) return no('您已领取过该优惠券')
    giveCoupon(caller, offer.id)
    return okByCode('')
  }),
})

/*
 * Reads one order and derives what its page shows: the rows of its bill, the coupon's share, a
 * postcard's printed sides and whether its address may change. `readDetail` gives the order that
 * `costsOf` and `canChangeAddress` take. Discounts are asked for apart, and `costsOf` also works
 * without them.
 */
import { yuan } from '@/core/format'
import { askResult, endpointTable, rowsOf } from '@/core/server'
import { findPrintedSides } from '@/features/post/postcards'
import type { GoodsLine } from '../goods/goodsLine'
import { type OrderKey, type PostOrder, readOrder } from '../postOrder'

/**
 * `costsOf` treats null like 0 when it decides on postage and on the row for goods.
 */
type Yuan = number | null

/** One order with its bill. */
interface OrderDetail extends PostOrder {
  /** Named where no inmate is. */
  recName?: string
  criminalCode?: string
  recAddress?: string
  /** The service has begun with it. */
  isDownload?: number
  /**
   * Has to be below 2 for a change of address; if it is missing, `Number` gives NaN and the change
   * is refused.
   */
  modifyCount?: number
  /** 0 typed, 1 photographed pages, 2 copied out with a pen. */
  orderWrite?: number
  emailPhotoCost?: Yuan
  emailNumCost?: Yuan
  emailPhotoWriteCost?: Yuan
  emailTemplateCost?: Yuan
  goodsPrice?: Yuan
  postage?: Yuan
  freightPrice?: Yuan
  additionalPostagePrice?: Yuan
  tmShopOrderGoodsDtos?: GoodsLine[]
  discountCost?: Yuan
  /** Of goods, in place of `consumeAccount` and `amount`. */
  actualPrice?: number
  orderPrice?: number
}

export interface Discount {
  discountType: string
  discountPrice: number
  originalPrice: number
}

export const findDiscounts = async ({ id: orderId }: OrderKey) =>
  rowsOf(await askResult<Discount[]>(endpointTable.discOrder, { orderId }, { method: 'GET' }))

/** A postcard as it is printed, its front first. */
export async function findSides({ id, orderType }: OrderKey) {
  // Letters and goods have no printed sides, so nothing is asked for them.
  if (orderType !== 2) return []
  const { front, back } = await findPrintedSides(id)
  return [front, back].filter((side): side is string => Boolean(side))
}

/**
 * Throws where the service knows no such order, so callers get a whole order or a failure. The key
 * is spread last: the id and type that were asked for win over those in the reply.
 */
export async function readDetail(key: OrderKey) {
  const order = await readOrder<OrderDetail>(key)
  if (!order) throw { message: '未查询到该订单' }
  const { actualPrice: consumeAccount, orderPrice: amount } = order
  // Goods carry their sums under other names; copying them over lets the rest read
  // `consumeAccount` and `amount` for every type.
  const own = key.orderType === 3 ? { consumeAccount, amount } : {}
  return { ...order, ...own, ...key, goods: rowsOf(order.tmShopOrderGoodsDtos) }
}

export type ShownOrder = Awaited<ReturnType<typeof readDetail>>

/** Its address can be changed twice, until the service has begun with it. */
export const canChangeAddress = (order: ShownOrder) =>
  [1, 2].includes(order.orderStatus) &&
  order.printStatus === 0 &&
  order.isDownload === 0 &&
  Number(order.modifyCount) < 2

/** What each part costs, and what it would without its discount. */
export function costsOf(order: ShownOrder, discounts: Discount[] = []) {
  // A full price of 5 with a discounted price of 4 gives 4 as `value` and 5 as `former`. Without a
  // discount `reduced` is NaN, and a discounted price of 0 is falsy too: both show the full price
  // and leave `former` falsy.
  const row = (label: string, full?: Yuan, discountType?: string) => {
    const discount = discounts.find((one) => one.discountType === discountType)
    const reduced = Number(discount?.discountPrice)
    return { label, value: yuan(reduced || full), former: reduced && yuan(full) }
  }
  // A postcard has just these two rows, whatever other costs the order names.
  if (order.orderType === 2)
    return [row('模板费用', order.emailTemplateCost, 'TEMPLATE'), row('邮寄费用', order.postage, 'POSTAGE')]
  const isGoods = order.orderType === 3
  const ofLetter = () => [
    row('照片费用', order.emailPhotoCost, 'PHOTO'),
    order.orderWrite === 1
      ? row('信件费用', order.emailPhotoWriteCost, 'PHOTO_WRITE')
      : row('信件费用', order.emailNumCost, 'LETTER_NUM'),
    row('模板费用', order.emailTemplateCost, 'TEMPLATE'),
  ]
  // An order of goods shows its goods even at 0, a letter only when some were bought with it.
  // Postage falls back to `freightPrice` when it is 0, '0.00', null or missing.
  return [
    ...(isGoods ? [] : ofLetter()),
    ...(isGoods || Number(order.goodsPrice) ? [row('商品费用', order.goodsPrice, 'SHOP_GOODS')] : []),
    row('邮递费用', Number(order.postage) ? order.postage : order.freightPrice, 'POSTAGE'),
    row('附加费用', order.additionalPostagePrice),
  ]
}

export function couponOf(discounts: Discount[]) {
  // Only the first coupon counts: 20 before it and 17 after it make 3.
  const coupon = discounts.find(({ discountType }) => discountType === 'COUPON')
  return coupon ? coupon.originalPrice - coupon.discountPrice : 0
}

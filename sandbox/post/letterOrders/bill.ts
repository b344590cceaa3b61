import { type Data, refuse } from '../../server/operations'
import { centsOf } from '../../world/wallet'
import { itemOf, priceList } from '../letters/prices'
import { templateOf } from '../postcards/templates'
import type { GoodsLine } from '../shop/catalogue'

type Part = 'PHOTO' | 'LETTER_NUM' | 'PHOTO_WRITE' | 'TEMPLATE' | 'SHOP_GOODS' | 'POSTAGE'

/** In cents: the usual price of each part of an order, and what is charged for it. */
export interface Bill {
  parts: Partial<Record<Part, { full: number; charged: number }>>
  additionalPostage: number
  coupon: number
  gift: number
}

const costOf = ({ id, money }: { id: string; money: number }) => ({
  full: centsOf(money),
  charged: centsOf(priceList.discounts[id] ?? money),
})

/** A package, and from its last photo on the price of each further one. */
function photosCost(packageId: unknown, furtherId: unknown, count: number) {
  const whole = itemOf('photos', packageId)
  const further = furtherId ? itemOf('photos', furtherId) : undefined
  const beyond = count - whole.imgNumber
  if (beyond > 0 !== Boolean(further) || count > (further ?? whole).imgNumber)
    throw refuse('照片数量与所选套餐不符')
  const [cost, each] = [costOf(whole), further ? costOf(further) : { full: 0, charged: 0 }]
  return further
    ? { full: cost.full + beyond * each.full, charged: cost.charged + beyond * each.charged }
    : cost
}

function textCost(id: unknown, text: string) {
  const packageOfText = itemOf('texts', id)
  if (text.length > packageOfText.textNumber) throw refuse('信件字数超出所选套餐')
  return costOf(packageOfText)
}

const goodsCost = (lines: GoodsLine[]) => ({
  full: lines.reduce((sum, { price, amount }) => sum + centsOf(price) * amount, 0),
  charged: lines.reduce(
    (sum, { price, discountPrice, amount }) => sum + centsOf(discountPrice ?? price) * amount,
    0,
  ),
})

function postageCost(id: unknown, useScope?: 2) {
  const postage = itemOf('postages', id)
  if (postage.useScope !== useScope) throw refuse('所选的邮寄方式不适用，请重新选择')
  return costOf(postage)
}

/** The postage, and the goods with what they add to it: what all kinds of orders have in common. */
export function sharedParts(sendType: unknown, lines: GoodsLine[], useScope?: 2): Bill {
  return {
    parts: {
      ...(lines.length && { SHOP_GOODS: goodsCost(lines) }),
      ...(sendType ? { POSTAGE: postageCost(sendType, useScope) } : {}),
    },
    additionalPostage: lines.reduce((sum, { additionalPostage }) => sum + centsOf(additionalPostage), 0),
    coupon: 0,
    gift: 0,
  }
}

/** Prices a letter by what it names and holds; no amount that the app may send is looked at. */
export function letterBill(wish: Data, lines: GoodsLine[]): Bill {
  const bill = sharedParts(wish.sendType, lines)
  const { parts } = bill
  parts.PHOTO = photosCost(wish.emailPhotoId, wish.emailPhotoId_more, wish.tmEmailOrderPhotoList?.length ?? 0)
  if (wish.orderWrite === '1') {
    const pages = wish.tmEmailOrderResource?.length ?? 0
    parts.PHOTO_WRITE = photosCost(wish.emailWritePhotoId, wish.emailWritePhotoId_more, pages)
  } else {
    parts.LETTER_NUM = textCost(wish.emailTextId, wish.tmEmailOrderContent.emailContent)
    if (wish.emailTemplateId !== 'xx') parts.TEMPLATE = costOf(itemOf('templates', wish.emailTemplateId))
  }
  return bill
}

export function postcardBill({ emailTemplateId, sendType }: Data): Bill {
  const bill = sharedParts(sendType, [], 2)
  const { templateId: id, cost: money } = templateOf(emailTemplateId)
  bill.parts.TEMPLATE = costOf({ id, money })
  return bill
}

const sum = (bill: Bill, which: 'full' | 'charged') =>
  Object.values(bill.parts).reduce((total, part) => total + part[which], bill.additionalPostage)

/** In yuan: at the usual prices, as charged, and after coupon and gift. */
export const fullOf = (bill: Bill) => sum(bill, 'full') / 100
export const totalOf = (bill: Bill) => sum(bill, 'charged') / 100
export const dueOf = (bill: Bill) => Math.max(0, sum(bill, 'charged') - bill.coupon - bill.gift) / 100

const yuan = (cents = 0) => cents / 100

/** As an order's detail names the parts of its bill. */
export function billRow(bill: Bill) {
  const { PHOTO, LETTER_NUM, PHOTO_WRITE, TEMPLATE, SHOP_GOODS, POSTAGE } = bill.parts
  return {
    emailPhotoCost: yuan(PHOTO?.full),
    emailNumCost: yuan(LETTER_NUM?.full),
    emailPhotoWriteCost: yuan(PHOTO_WRITE?.full),
    emailTemplateCost: yuan(TEMPLATE?.full),
    goodsPrice: yuan(SHOP_GOODS?.full),
    postage: yuan(POSTAGE?.full),
    additionalPostagePrice: yuan(bill.additionalPostage),
    discountCost: yuan(sum(bill, 'full') - sum(bill, 'charged')),
  }
}

/** The parts that cost less than usual, and the coupon as a part of its own. */
export function discountRows(bill: Bill) {
  const row = (discountType: string, { full, charged }: { full: number; charged: number }) => ({
    discountType,
    originalPrice: yuan(full),
    discountPrice: yuan(charged),
  })
  const reduced = Object.entries(bill.parts).filter(([, { full, charged }]) => charged < full)
  const total = sum(bill, 'charged')
  return [
    ...reduced.map(([type, part]) => row(type, part)),
    ...(bill.coupon ? [row('COUPON', { full: total, charged: total - bill.coupon })] : []),
  ]
}

/*
 * Sells coupons for gold. The first-day block adds coupon kinds and matching products; productRow
 * then builds what the app shows and works out what is left from goldMovements instead of a stored
 * count. coinproduct decides by the same row, books the price with move and hands over the coupon,
 * so lists and refusals rest on the same numbers.
 */
import { settings } from '../../../src/settings'
import { type CouponKind, couponKinds, giveCoupon } from '../../money/coupons/coupons'
import { needs, ok, okByCode, operations, page, refuse } from '../../server/operations'
import { onFirstDay, state } from '../../server/state'
import type { Account } from '../../world/people'
import { scene } from '../../world/scenes'
import { activityId, goldMovements, goldOf, move } from './gold'

interface Product {
  productId: string
  gold: number
  stock: number
  /** So many for each family. */
  most: number
  couponId: string
}

const products = state<Product[]>('goldProducts', () => [])

function productRow({ productId, gold, stock, most, couponId }: Product, server: string, family?: Account) {
  // Movements of all families count against the stock, the family's own against its limit: with
  // stock 20, most 2 and one own exchange among three, remain is 17 and drawNum is 1.
  const taken = goldMovements.filter(({ of }) => of === productId)
  const own = taken.filter(({ account }) => account === family?.id)
  const { name, conValue } = couponKinds.find(({ id }) => id === couponId)!
  const lines = [`${conValue}元`, name]
  return {
    activityId,
    productId,
    productName: lines.join(''),
    gold,
    remain: stock - taken.length,
    drawNum: most - own.length,
    omitImg: scene(server, 'tile', { lines: [lines[0]!], picture: 'letter', look: 'dawn' }),
    imgUrl: (['letter', 'family'] as const).map((picture) =>
      scene(server, 'banner', {
        lines,
        note: picture === 'letter' ? '金币兑好礼' : '',
        picture,
        look: 'dawn',
      }),
    ),
    note: `<p>下单时立减${conValue}元，无门槛，兑换后30天内有效。</p><p>每个家庭最多兑换${most}张，金币不退回。</p>`,
  }
}

const services: [sceneClass: CouponKind['sceneClass'], name: string][] = [
  [22, '写信券'],
  [23, '明信片券'],
  [24, '家信券'],
  [21, '商品通用券'],
]

onFirstDay('goods for gold', () => {
  for (const conValue of [2, 5, 10]) {
    for (const [sceneClass, name] of services) {
      const id = `gold-${sceneClass}-${conValue}`
      couponKinds.push({ id, name, conValue, threshold: null, sceneClass, stock: 0, oneLimited: 0 })
      // couponId is the built id even for the first product, whose productId comes from the
      // settings; productRow looks up the kind by couponId, so the two may differ.
      products.push({
        productId: products.length ? id : settings.defaultGoldProduct,
        gold: conValue * 20,
        stock: id === 'gold-24-2' ? 0 : 20,
        most: conValue === 2 ? 2 : 1,
        couponId: id,
      })
    }
  }
})

export default operations({
  activityProduct: needs('page.pageNo page.pageSize data', ({ caller, data, server }) =>
    okByCode(
      page(
        products.map((one) => productRow(one, server, caller)),
        data.page,
      ),
    ),
  ),

  getActivityProduct: needs('activityId productId', ({ data, server, visitor }) => {
    // With no visitor known, the row shows the full limit in drawNum.
    const found = products.find(({ productId }) => productId === data.productId)
    return okByCode(found && productRow(found, server, visitor))
  }),

  coinproduct: needs('activityId productId', ({ caller, data, server }) => {
    const found = products.find(({ productId }) => productId === data.productId)
    if (!found) return refuse('该商品已下架')
    const { productName, remain, drawNum } = productRow(found, server, caller)
    if (remain <= 0) return refuse('该商品已经兑换完')
    if (drawNum <= 0) return refuse('已超过最大领取数量')
    // The service calls this a success, too: only its code says no.
    if (goldOf(caller) < found.gold) return ok('', { code: 0, message: '金币不足' })
    // The checks above come first because nothing here is taken back afterwards; the negative
    // movement is both the payment and the count of this exchange.
    move(caller, -found.gold, found.productId, `兑换${productName}`)
    giveCoupon(caller, found.couponId)
    return ok('')
  }),
})

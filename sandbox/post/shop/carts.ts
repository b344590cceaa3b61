/*
 * Keeps the cart lines of all families in one stored list and answers the app's requests to show,
 * save, change and delete them. A line holds the id of its goods and an amount; name, price and
 * status are looked up at each listing, so a changed price shows at once. Requests reach the lines
 * through linesOf, which keeps one account away from another's.
 */
import { type Data, needs, ok, operations, refuse } from '../../server/operations'
import { panelAction } from '../../server/panelAction'
import { state } from '../../server/state'
import type { Account } from '../../world/people'
import { centsOf } from '../../world/wallet'
import { checkStock, type Goods, goods, goodsOnSale, isOnSale } from './catalogue'
import { goodsPicture } from './pictures'

/** One goods in one of a family's two carts. */
interface Line {
  id: string
  account: string
  /** 2: the cart of the book shop in the tab bar. */
  type: 1 | 2
  goodsId: string
  amount: number
  /** As the app has sent it; a new line has none. */
  checked?: '0' | '1'
}

const lines = state<Line[]>('cartLines', () => [])

const linesOf = ({ id }: Account) => lines.filter(({ account }) => account === id)

/** Lines that the family does not have, or no longer, are passed over. */
export function removeLines(account: Account, gone: { id: string }[] = []) {
  // linesOf gives a new array, so cutting lines out of the stored list does not disturb the loop.
  const ids = new Set(gone.map(({ id }) => id))
  for (const line of linesOf(account)) if (ids.has(line.id)) lines.splice(lines.indexOf(line), 1)
}

/**
 * Anything but 2, a missing type included, means the first cart.
 */
const cartType = (data: Data) => (Number(data.type) === 2 ? 2 : 1)

/**
 * Replaces the amount and does not add to it. Goods off sale are refused first, even for a smaller
 * amount. The test is written as a negation so that NaN is refused too. Stock is checked only when
 * the amount grows, so people can still reduce a line after the stock has shrunk.
 */
function setAmount(line: Line, amount: number) {
  const one = goodsOnSale(line.goodsId)
  if (!(amount > 0)) throw refuse('请选择商品数量')
  if (amount > line.amount) checkStock(one, amount)
  line.amount = amount
}

/**
 * Looks the goods up whatever their status, so that a line whose goods went off sale can still be
 * shown. Sums are made in cents: 22 yuan twice is 2200 * 2 / 100 = 44. A missing discount price
 * counts as 0.
 */
function lineRow({ id, goodsId, amount, checked }: Line, server: string) {
  const { id: _, ...one } = goods.find((some) => some.id === goodsId)!
  const times = (price = 0) => (centsOf(price) * amount) / 100
  return {
    ...one,
    id,
    goodsId,
    amount,
    checked,
    photoUrl: goodsPicture(server, one),
    allPrice: times(one.price),
    allDiscountPrice: times(one.discountPrice),
  }
}

export default operations({
  shopCartGoodsList: needs('data', ({ data, caller, server }) => {
    const type = cartType(data.data)
    const own = linesOf(caller).filter((line) => line.type === type)
    return ok({ data: own.map((line) => lineRow(line, server)) })
  }),

  shopSaveGoods: needs('userId goodsId amount', ({ data, caller }) => {
    const type = cartType(data)
    const { goodsId } = data
    const known = linesOf(caller).find((line) => line.type === type && line.goodsId === goodsId)
    // Starts at 0, so that the first amount counts as growth and is checked against the stock. The
    // line is stored only after that check, and a refused save leaves nothing behind.
    const line = known ?? {
      id: crypto.randomUUID(),
      account: caller.id,
      type,
      goodsId,
      amount: 0,
    }
    setAmount(line, Number(data.amount))
    if (!known) lines.push(line)
    return ok('')
  }),

  shopUpdateGoods: needs('id goodsId amount|checked', ({ data, caller }) => {
    const line = linesOf(caller).find(({ id }) => id === data.id)
    if (!line) return refuse('购物车里已没有该商品')
    if (data.amount !== undefined) setAmount(line, Number(data.amount))
    if (data.checked !== undefined) line.checked = data.checked
    return ok('')
  }),

  shopDelGoods: needs('body', ({ data, caller }) => {
    removeLines(
      caller,
      data.body.map((id: string) => ({ id })),
    )
    return ok('')
  }),
})

/** Adds a button that changes a goods which lies in a cart of whoever is in front of the phone. */
function changeInCart(label: string, change: (one: Goods) => string) {
  panelAction(`商城：${label}`, ({ account }) => {
    if (!account) return '请先登录'
    // Lines of both carts count, but the goods that come first in the shop are changed, not those
    // that came first into the cart.
    const ids = linesOf(account).map(({ goodsId }) => goodsId)
    const found = goods.find((one) => ids.includes(one.id) && isOnSale(one))
    return found ? `${found.name}${change(found)}` : '购物车里没有在售的商品'
  })
}

changeInCart('购物车商品下架', (one) => {
  one.status = 0
  return '已下架'
})

changeInCart('购物车商品涨价', (one) => {
  one.price += 2
  if (one.discountPrice) one.discountPrice += 2
  return '贵了2元'
})

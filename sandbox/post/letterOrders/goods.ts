import { refuse } from '../../server/operations'
import { state } from '../../server/state'

/** Something that is sent along with a letter, or alone, in yuan. */
export interface Goods {
  id: string
  name: string
  price: number
  discountPrice?: number
  /** What one line of it adds to the postage. */
  additionalPostage: number
}

export const goods = state<Goods[]>('goods', () => [
  { id: 'goods-1', name: '回信邮资信封', price: 4.2, additionalPostage: 0 },
  { id: 'goods-2', name: '横线信纸 50张', price: 6.5, discountPrice: 5.8, additionalPostage: 0.5 },
  { id: 'goods-3', name: '《平凡的世界》', price: 68, discountPrice: 55, additionalPostage: 3 },
  { id: 'goods-4', name: '新华字典', price: 32, additionalPostage: 2 },
  { id: 'goods-5', name: '邮票 10枚', price: 12, additionalPostage: 0 },
])

export interface GoodsLine extends Goods {
  amount: number
}

/** What an order names, at the shop's own prices. */
export function goodsOf(cart: { goodsId: string; amount: number }[] = []): GoodsLine[] {
  return cart.map(({ goodsId, amount }) => {
    const found = goods.find(({ id }) => id === goodsId)
    if (!found || !(Number(amount) > 0)) throw refuse('有商品已下架，请重新选择')
    return { ...found, amount: Number(amount) }
  })
}

import { type CartLine, store } from '@/core/store'
import { isLapsed, readCart } from '../shopCart'
import { cartPrice } from './cartPrice'

function whyGone(now?: CartLine) {
  if (!now) return '已不在购物车中'
  if (isLapsed(now)) return '已下架'
  const { stock, amount } = now
  if (stock == null || amount <= stock) return undefined
  return stock > 0 ? `只剩${stock}件` : '已售完'
}

/**
 * Gives the goods that were taken to the checkout the amounts and prices that the cart has now, since an order is
 * charged by those. Answers which one cannot be ordered any more. Those that `mayBeOrdered` already stay as they are when
 * they have left the cart, which they do with their order.
 */
export async function renewGoods(mayBeOrdered: boolean) {
  if (!store.selectPorducts.list?.length) return undefined
  await readCart()
  // Only now: others may have been chosen while the cart was on its way.
  const { list = [] } = store.selectPorducts
  const lines: CartLine[] = []
  for (const line of list) {
    const now = store.cartList.find(({ id }) => id === line.id) ?? (mayBeOrdered ? line : undefined)
    const why = whyGone(now)
    if (why) return { what: line.name, why }
    if (now) lines.push(now)
  }
  store.selectPorductsCart({ porducts: cartPrice(lines) })
  return undefined
}

import { showToast } from '@/core/notices'
import { onLoad, onUnload } from '@/core/pages'
import { api } from '@/core/server'
import { store } from '@/core/store'
import { useAction, useRecord } from '@/core/use'
import { countGoods, readCart } from '../shopCart'

async function findGoods(id: string) {
  if (!id) return undefined
  // From a link, or after a reload, nothing is known of the cart: one more would make it one.
  const isCartKnown = store.cartList.length > 0
  const [{ result }] = await Promise.all([api.shop.shopProductDetail(id), isCartKnown || readCart()])
  if (result) store.renewGoods(result)
  return result
}

/** One goods of the shop that was open last, whose cart it goes into. */
export function useGoods() {
  const goods = useRecord(findGoods, { otherwise: '请求失败，请重试' })
  onLoad(({ productId = '' }) => goods.load(productId))
  onUnload(() => {
    store.backFromShopDetail = true
  })

  const { run: add } = useAction(async () => {
    const found = goods.record.value!
    const amount = store.cartList.find(({ goodsId }) => goodsId === found.id)?.amount ?? 0
    if (await countGoods({ ...found, goodsId: found.id, amount }, 1)) showToast('添加成功')
  })

  return { goods, add }
}

import { showToast, whileLoading } from '@/core/notices'
import { api, tellFailure } from '@/core/server'
import { type CartLine, type Goods, store } from '@/core/store'
import { latestOnly } from '@/core/use'

async function findLines() {
  const { id } = store.familyinfo
  const { shopType } = store
  const { result } = await api.shop.shopCartGoodsList()
  return { lines: result?.data ?? [], isOwn: () => id === store.familyinfo.id && shopType === store.shopType }
}

/** Reads the cart anew, and with it how many of each goods lie in it. */
export const readCart = latestOnly(findLines, ({ lines, isOwn }) => {
  if (isOwn()) store.takeCart(lines)
})

/**
 * Sends a change, and then shows what the cart holds, whatever became of that. People may give up waiting: amounts and
 * marks are sent whole, so a change that still arrives does no harm when it is sent again. Answers whether it was made.
 */
export async function changeCart(send: () => Promise<unknown>) {
  try {
    await whileLoading(async () => {
      await send()
      await readCart()
    })
    return true
  } catch (failure) {
    tellFailure(failure, '请求失败，请重试')
    await readCart().catch(() => store.takeCart(store.cartList))
    return false
  }
}

export const removeLines = (lines: readonly CartLine[]) =>
  changeCart(() => api.shop.shopDelGoods(lines.map(({ id }) => id)))

/** One more or one less. Every goods has one line in the cart. */
export function countGoods(goods: Goods, by: 1 | -1) {
  const { goodsId, stock } = goods
  if (by > 0 && stock != null && goods.amount >= stock) {
    showToast('已超过最大添加数量')
    return Promise.resolve(false)
  }
  const amount = goods.amount + by
  const line = store.cartList.find((one) => one.goodsId === goodsId)
  if (by > 0) store.listAddPorductsCart({ porduct: goods })
  else store.listRemovePorductsCart({ porduct: goods })

  return changeCart(() => {
    if (!line) return api.shop.shopSaveGoods({ userId: store.familyinfo.id, goodsId, amount })
    if (amount <= 0) return api.shop.shopDelGoods([line.id])
    return api.shop.shopUpdateGoods({ id: line.id, goodsId, amount })
  })
}

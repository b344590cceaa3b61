import { showToast, whileLoading } from '@/core/notices'
import { useGoOn } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { readCart, removeLines } from '../shopCart'
import { cartPrice, isLapsed } from './cartPrice'

/** Takes what is ticked to the checkout, as the cart has it by now. */
export function useGoodsChoice(openCheckout: () => void) {
  const goOn = useGoOn()

  const { run: settle, busy } = useAction(async () => {
    try {
      await whileLoading(readCart)
    } catch (failure) {
      return tellFailure(failure, '请求失败，请重试')
    }
    const lapsed = store.cartList.filter(isLapsed)
    if (lapsed.length) {
      if (!(await removeLines(lapsed))) return
      showToast('已剔除失效商品')
    }
    const porducts = cartPrice(store.cartList)
    if (porducts.selectPorductsList.length) {
      store.selectPorductsCart({ porducts })
      await goOn(openCheckout)
    } else if (!lapsed.length) showToast('请至少选择一件商品')
  })

  return { settle, busy }
}

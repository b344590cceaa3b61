/*
 * Takes the ticked goods to the checkout. `settle` waits for pending changes and a fresh cart,
 * drops lapsed lines, then prices what is ticked and leaves it in the store before the page opens.
 * Each step reads the store anew, so their order matters.
 */
import { showToast, whileLoading } from '@/core/notices'
import { useGoOn } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { confirmCart, isLapsed, removeLines } from '../shopCart'
import { cartPrice, chosenLines } from './cartPrice'

export async function removeLapsed() {
  const isDone = await removeLines(store.cartList.filter(isLapsed))
  if (isDone) showToast('已剔除失效商品')
  return isDone
}

/** Takes what is ticked to the checkout, as the cart has it by now. */
export function useGoodsChoice(openCheckout: () => void) {
  const goOn = useGoOn()

  const { run: settle, busy } = useAction(async () => {
    try {
      await whileLoading(confirmCart)
    } catch (failure) {
      return tellFailure(failure, '请求失败，请重试')
    }
    const hasLapsed = store.cartList.some(isLapsed)
    // `removeLines` has already told of a failure, so this just stops.
    if (hasLapsed && !(await removeLapsed())) return
    const lines = chosenLines(store.cartList)
    if (lines.length) {
      store.selectPorductsCart({ porducts: cartPrice(lines) })
      // With lapsed lines removed, their own toast has spoken already.
      await goOn(openCheckout)
    } else if (!hasLapsed) showToast('请至少选择一件商品')
  })

  return { settle, busy }
}

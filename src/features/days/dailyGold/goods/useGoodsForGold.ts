/*
 * Decides what a tap on a product does, checking stock, limit and gold before `useExchange` sends
 * anything.
 */
import { showToast } from '@/core/notices'
import { openPage } from '@/core/pages'
import type { GoldProduct } from './products'
import { useExchange } from './useExchange'

/** `ownGold` may not be known yet. `renew` is called when what the page shows may have changed. */
export function useGoodsForGold(ownGold: () => number | undefined, renew: () => unknown) {
  const { exchange, tellTooLittle, ...exchanging } = useExchange(renew)

  const tellGone = () => showToast('该商品已经兑换完')

  function open({ remain, activityId, productId }: GoldProduct) {
    return remain > 0
      ? openPage('pages/countdownDay/signIn/goods/goodsDetail', { activityId, productId })
      : tellGone()
  }

  function take(product: GoldProduct) {
    // Stock comes first: a product that has run out is reported as such even when the family's
    // limit is reached too.
    if (product.remain <= 0) return tellGone()
    if (product.drawNum <= 0) return showToast('已超过最大领取数量')
    // Gold that is not known yet counts as infinite, so the exchange is sent and the service
    // judges. With 40 gold a price of 40 passes, and 41 does not.
    return product.gold > (ownGold() ?? Number.POSITIVE_INFINITY) ? tellTooLittle() : exchange(product)
  }

  return { ...exchanging, open, take }
}

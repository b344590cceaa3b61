import { showToast } from '@/core/notices'
import { onLoad, onReachBottom, openPage } from '@/core/pages'
import { usePagedList } from '@/core/use'
import { type GoldProduct, productPage } from './products'
import { useExchange } from './useExchange'

export function useGoodsForGold(
  activityId: string,
  ownGold: () => number | undefined,
  onExchange: () => unknown,
) {
  const list = usePagedList((pageNo) => productPage(activityId, pageNo))
  onLoad(list.refresh)
  onReachBottom(list.more)

  const { exchange, tellTooLittle, ...exchanging } = useExchange(() => {
    onExchange()
    return list.renew()
  })

  const tellGone = () => showToast('该商品已经兑换完')

  function open({ remain, activityId, productId }: GoldProduct) {
    return remain > 0
      ? openPage('pages/countdownDay/signIn/goods/goodsDetail', { activityId, productId })
      : tellGone()
  }

  function take(product: GoldProduct) {
    if (product.remain <= 0) return tellGone()
    if (product.drawNum <= 0) return showToast('已超过最大领取数量')
    return product.gold > (ownGold() ?? Number.POSITIVE_INFINITY) ? tellTooLittle() : exchange(product)
  }

  return { ...exchanging, list, open, take }
}

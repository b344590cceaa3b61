import { showToast } from '@/core/notices'
import { goBack, onLoad, openPage } from '@/core/pages'
import { pause, useAction, usePagedList } from '@/core/use'
import { useSending } from '@/ui'
import { type CouponOrder, orderOf, whyNotFor } from '../pickRule'
import { type CouponOffer, claims, offerById, offerPage } from './offers'

export function useCouponCentre() {
  let order: CouponOrder | undefined
  const list = usePagedList(offerPage, ' 获取信息失败')
  onLoad((query) => {
    order = orderOf(query)
    return list.refresh()
  })

  function onMade(id: string) {
    showToast('领取成功')
    const row = list.rows.value.find((offer) => offer.id === id)
    if (!row) return
    // At once, so that the row is right also when it cannot be read again.
    const getNum = ++row.getNum
    offerById(id).then(
      (read) => row.getNum === getNum && Object.assign(row, read),
      (failure) => console.warn('A claimed coupon was not read again', failure),
    )
  }

  const sending = useSending(claims, {
    what: '领取',
    name: ({ name }) => `“${name}”`,
    check: '到“我的-优惠券”中查看',
    otherwise: '领取失败',
    describe: (_, { name }) => `${name}领取成功`,
    onMade,
    onNotMade: list.refresh,
  })
  // A quick answer comes between the two halves of a double tap, whose second must neither claim nor use.
  const { run: getNow, busy: isClaiming } = useAction(({ id, name }: CouponOffer) =>
    Promise.all([sending.submit({ id, name }), pause(600)]),
  )

  /** For a checkout it is picked on the page before. */
  function useNow(offer: CouponOffer) {
    if (!order) return openPage('pages/home/home')
    const obstacle = whyNotFor(order, offer)
    return obstacle ? showToast(obstacle) : goBack()
  }

  return { list, isClaiming, getNow, useNow, ...sending }
}

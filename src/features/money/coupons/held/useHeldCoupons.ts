/*
 * Runs the page of coupons a family holds, either as three tabs by status or as the one list
 * earned by invitations. The query the page was opened with decides what using a coupon means: for
 * a checkout the coupon is handed back, otherwise a page is opened where it can be spent.
 */
import { ref } from 'vue'
import { showToast } from '@/core/notices'
import { handBack, onLoad, onShow, openPage } from '@/core/pages'
import { endpointTable } from '@/core/server'
import { askPage, usePagedList } from '@/core/use'
import { type Coupon, type CouponQuery, familyMessages, orderOf, pickedCoupon, whyNotFor } from '../pickRule'

export const tabs = [
  { name: 'N', title: '未使用' },
  { name: 'Y', title: '已使用' },
  { name: 'O', title: '已过期' },
] as const
type Status = (typeof tabs)[number]['name']

const byInvitation = 3
const spentTexts: Record<string, string> = { Y: '该优惠券已使用', O: '该优惠券已过期' }

/** The family's coupons by their state, or, `isInvited`, all that invitations have earned. */
export function useHeldCoupons(isInvited: boolean) {
  let query: CouponQuery = {}
  const status = ref<Status>('N')
  const list = usePagedList((pageNo) => {
    const filter = isInvited ? { scene: byInvitation } : { status: status.value }
    return askPage<Coupon>(endpointTable.myDiscCard, { ...filter, pageNo, pageSize: '10' })
  }, ' 获取信息失败')

  onLoad(({ name, type = 'look', sceneClass, total }) => {
    // On the invitation page the query stays empty, so `orderOf` finds no order and using a coupon
    // there leads to the home page.
    if (!isInvited) query = { name, type, sceneClass, total }
  })
  onShow(list.refresh)

  function chooseTab(chosen: Status) {
    // Set before the restart, because the loader reads the status when it asks for a page.
    status.value = chosen
    return list.restart()
  }

  function useNow(coupon: Coupon) {
    const spent = spentTexts[coupon.status]
    // A status other than N, Y or O has no text, so the tap does nothing.
    if (coupon.status !== 'N') return spent && showToast(spent)
    const order = orderOf(query)
    if (!order) {
      const isForMessages = !isInvited && Number(coupon.sceneClass) === familyMessages
      return openPage(isForMessages ? 'pages/familyMessage/remarks/remarks/remarks' : 'pages/home/home')
    }
    const obstacle = whyNotFor(order, coupon)
    return obstacle ? showToast(obstacle) : handBack(pickedCoupon, coupon)
  }

  return {
    status,
    list,
    chooseTab,
    useNow,
    openCentre: () => openPage('pages/myProperty/couponCenter', query),
  }
}

/*
 * Registers the coupon pages for families; one component serves both held lists, told apart by
 * `isInvited`.
 */
import { forFamilies } from '@/core/pages'

const held = (isInvited: boolean) => ({
  screen: () => import('./held/CouponListPage.vue'),
  props: { isInvited },
})

export default forFamilies({
  'pages/myProperty/coupon': held(false),
  'pages/myProperty/distribution_two/pullnew_coupons': held(true),
  'pages/myProperty/couponCenter': () => import('./centre/CouponCentrePage.vue'),
})

export { type Coupon, type CouponOrder, pickedCoupon, whyNotFor } from './pickRule'

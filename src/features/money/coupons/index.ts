export { type Coupon, pickedCoupon, whyNotFor } from './pickRule'

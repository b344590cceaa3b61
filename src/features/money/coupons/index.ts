export { type Coupon, familyMessages, pickedCoupon, whyNotFor } from './pickRule'

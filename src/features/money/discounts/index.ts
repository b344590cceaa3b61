export { default as DiscountCard } from './DiscountCard.vue'
export { askPriced, withDiscounts } from './priced'
export { useOrderCoupon } from './useOrderCoupon'

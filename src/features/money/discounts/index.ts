export { default as DiscountCard } from './DiscountCard.vue'
export { askPriced } from './priced'
export { useOrderCoupon } from './useOrderCoupon'

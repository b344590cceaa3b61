/*
 * Gathers two cart functions and the shop screen, which is imported on demand.
 */
import { laterPart } from '@/core/pages'

export { renewGoods } from './cart/renewGoods'
export { readCart } from './shopCart'

export const ShopScreen = laterPart(() => import('./hosts/ShopScreen.vue'))

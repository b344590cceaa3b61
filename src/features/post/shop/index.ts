import { laterPart } from '@/core/pages'

export { renewGoods } from './cart/renewGoods'
export { changeCart, readCart } from './shopCart'

export const ShopScreen = laterPart(() => import('./hosts/ShopScreen.vue'))

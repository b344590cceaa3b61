import { laterPart } from '@/core/pages'

export { changeCart, readCart } from './shopCart'

export const ShopScreen = laterPart(() => import('./hosts/ShopScreen.vue'))

/*
 * Maps the paths of the sign-in, product and gold record pages to dynamic imports, so each loads
 * on demand.
 */
import { forFamilies } from '@/core/pages'

export default forFamilies({
  'pages/countdownDay/signIn/signIn': () => import('./day/DailyGoldPage.vue'),
  'pages/countdownDay/signIn/goods/goodsDetail': () => import('./goods/GoldProductPage.vue'),
  'pages/countdownDay/signIn/siginMyGold/gold': () => import('./record/GoldRecordPage.vue'),
})

/*
 * Ties the route of the goods page to a component imported on demand.
 */
import { forFamilies } from '@/core/pages'

export default forFamilies({
  'pages/shop/shopDetail/shopDetail': () => import('./GoodsPage.vue'),
})

/*
 * Registers the money records, loaded on demand, as a family page.
 */
import { forFamilies } from '@/core/pages'

export default forFamilies({
  'pages/record/record': () => import('./money/MoneyRecordsPage.vue'),
})

/*
 * Registers one screen for families, imported when its loader runs.
 */
import { forFamilies } from '@/core/pages'

export default forFamilies({
  'pages/shejiao/statistics': () => import('./HistoryPage.vue'),
})

/*
 * Maps the paths of the list and the two editor pages to dynamic imports, so each loads on demand.
 */
import { forFamilies } from '@/core/pages'

export default forFamilies({
  'pages/countdownDay/countdown': () => import('./list/CountdownPage.vue'),
  'pages/addAnyDays/addDays': () => import('./editor/AddDaysPage.vue'),
  'pages/reducePenalty/reducePenalty': () => import('./editor/ReducePenaltyPage.vue'),
})

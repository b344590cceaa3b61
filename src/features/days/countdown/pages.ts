import { forFamilies } from '@/core/pages'

export default forFamilies({
  'pages/addAnyDays/addDays': () => import('./editor/AddDaysPage.vue'),
  'pages/reducePenalty/reducePenalty': () => import('./editor/ReducePenaltyPage.vue'),
})

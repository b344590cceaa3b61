/*
 * Ties the notice's route to its page, imported on demand.
 */
import { forFamilies } from '@/core/pages'

export default forFamilies({
  'pages/postcard/postcard_explain/postcard_explain': () => import('./CardNoticePage.vue'),
})

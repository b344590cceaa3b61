/*
 * Ties the template list's route to its page, imported on demand.
 */
import { forFamilies } from '@/core/pages'

export default forFamilies({
  'pages/postcard/postcard_template/postcard_template': () => import('./CardTemplatesPage.vue'),
})

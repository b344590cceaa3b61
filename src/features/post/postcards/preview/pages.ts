/*
 * Ties the preview's route to its page, imported on demand.
 */
import { forFamilies } from '@/core/pages'

export default forFamilies({
  'pages/postcard/postcard_preview/postcard_preview': () => import('./CardPreviewPage.vue'),
})

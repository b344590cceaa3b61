/*
 * Maps two page paths to components, each imported when its function is called.
 */
import { forFamilies } from '@/core/pages'

export default forFamilies({
  'pages/postcard/postcard_back/postcard_back': () => import('./CardBackPage.vue'),
  'pages/postcard/postcard_back/mod_postcard_back': () => import('./OrderedBackPage.vue'),
})

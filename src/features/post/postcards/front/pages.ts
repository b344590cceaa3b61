/*
 * Pairs two page paths with components that are loaded on demand.
 */
import { forFamilies } from '@/core/pages'

export default forFamilies({
  'pages/postcard/postcard_img/postcard_img': () => import('./CardFrontPage.vue'),
  'pages/postcard/postcard_img/mod_postcard_img': () => import('./OrderedFrontPage.vue'),
})

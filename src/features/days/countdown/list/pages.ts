/*
 * Maps a page path to a dynamic import, so its component loads on demand.
 */
import { forFamilies } from '@/core/pages'

export default forFamilies({
  'pages/countdownDay/countdown': () => import('./CountdownPage.vue'),
})

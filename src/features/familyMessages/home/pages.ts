/*
 * Maps three routes to functions that import their screens only when called.
 */
import { forFamilies } from '@/core/pages'

export default forFamilies({
  'pages/familyMessage/remarks/remarks/remarks': () => import('./MessagesPage.vue'),
  'pages/familyMessage/remarks/remarks-video': () => import('./videos/VideosPage.vue'),
  'pages/index/components/instructions': () => import('./notice/SendingNoticePage.vue'),
})

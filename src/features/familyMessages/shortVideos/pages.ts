/*
 * Maps each video route to a page imported on demand; recording, composing and playing go through
 * `forFamilies`, only the guide video through `forEverybody`.
 */
import { forEverybody, forFamilies } from '@/core/pages'

export default {
  ...forFamilies({
    'pages/familyMessage/remarks/record': () => import('./record/RecordPage.vue'),
    'pages/familyMessage/remarks/video-addf': () => import('./compose/VideoComposerPage.vue'),
    'pages/familyMessage/remarks/videoDetail': () => import('./player/VideoPlayerPage.vue'),
  }),
  ...forEverybody({
    'pages/familyMessage/remarks/playvideo': () => import('./player/GuideVideoPage.vue'),
  }),
}

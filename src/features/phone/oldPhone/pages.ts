import { forFamilies } from '@/core/pages'

/** No page leads to these: they open by their address. */
export default forFamilies({
  'pages/video/face/face': () => import('./face/FaceRecordPage.vue'),
  'pages/video/record/record': () => import('./account/OldAccountPage.vue'),
  'pages/video/pay/pay': () => import('./account/OldTopUpPage.vue'),
  'pages/video/meeting/metting': () => import('./moduleTest/ModuleTestPage.vue'),
})

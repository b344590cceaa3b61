import { forFamilies } from '@/core/pages'

export default forFamilies({
  'pages/shejiao/camera': () => import('./CameraPage.vue'),
})

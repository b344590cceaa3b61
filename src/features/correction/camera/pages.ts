/*
 * Registers the camera page for families, lazily loaded and wrapped in `vouchedPage`.
 */
import { forFamilies } from '@/core/pages'
import { vouchedPage } from '@/ui/screens/vouchedPage'

export default forFamilies({
  'pages/shejiao/camera': vouchedPage(() => import('./CameraPage.vue')),
})

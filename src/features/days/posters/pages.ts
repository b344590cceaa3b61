/*
 * Maps two page paths to screens imported on demand; the template chooser is also wrapped by
 * `vouchedPage`.
 */
import { forFamilies } from '@/core/pages'
import { vouchedPage } from '@/ui/screens/vouchedPage'

export default forFamilies({
  'pages/coutdownDayDetail/coutdownDayDetail': () => import('./detail/DayDetailPage.vue'),
  'pages/coutdownDayDetail/selectTemplate': vouchedPage(() => import('./templates/SelectTemplatePage.vue')),
})

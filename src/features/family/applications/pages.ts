import { forEverybody, forFamilies } from '@/core/pages'
import { vouchedPage } from '@/ui/screens/vouchedPage'

export default {
  ...forFamilies({
    'pages/addFamilies/familiesState': vouchedPage(() => import('./ApplicationStatePage.vue')),
    'pages/addFamilies/list': () => import('./ApplicationListPage.vue'),
    'pages/addFamilies/detail': () => import('./ApplicationDetailPage.vue'),
  }),
  ...forEverybody({
    'pages/countdownDay/calendarRules': () => import('./NumberedRulesPage.vue'),
  }),
}

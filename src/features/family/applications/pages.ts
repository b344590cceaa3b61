import { definePages } from '@/core/pages'
import { vouchedPage } from '@/ui/screens/vouchedPage'

export default definePages({
  'pages/addFamilies/familiesState': vouchedPage(() => import('./ApplicationStatePage.vue')),
  'pages/addFamilies/list': () => import('./ApplicationListPage.vue'),
  'pages/addFamilies/detail': () => import('./ApplicationDetailPage.vue'),
  'pages/countdownDay/calendarRules': () => import('./NumberedRulesPage.vue'),
})

import { definePages } from '@/core/pages'

export default definePages({
  'pages/addFamilies/familiesState': () => import('./ApplicationStatePage.vue'),
  'pages/addFamilies/list': () => import('./ApplicationListPage.vue'),
  'pages/addFamilies/detail': () => import('./ApplicationDetailPage.vue'),
  'pages/countdownDay/calendarRules': () => import('./NumberedRulesPage.vue'),
})

/*
 * Maps page paths to the screens for a family's applications. Three paths share the state screen:
 * one is wrapped by `vouchedPage`, the other two pass a `home` of their own. Only the calendar
 * rules are registered through `forEverybody`.
 */
import { forEverybody, forFamilies } from '@/core/pages'
import { vouchedPage } from '@/ui/screens/vouchedPage'

const statePage = () => import('./ApplicationStatePage.vue')

export default {
  ...forFamilies({
    'pages/addFamilies/familiesState': vouchedPage(statePage),
    'pages/meetingPackage/longMeeting/familiesState': {
      screen: statePage,
      props: { home: 'pages/meetingPackage/longMeeting/select_menu' },
    },
    'pages/reception/familiesState': {
      screen: statePage,
      props: { home: 'pages/reception/main_page' },
    },
    'pages/addFamilies/list': () => import('./ApplicationListPage.vue'),
    'pages/addFamilies/detail': () => import('./ApplicationDetailPage.vue'),
  }),
  ...forEverybody({
    'pages/countdownDay/calendarRules': () => import('./NumberedRulesPage.vue'),
  }),
}

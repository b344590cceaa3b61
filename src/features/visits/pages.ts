import { definePages } from '@/core/pages'
import type { FlowName } from './flows'
import type { MenuName } from './menu/menus'

const menu = (kind: MenuName) => ({ screen: () => import('./menu/MenuPage.vue'), props: { kind } })
const unit = (kind: FlowName) => ({ screen: () => import('./unit/UnitPage.vue'), props: { kind } })
const inmate = (kind: FlowName) => ({ screen: () => import('./inmate/InmatePage.vue'), props: { kind } })
const family = (kind: FlowName) => ({ screen: () => import('./family/FamilyPage.vue'), props: { kind } })
const time = (kind: FlowName) => ({ screen: () => import('./time/TimePage.vue'), props: { kind } })

export default definePages({
  'pages/meetingPackage/video_meeting/video_menu': menu('prison'),
  'pages/meetingPackage/video_meeting/meeting_banner_detail': () => import('@/ui/banners/BannerArticle.vue'),
  'pages/meetingPackage/video_meeting/meeting_know': () => import('./rules/RulesPage.vue'),
  'pages/meetingPackage/video_meeting/select_unit': unit('prison'),
  'pages/meetingPackage/video_meeting/select_criminal': inmate('prison'),
  'pages/meetingPackage/video_meeting/select_peo': family('prison'),
  'pages/meetingPackage/video_meeting/select_time': time('prison'),

  'pages/meetingPackage/video_meeting/meeting_apply': () => import('./quick/QuickPage.vue'),
  'pages/meetingPackage/video_meeting/family_choose': family('quick'),
  'pages/meetingPackage/video_meeting/time_choose': time('quick'),

  'pages/meetingPackage/video_meeting/success': () => import('./records/SuccessPage.vue'),
  'pages/meetingPackage/video_meeting/success-non-payment': () => import('./records/DepositWaitingPage.vue'),
  'pages/meetingPackage/video_meeting/video_record': () => import('./records/RecordsPage.vue'),
  'pages/meetingPackage/video_meeting/video_detail': () => import('./records/DetailPage.vue'),
  'pages/meetingQuery/meetingQuery-detail': () => import('./records/VisitDaysPage.vue'),
})

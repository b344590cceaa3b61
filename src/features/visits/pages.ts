/*
 * Registers the pages of video visits: menu, rules, the booking steps and the records. The prison
 * flow goes through unit, inmate, family and time. The quick one starts on its own page, where an
 * inmate already comes with a unit, and so has steps for family and time alone. Both flows share
 * the step screens, which learn from the kind prop which flow they serve.
 */
import { definePages } from '@/core/pages'
import type { FlowName } from './flows'
import type { MenuName } from './menu/menus'

/**
 * The kind is a MenuName here and a FlowName in the helpers below, so prison names a menu in one
 * case and a flow in the other.
 */
const menu = (kind: MenuName) => ({ screen: () => import('./menu/VisitMenuPage.vue'), props: { kind } })
const unit = (kind: FlowName) => ({ screen: () => import('./unit/UnitStepPage.vue'), props: { kind } })
const inmate = (kind: FlowName) => ({ screen: () => import('./inmate/InmateStepPage.vue'), props: { kind } })
/**
 * Used by both flows under different paths; a change to this screen affects the prison and the
 * quick booking alike.
 */
const family = (kind: FlowName) => ({ screen: () => import('./family/FamilyStepPage.vue'), props: { kind } })
const time = (kind: FlowName) => ({ screen: () => import('./time/TimeStepPage.vue'), props: { kind } })

export default definePages({
  'pages/meetingPackage/video_meeting/video_menu': menu('prison'),
  'pages/meetingPackage/video_meeting/meeting_banner_detail': () => import('@/ui/banners/BannerArticle.vue'),
  'pages/meetingPackage/video_meeting/meeting_know': () => import('./rules/VisitRulesPage.vue'),
  'pages/meetingPackage/video_meeting/select_unit': unit('prison'),
  'pages/meetingPackage/video_meeting/select_criminal': inmate('prison'),
  'pages/meetingPackage/video_meeting/select_peo': family('prison'),
  'pages/meetingPackage/video_meeting/select_time': time('prison'),

  'pages/meetingPackage/video_meeting/meeting_apply': () => import('./quick/QuickBookingPage.vue'),
  'pages/meetingPackage/video_meeting/family_choose': family('quick'),
  'pages/meetingPackage/video_meeting/time_choose': time('quick'),

  'pages/meetingPackage/video_meeting/success': () => import('./records/BookingSubmittedPage.vue'),
  'pages/meetingPackage/video_meeting/success-non-payment': () => import('./records/DepositWaitingPage.vue'),
  'pages/meetingPackage/video_meeting/video_record': () => import('./records/BookingListPage.vue'),
  'pages/meetingPackage/video_meeting/video_detail': () => import('./records/BookingDetailPage.vue'),
  'pages/meetingQuery/meetingQuery-detail': () => import('./records/VisitDaysPage.vue'),
})

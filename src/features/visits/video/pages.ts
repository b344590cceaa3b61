import { forEverybody, forFamilies, type Pages } from '@/core/pages'
import { vouchedPage } from '@/ui/screens/vouchedPage'
import { type CentreName, centres } from './centres'
import type { FlowName } from './flows'
import type { MenuName } from './menu/menus'
import type { KindName } from './records/kinds'

const banner = () => import('@/ui/banners/BannerArticle.vue')
const rules = (kind: FlowName) => ({ screen: () => import('./rules/VisitRulesPage.vue'), props: { kind } })
const menu = (kind: MenuName) => ({ screen: () => import('./menu/VisitMenuPage.vue'), props: { kind } })
const unit = (kind: FlowName) => ({ screen: () => import('./unit/UnitStepPage.vue'), props: { kind } })
const inmate = (kind: FlowName) => ({ screen: () => import('./inmate/InmateStepPage.vue'), props: { kind } })
const family = (kind: FlowName) => ({ screen: () => import('./family/FamilyStepPage.vue'), props: { kind } })
const time = (kind: FlowName) => ({ screen: () => import('./time/TimeStepPage.vue'), props: { kind } })
const list = (kind: KindName) => ({ screen: () => import('./records/BookingListPage.vue'), props: { kind } })
const detail = (kind: KindName) => ({
  screen: () => import('./records/BookingDetailPage.vue'),
  props: { kind },
})

/** The same ten pages in the folder of each kind of centre. */
function inCentre(kind: CentreName): Pages {
  const { folder } = centres[kind]
  return {
    ...forFamilies({
      [`${folder}/meeting_menu`]: menu(kind),
      [`${folder}/meeting_know`]: rules(kind),
      [`${folder}/select_unit`]: unit(kind),
      [`${folder}/select_criminal`]: inmate(kind),
      [`${folder}/select_peo`]: family(kind),
      [`${folder}/select_time`]: time(kind),
      [`${folder}/success`]: {
        screen: vouchedPage(() => import('./records/SubmittedScreen.vue')),
        props: { bar: '提交成功' },
      },
      [`${folder}/meeting_record`]: list(kind),
      [`${folder}/meeting_detail`]: detail(kind),
    }),
    ...forEverybody({ [`${folder}/meeting_banner_detail`]: banner }),
  }
}

export default {
  ...forFamilies({
    'pages/meetingPackage/video_meeting/video_menu': menu('prison'),
    'pages/meetingPackage/video_meeting/meeting_know': rules('prison'),
    'pages/meetingPackage/video_meeting/select_unit': unit('prison'),
    'pages/meetingPackage/video_meeting/select_criminal': inmate('prison'),
    'pages/meetingPackage/video_meeting/select_peo': family('prison'),
    'pages/meetingPackage/video_meeting/select_time': time('prison'),

    'pages/meetingPackage/video_meeting/meeting_apply': () => import('./quick/QuickBookingPage.vue'),
    'pages/meetingPackage/video_meeting/family_choose': family('quick'),
    'pages/meetingPackage/video_meeting/time_choose': time('quick'),

    'pages/meetingPackage/video_meeting/success': vouchedPage(
      () => import('./records/BookingSubmittedPage.vue'),
    ),
    'pages/meetingPackage/video_meeting/success-non-payment': vouchedPage(
      () => import('./records/DepositWaitingPage.vue'),
    ),
    'pages/meetingPackage/video_meeting/video_record': list('prison'),
    'pages/meetingPackage/video_meeting/video_detail': detail('prison'),
  }),
  ...forEverybody({
    'pages/meetingPackage/video_meeting/meeting_banner_detail': banner,
    'pages/meetingQuery/meetingQuery-detail': () => import('./records/VisitDaysPage.vue'),
  }),
  ...inCentre('rehabilitation'),
  ...inCentre('detention'),
}

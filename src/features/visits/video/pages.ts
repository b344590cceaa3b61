import { forEverybody, forFamilies, type Pages } from '@/core/pages'
import { submittedPage } from '@/features/visits/booking'
import { vouchedPage } from '@/ui/screens/vouchedPage'
import { type CentreName, centres } from './centres'
import { visitPages } from './screens'

const banner = () => import('@/ui/banners/BannerArticle.vue')
const prison = async () => (await import('./flows/prison')).prison
const quick = async () => (await import('./flows/prison')).quick
const menu = (kind: 'prison' | CentreName) =>
  visitPages.menu(async () => (await import('./menu/menus')).menus[kind])
const recordsOf = (kind: 'prison' | CentreName) => async () => (await import('./records/kinds')).kinds[kind]

/** The same ten pages in the folder of each kind of centre. */
function inCentre(kind: CentreName): Pages {
  const { folder } = centres[kind]
  const flow = async () => (await import('./flows/centreFlows'))[kind]
  return {
    ...forFamilies({
      [`${folder}/meeting_menu`]: menu(kind),
      [`${folder}/meeting_know`]: visitPages.rules(flow),
      [`${folder}/select_unit`]: visitPages.unit(flow),
      [`${folder}/select_criminal`]: visitPages.inmate(flow),
      [`${folder}/select_peo`]: visitPages.family(flow),
      [`${folder}/select_time`]: visitPages.time(flow),
      [`${folder}/success`]: submittedPage({ bar: '提交成功' }),
      [`${folder}/meeting_record`]: visitPages.list(recordsOf(kind)),
      [`${folder}/meeting_detail`]: visitPages.detail(recordsOf(kind)),
    }),
    ...forEverybody({ [`${folder}/meeting_banner_detail`]: banner }),
  }
}

export default {
  ...forFamilies({
    'pages/meetingPackage/video_meeting/video_menu': menu('prison'),
    'pages/meetingPackage/video_meeting/meeting_know': visitPages.rules(prison),
    'pages/meetingPackage/video_meeting/select_unit': visitPages.unit(prison),
    'pages/meetingPackage/video_meeting/select_criminal': visitPages.inmate(prison),
    'pages/meetingPackage/video_meeting/select_peo': visitPages.family(prison),
    'pages/meetingPackage/video_meeting/select_time': visitPages.time(prison),

    'pages/meetingPackage/video_meeting/meeting_apply': () => import('./quick/QuickBookingPage.vue'),
    'pages/meetingPackage/video_meeting/family_choose': visitPages.family(quick),
    'pages/meetingPackage/video_meeting/time_choose': visitPages.time(quick),

    'pages/meetingPackage/video_meeting/success': vouchedPage(
      () => import('./records/BookingSubmittedPage.vue'),
    ),
    'pages/meetingPackage/video_meeting/success-non-payment': vouchedPage(
      () => import('./records/DepositWaitingPage.vue'),
    ),
    'pages/meetingPackage/video_meeting/video_record': visitPages.list(recordsOf('prison')),
    'pages/meetingPackage/video_meeting/video_detail': visitPages.detail(recordsOf('prison')),
  }),
  ...forEverybody({
    'pages/meetingPackage/video_meeting/meeting_banner_detail': banner,
    'pages/meetingQuery/meetingQuery-detail': () => import('./records/VisitDaysPage.vue'),
  }),
  ...inCentre('rehabilitation'),
  ...inCentre('detention'),
}

/*
 * Registers the pages for visits in person, from the home page to the desk, in one set for
 * relatives and one for official business. A booking goes from a home to a notice, then to a form,
 * a time page and the page that says it was submitted. The two sets reuse the same screens for
 * form, list, detail and desk, and differ in props or in the path alone. The time pages are
 * wrapped in vouchedPage, and the forms open them with vouched parameters.
 */
import { forFamilies, switchToHome } from '@/core/pages'
import { bookingHome, submittedPage } from '@/features/visits/booking'
import { bookingNotice } from '@/features/visits/notices'
import { vouchedPage } from '@/ui/screens/vouchedPage'
import type { FormName } from './form/onSiteForms'

/**
 * Spread into both homes, so a change here reaches relatives and official visitors alike. The
 * const assertion keeps the two values as literal types instead of widening them to string.
 */
const banners = {
  column: 'xcMeeting',
  article: 'pages/meetingPackage/video_meeting/meeting_banner_detail',
} as const
/**
 * The import sits inside a function, so the page's code is loaded when the screen is first needed
 * and not with this table.
 */
const form = (name: FormName) => ({ screen: () => import('./form/OnSiteFormPage.vue'), props: { name } })
const list = () => import('./records/OnSiteListPage.vue')
const detail = () => import('./records/OnSiteDetailPage.vue')
const desk = () => import('./desk/DeskPage.vue')

/**
 * Here the list is limited to the type meeting, the type of the relatives' form.
 */
const relatives = forFamilies({
  'pages/meetingPackage/location_meeting/loaction_home': bookingHome({
    title: '现场会见预约',
    guide: 'xc',
    ...banners,
    bookings: [
      {
        title: '现场会见预约',
        text: '帮助服刑人员家属，提供场所内会见预约',
        route: 'pages/meetingPackage/meeting-know/metting_know_face',
      },
    ],
    records: {
      title: '会见预约记录',
      text: '在线查询现场会见预约记录',
      route: 'pages/meetingPackage/location_meeting/location_record',
    },
  }),
  'pages/meetingPackage/meeting-know/metting_know_face': bookingNotice({
    type: 'xcnotice',
    heading: '现场会见须知',
    next: 'pages/meetingPackage/location_meeting/location_pernows',
  }),
  'pages/meetingPackage/location_meeting/location_pernows': form('relatives'),
  'pages/meetingPackage/location_meeting/loction_selecttime': vouchedPage(
    () => import('./time/VisitTimePage.vue'),
  ),
  'pages/meetingPackage/location_meeting/location_record': { screen: list, props: { types: ['meeting'] } },
  'pages/meetingPackage/location_meeting/loaction_detail': detail,
  'pages/meetingPackage/location_meeting/deal': desk,
})

/**
 * The record list takes both types because arraignments and court sessions go through the
 * relatives' form and are stored as meeting. With unrelated alone they would be missing from it.
 */
const onBusiness = forFamilies({
  'pages/meetingPackage/official_duties/home': bookingHome({
    title: '外来执行公务预约',
    guide: 'xc',
    ...banners,
    bookings: [
      {
        title: '非亲属会见预约',
        text: '提供非家属会见预约',
        route: 'pages/meetingPackage/official_duties/unrelated_instructions',
      },
      {
        title: '提审预约',
        text: '提供提审预约',
        route: 'pages/meetingPackage/official_duties/arraign_instructions',
      },
      {
        title: '开庭预约',
        text: '提供开庭预约',
        route: 'pages/meetingPackage/official_duties/court_instructions',
      },
    ],
    records: {
      title: '预约记录',
      text: '在线查询预约记录',
      route: 'pages/meetingPackage/official_duties/reservation_record',
    },
  }),
  'pages/meetingPackage/official_duties/unrelated_instructions': bookingNotice({
    type: 'fqs_notice',
    heading: '非亲属预约须知',
    next: 'pages/meetingPackage/official_duties/reservation',
  }),
  // Arraignments and court sessions are booked as relatives' visits are.
  'pages/meetingPackage/official_duties/arraign_instructions': bookingNotice({
    type: 'ts_notice',
    heading: '提审预约须知',
    next: 'pages/meetingPackage/location_meeting/location_pernows',
  }),
  'pages/meetingPackage/official_duties/court_instructions': bookingNotice({
    type: 'kt_notice',
    heading: '开庭预约须知',
    next: 'pages/meetingPackage/location_meeting/location_pernows',
  }),
  'pages/meetingPackage/official_duties/reservation': form('official'),
  'pages/meetingPackage/official_duties/selecttime': vouchedPage(() => import('./time/BusinessTimePage.vue')),
  'pages/meetingPackage/official_duties/reservation_record': {
    screen: list,
    props: { types: ['unrelated', 'meeting'] },
  },
  'pages/meetingPackage/official_duties/loaction_detail': detail,
  'pages/meetingPackage/official_duties/deal': desk,
})

/**
 * Where a path occurs twice, the later spread wins; the sets here share no path, so their order
 * makes no difference. The submitted page belongs to neither set, since useVisitSubmission
 * replaces the time page with it for both types.
 */
export default {
  ...relatives,
  ...onBusiness,
  ...forFamilies({
    'pages/meetingPackage/handle-success/handle-success-bd': submittedPage({
      bar: '会见预约',
      isBack: true,
      line: '您已经成功提交预约，可到预约记录中查询！',
      goHome: switchToHome,
    }),
  }),
}

/*
 * Builds the route table for lawyers' video meetings, from the menu to the records. The menu leads
 * to the notice, the notice to the choice of a prison, and the steps after it are dynamic imports
 * that find their own way on. The menu and the page after submission both lead to the list of
 * records, and a single meeting is shown by a page wrapped in `vouchedPage`.
 */
import { forFamilies, openPage } from '@/core/pages'
import { bookingHome, submittedPage } from '@/features/visits/booking'
import { bookingNotice } from '@/features/visits/notices'
import { vouchedPage } from '@/ui/screens/vouchedPage'

/**
 * The menu, the button after submission and the table's own entry share this route, so changing it
 * here keeps all three in step.
 */
const records = 'pages/meetingPackage/long_meeting_ls/record'

export default forFamilies({
  'pages/meetingPackage/long_meeting_ls/select_menu': bookingHome({
    title: '律师远程视频会见',
    guide: 'long_ls',
    bookings: [
      {
        title: '律师会见预约',
        text: '帮助司法行政人员，提供会见预约',
        route: 'pages/meetingPackage/meeting-know/long_meeting_ls',
      },
    ],
    records: { title: '律师会见预约记录', text: '在线查询会见预约记录', route: records },
  }),
  'pages/meetingPackage/meeting-know/long_meeting_ls': bookingNotice({
    type: 41,
    next: 'pages/meetingPackage/long_meeting_ls/select_syou',
    canBeSkipped: true,
  }),

  'pages/meetingPackage/long_meeting_ls/select_syou': () => import('./steps/prison/LawyerPrisonPage.vue'),
  'pages/meetingPackage/long_meeting_ls/select-criminal': () => import('./steps/inmate/InmateSearchPage.vue'),
  'pages/meetingPackage/long_meeting_ls/select-unit': () => import('./steps/place/LawyerPlacePage.vue'),
  'pages/meetingPackage/long_meeting_ls/select-lawyer': () => import('./steps/people/LawyerPeoplePage.vue'),
  'pages/meetingPackage/long_meeting_ls/add-peers': () => import('./steps/people/LawyerCompanionPage.vue'),
  'pages/meetingPackage/long_meeting_ls/select-time': () => import('./steps/time/LawyerTimePage.vue'),
  'pages/meetingPackage/long_meeting_ls/handle-success': submittedPage({
    bar: '提交成功',
    records: { text: '预约信息查询', tap: () => openPage(records) },
  }),

  // The brackets make the route the key; without them it would be the plain word "records".
  [records]: () => import('./records/LawyerMeetingListPage.vue'),
  'pages/meetingPackage/long_meeting_ls/detail': vouchedPage(() => import('./records/LawyerMeetingPage.vue')),
})

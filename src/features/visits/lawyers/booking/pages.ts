/*
 * Pairs the routes of the later booking steps with their pages. The step pages sit behind dynamic
 * imports, while the page after submission is configured in place, with a button that leads to the
 * records.
 */
import { forFamilies, openPage } from '@/core/pages'
import { submittedPage } from '@/features/visits/booking'

export default forFamilies({
  'pages/meetingPackage/long_meeting_ls/select-lawyer': () => import('../steps/people/LawyerPeoplePage.vue'),
  'pages/meetingPackage/long_meeting_ls/add-peers': () => import('../steps/people/LawyerCompanionPage.vue'),
  'pages/meetingPackage/long_meeting_ls/select-time': () => import('../steps/time/LawyerTimePage.vue'),
  'pages/meetingPackage/long_meeting_ls/handle-success': submittedPage({
    bar: '提交成功',
    records: {
      text: '预约信息查询',
      tap: () => openPage('pages/meetingPackage/long_meeting_ls/record'),
    },
  }),
})

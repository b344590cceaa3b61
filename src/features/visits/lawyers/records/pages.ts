/*
 * Pairs the routes of the meeting list and of a single meeting with their pages.
 */
import { forFamilies } from '@/core/pages'
import { vouchedPage } from '@/ui/screens/vouchedPage'

export default forFamilies({
  'pages/meetingPackage/long_meeting_ls/record': () => import('./LawyerMeetingListPage.vue'),
  'pages/meetingPackage/long_meeting_ls/detail': vouchedPage(() => import('./LawyerMeetingPage.vue')),
})

import { forFamilies } from '@/core/pages'
import { bookingNotice } from '@/features/visits/notices'

export default forFamilies({
  'pages/meetingPackage/longMeeting/select_menu': () => import('./menu/RemoteMenuPage.vue'),
  'pages/meetingPackage/meeting-know/long_meeting': bookingNotice({
    type: 'notice',
    next: 'pages/meetingPackage/longMeeting/selected_syou',
    isInForce: false,
  }),
  'pages/meetingPackage/longMeeting/selected_syou': () => import('./steps/unit/BookingUnitPage.vue'),
  'pages/meetingPackage/longMeeting/select-unit': () => import('./steps/place/MeetingPlacePage.vue'),
  'pages/meetingPackage/longMeeting/long_record': () => import('./records/MeetingListPage.vue'),
  'pages/meetingPackage/longMeeting/search_syou': () => import('./records/RecordsUnitPage.vue'),
})

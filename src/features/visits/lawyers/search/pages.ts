/*
 * Pairs the routes of the first booking steps, from the menu to the meeting place, with their
 * pages. The notice is built in place and told which route follows it; the others are dynamic
 * imports.
 */
import { forFamilies } from '@/core/pages'
import { bookingNotice } from '@/features/visits/notices'

export default forFamilies({
  'pages/meetingPackage/long_meeting_ls/select_menu': () => import('./LawyerMenuPage.vue'),
  'pages/meetingPackage/meeting-know/long_meeting_ls': bookingNotice({
    type: 41,
    next: 'pages/meetingPackage/long_meeting_ls/select_syou',
  }),
  'pages/meetingPackage/long_meeting_ls/select_syou': () => import('../steps/prison/LawyerPrisonPage.vue'),
  'pages/meetingPackage/long_meeting_ls/select-criminal': () =>
    import('../steps/inmate/InmateSearchPage.vue'),
  'pages/meetingPackage/long_meeting_ls/select-unit': () => import('../steps/place/LawyerPlacePage.vue'),
})

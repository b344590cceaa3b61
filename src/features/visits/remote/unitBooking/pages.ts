/*
 * Serves both booking pages with one lazily loaded screen, long_detail as recorded.
 */
import { forFamilies } from '@/core/pages'

const screen = () => import('./UnitBookingPage.vue')

export default forFamilies({
  'pages/record/detail': screen,
  'pages/meetingPackage/longMeeting/long_detail': { screen, props: { isRecorded: true } },
})

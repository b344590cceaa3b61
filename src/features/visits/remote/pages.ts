/*
 * Ties the page routes of booking and looking up meetings to their screens, most of which are
 * imported only when the page is opened. The last three steps use the same three screens in three
 * folders, and `lastStepsIn` gives the screens of a folder the flow that fills them. The spreads
 * add the resulting nine routes to those written out by hand.
 */
import { forFamilies } from '@/core/pages'
import { bookingHome } from '@/features/visits/booking'
import { bookingNotice } from '@/features/visits/notices'
import { showing } from '@/ui/screens/showing'
import { vouchedPage } from '@/ui/screens/vouchedPage'
import type { MeetingFlow } from './steps/meetingFlow'

/**
 * The keys are the last part of a route, so they have to match what pages open: the choice of a
 * place goes on to `longMeeting/select-criminal`.
 */
const lastSteps = {
  'select-criminal': showing<MeetingFlow>('flow', () => import('./steps/MeetingInmatePage.vue')),
  'select-peo': showing<MeetingFlow>('flow', () => import('./steps/MeetingFamilyPage.vue')),
  'select-time': showing<MeetingFlow>('flow', () => import('./steps/MeetingTimePage.vue')),
}

/**
 * For `faceMeeting` this yields `pages/meetingPackage/faceMeeting/select-criminal`, `…/select-peo`
 * and `…/select-time`. `flow` is a function, so that a route can be registered without importing
 * its flow.
 */
const lastStepsIn = (folder: string, flow: () => Promise<MeetingFlow>) =>
  Object.fromEntries(
    Object.entries(lastSteps).map(([step, screen]) => [
      `pages/meetingPackage/${folder}/${step}`,
      screen(flow),
    ]),
  )

/**
 * Two routes share this screen, and `isRecorded` is passed by `long_detail` alone.
 */
const unitBooking = () => import('./unitBooking/UnitBookingPage.vue')

export default forFamilies({
  'pages/meetingPackage/longMeeting/select_menu': bookingHome({
    title: '家属远程会见',
    guide: 'long',
    bookings: [
      {
        title: '家属远程会见预约',
        text: '帮助服刑人员家属，提供家属远程会见预约',
        route: 'pages/meetingPackage/meeting-know/long_meeting',
      },
    ],
    records: {
      title: '家属远程会见预约记录',
      text: '在线查询家属远程会见预约记录',
      route: 'pages/meetingPackage/longMeeting/long_record',
    },
  }),
  'pages/meetingPackage/meeting-know/long_meeting': bookingNotice({
    type: 'notice',
    next: 'pages/meetingPackage/longMeeting/selected_syou',
    isInForce: false,
  }),

  'pages/meetingPackage/longMeeting/selected_syou': () => import('./steps/unit/BookingUnitPage.vue'),
  'pages/meetingPackage/longMeeting/select-unit': () => import('./steps/place/MeetingPlacePage.vue'),
  ...lastStepsIn('longMeeting', async () => (await import('./steps/remoteFlow')).remoteFlow),
  ...lastStepsIn('faceMeeting', async () => (await import('./steps/stagedFlows')).atPrison),
  ...lastStepsIn('nowmeeting', async () => (await import('./steps/stagedFlows')).atCentre),
  'pages/meetingPackage/handle-success/handle-success': vouchedPage(
    () => import('./steps/submitted/SubmittedMeetingPage.vue'),
  ),

  'pages/meetingPackage/longMeeting/long_record': () => import('./records/MeetingListPage.vue'),
  'pages/meetingPackage/longMeeting/search_syou': () => import('./records/RecordsUnitPage.vue'),
  'pages/meetingPackage/longMeeting/long_detail': { screen: unitBooking, props: { isRecorded: true } },
  'pages/record/detail': unitBooking,
})

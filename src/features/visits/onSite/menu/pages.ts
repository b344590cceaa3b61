/*
 * Registers the two home pages and the notices that stand between them and the booking forms. Both
 * homes share one screen and differ in the home prop, while a notice names the route it leads on
 * to as next.
 */
import { forFamilies } from '@/core/pages'
import { bookingNotice } from '@/features/visits/notices'
import { officialDuties, visits } from './homes'

const home = () => import('./OnSiteHomePage.vue')
/**
 * Three notices lead here: those for relatives' visits, arraignments and court sessions. The
 * form's type is meeting for all three.
 */
const relativesForm = 'pages/meetingPackage/location_meeting/location_pernows'

export default forFamilies({
  'pages/meetingPackage/location_meeting/loaction_home': { screen: home, props: { home: visits } },
  'pages/meetingPackage/official_duties/home': { screen: home, props: { home: officialDuties } },

  'pages/meetingPackage/meeting-know/metting_know_face': bookingNotice({
    type: 'xcnotice',
    heading: '现场会见须知',
    next: relativesForm,
  }),
  'pages/meetingPackage/official_duties/unrelated_instructions': bookingNotice({
    type: 'fqs_notice',
    heading: '非亲属预约须知',
    next: 'pages/meetingPackage/official_duties/reservation',
  }),
  // Both are booked as relatives' visits are.
  'pages/meetingPackage/official_duties/arraign_instructions': bookingNotice({
    type: 'ts_notice',
    heading: '提审预约须知',
    next: relativesForm,
  }),
  'pages/meetingPackage/official_duties/court_instructions': bookingNotice({
    type: 'kt_notice',
    heading: '开庭预约须知',
    next: relativesForm,
  }),
})

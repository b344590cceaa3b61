/*
 * Maps the list and detail routes of visits in person to two shared screens. The types prop
 * decides which bookings a list asks for, while a detail page needs no such prop.
 */
import { forFamilies } from '@/core/pages'

const list = () => import('./OnSiteListPage.vue')
const detail = () => import('./OnSiteDetailPage.vue')

export default forFamilies({
  'pages/meetingPackage/location_meeting/location_record': { screen: list, props: { types: ['meeting'] } },
  // Arraignments and court sessions are booked as relatives' visits are.
  'pages/meetingPackage/official_duties/reservation_record': {
    screen: list,
    props: { types: ['unrelated', 'meeting'] },
  },
  'pages/meetingPackage/location_meeting/loaction_detail': detail,
  'pages/meetingPackage/official_duties/loaction_detail': detail,
})

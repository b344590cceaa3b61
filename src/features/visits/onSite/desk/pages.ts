/*
 * Serves the same desk page, loaded on demand, under two routes.
 */
import { forFamilies } from '@/core/pages'

const desk = () => import('./DeskPage.vue')

export default forFamilies({
  'pages/meetingPackage/location_meeting/deal': desk,
  'pages/meetingPackage/official_duties/deal': desk,
})

import { openPage, type Route } from '@/core/pages'

const bookingNotices: Record<string, Route | undefined> = {
  JIANYU: 'pages/meetingPackage/video_meeting/meeting_know',
  JIEDUSUO: 'pages/meetingPackage/jiedusuo_meeting/meeting_know',
  KANSOUSUO: 'pages/meetingPackage/kansousuo_meeting/meeting_know',
}

/** Where the booking of a video visit begins, for a type of unit. */
export function openBookingNotice(unitType = '') {
  const route = bookingNotices[unitType]
  return route && openPage(route)
}

/*
 * Takes people onward from a page: to the booking notice that fits a type of unit, to the service
 * page once the store has a family id, or home by relaunch or by tab switch.
 */
import { showToast } from '@/core/notices'
import { openPage, type Route, relaunch, switchTab } from '@/core/pages'
import { store } from '@/core/store'

const bookingNotices: Record<string, Route | undefined> = {
  JIANYU: 'pages/meetingPackage/video_meeting/meeting_know',
  JIEDUSUO: 'pages/meetingPackage/jiedusuo_meeting/meeting_know',
  KANSOUSUO: 'pages/meetingPackage/kansousuo_meeting/meeting_know',
}

/** Where the booking of a video visit begins, for a type of unit. */
export function openBookingNotice(unitType = '') {
  // An unlisted type finds no route, so nothing is opened and the caller gets undefined.
  const route = bookingNotices[unitType]
  return route && openPage(route)
}

export const openService = () =>
  store.familyinfo.id ? openPage('pages/robot/robotserver') : showToast('此功能需要进行登录')

export const relaunchHome = (query = {}) => relaunch('pages/index/home', { noloadExecution: 'yes', ...query })

export const skipToHome = () => switchTab('pages/index/home', { noloadExecution: 'yes' })

import type { Route } from '@/core/pages'
import type { Place } from '../records/kinds'

interface Entry {
  title: string
  text: string
}

/** Everything in which the menu of one kind of video visit differs from another. */
export interface Menu {
  title: string
  /** The name under which the server keeps its banners, and the page that tells more about one. */
  column: string
  article: Route
  guide: Place
  /** Where the service is opened depends on whether the family has a unit already. */
  opening: Entry & { withUnit: Place; withoutUnit: Place }
  booking: Entry & { place: Place }
  records: Entry & { place: Place }
}

const prison: Menu = {
  title: '视讯电话预约',
  column: 'sxBannerColumn',
  article: 'pages/meetingPackage/video_meeting/meeting_banner_detail',
  guide: ['pages/xieyi/book_phone/book_phone', { type: 'shixun' }],
  opening: {
    title: '开通视讯电话',
    text: '帮助服刑人员家属，提供视讯电话功能',
    withUnit: ['pages/aiphone/open_aiphone', { title: '视讯电话', meetingType: 2 }],
    withoutUnit: ['pages/aiphone/aiphone', { title: '开通视讯电话', meetingType: 2 }],
  },
  booking: {
    title: '视讯电话预约',
    text: '帮助服刑人员家属，提供视讯电话预约',
    place: ['pages/meetingPackage/video_meeting/meeting_know'],
  },
  records: {
    title: '预约记录',
    text: '在线查询视讯电话预约记录',
    place: ['pages/meetingPackage/video_meeting/video_record'],
  },
}

export const menus = { prison }
export type MenuName = keyof typeof menus

import { type Centre, centres } from '../centres'
import type { Menu } from './menu'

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
    failure: '获取绑定亲情电话单位失败',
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

const centreMenu = ({ person, folder, phoneFolder }: Centre, failure: string): Menu => ({
  title: '视讯探视预约',
  column: 'tsBannerColumn',
  article: `${folder}/meeting_banner_detail`,
  guide: ['pages/xieyi/book_phone/book_phone'],
  opening: {
    title: '开通视讯探视',
    text: `帮助${person}家属，提供视讯探视功能`,
    withUnit: [`${phoneFolder}/open_aiphone`, { title: '视讯探视' }],
    withoutUnit: [`${phoneFolder}/aiphone`, { title: '开通视讯探视' }],
    failure,
  },
  booking: {
    title: '视讯探视预约',
    text: `帮助${person}家属，提供视讯探视预约`,
    place: [`${folder}/meeting_know`],
  },
  records: {
    title: '视讯探视预约记录',
    text: '在线查询视讯探视预约记录',
    place: [`${folder}/meeting_record`],
  },
})

export const menus = {
  prison,
  rehabilitation: centreMenu(centres.rehabilitation, prison.opening.failure),
  detention: centreMenu(centres.detention, '网络连接失败'),
}

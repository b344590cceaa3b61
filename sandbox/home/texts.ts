/*
 * Registers the wording that a family meets at the start: the agreement for phone calls, two
 * announcements and the three posters of the first banner column.
 */
import { addAgreements } from '../world/agreements'
import { addBanners } from '../world/banners'
import { addAnnouncements } from '../world/notices'
import type { Scene } from '../world/scenes'

// The key is the number by which the agreement is registered, so changing it changes which
// agreement this text belongs to.
addAgreements({
  8: `一、亲情电话仅限已登记的家属本人接听。
二、通话过程依法监听和录音，请勿谈论案情。
三、通话费用按实际时长计算，账单可在“我的”页的“办事记录”中查看。`,
})

addAnnouncements({
  'notice-1': {
    title: '春节期间会见安排',
    text: '春节期间视讯电话照常开放，请提前预约。\n祝您和家人平安团圆。',
    daysAgo: 2,
  },
  'notice-2': { title: '系统维护通知', text: '本周日凌晨一点至三点进行系统维护，期间暂停预约。', daysAgo: 9 },
})

/** What a new family is shown first. */
const first = (poster: Scene) => ({ columns: ['firstBannerColumn'], title: poster.lines.join(''), poster })

// The helper joins the lines of a poster into its title, so a line that is edited here changes
// both.
addBanners({
  'first-1': first({ lines: ['在家就能见到他'], note: '视讯会见，不用长途奔波', picture: 'family' }),
  'first-2': first({
    lines: ['把思念写成信'],
    note: '文字和照片，都能送到他手中',
    picture: 'letter',
    look: 'dawn',
  }),
  'first-3': first({ lines: ['每一步都清清楚楚'], note: '预约、审核和提醒，随时告诉您', picture: 'done' }),
})

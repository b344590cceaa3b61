import { now, timeText } from '../server/clock'
import { type Data, ok, operations } from '../server/operations'
import { panelAction } from '../server/panelAction'
import { state } from '../server/state'
import type { Account } from '../world/people'
import { scene } from '../world/scenes'

type Scene = Parameters<typeof scene>[2]

interface Banner extends Scene {
  id: string
  title: string
  way: 'direct' | 'text'
  details: string
}

const banner = (id: string, title: string, details: string, look: Scene): Banner => ({
  id,
  title,
  details,
  way: details ? 'direct' : 'text',
  ...look,
})

/** The banners of the banner service, by the column that shows them. Some pages have no other way in. */
const columns: Record<string, Banner[]> = {
  startBannerColumn: [
    banner('column-1', '视讯电话，这样准备更安心', '', {
      lines: ['一次视讯', '一家团圆'],
      note: 'Tamsel平台 有法度也有温度',
      picture: 'family',
    }),
  ],
  appBannerColumn: [
    banner('column-1', '视讯电话，这样准备更安心', '', {
      lines: ['第一次视讯？', '这样准备更安心'],
      picture: 'family',
    }),
    banner(
      'home-2',
      '会见日查询',
      '/pages/meetingQuery/meetingQuery-detail?id=jy-qingshan&companyName=青山监狱',
      { lines: ['青山监狱', '会见日查询'], note: '看看这个月哪天可以探访', picture: 'clock', look: 'dawn' },
    ),
    banner('home-3', '狱务公开', '/pages/myPackage/public-routine/public-routine', {
      lines: ['狱务公开'],
      note: '了解亲人的学习和生活',
      picture: 'letter',
    }),
    banner('home-4', '更换手机号', '/pages/myPackage/modify-info/mod-phone1', {
      lines: ['换了手机号？'],
      note: '及时修改，不错过来电',
      picture: 'done',
      look: 'dawn',
    }),
  ],
}

const posters: Scene[] = [
  { lines: ['在家就能见到他'], note: '视讯会见，不用长途奔波', picture: 'family' },
  { lines: ['把思念写成信'], note: '文字和照片，都能送到他手中', picture: 'letter', look: 'dawn' },
  { lines: ['每一步都清清楚楚'], note: '预约、审核和提醒，随时告诉您', picture: 'done' },
]

/** What a new family is shown first. */
export const firstPictures = (server: string) =>
  posters.map((poster, at) => ({ id: `first-${at}`, path: scene(server, 'poster', poster) }))

interface Click {
  bannerId: string
  /** How it was filed, or the visit in which it was counted. */
  by: string
  time: string
}
export const bannerClicks = state<Click[]>('bannerClicks', () => [])
const note = ({ bannerId }: Data, by: string) => {
  bannerClicks.push({ bannerId, by, time: timeText() })
  return ok('')
}

interface Unread {
  news: number
  commentNum: number
  likeNum: number
  systemNum: number
}
/** What each account has not read yet. */
export const unread = state<Record<string, Unread>>('unread', () => ({
  'family-1': { news: 1, commentNum: 0, likeNum: 1, systemNum: 1 },
}))
const unreadOf = ({ id }: Account) => {
  unread[id] ??= { news: 0, commentNum: 0, likeNum: 0, systemNum: 0 }
  return unread[id]
}

const shop = state('shop', () => ({ flag: false, name: '图书顾送' }))

/** Lists of choices, by the names that the app asks for. */
const codes: Record<string, string[]> = {
  QSGX_TM: ['配偶', '父母', '子女', '(外)祖父母', '兄弟姐妹', '监护人', '其他'],
  twoVideoTelephone: ['02087654321'],
}

export default operations({
  getBannerList({ data, server }) {
    const kind = data.paramToken === 'startBannerColumn' ? 'poster' : 'banner'
    const banners = (columns[data.paramToken] ?? []).map(({ id, title, way, details, ...look }) => {
      const path = scene(server, kind, look)
      return { id, title, way, details, path, status: 'Y', show: '1' }
    })
    return ok({ data: banners, ...(data.isNeedCurrentTime && { currentTime: now().getTime() }) })
  },

  save_Or_Update: ({ data }) => note(data, data.recordType),
  enterPage: ({ data }) => ok({ id: `visit-${data.type}-${bannerClicks.length}` }),
  aiAfterBannerClick: ({ data }) => note(data, data.id),

  ipIdentity: () =>
    ok({ Country: '中国', Province: '广东省', City: '广州市', District: '天河区', ip: '203.0.113.8' }),
  syCodeList: ({ data }) => ok((codes[data.type ?? data.keytype] ?? []).map((content) => ({ content }))),
  divideAccounts: ({ caller }) => ok({ id: caller.id }),
  isShowShop: () => ok(shop),

  cm_hotNewsCount: ({ caller }) => ok(unreadOf(caller).news),
  messageCount({ caller }) {
    const { news: _, ...counts } = unreadOf(caller)
    return ok(counts)
  },
})

panelAction('图书商城', () => {
  shop.flag = !shop.flag
  return shop.flag ? '首页和我的页现在有图书商城' : '图书商城已关闭'
})

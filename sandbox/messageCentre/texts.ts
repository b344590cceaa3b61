/*
 * Holds the texts of the message centre: announcements, pushed notifications and the guides. The
 * notifications are served twice, first as banner rows without their text and then, by id, as rich
 * text. The guides work alike: a list by type gives the titles, and the detail gives the content.
 * The ids tie a row to its text, so they must stay unique within their list.
 */
import { needs, okByCode, operations } from '../server/operations'
import { panelPages } from '../server/panelPages'
import { addOwnBanners } from '../world/banners'
import { paragraphs } from '../world/markup'
import { addAnnouncements } from '../world/notices'

// The reports are numbered down as they get older: the first made is number 9 from 20 days ago,
// the last is number 1 from 260 days ago (20 + 8 * 30).
addAnnouncements({
  'notice-days': {
    title: '青山监狱本月会见日',
    text: '',
    leadsTo: '/pages/meetingQuery/meetingQuery-detail?companyName=青山监狱',
    daysAgo: 12,
  },
  // Enough for a second page.
  ...Object.fromEntries(
    Array.from({ length: 9 }, (_, before) => [
      `notice-report-${before}`,
      {
        title: `服务简报（第${9 - before}期）`,
        text: '本期各项服务运行正常，感谢您的信任。',
        daysAgo: 20 + before * 30,
      },
    ]),
  ),
})

/**
 * An entry has either a text, which is fetched by its id, or a url, which is opened directly.
 */
const notifications = [
  {
    id: 'push-fraud',
    title: '谨防诈骗',
    content: '任何人以减刑、保外就医为名索要钱款，都是诈骗。',
    text: '单位不会通过私人电话或微信向家属收取任何费用。\n如接到可疑电话，请先向单位核实，或拨打110。',
  },
  {
    id: 'push-coupons',
    title: '优惠券可以领了',
    content: '写信、寄明信片都能用。',
    url: '/pages/myProperty/couponCenter',
  },
]

// The text is held back from the row, and whether there is one decides the way: push-fraud gets
// text, push-coupons gets direct.
addOwnBanners('3', () => notifications.map(({ text, ...row }) => ({ ...row, way: text ? 'text' : 'direct' })))

/** Those of type 1 are for people who are not real-named yet. */
const guides = [
  {
    id: 'guide-verify',
    type: 1,
    title: '怎样完成实人认证',
    text: '一、在首页点“实人认证”。\n二、填写您本人的姓名和身份证号。\n三、在光线充足的地方拍一张正脸照片。',
  },
  {
    id: 'guide-call',
    type: 2,
    title: '怎样接听亲人的来电',
    text: '一、保持应用在登录状态，手机联网。\n二、铃声响起时，点绿色的“接听”。\n三、余额不足时接不到来电，请提前充值。',
  },
  {
    id: 'guide-book',
    type: 2,
    roof: '1',
    title: '怎样预约视讯电话',
    text: '一、在首页点“视讯电话预约”，再点亲人旁边的“预约”。\n二、选择参加的家属，再选日期和时间段。\n三、点“提交”，核对后点“确认提交”。\n四、审核结果在“预约记录”里：在首页点“监狱”，再点“视讯电话预约”，就能看到它。',
  },
  {
    id: 'guide-money',
    type: 2,
    title: '怎样查看花了多少钱',
    text: '在“我的”页点“办事记录”，预存、充值、提现和通话账单都在那里。',
  },
]

panelPages('消息', {
  旧版消息: 'pages/user/message/message-list',
})

export default operations({
  getSystemPush: needs('id', ({ data }) => {
    // A notification without a text and an unknown id both end in an empty list.
    const text = notifications.find(({ id }) => id === data.id)?.text
    return okByCode({ data: text ? [{ richText: paragraphs(text) }] : [] })
  }),

  operation_list: needs('type', ({ data }) =>
    okByCode(
      guides
        .filter(({ type }) => type === Number(data.type))
        .map(({ id, title, roof }) => ({ id, title, roof })),
    ),
  ),
  operation_detail: needs('id', ({ data }) => {
    // An unknown id gives undefined, and the guard passes that on instead of reading a title from
    // it.
    const guide = guides.find(({ id }) => id === data.id)
    return okByCode(guide && { title: guide.title, content: paragraphs(guide.text) })
  }),
})

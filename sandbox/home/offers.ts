/*
 * Shows a family the offers around the home page: banners, pop-ups, red envelopes and gift
 * notices. Panel actions at the end switch them on for an account, and the operations then read
 * the shared `raised` and `envelopes` lists to decide what that account sees. Claiming an envelope
 * gives its coupon, while the gift action gives the coupons at once and raises notices that only
 * announce them.
 */
import { giveCoupon, kindOf } from '../money/coupons/coupons'
import { needs, okByCode, operations } from '../server/operations'
import { state } from '../server/state'
import { addBanners, addOwnBanners, bannerColumn, bannerRow } from '../world/banners'
import { envelopeGround } from '../world/scenes'
import { noticeDone, noticesOf, raisedBy, raiseNotice } from './reminders'

/** The banner columns and pop-ups that the panel has switched on, each as "account name". */
const raised = state<string[]>('raisedOffers', () => [])

const promotions = ['videoAppointmentsEnd', 'identificationSuccess']

// The two pop-ups belong to no column, so they are reached by their ids through `popUpPeriods`.
addBanners({
  'promotion-coupons': {
    columns: promotions,
    title: '领一张写信优惠券',
    leadsTo: '/pages/myProperty/couponCenter',
    panel: { lines: ['等待的日子', '先写封信吧'], note: '点此领取优惠券', picture: 'letter', look: 'dawn' },
  },
  'promotion-calls': {
    columns: promotions,
    title: '见面之前，可以准备些什么',
    article: '想一想最想说的三件事，记在纸上。\n请家里的老人和孩子提前到场，不要错过开始的时间。',
    panel: { lines: ['见面之前', '可以准备些什么'], note: '点此查看', picture: 'family' },
  },
  'official-account': {
    columns: ['officialaccounts'],
    title: '关注公众号',
    leadsTo: 'pages/follow/index',
    panel: { lines: ['关注公众号'], note: '审核结果，第一时间告诉您', picture: 'done' },
  },
  'popup-letter': {
    columns: [],
    title: '写信有优惠',
    article: '本月写信满30元可减8元。\n优惠券可在“我的”页的“优惠券”里领取。',
    panel: { lines: ['本月写信', '满30元减8元'], note: '点此查看', picture: 'letter', look: 'dawn' },
  },
  'popup-visit': {
    columns: [],
    title: '周末也能预约',
    leadsTo: '/pages/meetingPackage/video_meeting/meeting_apply',
    panel: { lines: ['下个月的名额', '已经开放'], note: '点此预约', picture: 'clock' },
  },
})

/**
 * The keys must be ids registered with `addBanners` above, since `bannerRow` is asked for them.
 */
const popUpPeriods = { 'popup-letter': 'every', 'popup-visit': 'everyday' }

// One 'marketing' entry for the account switches both pop-ups, so they come together or not at
// all.
addOwnBanners('2', ({ caller, server }) =>
  Object.entries(popUpPeriods)
    .filter(() => raised.includes(`${caller.id} marketing`))
    .map(([id, popUpPeriod]) => {
      const row = bannerRow(id, server)
      return { ...row, url: row.details, popUpBackground: row.path, popUpPeriod }
    }),
)

/**
 * `isClaimed` is absent until the coupon has been taken.
 */
interface Envelope {
  id: string
  account: string
  couponId: string
  isClaimed?: boolean
}
const envelopes = state<Envelope[]>('envelopes', () => [])

/**
 * The texts and the 30 days are fixed; only the name, value and threshold follow the coupon. A
 * coupon without a threshold is sent with 0.
 */
function envelopeRow({ id, couponId }: Envelope, server: string) {
  const { name, conValue, threshold } = kindOf(couponId)
  return {
    tmRedpacketReceiveId: id,
    couponId,
    absoluteCoverPhotoUrl: envelopeGround(server),
    coverBigTag: '送您一个红包',
    coverSmallTag: '把思念寄给最牵挂的人',
    absoluteCollarPhotoUrl: envelopeGround(server),
    collarBigTag: name,
    collarSmallTag: '',
    expireDay: 30,
    conValue,
    threshold: threshold ?? 0,
    nowJumpType: 'page',
    nowJumpUrl: '/pages/myProperty/coupon?name=1',
  }
}

/**
 * The column asked for in `paramToken` is also the name looked up in `raised`, so a column that
 * was not switched on for this account comes back empty.
 */
export default operations({
  marks_popup_reg_list: needs('pageNo pageSize show paramToken', ({ data, caller, server }) =>
    okByCode({
      data: raised.includes(`${caller.id} ${data.paramToken}`) ? bannerColumn(data.paramToken, server) : [],
    }),
  ),

  popBannerInfo: noticesOf('letters'),
  handAfterPop: noticeDone('letters', 'couponId'),
  popBookInfo: noticesOf('books'),
  handBookPop: noticeDone('books', 'couponId'),
  sorvPopInfo: noticesOf('familyMessages'),
  handSorvPop: noticeDone('familyMessages', 'couponId'),

  getRedpacketDetail: needs('id ejectType', ({ caller, server }) => {
    // Claimed envelopes are hidden here but stay in the list, so that a second claim can be told
    // apart from an unknown id.
    const own = envelopes.filter(({ account, isClaimed }) => account === caller.id && !isClaimed)
    return okByCode(own.map((envelope) => envelopeRow(envelope, server)))
  }),

  receiveRedpacket: needs('couponId tmRedpacketReceiveId', ({ data, caller }) => {
    // The account must match as well, so an envelope of another family counts as not found.
    const envelope = envelopes.find(
      ({ id, account }) => id === data.tmRedpacketReceiveId && account === caller.id,
    )
    if (!envelope) return okByCode({ status: 2 })
    if (envelope.isClaimed) return okByCode({ status: 2, message: '您已领取过该红包，请在优惠券中查看' })
    // Set before the coupon is given, so that a repeated request ends at the check above and gives
    // no second one.
    envelope.isClaimed = true
    giveCoupon(caller, envelope.couponId)
    return okByCode({ status: 1 })
  }),
})

/** Switches offers on for a family, or off again. Answers whether they are on. */
function toggle(account: string, names: string[]) {
  // If even one of the names is on, all of them go off. With 'a marketing' raised, toggling it for
  // account a leaves `others` one shorter, so `wasOff` is false and nothing is put back; the next
  // call finds equal lengths and adds it.
  const own = names.map((name) => `${account} ${name}`)
  const others = raised.filter((one) => !own.includes(one))
  const wasOff = others.length === raised.length
  // Changed in place, because the other functions here hold this same array.
  raised.splice(0, raised.length, ...others, ...(wasOff ? own : []))
  return wasOff
}

// Both promotion columns switch together, and the answer is the text for the new state.
raisedBy('首页：预约后的推荐', ({ id }) =>
  toggle(id, promotions) ? '下次预约成功、返回首页时出现' : '已关闭',
)
raisedBy('首页：公众号', ({ id }) => toggle(id, ['officialaccounts']) || '已关闭')

raisedBy('首页：活动和红包', ({ id: account }) => {
  if (!toggle(account, ['marketing'])) return '已关闭'
  // Each switching on adds two more envelopes, and switching off leaves them claimable. As none
  // are removed, the length gives a fresh number for each id.
  for (const couponId of ['letter-10', 'welcome-3'])
    envelopes.push({ id: `envelope-${envelopes.length + 1}`, account, couponId })
  return undefined
})

raisedBy('首页：赠券', (account) => {
  // Each kind must be one that the notice operations above ask for; otherwise its notice would not
  // be fetched there.
  const gifts = [
    ['letters', 'letter-10', '写信'],
    ['books', 'welcome-3', '购书'],
    ['familyMessages', 'message-2', '发家书'],
  ] as const
  for (const [kind, couponId, use] of gifts) {
    // The coupon is in the account before the notice says so; dismissing the notice is not what
    // grants it.
    giveCoupon(account, couponId)
    const { name, conValue } = kindOf(couponId)
    const content = `一张${conValue}元的${name}已放入您的账户。\n30天内${use}时可以使用。`
    raiseNotice(account, { kind, couponId, title: `${use}有礼`, content, page: '/pages/shop/books' })
  }
})

/*
 * Keeps a queue of notices for the home page and serves them to the app by kind. Buttons of the
 * panel push notices through raisedBy and raiseNotice, and the operations read them back through
 * dueOf, which leaves out what is done. Unread notices stay due until the app reports them read,
 * while the other kinds served here are marked done as they are handed out. The low balance button
 * raises no notice: it spends the purse down and puts the account on a watch list.
 */
import { watchedBalances } from '../phone/topUp/offers'
import { type Call, needs, okByCode, operations } from '../server/operations'
import { panelAction } from '../server/panelAction'
import { state } from '../server/state'
import { spendOnCall } from '../world/calls'
import { addCodeLists } from '../world/codes'
import { unitsOf } from '../world/links'
import type { Account } from '../world/people'
import { balance } from '../world/wallet'

interface Notice {
  id: string
  account: string
  kind: 'unread' | 'rechargeTip' | 'appointment' | 'realName' | 'letters' | 'books' | 'familyMessages'
  title: string
  content: string
  url?: string
  page?: string
  couponId?: string
  /** It has been read or handled, or handed out where the app reports neither. */
  isDone?: boolean
}

/** What home is to tell each family, the oldest first. There is nothing until the panel raises it. */
const notices = state<Notice[]>('homeNotices', () => [])

export function raiseNotice(account: Account, notice: Omit<Notice, 'id' | 'account'>) {
  // Notices are marked done but not removed, so the length gives a fresh id. Removing one would
  // let a later notice repeat an id.
  notices.push({ ...notice, id: `home-notice-${notices.length + 1}`, account: account.id })
}

/**
 * Without an account this finds nothing, because raiseNotice stores an account id with its
 * notices.
 */
const dueOf = (kind: Notice['kind'], account?: Account) =>
  notices.filter((one) => one.kind === kind && one.account === account?.id && !one.isDone)

export const noticesOf = (kind: Notice['kind']) => (call: Call) => okByCode(dueOf(kind, call.visitor))

export const noticeDone = (kind: Notice['kind'], field: 'id' | 'couponId') =>
  needs(field, ({ data, caller }) => {
    // dueOf yields open notices, so writing false to those that do not match changes nothing for
    // them.
    for (const one of dueOf(kind, caller)) one.isDone = one[field] === data[field]
    return okByCode()
  })

function handOut(kind: Notice['kind'], account?: Account) {
  // One notice goes out per request, the oldest first, so two raised tips need two visits. The
  // list is empty when none is due.
  const first = dueOf(kind, account).slice(0, 1)
  for (const one of first) one.isDone = true
  return first
}

/** A button of the panel that has something told to the family in front of the phone. */
export function raisedBy(label: string, raise: (account: Account) => unknown) {
  // A string from raise is shown as the reason why nothing was arranged. Other results, undefined
  // included, count as success.
  panelAction(label, ({ account }) => {
    if (!account) return '请先登录'
    const obstacle = raise(account)
    return typeof obstacle === 'string' ? obstacle : '已安排，刷新页面后在首页出现'
  })
}

addCodeLists({ minimum_balance_scheme_fz: ['/pages/aiphone/balance?accountType=VIDEO'] })

export default operations({
  getUnreadNotice: noticesOf('unread'),
  setNoticeRead: noticeDone('unread', 'id'),
  pushRechargeTips: ({ caller }) => okByCode(handOut('rechargeTip', caller)),
  getAppointmentNotice: ({ visitor }) => okByCode(handOut('appointment', visitor)),

  getPhoneRealnameNotice({ visitor }) {
    const [notice] = handOut('realName', visitor)
    return okByCode({ ...notice, isShow: Boolean(notice) })
  },
})

raisedBy('首页：余额不足', (account) => {
  const prepaid = unitsOf(account).find(({ payMode }) => payMode === 'prePayment')
  if (!prepaid) return '请先用预付费单位的账号登录'
  // Leaves 2 yuan in the video purse: from 50 it spends 48. A purse that holds 2 or less is left
  // as it is.
  const spare = balance(account, 'video') - 2
  if (spare > 0) spendOnCall(account, prepaid.syoufk, spare)
  watchedBalances.push(account.id)
  return undefined
})

raisedBy('首页：消息提醒', (account) => {
  const unread = (content: string, url?: string) =>
    raiseNotice(account, { kind: 'unread', title: '', content, url })
  unread('春节期间的会见安排已公布', '/pages/notice/detail?id=notice-1')
  unread('天气转凉，请您和家人注意保暖')
})

raisedBy('首页：三条通知', (account) => {
  raiseNotice(account, {
    kind: 'rechargeTip',
    title: '充值提醒',
    content: '<p>节假日来电较多，建议您<b>提前充值</b>，以免错过亲人的来电。</p>',
    url: '/pages/aiphone/balance',
  })
  raiseNotice(account, {
    kind: 'appointment',
    title: '',
    content: '<p>因设备检修，下周一上午暂停视讯电话，已预约的家属请改约其他时间。</p>',
  })
  raiseNotice(account, {
    kind: 'realName',
    title: '',
    content: '请使用本人实名登记的手机号，否则可能无法通过单位的审核。',
  })
})

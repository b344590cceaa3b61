/*
 * Turns the outcome of a link or an application into a title, lines and buttons. `stepResult` and
 * `pageResult` choose a state and leave the wording to `standing`, while `remarkResult` words the
 * answer of a unit that sent a remark. Navigation waits in the buttons' `tap`.
 */
import { relaunchHome } from '@/core/pages'
import { openSignedIn, type Result, type ResultButton } from '@/ui'
import { openBookingNotice } from '../bookingNotice'
import type { RefundNotice } from '../outcome'

const bookingAt = (unitType?: string): ResultButton => ({
  text: '立即预约',
  tap: () => openBookingNotice(unitType),
})

export const homeButton = (query = {}): ResultButton => ({
  text: '返回首页',
  tap: () => relaunchHome(query),
})

/** What is said after a link or an application: that visits are open, that a review comes first, or nothing. */
function standing(
  title: string,
  state: 'open' | 'review' | 'closed',
  days: string,
  home: ResultButton,
): Result {
  const lines = {
    open: ['认证单位已开通视讯会见服务，可进行会见预约'],
    review: [`关系资料审核预计需要${days}个工作日，`, '审批结果会以短信形式通知您，届时请留意手机短信消息。'],
    closed: undefined,
  }[state]
  return { title, lines, buttons: state === 'open' ? [bookingAt('JIANYU'), home] : [home] }
}

interface Outcome {
  type?: string
  isopen?: string
}

/**
 * Everything short of open counts as a review: "W", a missing `isopen` and `family_news_no` alike.
 */
const afterApplication = ({ type, isopen }: Outcome) =>
  type === 'family_news_open' && isopen === 'Y' ? 'open' : 'review'

export const stepResult = (outcome: Outcome) =>
  standing('成功', afterApplication(outcome), '1-3', homeButton())

export function pageResult(outcome: Outcome): Result {
  // Home then shows what it has for a family that has just identified itself.
  const home = homeButton({ adverting: true })
  switch (outcome.type) {
    // `isopen` is not consulted here, so "W" also gives the open state with its booking button.
    case 'about_syou_suc':
      return standing('认证成功', 'open', '3-7', home)
    case 'syou_no_open':
      return standing('认证成功', 'closed', '3-7', home)
    case 'family_news_open':
    case 'family_news_no':
      return standing('提交成功', afterApplication(outcome), '3-7', home)
    // A missing or unknown type ends here, with a title that claims nothing and a home button
    // without the `adverting` flag.
    default:
      return { picture: 'empty', title: '暂无认证结果', buttons: [homeButton()] }
  }
}

/**
 * Only "Y" in `isAppoint` adds the booking button, for the type that the notice names; otherwise
 * customer service is the sole button.
 */
export function remarkResult({ isAppoint, syoufkID, addFamily }: RefundNotice): Result {
  const service = { text: '联系客服', tap: () => openSignedIn('pages/robot/robotserver') }
  return {
    title: addFamily ? '提交验证成功' : '关联成功',
    lines: addFamily ? ['资料审核结果会以短信形式通知您，届时请留意手机短信消息'] : undefined,
    buttons: isAppoint === 'Y' ? [bookingAt(syoufkID), service] : [service],
  }
}

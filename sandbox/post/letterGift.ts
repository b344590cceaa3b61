import type { endpoints } from '../../src/features/post/letterGift/endpoints'
import { needs, ok, operations, refuse } from '../server/operations'
import { panelAction } from '../server/panelAction'
import { state } from '../server/state'
import type { Account } from '../world/people'

/** The running activity, as the app gets it. */
const activity = {
  activityManagerId: 'first-order',
  cashGift: 5,
  isEmailNew: true,
  writeWords: '首单立减5元',
  processWords: '首单礼金5元，付款时自动抵扣',
  goodsWords: '新人专享：首单立减5元，付款时自动抵扣',
}

interface Gift {
  account: string
  /** The order that has used it. Its cancelling does not bring the gift back. */
  order?: string
}

/** 孙玉珍 has one from the first day on; the panel gives one to anybody. */
const gifts = state<Gift[]>('firstOrderGifts', () => [{ account: 'family-10' }])

export const unusedGift = ({ id }: Account) => gifts.find(({ account, order }) => account === id && !order)

/** An order uses the gift that it names, and learns how many yuan come off; one that is gone is refused. */
export function takeGift(account: Account, activityManagerId: string, orderCode: string) {
  const gift = unusedGift(account)
  if (!gift || activityManagerId !== activity.activityManagerId) throw refuse('首单礼金已使用')
  gift.order = orderCode
  return activity.cashGift
}

export default operations<typeof endpoints>({
  newUserActivity: needs('activitySubject', ({ caller }) => ok(unusedGift(caller) ? activity : null)),
})

panelAction('首单礼金', ({ account }) => {
  if (!account) return '请先登录'
  if (unusedGift(account)) return '已有一份首单礼金'
  gifts.push({ account: account.id })
  return `下一单立减${activity.cashGift}元，重新打开写信首页后可见`
})

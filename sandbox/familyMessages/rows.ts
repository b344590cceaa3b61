import { speaksFully } from '../server/barely'
import { now } from '../server/clock'
import type { Inmate } from '../world/people'
import { unit } from '../world/units'
import { chargeOf, type FamilyMessage, standingOf } from './messages'
import { lastRefund, triesLeft } from './refunds'

/** The unit's own id of an inmate, beside his number. */
export const jqIdOf = ({ code }: Pick<Inmate, 'code'>) => `jq-${code}`

const words: Record<string, string> = {
  0: '待付款',
  3: '支付失败',
  4: '退款中',
  5: '退款成功',
  6: '拒绝退款',
  7: '交易关闭',
  10: '待付款',
}

/** Only for what is charged; the others are told by their codes. */
function orderWord({ type, price, checkStatus, isRead }: FamilyMessage, standing: string) {
  if (type === '2' || !price) return ''
  const reviewed = { 0: '待审核', 1: isRead ? '已浏览' : '已通过', 2: '不通过' }[checkStatus]
  return words[standing] ?? reviewed
}

/** "29:59", or with hours in front. */
function remainTime({ payUntil }: FamilyMessage, standing: string) {
  if (!payUntil || !['0', '3', '10'].includes(standing)) return null
  const seconds = Math.max(0, Math.ceil((payUntil - now().getTime()) / 1000))
  return new Date(seconds * 1000).toISOString().slice(seconds < 3600 ? 14 : 11, 19)
}

/** What was paid for and is neither read nor refused. */
export function canBeRefunded(message: FamilyMessage) {
  const charge = chargeOf(message)
  const { type, checkStatus } = message
  return (
    type === '1' &&
    checkStatus !== '2' &&
    charge.amount > 0 &&
    standingOf(message) === '1' &&
    triesLeft(charge.code) > 0
  )
}

/** A message with its order, as lists and details show it. What is read for a fee comes when that is paid. */
export function rowOf(message: FamilyMessage) {
  const { id: messageId, type, mode, syoufk, inmate, relativeName, contactId, perinfoName } = message
  const charge = chargeOf(message)
  const payStatus = standingOf(message)
  const isHidden = type === '2' && ['0', '10'].includes(payStatus)
  return {
    messageId,
    type,
    messageMode: mode,
    syoufk,
    syouName: unit(syoufk).name,
    perinfoName,
    perinfoCode: inmate,
    jqId: message.isByNumber ? undefined : jqIdOf({ code: inmate }),
    contactId,
    theSenderName: type === '1' ? relativeName : perinfoName,
    familyName: relativeName,
    content: isHidden ? '' : message.content,
    photoList: isHidden ? [] : message.photos.map((path, at) => ({ photoId: `${messageId}-${at}`, path })),
    video: message.video,
    duration: message.duration,
    sendTime: message.sendTime,
    checkStatus: message.checkStatus,
    checkRemark: message.checkRemark,
    viewStatus: message.isRead ? '1' : '0',
    payStatus,
    orderStatus: orderWord(message, payStatus),
    originalPrice: message.price,
    couponPrice: message.coupon,
    payAmount: charge.amount,
    actualAmount: charge.amount,
    payMode: charge.by === 'alipay' ? 1 : 4,
    merOrderId: message.price ? charge.code : '',
    payTime: charge.paidAt ?? '',
    remainTime: remainTime(message, payStatus),
    refundId: lastRefund(charge)?.id ?? '',
    isRefund: canBeRefunded(message) ? 'Y' : 'N',
  }
}

/**
 * The same as the real service may write it: with numbers for codes and no words for them, and with no price while it
 * waits to be paid.
 */
export function sentRowOf(message: FamilyMessage) {
  const row = rowOf(message)
  if (speaksFully) return row
  const { orderStatus, payStatus, checkStatus, viewStatus, originalPrice, ...others } = row
  return {
    ...others,
    ...(!['0', '3', '10'].includes(payStatus) && { originalPrice }),
    payStatus: Number(payStatus),
    checkStatus: Number(checkStatus),
    viewStatus: Number(viewStatus),
  }
}

import { giveBackCoupon, takeCoupon } from '../money/coupons/coupons'
import { later, now, timeText } from '../server/clock'
import { refuse } from '../server/operations'
import { state } from '../server/state'
import { type Order, orderKind, orders, payDataFor } from '../world/orders'
import type { Account } from '../world/people'
import { payStatusOf } from './charges'
import { awaitReview } from './review'
import { type Mode, modeNames, openTerms } from './terms'

/** What stands on a screen. */
export interface Body {
  content: string
  /** Addresses of the stored files. */
  photos: string[]
  video: string
  duration: string
}

/** The inmate, and the relative who writes or is written to. */
export interface People {
  inmate: string
  perinfoName: string
  contactId: string
  relativeName: string
}

interface Own extends Body, People {
  /** "1" from the family, "2" from inside. */
  type: '1' | '2'
  mode: Mode
  syoufk: string
  /** It was sent with the inmate's number alone, as replies are. */
  isByNumber?: boolean
  /** Yuan: for sending it, or for reading it. */
  price: number
}

export interface FamilyMessage extends Own {
  id: string
  account: string
  sendTime: string
  /** "0" under review, "1" passed, "2" refused. */
  checkStatus: '0' | '1' | '2'
  checkRemark: string
  isRead: boolean
  coupon: number
  /** It lapses then, in milliseconds. */
  payUntil?: number
  /** The payment app could not pay. */
  hasFailed?: boolean
  /** Taken out of the order records. */
  isOrderDeleted?: boolean
}

/** The newest first. */
export const familyMessages = state<FamilyMessage[]>('familyMessages', () => [])

export const familyMessagesOf = ({ id }: Account) => familyMessages.filter(({ account }) => account === id)

export function familyMessageOf(account: Account, id: unknown) {
  const message = familyMessagesOf(account).find((one) => one.id === id)
  if (!message) throw refuse('未查询到该家信')
  return message
}

interface About {
  message: string
}

const charges = orderKind<About>('familyMessage', ({ about }) => {
  const message = familyMessages.find(({ id }) => id === about.message)!
  if (message.type === '1') awaitReview(message, () => ['1', '2', '6'].includes(standingOf(message)))
})

/** There is one for each message, also where nothing is due. */
export const chargeOf = ({ id }: FamilyMessage) =>
  orders.find(
    ({ kind, about }) => kind === 'familyMessage' && (about as About).message === id,
  ) as Order<About>

/** "0" due, "3" failed, "10" being paid, "1" paid, "8" paid and read, "2" nothing was due, "4" to "6" refund, "7" closed. */
export function standingOf(message: FamilyMessage) {
  const status = payStatusOf(chargeOf(message))
  if (status === '0' && message.hasFailed) return '3'
  if (status !== '1') return status
  if (!message.price) return '2'
  return message.type === '1' && message.isRead ? '8' : '1'
}

/** What a family has used of its messages to a unit. Unpaid ones count, too, until they lapse or are cancelled. */
export const usedMessages = (account: Account, syoufk: string, mode: Mode) =>
  familyMessagesOf(account).filter(
    (one) =>
      one.type === '1' && one.syoufk === syoufk && one.mode === mode && !['5', '7'].includes(standingOf(one)),
  )

export function leftThisMonth(account: Account, syoufk: string, mode: Mode) {
  const month = timeText().slice(0, 7)
  const used = usedMessages(account, syoufk, mode).filter(({ sendTime }) => sendTime.startsWith(month))
  return Math.max(0, openTerms(syoufk).perMonth[mode] - used.length)
}

const isDue = (message: FamilyMessage) => chargeOf(message).state === 'unpaid'

function close(message: FamilyMessage) {
  chargeOf(message).state = 'closed'
  giveBackCoupon(message.id)
}

/** Keeps a message with its charge. Without one it is on its way at once; one to be sent lapses when nobody pays. */
export function keepMessage(
  account: Account,
  own: Own,
  { couponRecId = '', minutesToPay = 0 } = {},
): FamilyMessage {
  const id = `family-message-${familyMessages.length + 1}`
  const coupon =
    couponRecId && takeCoupon(account, couponRecId, { code: id, sceneClass: 24, total: own.price })
  const message: FamilyMessage = {
    ...own,
    id,
    account: account.id,
    sendTime: timeText(),
    checkStatus: own.type === '1' ? '0' : '1',
    checkRemark: '',
    isRead: false,
    coupon: coupon || 0,
  }
  familyMessages.unshift(message)
  const charge = charges.place(account, own.price - message.coupon, { message: id })
  if (!own.price) payDataFor(charge, 'alipay')
  else if (minutesToPay) {
    message.payUntil = now().getTime() + minutesToPay * 60_000
    const title = `给${own.perinfoName}的${modeNames[own.mode]}逾期未支付`
    later(
      minutesToPay,
      title,
      () => close(message),
      () => isDue(message),
    )
  }
  return message
}

export function cancelMessage(message: FamilyMessage) {
  if (message.type !== '1' || !isDue(message)) throw refuse('该订单已支付或正在支付，不能取消')
  close(message)
}

import { type Received, rowsOf } from '@/core/server'
import type { NamedState } from '@/ui'

/** A message between a family and somebody inside, with its order. The codes are texts, the kind is a number. */
export interface FamilyMessage {
  messageId: string
  /** "1": the family has sent it; "2": it was sent to them. */
  type: '1' | '2'
  /** See `messageKinds`. */
  messageMode: number
  syoufk: string
  syouName: string
  perinfoName: string
  perinfoCode: string
  /** The unit's own id of the inmate, which a reply lacks. */
  jqId?: string
  contactId: string
  theSenderName: string
  /** Whom a received message is for. */
  familyName?: string
  content?: string
  photoList: { photoId: string; path: string }[]
  video?: string
  duration?: string
  sendTime: string
  checkStatus: string
  /** Why it was refused. */
  checkRemark?: string
  viewStatus: string
  payStatus: string
  /** What was paid, in yuan. */
  payAmount?: number
  /** What was or will be paid, in yuan. */
  actualAmount?: number
  /** The price, in yuan, before a coupon takes something off. */
  originalPrice?: number
  couponPrice?: number
  /** The number of its order. */
  merOrderId?: string
  payMode?: number | string
  payTime?: string
  /** How long it can still be paid: "29:59", or with hours before that. */
  remainTime?: string | null
  /** The service's own word for its state, which goes before all others. */
  orderStatus?: string
  refundId?: string
  isRefund?: string
}

/** As the services write it, whose codes may be numbers, too. */
export const messageFrom = (row: Received<FamilyMessage>): FamilyMessage => ({
  ...row,
  type: `${row.type}`,
  checkStatus: `${row.checkStatus}`,
  viewStatus: `${row.viewStatus}`,
  payStatus: `${row.payStatus}`,
  photoList: rowsOf(row.photoList),
})

export const isUnpaid = ({ payStatus }: FamilyMessage) => payStatus === '0'
export const isPaid = ({ payStatus }: FamilyMessage) => ['1', '2', '8'].includes(payStatus)
/** It can still be paid, also where a payment has failed or has not come to its end. */
export const isPayable = ({ payStatus }: FamilyMessage) => ['0', '3', '10'].includes(payStatus)
/** Money for it may be on its way. */
export const isBeingPaid = ({ payStatus }: FamilyMessage) => payStatus === '10'
/** Nobody inside gets it: its order was cancelled or has expired, or its money is back. */
export const isClosed = ({ payStatus }: FamilyMessage) => ['5', '7'].includes(payStatus)
/** It came from inside. */
export const isReceived = ({ type }: FamilyMessage) => type === '2'
/** A letter to the family whose reading has still to be paid. */
export const isFeeDue = (message: FamilyMessage) => isReceived(message) && isPayable(message)

const tones: Record<string, NamedState['tone']> = {
  待付款: 'red',
  退款中: 'red',
  支付失败: 'red',
  不通过: 'red',
  待审核: 'warm-text',
  已浏览: 'green',
  退款成功: 'green',
  发送成功: 'green',
  已通过: 'blue',
  交易成功: 'text',
  交易关闭: 'text',
  拒绝退款: 'text',
}

const payWords: Record<string, string> = {
  '0': '待付款',
  '3': '支付失败',
  '4': '退款中',
  '5': '退款成功',
  '6': '拒绝退款',
  '7': '交易关闭',
}

function reviewWord({ checkStatus, viewStatus }: FamilyMessage) {
  if (checkStatus === '1') return viewStatus === '1' ? '已浏览' : '已通过'
  return { '0': '待审核', '2': '不通过' }[checkStatus]
}

/** Where a sent message stands; nothing for codes that have no word. */
export function messageStateOf(message: FamilyMessage): NamedState | undefined {
  const text = message.orderStatus || (isPaid(message) ? reviewWord(message) : payWords[message.payStatus])
  return text ? { text, tone: tones[text] } : undefined
}

/** The ways to pay as this service knows them; WeChat is its mini program. */
export const payModes = { alipay: 1, wechat: 3, balance: 4 } as const

const payWays = ['', '支付宝', '微信', '微信小程序']
/** How a message or a plan was paid. */
export const payWay = ({ payMode }: { payMode?: number | string }) => payWays[Number(payMode)] || '余额'

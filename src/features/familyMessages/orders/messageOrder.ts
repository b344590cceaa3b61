import { yuan } from '@/core/format'
import { askRows, endpointTable } from '@/core/server'
import type { NamedState } from '@/ui'
import { type FamilyMessage, messageFrom, readUnpaid, shownKind } from '../service'

/** A message as something to pay for. */
export type MessageOrder = FamilyMessage

type Change = 'cancel' | 'rewrite' | 'pay' | 'delete'

interface ListedState extends NamedState {
  /** What people can do about it in the list. */
  can?: readonly Change[]
  /** In the detail, where that says something else, or nothing. */
  inDetail?: NamedState | null
}

const states: Record<string, ListedState> = {
  '0': { text: '待付款', tone: 'red', can: ['cancel', 'rewrite', 'pay'] },
  '1': { text: '支付成功', tone: 'green' },
  '2': { text: '已付款', tone: 'green', inDetail: null },
  '3': { text: '支付失败', tone: 'red', can: ['cancel', 'rewrite', 'pay'] },
  '4': { text: '退款中', tone: 'red' },
  '5': { text: '交易关闭', tone: 'text', can: ['delete'], inDetail: { text: '退款成功', tone: 'green' } },
  '6': { text: '拒绝退款', tone: 'text', can: ['delete'] },
  '7': { text: '交易关闭', tone: 'text', can: ['delete'] },
  '8': { text: '交易成功', tone: 'green' },
  '10': { text: '支付中', tone: 'text', can: ['cancel', 'pay'], inDetail: null },
}

export const orderState = ({ payStatus }: MessageOrder): ListedState | undefined => states[payStatus]

export function orderStateInDetail(order: MessageOrder): NamedState | undefined {
  const state = orderState(order)
  return state?.inDetail === undefined ? state : (state.inDetail ?? undefined)
}

/** Only these orders say by which way they were paid. */
export const namesPayWay = ({ payStatus }: MessageOrder) => ['1', '8'].includes(payStatus)

/** Reading a letter from inside can be paid, and left unpaid; a sent message alone can be cancelled, and what it says changed. */
export function can(change: Change, order: MessageOrder) {
  if (!orderState(order)?.can?.includes(change)) return false
  if (change === 'cancel') return order.type === '1'
  return change !== 'rewrite' || (order.type === '1' && shownKind(order).name !== 'image')
}

/** "--" while the server does not name it. */
export const amountText = (amount?: number) => (amount == null ? '--' : yuan(amount))

/** As the list has it; nothing once it is deleted there. */
export const listedOrder = async (messageId: string) =>
  (await askRows<MessageOrder>(endpointTable.reqOrderList, { messageId })).map(messageFrom)[0]

export const readMessageOrder = async (messageId: string) => (messageId ? readUnpaid(messageId) : undefined)

export const feeLabel = (order: MessageOrder) => `发送${shownKind(order).orderWord}的费用`

import { numFilter } from '@/core/format'
import { askAccepted, endpointTable } from '@/core/server'
import type { NamedState } from '@/ui'
import {
  defaultUnit,
  type FamilyMessage,
  isBeingPaid,
  isFeeDue,
  isReceived,
  isUnpaid,
  messageStateOf,
} from '../service'

/** Who has written it, and to whom. */
export function peopleOf(message: FamilyMessage) {
  const { perinfoName, theSenderName, familyName } = message
  return isReceived(message)
    ? { from: perinfoName, to: familyName }
    : { from: theSenderName || familyName, to: perinfoName }
}

/** Where they are known: only the default unit's are. */
const termsOf = ({ syoufk }: FamilyMessage) =>
  defaultUnit.value?.data?.syoufk === syoufk ? defaultUnit.value.tag : undefined

/** Nothing of it is shown before people have paid for reading it, which only some units ask for. */
export function isKeptBack(message: FamilyMessage) {
  const terms = termsOf(message)
  return isFeeDue(message) && (!terms || terms.type === '3')
}

export const feeText = ({ payAmount }: FamilyMessage) =>
  `支付${payAmount == null ? '后' : `${numFilter(payAmount)}元`}可查看`

export const canPayFor = (message: FamilyMessage) =>
  isReceived(message) ? isKeptBack(message) : isUnpaid(message) && !termsOf(message)?.isFree

/** Only what came from inside: on the family's own letter the mark says that it was read there. */
export const markRead = ({ messageId }: FamilyMessage, viewStatus: 1 | '1') =>
  askAccepted(endpointTable.familyemail_send, { messageId, viewStatus })

/** Where a sent one stands, when there is room for more than a word. */
export function fullStateOf(message: FamilyMessage): NamedState | undefined {
  if (isReceived(message)) return undefined
  const { orderStatus = '', payStatus } = message
  const state = messageStateOf(message)
  if (!orderStatus || !state) return state
  if (isBeingPaid(message)) return { ...state, text: '支付中' }
  const isRefunded = payStatus === '5' && ['退款成功', '交易关闭'].includes(orderStatus)
  if (isRefunded) return { ...state, text: '交易关闭(退款成功)' }
  return orderStatus === '交易关闭' ? { ...state, text: '交易关闭(已取消)' } : state
}

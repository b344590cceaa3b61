/*
 * Keeps the reply envelopes sold with orders and shows a family which of them are used and which
 * are still free. It all rests on one list of shared state: `sellEnvelopes` puts envelopes at its
 * front, `answerLetter` stamps one with `sentAt`, and the two operations divide the caller's own
 * by whether that stamp is there. The panel action stamps one by hand, at the server clock's time.
 */
import type { endpoints } from '../../../src/features/post/letterOrders/endpoints'
import { now, timeText } from '../../server/clock'
import { type Call, needs, okByCode, operations } from '../../server/operations'
import { panelAction } from '../../server/panelAction'
import { state } from '../../server/state'
import type { PostOrder } from './orders'

/** A paid envelope in which an inmate's answer comes back. */
interface Envelope {
  account: string
  order: string
  number: string
  /** Where the answer goes. */
  home: string
  updateTime: string
  /**
   * Milliseconds; an envelope without it counts as unused.
   */
  sentAt?: number
}

/** The newest first. */
const envelopes = state<Envelope[]>('replyEnvelopes', () => [])

const envelopeGoods = 'goods-1'

/** The envelopes of an order travel to the inmate with it. */
export function sellEnvelopes({ id, account, goods, address }: PostOrder) {
  const bought = goods.find((one) => one.id === envelopeGoods)?.amount ?? 0
  for (let at = 0; at < bought; at++) {
    // The list grows with each turn, so the numbers differ: starting from an empty list, two
    // envelopes become HX00000144 and HX00000244.
    const number = `HX${String(envelopes.length + 1).padStart(6, '0')}44`
    // Joined to a text at the sale, so a later change of the order's address leaves it alone.
    const home = address.outAddress + address.outDetAddress
    envelopes.unshift({ account, order: id, number, home, updateTime: timeText() })
  }
}

export function answerLetter(account: string, sentAt: number) {
  // Finds the newest unused one, as the list runs that way; with none left, nothing changes and
  // the result is undefined.
  const envelope = envelopes.find((one) => one.account === account && !one.sentAt)
  if (envelope) Object.assign(envelope, { sentAt, updateTime: timeText(new Date(sentAt)) })
  return envelope
}

/** When something with this number was posted. */
export const envelopeSentAt = (number: string) => envelopes.find((one) => one.number === number)?.sentAt

panelAction('亲人回信', ({ account }) => {
  const envelope = account && answerLetter(account.id, now().getTime())
  return envelope ? `回信${envelope.number}已寄出` : '没有可用的回信信封'
})

const ownOf = ({ caller }: Call, isUsed: boolean) =>
  envelopes.filter(({ account, sentAt }) => account === caller.id && Boolean(sentAt) === isUsed)

export default operations<typeof endpoints>({
  usedReplyEnvelopes: needs('familyUser', (call) =>
    okByCode(
      ownOf(call, true).map(({ order, number, home, updateTime }) => ({
        orderId: order,
        orderStatus: '已寄出',
        updateTime,
        notes: home,
        expressNo: number,
        expressName: '挂号信',
      })),
    ),
  ),

  unusedReplyEnvelopes: needs('familyUser', (call) => {
    const own = ownOf(call, false)
    // A Set keeps the order of first sight, so the orders stay newest first.
    const orders = [...new Set(own.map(({ order }) => order))]
    return okByCode(
      orders.map((orderId) => {
        const ofOrder = own.filter(({ order }) => order === orderId)
        const expressNo = ofOrder.map(({ number }) => number).join(',')
        return { orderId, updateTime: ofOrder[0]?.updateTime, expressNo }
      }),
    )
  }),
})

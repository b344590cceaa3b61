/*
 * Pays back orders and tells the app about it. `refundPostOrder` does the work for its callers,
 * among them the panel action here, and leaves a `refund` note on the order. The two requests read
 * that note afterwards and derive everything else from it and from the bill, so they change
 * nothing and give the same answer each time.
 */
import { timeText } from '../../server/clock'
import { type Call, needs, ok, operations, refuse } from '../../server/operations'
import { panelAction } from '../../server/panelAction'
import { writeMessage } from '../../world/messages'
import type { Account } from '../../world/people'
import { centsOf, move } from '../../world/wallet'
import { dueOf } from './bill'
import { type PostOrder, postOrderOf, postOrdersOf } from './orders'
import { orderWay } from './rows'

/** The money goes back to where it came from: into the wallet, or to the payment app. */
export function refundPostOrder(account: Account, order: PostOrder, reason = '') {
  const amount = dueOf(order.bill)
  // Only a payment from the wallet is booked back here; for the payment app just the status and
  // the note change. An order with nothing due moves no money.
  if (orderWay(account, order) === 'BALANCE' && amount) move(account, 'letter', amount, '订单退款', order.id)
  // This also turns the `isMade` check of `produce` false, which holds only at status 2.
  order.orderStatus = 4
  order.refund = { at: timeText(), reason }
}

panelAction('退款最近的寄信订单', ({ account }) => {
  // Status 2 is paid and being made, 3 is sent; an order already refunded has 4 and is passed
  // over.
  const order = account && postOrdersOf(account).find(({ orderStatus }) => [2, 3].includes(orderStatus))
  if (!order) return '没有已付款的订单'
  refundPostOrder(account, order, '单位不接收该信件')
  writeMessage(account.id, '订单已退款', `订单${order.id}的${dueOf(order.bill)}元已原路退回。`)
  return `订单${order.id}已退款`
})

function refundOf({ caller, data }: Call) {
  const order = postOrderOf(caller, data.id)
  if (!order.refund) throw refuse('该订单没有退款')
  const { at, reason } = order.refund
  // Built from the stored time and the digits of the order's id, so it needs no field of its own
  // and stays the same at every request.
  const refundOrderId = `TK${at.replace(/\D/g, '')}${order.id.replace(/\D/g, '')}`
  return { row: { refundOrderId, refundFundsDesc: reason, settleDate: at }, fen: centsOf(dueOf(order.bill)) }
}

export default operations({
  orderRefund: needs('id', (call) => {
    const { row, fen } = refundOf(call)
    return ok({ ...row, sendBackAmount: fen })
  }),
  orderRefund_wx_ali: needs('id', (call) => {
    const { row, fen } = refundOf(call)
    // The same amount in cents as above, under the name that this request uses for it.
    return ok({ ...row, totalAmount: '', totalFee: fen })
  }),
})

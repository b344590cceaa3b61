import { refuse } from '../server/operations'
import { markPaid, type Order, payDataFor } from '../world/orders'
import type { Account } from '../world/people'
import { balance, move, type WalletPurse } from '../world/wallet'
import { lastRefund, triesLeft } from './refunds'

/** A refund that was refused can be asked for again, until there have been too many. */
const ofRefund = {
  WAIT_ACCEPT: '4',
  WAIT_RATIFY: '4',
  APPROVE: '4',
  REFUND_FAIL: '4',
  REFUNDED: '5',
  CANCELED: '1',
  DENY: '6',
}

/** How the service says what became of the money for a message or a plan. */
export function payStatusOf(order: Order) {
  const { state, by } = order
  const refund = lastRefund(order)
  if (refund) return refund.status === 'DENY' && triesLeft(order.code) ? '1' : ofRefund[refund.status]
  if (state === 'closed') return '7'
  if (state === 'paid') return '1'
  return state === 'settling' || by ? '10' : '0'
}

/** Pays from these purses, one after the other, or answers what Alipay needs. */
export function payWith(
  account: Account,
  order: Order,
  payMode: unknown,
  title: string,
  purses: WalletPurse[],
) {
  if (order.state === 'settling') throw refuse('订单正在支付，请勿重复支付')
  if (String(payMode) === '1' || order.amount <= 0 || order.state !== 'unpaid')
    return payDataFor(order, 'alipay')
  if (balance(account, ...purses) < order.amount) throw refuse('账户余额不足')
  let due = order.amount
  for (const purse of purses) {
    const part = Math.min(due, Math.max(0, balance(account, purse)))
    if (part) move(account, purse, -part, title, order.code)
    due = Math.round((due - part) * 100) / 100
  }
  order.by = undefined
  return void markPaid(order)
}

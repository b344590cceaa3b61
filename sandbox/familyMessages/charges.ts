import { refuse } from '../server/operations'
import { markPaid, type Order } from '../world/orders'
import type { Account } from '../world/people'
import { balance, centsOf, move, type WalletPurse } from '../world/wallet'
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

/** An order that nobody pays lapses then. */
export const minutesToPay = 30

/** The `payMode` of a request; any other pays from the wallet. */
export const alipay = '1'

export function mustBeUnpaid({ state }: Order) {
  if (state === 'settling') throw refuse('订单正在支付，请勿重复支付')
  if (state !== 'unpaid') throw refuse(state === 'closed' ? '订单已关闭' : '订单已支付')
}

export function mustAfford(account: Account, purses: WalletPurse[], yuan: number) {
  if (balance(account, ...purses) < yuan) throw refuse('账户余额不足')
}

/** Takes from these purses, one after the other. */
export function payFrom(purses: WalletPurse[], account: Account, order: Order, title: string) {
  mustBeUnpaid(order)
  mustAfford(account, purses, order.amount)
  let due = centsOf(order.amount)
  for (const purse of purses) {
    const part = Math.min(due, Math.max(0, centsOf(balance(account, purse))))
    if (part) move(account, purse, -part / 100, title, order.code)
    due -= part
  }
  order.by = undefined
  markPaid(order)
}

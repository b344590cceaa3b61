import { decision, timeText } from '../server/clock'
import { refuse } from '../server/operations'
import { state } from '../server/state'
import type { Order } from '../world/orders'
import { accounts } from '../world/people'
import { ledger, move } from '../world/wallet'

export interface Refund {
  id: string
  account: string
  /** The code of the paid order. */
  order: string
  reason: string
  /** Yuan. */
  amount: number
  status: 'WAIT_ACCEPT' | 'WAIT_RATIFY' | 'APPROVE' | 'REFUNDED' | 'REFUND_FAIL' | 'CANCELED' | 'DENY'
  denyReason: string
  cretime: string
}

/** The newest first. */
export const refunds = state<Refund[]>('messageRefunds', () => [])

const refundsOf = (code: string) => refunds.filter(({ order }) => order === code)
export const lastRefund = ({ code }: Order) => refundsOf(code)[0]

/** How often a family may still ask for the money of an order. */
export const triesLeft = (code: string) => Math.max(0, 3 - refundsOf(code).length)

export function askForRefund(order: Order, amount: number, reason: string) {
  if (!triesLeft(order.code)) throw refuse('申请退款的次数已用完')
  const refund: Refund = {
    id: `refund-${refunds.length + 1}`,
    account: order.account,
    order: order.code,
    reason,
    amount,
    status: 'WAIT_ACCEPT',
    denyReason: '',
    cretime: timeText(),
  }
  refunds.unshift(refund)
  accept(refund)
  return refund
}

const deny = (refund: Refund) => () => {
  Object.assign(refund, { status: 'DENY', denyReason: '家信已进入审核，不符合退款条件' })
}

/** One step after the other, each after a while or at a click; taken back, it stays where it is. */
function step(refund: Refund, what: string, choices: Record<string, () => void>) {
  const { status } = refund
  decision(`退款${refund.amount}元${what}`, 60, choices, () => refund.status === status)
}

function accept(refund: Refund) {
  step(refund, '受理', { 受理: () => ratify(refund), 拒绝: deny(refund) })
}

function ratify(refund: Refund) {
  refund.status = 'WAIT_RATIFY'
  step(refund, '审批', { 通过: () => transfer(refund), 拒绝: deny(refund) })
}

function transfer(refund: Refund) {
  refund.status = 'APPROVE'
  step(refund, '到账', {
    到账: () => payBack(refund),
    失败: () => {
      refund.status = 'REFUND_FAIL'
    },
  })
}

/** What came from the wallet returns to the same purses; the rest is the payment app's. */
function payBack(refund: Refund) {
  refund.status = 'REFUNDED'
  const account = accounts.find(({ id }) => id === refund.account)!
  let left = Math.round(refund.amount * 100)
  for (const { purse, cents } of ledger.filter(({ about }) => about === refund.order)) {
    const part = Math.min(left, -cents)
    if (part > 0) move(account, purse, part / 100, '家信退款', refund.id)
    left -= part
  }
}

export function withdrawRefund(refund: Refund) {
  if (['REFUNDED', 'CANCELED', 'DENY'].includes(refund.status)) throw refuse('该退款申请已结束，不能撤销')
  refund.status = 'CANCELED'
}

/*
 * Refunds money from the deposit and works out which payment it goes back to. The ledger does not
 * say which payment a call has used, so paymentsOf replays the refunds and calls over the payments
 * at each request. A refund moves its money to the refunding purse first; from there the decisions
 * of the panel either let it leave or bring it back. The status of a refund therefore has to
 * change together with the purses.
 */
import { decision, timeText } from '../../server/clock'
import { needs, ok, okByCode, operations, page, refuse } from '../../server/operations'
import { state } from '../../server/state'
import { callsOf } from '../../world/calls'
import { writeMessage } from '../../world/messages'
import type { Account } from '../../world/people'
import { amountOf, centsOf, type Entry, entriesOf, move, shift } from '../../world/wallet'
import { deposits } from '../depositPayment'

interface Refund {
  id: string
  account: string
  title: string
  practicalMoney: number
  cretime: string
  /**
   * WAIT_ACCEPT leads to APPROVE, DENY or CANCELED, and APPROVE leads to REFUNDED or REFUND_FAIL.
   */
  status: 'WAIT_ACCEPT' | 'APPROVE' | 'REFUNDED' | 'DENY' | 'CANCELED' | 'REFUND_FAIL'
  refundCode: string
  message: string
  /** The payments that it goes back to. */
  refundDetails: { orderId: string; refundAmount: number }[]
}

/** The newest first. */
const refunds = state<Refund[]>('depositRefunds', () => [])
const refundsOf = ({ id }: Account) => refunds.filter(({ account }) => account === id)

/** What has gone back to one payment, or is on its way there. */
export const refundedOf = (account: Account, orderId: string) =>
  refundsOf(account)
    .filter(({ status }) => ['WAIT_ACCEPT', 'APPROVE', 'REFUNDED'].includes(status))
    .flatMap(({ status, refundDetails }) =>
      refundDetails
        .filter((one) => one.orderId === orderId)
        .map(({ refundAmount }) => ({ status, cents: centsOf(refundAmount) })),
    )

/** Takes so many cents from the payments, in their order, and tells how much came from which. */
function draw<Payment extends { left: number }>(payments: Payment[], cents: number) {
  // The payments are changed in place. With 1000 and 2000 cents left, drawing 1200 takes 1000 and
  // 200; payments that give nothing are left out of the result.
  return payments.flatMap((payment) => {
    const part = Math.min(payment.left, cents)
    payment.left -= part
    cents -= part
    return part ? [{ payment, part }] : []
  })
}

/** The payments into the deposit, the oldest first, each with the calls that it has paid and the cents that are left. */
export function paymentsOf(account: Account) {
  // The filter makes a new array, so reversing it below does not disturb the stored order.
  const paid = deposits.of(account).filter((order) => order.state === 'paid')
  const payments = paid.reverse().map(({ code, amount }) => ({
    code,
    left: refundedOf(account, code).reduce((left, { cents }) => left - cents, centsOf(amount)),
    expenses: [] as Entry[],
  }))
  // The deposit purse also has entries for payments and refunds; those about a call are told by
  // its id.
  const isCall = ({ about }: Entry) => callsOf(account).some(({ id }) => id === about)
  for (const call of entriesOf(account, 'deposit').filter(isCall).reverse()) {
    // Calls are negative entries, hence the minus. A call that spans two payments is split, and
    // each gets an entry with its own part.
    for (const { payment, part } of draw(payments, -call.cents))
      payment.expenses.unshift({ ...call, cents: -part })
  }
  return payments
}

/** Takes the money at once. It arrives after three minutes, unless the panel ends it otherwise. */
export function applyForRefund(account: Account, amount: number) {
  const id = `refund-${refunds.length + 1}`
  // This comes first: if the purse refuses the amount, it throws before a refund is recorded.
  shift(account, 'deposit', 'refunding', amount, '押金退款', id)
  // The payments are drawn on from the newest back, before this refund joins the list. Were it
  // added earlier, paymentsOf would already subtract it.
  const own: Refund = {
    id,
    account: account.id,
    title: '押金退款',
    practicalMoney: amount,
    cretime: timeText(),
    status: 'WAIT_ACCEPT',
    refundCode: `TK${timeText().replace(/\D/g, '')}${refunds.length + 1}`,
    message: '',
    refundDetails: draw(paymentsOf(account).reverse(), centsOf(amount)).map(({ payment, part }) => ({
      orderId: payment.code,
      refundAmount: part / 100,
    })),
  }
  refunds.unshift(own)

  // The new status is one that refundedOf leaves out, so the payments get their cents back along
  // with the purse.
  const bringBack = (status: Refund['status'], message: string) => () => {
    Object.assign(own, { status, message })
    shift(account, 'refunding', 'deposit', amount, '押金退款退回', id)
    writeMessage(account.id, '押金退款未完成', `您申请的${amount}元押金退款未完成。\n${message}`)
  }
  function arrive() {
    own.status = 'REFUNDED'
    // The money leaves the wallet here, so it is a move out of one purse and not a shift between
    // two.
    move(account, 'refunding', -amount, '押金退款到账', id)
    writeMessage(account.id, '押金退款已到账', `${amount}元押金已退回您的支付账户。`)
  }
  const title = `${account.name}退押金${amount}元`
  // The two waits, 2 and then 1, make up the three minutes. The second decision is created on
  // approval, so a refund cannot arrive before it.
  decision(title, 2, {
    通过() {
      own.status = 'APPROVE'
      decision(title, 1, {
        到账: arrive,
        失败: bringBack('REFUND_FAIL', '原支付账户无法入账，押金已退回押金账户'),
      })
    },
    拒绝: bringBack('DENY', '还有通话费用未结算，请稍后再申请'),
    取消: bringBack('CANCELED', '已按您的要求取消'),
  })
}

export default operations({
  depositApplyRefund: needs('predictMoney', ({ caller, data }) => {
    applyForRefund(caller, amountOf(data.predictMoney))
    return ok('')
  }),

  depositRefundRecordList: needs('page.pageNo page.pageSize', ({ caller, data }) =>
    okByCode(page(refundsOf(caller), data.page)),
  ),

  depositRefundRecordDetail: needs('id', ({ caller, data }) => {
    // Looks among the caller's own refunds, so an id of another family is answered as not found.
    const refund = refundsOf(caller).find(({ id }) => id === data.id)
    return refund ? okByCode(refund) : refuse('未查询到该退款记录')
  }),
})

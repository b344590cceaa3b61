/*
 * Lists deposit refunds, sends applications for them and puts their states into words.
 * `useDepositRefund` submits through `refundApplications`, which can look for a sent application
 * in the same list that `refundPage` reads.
 */
import { isSince, sendOnce } from '@/core/sending'
import { askAccepted, askResult, endpointTable } from '@/core/server'
import { askPage } from '@/core/use'

export interface DepositRefund {
  id: string
  title: string
  practicalMoney?: number
  cretime: string
  status: string
  refundCode: string
  message?: string
  refundReason?: string
  /** The orders that it goes back to. */
  refundDetails?: { orderId: string; refundAmount?: number }[] | null
}

export const refundPage = (pageNo: number) =>
  askPage<DepositRefund>(endpointTable.depositRefundRecordList, { page: { pageNo, pageSize: 10 }, data: {} })

export const depositRefund = (id: string) =>
  askResult<DepositRefund | null>(endpointTable.depositRefundRecordDetail, { id })

export const refundApplications = sendOnce<{ predictMoney: number }, true>({
  name: 'sentDepositRefund',
  mayRecur: true,

  async send({ predictMoney }) {
    await askAccepted(endpointTable.depositApplyRefund, { predictMoney })
    return true
  },

  // Recognises an application by its amount and by a creation time since the sending, among the
  // first ten rows alone. `Number` lets an amount written as "15" match 15, while an undefined one
  // becomes NaN and matches nothing.
  find: async (sent) =>
    (await refundPage(1)).rows
      .filter(
        ({ practicalMoney, cretime }) =>
          Number(practicalMoney) === sent.predictMoney && isSince(sent, cretime),
      )
      .map(() => true),
})

export const refundedNote = '退款金额已原路退回支付账户'

const waiting = { text: '退款中', note: '预计7-14个工作日内审批' }
const failed = { text: '退款失败', label: '原因' }
const states: Record<string, { text: string; label?: string; note?: string }> = {
  WAIT_ACCEPT: waiting,
  WAIT_RATIFY: waiting,
  APPROVE: waiting,
  REFUNDED: { text: '退款成功', note: refundedNote },
  REFUND_FAIL: failed,
  DENY: failed,
  CANCELED: { text: '已取消' },
}

/** A refund's state in words, and the line that says more about it. */
export function refundState({ status, message, refundReason }: DepositRefund) {
  // A state's own note wins: WAIT_ACCEPT keeps its fixed one even if a `message` came. DENY has
  // none, so it shows `message`, or `refundReason` when that is empty. An unlisted status gives an
  // empty text.
  const { text = '', label = '备注', note = message || refundReason } = states[status] ?? {}
  return { text, note: { label, value: note } }
}

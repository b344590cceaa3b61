/*
 * Gives the refund form and the refund requests one view of two kinds of paid things, messages and
 * plans. For each kind orderFor makes a PaidOrder from what the opener left, and find then reads
 * the order and turns it into what the form shows. The refundId it carries also serves
 * refundRequests, which compares it with the one noted before sending to tell whether an
 * application has arrived.
 */
import { yuan } from '@/core/format'
import { keptForFamily } from '@/core/store'
import type { Facts } from '@/ui'
import { type PlanOrder, planWord, readPlanOrder, validity } from '../../plans'
import { openMessage, shownKind, titleOf } from '../../service'
import { readMessageOrder } from '../messageOrder'

/** What a refund is asked for. */
export interface PaidOrder {
  id: string
  plan?: PlanOrder
}

/** The same, as the form shows it. */
interface Refundable {
  title: string
  open?: () => unknown
  facts?: Facts
  /** In yuan. */
  amount?: number
  /** Below that amount. */
  note: string
  /** How that amount comes about. */
  rule?: string
  /** Of the last application, which may have been withdrawn or refused. */
  refundId?: string
}

interface Kind {
  messageType: 1 | 3
  /** What its opener has handed over. */
  orderFor(query: { messageId?: string }): PaidOrder | undefined
  find(order?: PaidOrder): Promise<Refundable | undefined>
}

const forStaff = '具体金额需等待审核人员确认'

const message: Kind = {
  messageType: 3,
  orderFor: ({ messageId: id }) => (id ? { id } : undefined),
  async find(order) {
    const found = order && (await readMessageOrder(order.id))
    return (
      found && {
        title: titleOf(found, '发送'),
        open: () => openMessage(found),
        amount: found.payAmount,
        note: `发送${shownKind(found).orderWord}费用，${forStaff}`,
        refundId: found.refundId,
      }
    )
  },
}

const plan: Kind = {
  messageType: 1,
  // A plan does not come through the query: its opener must have put it in the family's store
  // under 'refundData' before this page loads.
  orderFor() {
    const order = keptForFamily<PlanOrder>('refundData').read()
    return order && { id: order.bookId, plan: order }
  },
  // Unlike the message's find, this one answers even when no order was found: title and labels
  // stand, while the values, amount and refundId are undefined.
  async find(order) {
    const found = order?.plan && (await readPlanOrder(order.plan))
    const word = planWord(found ?? { chargeMode: '' })
    return {
      title: `${found?.syouName ?? ''}单位${word}服务`,
      facts: [
        { label: '服务时长', value: found && `${found.chargeMonth}个月` },
        { label: '有效期', value: found && validity(found) },
        { label: '剩余可用次数', value: found?.restTimes },
        { label: `一个月${word}服务的价格`, value: found && yuan(found.amount) },
      ],
      amount: found?.amount,
      note: forStaff,
      rule: '退款金额=包月费用 - （已发送中通过审核的家书或视频数量 x 包月费用÷包月条数)',
      refundId: found?.refundId,
    }
  },
}

export const refundables = { message, plan }
export type RefundableName = keyof typeof refundables

import { sendOnce } from '@/core/sending'
import { askAccepted, endpointTable } from '@/core/server'
import { type PaidOrder, type RefundableName, refundables } from './refundable'

interface RefundWish {
  of: RefundableName
  order: PaidOrder
  refundReason: string
}

const lastRefund = async ({ of, order }: RefundWish) => (await refundables[of].find(order))?.refundId ?? ''

/** An order names its last refund, so an unanswered application is there once that is another one. */
export const refundRequests = sendOnce<RefundWish, string, { earlier: string }>({
  name: 'messageRefund',
  noteBefore: async (wish) => ({ earlier: await lastRefund(wish) }),

  async send({ of, order, refundReason }) {
    const { messageType } = refundables[of]
    const wish = { type: 'MESSAGE_REFUND', orderId: order.id, messageType, refundReason }
    await askAccepted(endpointTable.refundRecordApply, wish)
    // Its number stands in the order.
    return ''
  },

  async find(sent) {
    const refundId = await lastRefund(sent)
    return refundId && refundId !== sent.earlier ? [refundId] : []
  },

  idOf: (refundId) => refundId || undefined,
})

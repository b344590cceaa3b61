/*
 * Turns the actions that actionsFor allows into buttons for an order's own page. Cancelling and
 * deleting go through useOrderChanges, which asks first and reports an outcome, and leaveAfter
 * then decides where people end up. The other buttons open a payment or a refund page.
 */
import type { Ref } from 'vue'
import { goBack, openPage, useGoOn } from '@/core/pages'
import type { ResultButton } from '@/ui'
import { openPayment } from '../../service'
import type { MessageOrder } from '../messageOrder'
import { useOrderChanges } from '../useOrderChanges'
import { actionsFor, type OrderAction } from './actions'

const refunds = 'pages/familyMessage/remarks/components/unit-master/Refunds'

interface OrderButton {
  text: string
  isMain?: boolean
  tap(order: MessageOrder): unknown
}

export function useOrderButtons(refundStatus: Readonly<Ref<string>>, readAgain: () => unknown) {
  const { cancel, remove } = useOrderChanges((word) => ({ msg: `确定要${word}订单吗？` }), {
    cancel: () => ({ payStatus: '7' }),
    remove: ({ payStatus }) => ({ deleted: 'Y', payStatus }),
  })
  const goOn = useGoOn()

  // 'done' leaves the page and any other outcome reads the order again. Undefined, after a "no" or
  // an unclear answer, changes nothing.
  async function leaveAfter(change: ReturnType<typeof cancel>) {
    const outcome = await change
    if (outcome) await goOn(outcome === 'done' ? goBack : readAgain)
  }

  const buttons: Record<OrderAction, OrderButton> = {
    cancel: { text: '取消订单', tap: (order) => leaveAfter(cancel(order)) },
    pay: { text: '立即支付', isMain: true, tap: openPayment },
    applyForRefund: {
      text: '申请退款',
      tap: ({ messageId }) => openPage(`${refunds}/refunds-apply`, { messageId }),
    },
    delete: { text: '删除订单', tap: (order) => leaveAfter(remove(order)) },
    showRefund: {
      text: '查看退款',
      tap: ({ refundId, messageId }) => openPage(`${refunds}/refunds-detail`, { refundId, messageId }),
    },
  }

  // The refund's status is read at each call, not once at setup, because it arrives after the
  // order and can add buttons.
  return (order?: MessageOrder): ResultButton[] =>
    order
      ? actionsFor(order, refundStatus.value).map((action) => {
          const { text, isMain, tap } = buttons[action]
          return { text, isSoft: !isMain, tap: () => tap(order) }
        })
      : []
}

import type { Ref } from 'vue'
import { goBack, openPage, useGoOn } from '@/core/pages'
import type { ResultButton } from '@/ui'
import { isUnpaid, openPayment } from '../../service'
import { can, type MessageOrder } from '../messageOrder'
import { useOrderChanges } from '../useOrderChanges'

/** What can be done about an order and its refund, as both stand. */
export function useOrderButtons(refundState: Readonly<Ref<string>>, readAgain: () => unknown) {
  const { cancel, remove } = useOrderChanges((word) => ({ msg: `确定要${word}订单吗？` }))
  const goOn = useGoOn()

  async function leaveAfter(change: ReturnType<typeof cancel>) {
    const outcome = await change
    if (outcome) await goOn(outcome === 'done' ? goBack : readAgain)
  }
  const apply = ({ messageId }: MessageOrder) =>
    openPage('pages/familyMessage/remarks/components/unit-master/Refunds/refunds-apply', { messageId })
  const openRefund = ({ messageId, refundId }: MessageOrder) =>
    openPage('pages/familyMessage/remarks/components/unit-master/Refunds/refunds-detail', {
      refundId,
      messageId,
    })

  return (order?: MessageOrder) => {
    if (!order) return undefined
    const { payStatus, type, checkStatus, isRefund } = order
    const isOnItsWay = payStatus === '1' && type === '1' && checkStatus !== '2'
    const hasRefund =
      ['4', '5', '6'].includes(payStatus) ||
      (isOnItsWay && refundState.value === 'DENY') ||
      (payStatus === '7' && refundState.value === 'WAIT_ACCEPT')
    const buttons: (ResultButton | false)[] = [
      isUnpaid(order) &&
        can('cancel', order) && { text: '取消订单', isSoft: true, tap: () => leaveAfter(cancel(order)) },
      isUnpaid(order) && { text: '立即支付', tap: () => openPayment(order) },
      isOnItsWay && isRefund === 'Y' && { text: '申请退款', isSoft: true, tap: () => apply(order) },
      payStatus === '7' && { text: '删除订单', isSoft: true, tap: () => leaveAfter(remove(order)) },
      hasRefund && { text: '查看退款', isSoft: true, tap: () => openRefund(order) },
    ]
    return buttons.filter((button): button is ResultButton => Boolean(button))
  }
}

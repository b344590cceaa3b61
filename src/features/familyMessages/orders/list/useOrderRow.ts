/*
 * Builds the buttons of one row in the list of orders and brings the list up to date after a
 * change. It needs the very list and choose that the page shows, or the wrong list would be
 * renewed.
 */
import type { RowActions } from '@/ui'
import { openPayment, rewriteMessage } from '../../service'
import { can, type MessageOrder } from '../messageOrder'
import { useOrderChanges } from '../useOrderChanges'
import type { useMessageOrders } from './useMessageOrders'

/** The buttons of an order in its list, which then shows what has come of them. */
export function useOrderRow({ list, choose }: ReturnType<typeof useMessageOrders>) {
  const { cancel, remove } = useOrderChanges(
    (word) => ({ title: `确认${word}`, msg: `是否确认${word}订单？` }),
    { cancel: () => ({ payStatus: 7 }), remove: () => ({ deleted: 'Y' }) },
  )

  // The 'closed' filter asks for 7 and 5, so an order cancelled with payStatus 7 turns up there.
  // Without an outcome the list stays as it is.
  async function cancelAndShow(order: MessageOrder) {
    const outcome = await cancel(order)
    if (outcome === 'done') await choose('closed')
    else if (outcome) await list.renew()
  }

  async function removeAndShow(order: MessageOrder) {
    if (await remove(order)) await list.renew()
  }

  return (order: MessageOrder): RowActions => [
    can('cancel', order) && { text: '取消订单', tap: () => cancelAndShow(order) },
    can('rewrite', order) && { text: '修改内容', tap: () => rewriteMessage(order) },
    can('pay', order) && { text: '去支付', isMain: true, tap: () => openPayment(order) },
    can('delete', order) && { text: '删除订单', tap: () => removeAndShow(order) },
  ]
}

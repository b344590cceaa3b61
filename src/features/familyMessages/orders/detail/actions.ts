import { isUnpaid } from '../../service'
import { can, type MessageOrder } from '../messageOrder'

export type OrderAction = 'cancel' | 'pay' | 'applyForRefund' | 'delete' | 'showRefund'

/** What can be done about an order and its refund, as both stand; the refund is read later. */
export function actionsFor(order: MessageOrder, refundStatus = ''): OrderAction[] {
  const { payStatus, type, checkStatus, isRefund } = order
  const isOnItsWay = payStatus === '1' && type === '1' && checkStatus !== '2'
  const hasRefund =
    ['4', '5', '6'].includes(payStatus) ||
    (isOnItsWay && refundStatus === 'DENY') ||
    (payStatus === '7' && refundStatus === 'WAIT_ACCEPT')
  const actions = [
    isUnpaid(order) && can('cancel', order) && 'cancel',
    isUnpaid(order) && 'pay',
    isOnItsWay && isRefund === 'Y' && 'applyForRefund',
    payStatus === '7' && 'delete',
    hasRefund && 'showRefund',
  ] as const
  return actions.filter((action) => action !== false)
}

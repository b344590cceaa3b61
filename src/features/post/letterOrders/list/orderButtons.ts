/*
 * Decides from an order's type and state which buttons its row in the list gets, and where they
 * lead. Changing, cancelling and deleting are handed in as actions; the others open a page.
 */
import { openPage } from '@/core/pages'
import type { RowActions } from '@/ui'
import { awaitsPayment, detailPage, type PostOrder } from '../postOrder'
import { openTracking } from '../tracking/openTracking'
import type { OrderActions } from './useOrderActions'

/**
 * Goods can't be changed. A paid order still can while `printStatus` is 0 or missing.
 */
const canChange = ({ orderType, orderStatus, printStatus }: PostOrder) =>
  orderType !== 3 && (orderStatus === 1 || (orderStatus === 2 && !printStatus))

export const openOrder = (order: PostOrder) => {
  const { id, orderStatus, orderType } = order
  return openPage(detailPage(order), { id, orderStatus, orderType })
}

const readRefund = ({ id, orderWay }: PostOrder) =>
  openPage(orderWay === 'WX_ALI' ? 'pages/e_mailbox/orderRefund_wx_ali' : 'pages/e_mailbox/orderRefund', {
    orderId: id,
  })

/** What can be done with an order as it stands. */
export function buttonsFor(order: PostOrder, { change, offerReasons, remove }: OrderActions): RowActions {
  // Entries that don't apply are `false`. With `orderStatus` and `payStatus` both 1, a letter gets
  // change, cancel and pay; with `orderStatus` 3 it gets delete and tracking.
  const { orderStatus } = order
  return [
    canChange(order) && { text: '修改', tap: () => change(order) },
    awaitsPayment(order) && { text: '取消订单', tap: () => offerReasons(order) },
    [0, 3, 4].includes(orderStatus) && { text: '删除订单', tap: () => remove(order) },
    orderStatus === 4 && { text: '查看退款', isMain: true, tap: () => readRefund(order) },
    awaitsPayment(order) && { text: '付款', isMain: true, tap: () => openOrder(order) },
    orderStatus === 3 && { text: '查看物流', isMain: true, tap: () => openTracking(order) },
  ]
}

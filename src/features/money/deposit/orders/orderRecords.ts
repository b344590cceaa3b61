import { askResult, endpointTable } from '@/core/server'
import { askPage } from '@/core/use'
import { payNames } from '@/features/money/payment'
import type { Bill } from '@/features/money/wallet'
import type { Facts } from '@/ui'
import { withRefund } from '../amounts'
import { refundedNote } from '../refunds/refunds'

/** One payment into the deposit. Amounts are shown as they come. */
export interface DepositOrder {
  id: string
  orderCode: string
  orderStatus: number
  payMode?: number
  payCost?: number
  /** When it was placed, and when paid. */
  payTime?: string
  paySucTime?: string
  refundMoney?: number
  refundStatus?: string
  /** Of the booking that holds it. */
  appointId?: string
  perinfoname?: string
  appointDate?: string
  checkStatus?: string
}

export const depositOrderPage = (pageNo: number, data = {}) =>
  askPage<DepositOrder>(endpointTable.videoDepositOrderList, { page: { pageNo, pageSize: 10 }, data })

export const depositOrder = (id: string) =>
  askResult<DepositOrder | null>(endpointTable.videoDepositOrderListDtl, { id })

/** What was paid out of an order, as far as its first twenty bills tell. */
export async function expensesOf(id: string) {
  const wish = { data: { id }, page: { pageNo: 1, pageSize: 20 } }
  const { rows } = await askPage<Bill>(endpointTable.expenseDetails, wish)
  return rows.filter(({ billType }) => billType === '1')
}

/** By `orderStatus`: in the list, and in the detail where that differs. */
const states = [
  ['待支付'],
  ['支付成功'],
  ['已取消'],
  ['已过期'],
  ['退款成功', '已退款'],
  ['退款中'],
  ['支付失败'],
  ['支付中'],
  ['交易成功', '已完成(交易成功)'],
  ['交易关闭', '已退款(交易关闭)'],
]

export const hasRefund = ({ orderStatus }: DepositOrder) => [4, 5].includes(Number(orderStatus))
export const isRefunded = ({ refundStatus }: DepositOrder) => refundStatus === 'REFUNDED'

export function listedState(order: DepositOrder) {
  const state = states[order.orderStatus]?.[0] ?? ''
  return hasRefund(order) ? withRefund(state, order.refundMoney) : state
}

export function orderFacts(order: DepositOrder): Facts {
  const [inList, inDetail = inList] = states[order.orderStatus] ?? []
  return [
    { label: '支付方式', value: payNames[order.payMode ?? 0] },
    { label: '创建时间', value: order.payTime },
    order.paySucTime && { label: '支付时间', value: order.paySucTime },
    { label: '订单号', value: order.orderCode },
    { label: '状态', value: inDetail },
    isRefunded(order) && { label: '备注', value: refundedNote },
  ]
}

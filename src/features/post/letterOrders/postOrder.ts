import { askResult, endpointTable, type Page, rowsOf } from '@/core/server'
import { store } from '@/core/store'
import { isAwaited } from '@/features/money/payment'
import type { NamedState } from '@/ui'
import { withNumbers } from './numbers'

/** A letter, a postcard or a purchase, as the list of orders has it. Amounts are in yuan. */
export interface PostOrder {
  id: string
  /** 1 a letter, 2 a postcard, 3 goods. */
  orderType: 1 | 2 | 3
  /** 0 cancelled, 1 not paid, 2 paid, 3 sent, 4 refunded. */
  orderStatus: number
  /** Of a paid order: 0 being made, 1 waiting to be sent. */
  printStatus?: number
  /** 1 not paid, 2 being settled, 3 paid. */
  payStatus: number
  /** The postal method. */
  sendType?: string
  /** Tracking numbers, parted by commas. */
  postcode?: string
  criminalName?: string
  createTime?: string
  emailContent?: string
  consumeAccount?: number
  cashGift?: number | string
  orderWay?: string
  grade?: unknown
  photoList?: string[] | null
  amount?: number
}

export type OrderKey = Pick<PostOrder, 'id' | 'orderType'>

/** As a page's query names it. */
export const orderTypeOf = (text?: string) => ([2, 3] as const).find((type) => type === Number(text)) ?? 1

/** Where it is shown whole. */
export const detailPage = ({ orderType }: OrderKey) =>
  orderType === 2 ? 'pages/postcard/postcard_detail/postcard_detail' : 'pages/e_mailbox/mail_detail'

/** By this the list of orders leads back to where such things are made; for goods to the shop, which lies below it. */
export const listSource = ({ orderType = 1 }: Partial<OrderKey>) =>
  ({ 1: 'mail', 2: 'postcard', 3: 'my' })[orderType]

export const awaitsPayment = ({ orderStatus, payStatus }: PostOrder) => orderStatus === 1 && payStatus === 1

/** Where nothing was due, perhaps only `orderStatus` tells. */
export const isPaid = ({ orderStatus, payStatus }: PostOrder) =>
  payStatus === 3 || (payStatus !== 2 && orderStatus > 1)

const states: Record<number, NamedState> = {
  0: { text: '已取消', tone: 'text-faint' },
  1: { text: '待付款', tone: 'red' },
  2: { text: '已付款(制作中)', tone: 'blue' },
  3: { text: '已发件', tone: 'blue' },
  4: { text: '已退款', tone: 'text-faint' },
}

export function stateOf(order: PostOrder): NamedState | undefined {
  if (order.orderStatus === 1 && order.payStatus === 2) return { text: '支付中', tone: 'blue' }
  if (order.orderStatus === 2 && order.printStatus === 1) return { text: '待发件', tone: 'blue' }
  return states[order.orderStatus]
}

/** What its amount is: only an order that can be paid asks for money. */
export function amountLabel(order: PostOrder) {
  if (awaitsPayment(order)) return '需付款'
  return isPaid(order) ? '实付款' : '订单金额'
}

export async function readOrder<Order extends PostOrder>({ id, orderType }: OrderKey) {
  const order = await askResult<Order | null>(endpointTable.maildetail2, { id, orderType })
  if (!order) return order
  const known = withNumbers(order)
  return awaitsPayment(known) && isAwaited(id) ? { ...known, payStatus: 2 } : known
}

/** One page of the family's orders; `count` is the number of all that the filter leaves. */
export async function findOrders(
  filter: { orderStatus?: string; emailContent?: string },
  page: { pageNo?: number; pageSize: number },
) {
  const data = { userId: store.familyinfo.id, ...filter, orderSource: 1 }
  const result = await askResult<Partial<Page<PostOrder>> | null>(endpointTable.mail_record_list2, {
    data,
    page,
  })
  return { rows: rowsOf(result?.data).map(withNumbers), count: result?.count ?? 0 }
}

import { api, askResult, askServer, endpointTable, unrefused } from '@/core/server'
import {
  type OrderStanding,
  orderKind,
  type PayData,
  type PayMethod,
  payCodes,
} from '@/features/money/payment'
import { endpoints } from './endpoints'
import type { OrderKey } from './postOrder'

/** In the reply of a payment: no payment app is needed any more. */
const isDone = 201

/** Pays an order of the letter service; the answer is for the payment app, if it takes one. */
export async function payPostOrder(
  orderType: OrderKey['orderType'],
  orderId: string,
  method: PayMethod,
): Promise<PayData | undefined> {
  const wish = { orderId, payMode: payCodes[method] }
  const { code, result } =
    orderType === 3
      ? await api.shop.payShopOrder(wish)
      : unrefused(await askServer<{ payData: PayData } | null>(endpoints.payLetterOrder, wish))
  if (code === isDone) return undefined
  if (!result?.payData) throw { errMsg: 'neither paid nor to be paid' }
  return result.payData
}

const standings: Record<number, OrderStanding['is']> = { 2: 'settling', 3: 'paid' }

/** Whether it is paid. */
export async function standingOf(orderType: OrderKey['orderType'], id: string): Promise<OrderStanding> {
  const result =
    orderType === 3
      ? (await api.shop.payShopOrderDetails(id)).result
      : await askResult<{ payStatus: number } | null>(
          `${endpointTable.tolook_mail_staus}/${encodeURIComponent(id)}`,
        )
  return { is: standings[Number(result?.payStatus)] ?? 'unpaid' }
}

/**
 * Pays an order that was made earlier and stands in the list of orders, with `usePayment(placedOrders, …)` and
 * `pay({ id, orderType }, method)`. The server is its memory: a page that shows it reads anew how it stands.
 */
export const placedOrders = orderKind<OrderKey>({
  name: 'placedPostOrder',
  endsWithPage: true,
  place: async ({ id }) => ({ code: id }),
  pay: (id, method, { orderType }) => payPostOrder(orderType, id, method),
  standing: (id, wish) => standingOf(wish?.orderType ?? 1, id),
})

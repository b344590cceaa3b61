/*
 * Describes a call's bill to the shared payment code: how to place its payment, when two wishes
 * are alike, and how the payment stands. The call's id doubles as the order's code, so what
 * `place` returns is what `standing` looks the bill up by.
 */
import { askResult, messageOf } from '@/core/server'
import {
  isClosedOrder,
  type OrderStanding,
  orderKind,
  type PayData,
  payCodes,
} from '@/features/money/payment'
import { fetchBill } from './bills'
import { endpoints } from './endpoints'

export interface BillWish {
  /** The call's. */
  id: string
  price: number
  orderType?: 'audioAndVideo'
}

const standings: Record<number, OrderStanding['is']> = { 0: 'unpaid', 1: 'paid', 6: 'unpaid', 7: 'settling' }

/** The payment of a call's bill, which is known by the call. */
export const billOrders = orderKind<BillWish>({
  name: 'callBill',
  reopens: true,
  paysBeside: true,
  // Only some pages name the `orderType`.
  isAlike: (one, other) => one.id === other.id && one.price === other.price,

  async place({ id, orderType }, method) {
    const wish = { callRecordsId: id, consumeMode: String(payCodes[method]), orderType }
    return {
      code: id,
      payData: await askResult<PayData | undefined>(endpoints.payCallOrder, wish),
    }
  },

  async standing(id) {
    try {
      // A bill that is not found gets -1, which like 3 is missing from `standings`, and so counts
      // as closed.
      const { payStatus = -1, paySucTime } = (await fetchBill(id)) ?? {}
      return { is: standings[payStatus] ?? 'closed', paidAt: paySucTime }
    } catch (failure) {
      // Other failures are thrown on, so that a lost connection is not taken for a closed order.
      if (isClosedOrder(failure)) return { is: 'closed', reason: messageOf(failure, '') }
      throw failure
    }
  },
})

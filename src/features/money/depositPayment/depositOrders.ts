import { askResult, endpointTable } from '@/core/server'
import {
  isClosedOrder,
  type OrderStanding,
  orderKind,
  type PayData,
  payCodes,
} from '@/features/money/payment'
import { endpoints } from './endpoints'

/** The deposit of one booking, or an amount that is missing for any number of them. */
export type DepositWish =
  { id: string; price: number | string } | { amount: number | string; appointIdList: readonly string[] }

export const priceOf = (wish: DepositWish) => Number('id' in wish ? wish.price : wish.amount)

function request(wish: DepositWish): [endpoint: string, data: object] {
  if ('id' in wish) return [endpoints.payOrder, { appointId: wish.id }]
  return [endpoints.payRecharge, { ...wish, type: wish.appointIdList.length ? '1' : '2' }]
}

const standings: Record<number, OrderStanding['is']> = { 1: 'paid', 7: 'settling' }

/** One kind for both, since they fill the same account: neither is ordered while the other is unclear. */
export const depositOrders = orderKind<DepositWish>({
  name: 'deposit',

  async place(wish, method) {
    const [endpoint, data] = request(wish)
    const { orderCode: code, payData } = await askResult<{ orderCode: string; payData?: PayData }>(endpoint, {
      ...data,
      payMode: String(payCodes[method]),
    })
    return { code, payData }
  },

  async standing(orderCode) {
    try {
      const result = await askResult<{ payStatus: number; paySucTime?: string } | null>(
        endpointTable.billDetail_Deposit,
        { orderCode },
      )
      return result
        ? { is: standings[result.payStatus] ?? 'unpaid', paidAt: result.paySucTime }
        : { is: 'closed' }
    } catch (failure) {
      if (isClosedOrder(failure)) return { is: 'closed' }
      throw failure
    }
  },
})

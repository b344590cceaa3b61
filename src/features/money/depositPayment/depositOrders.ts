import { type AppointmentRecord, api, askAccepted, askResult, endpointTable } from '@/core/server'
import { pause } from '@/core/use'
import {
  isClosedOrder,
  isSame,
  isUnpaidOrder,
  type OrderStanding,
  orderKind,
  type PayData,
  payCodes,
  payNames,
} from '@/features/money/payment'
import { notPayableText } from '@/features/money/wallet'
import { endpoints } from './endpoints'

/** The deposit of one booking, or an amount that is missing for any number of them. */
export type DepositWish =
  { id: string; price: number | string } | { amount: number | string; appointIdList: readonly string[] }

export const priceOf = (wish: DepositWish) => Number('id' in wish ? wish.price : wish.amount)
const idsOf = (wish: DepositWish) => ('id' in wish ? [wish.id] : wish.appointIdList)

function request(wish: DepositWish): [endpoint: string, data: object] {
  if ('id' in wish) return [endpoints.payOrder, { appointId: wish.id }]
  return [endpoints.payRecharge, { ...wish, type: wish.appointIdList.length ? '1' : '2' }]
}

/** By `payStatus`. What was given back can be paid no more than what was cancelled. */
const standings: Record<number, OrderStanding['is']> = {
  1: 'paid',
  2: 'closed',
  3: 'closed',
  4: 'closed',
  5: 'closed',
  7: 'settling',
  8: 'paid',
  9: 'closed',
}

/** The payment is not kept waiting for longer. */
const patience = 5000

/** Those that the server tells of in time. */
async function bookingsOf(wish: DepositWish) {
  const find = async (id: string) => (await api.videomeeting.get_record_detail({ id })).result ?? []
  const looks = idsOf(wish).map((id) =>
    Promise.race([find(id).catch(() => []), pause(patience).then(() => [])]),
  )
  return (await Promise.all(looks)).flat()
}

const hasLapsed = ({ status }: AppointmentRecord) => !['W', 'Y'].includes(status)

/** A booking that has lapsed before its deposit came leaves the money in the family's account. */
async function missedBookings(wish: DepositWish): Promise<OrderStanding['tooLate']> {
  const missed = (await bookingsOf(wish)).filter(hasLapsed)
  if (!missed.length) return undefined
  return {
    title: `押金已支付，但${missed.map(({ perinfoname }) => perinfoname).join('、')}的预约已取消`,
    text: '钱没有丢，在您的押金账户里。您可以重新预约，也可以申请退款。',
  }
}

/** One kind for both, since they fill the same account: nobody pays one unasked while the other has no result. */
export const depositOrders = orderKind<DepositWish>({
  name: 'deposit',
  reopens: true,
  besideText: ({ wish, method }) =>
    `上一笔${payNames[payCodes[method]]}付款（￥${priceOf(wish).toFixed(2)}）还没有结果。如果已经付过，请不要重复支付。还要继续支付吗？`,
  isAlike: (one, other) => isSame(idsOf(one), idsOf(other)) && priceOf(one) === priceOf(other),

  async endedText(wish) {
    const bookings = await bookingsOf(wish)
    const over = bookings.filter((one) => hasLapsed(one) || one.depositPayStatus === 'Y')
    if (!over.length) return undefined
    return over.length < idsOf(wish).length ? '要付的押金变了，请核对后重新支付' : notPayableText(over[0])
  },

  async place(wish, method) {
    const [endpoint, data] = request(wish)
    const { orderCode: code, payData } = await askResult<{ orderCode: string; payData?: PayData }>(endpoint, {
      ...data,
      payMode: String(payCodes[method]),
    })
    return { code, payData }
  },

  async standing(orderCode, wish) {
    try {
      const result = await askAccepted<{ payStatus: number; paySucTime?: string } | null>(
        endpointTable.billDetail_Deposit,
        { orderCode },
      )
      if (!result) return { is: 'closed' }
      const is = standings[result.payStatus] ?? 'unpaid'
      return {
        is,
        paidAt: result.paySucTime,
        tooLate: is === 'paid' && wish ? await missedBookings(wish) : undefined,
      }
    } catch (failure) {
      if (isClosedOrder(failure)) return { is: 'closed' }
      if (isUnpaidOrder(failure)) return { is: 'unpaid' }
      throw failure
    }
  },
})

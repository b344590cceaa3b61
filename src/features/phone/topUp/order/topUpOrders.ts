import { accepted, askServer, olderTable } from '@/core/server'
import { orderKind, type PayData, topUpPayCodes } from '@/features/money/payment'
import { walletBalances } from '@/features/money/wallet'

type Amount = number | string

interface Credits {
  videoAmount?: Amount
  voiceAmount?: Amount
  letterAmount?: Amount
}

/** An amount, which the server prices by its `parId` if it has one; or a pushed offer. */
export type TopUpWish = Credits &
  ({ amount: Amount; discountAmount: Amount; parId?: string } | { valueId: string })

const totalBalance = async () => (await walletBalances()).balance

/** The server tells nothing of such an order. So it goes by the balance before it, and is paid once there is more. */
export const topUpOrders = orderKind<TopUpWish>({
  name: 'topUp',
  endsWithPage: true,

  async place(wish, method) {
    const code = String(await totalBalance())
    const recharge = { ...wish, rechargeType: String(topUpPayCodes[method]) }
    const reply = await ('valueId' in wish
      ? askServer<{ payData?: PayData }>(olderTable.pushRechargeSave, recharge)
      : askServer<{ payData?: PayData }>(olderTable.rechargeSave, { ...recharge, type: wish.parId ? 1 : 2 }))
    return { code, payData: accepted(reply).result.payData }
  },

  standing: async (before) => ({ is: (await totalBalance()) > Number(before) ? 'paid' : 'unpaid' }),
})

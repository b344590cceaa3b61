import { askServer, olderTable, serverNow, unrefused } from '@/core/server'
import { orderKind, type PayData, topUpPayCodes } from '@/features/money/payment'
import { walletBalances } from '@/features/money/wallet'

type Amount = number | string

interface Credits {
  videoAmount?: Amount
  voiceAmount?: Amount
  letterAmount?: Amount
}

/** An amount, which the server prices by its `parId` if it has one; or a pushed offer. */
export type TopUpWish = Credits & {
  /** What people pay, in yuan. */
  price: number
} & ({ amount: Amount; discountAmount: Amount; parId?: string } | { valueId: string })

const totalBalance = async () => (await walletBalances()).balance

/** So long after a top-up a higher balance may come from it. */
const longestWay = 30 * 60_000

/**
 * The server tells nothing of such an order. So it goes by the balance before it, and is paid once there is more; until
 * then nobody knows whether the money is late.
 */
export const topUpOrders = orderKind<TopUpWish>({
  name: 'topUp',
  // People may be back at a letter that waits for the money.
  paidText: '充值成功',

  async place({ price, ...wish }, method) {
    const code = String(await totalBalance())
    const recharge = { ...wish, rechargeType: String(topUpPayCodes[method]) }
    const reply = await ('valueId' in wish
      ? askServer<{ payData?: PayData }>(olderTable.pushRechargeSave, recharge)
      : askServer<{ payData?: PayData }>(olderTable.rechargeSave, { ...recharge, type: wish.parId ? 1 : 2 }))
    return { code, payData: unrefused(reply).result.payData }
  },

  async standing(before, _, at = 0) {
    const balance = await totalBalance()
    // Only now, since the reply corrects the phone's clock.
    if (serverNow() - at > longestWay) return { is: 'closed' }
    return { is: balance > Number(before) ? 'paid' : 'unknown' }
  },
})

import { isSince, sendOnce } from '@/core/sending'
import { askAccepted, endpointTable } from '@/core/server'
import { store } from '@/core/store'
import {
  isClosedOrder,
  isUnpaidOrder,
  mayBalancePay,
  noteTry,
  type OrderStanding,
  orderKind,
  type PayData,
  payApps,
} from '@/features/money/payment'
import { aliPayFunction, weixinPay } from '@/platform/payment'
import { payModes, renewTerms } from '../../service'
import { findPlanOrders, isPlanPaid, type PlanOrder } from '../planOrder'
import type { Plan } from './offer'

/** A plan as it was shown when people chose to buy it. */
export interface PlanWish extends Pick<Plan, 'chargeId' | 'chargeName' | 'chargeValue'> {
  syoufk: string
  /** See `messageKinds`. */
  chargeMode: 1 | 2
}

/** With it another month of the same plan is another wish. */
export interface SeenPlan {
  wish: PlanWish
  /** Until when the family has bought already. */
  end?: string
}

const appModes: number[] = [1, 2, 3]

async function findBought({ at, wish }: { at: number; wish: PlanWish }) {
  const { rows } = await findPlanOrders()
  return rows.filter(
    (one) =>
      isPlanPaid(one) &&
      isSince({ at }, one.createTm) &&
      one.syoufk === wish.syoufk &&
      Number(one.chargeMode) === wish.chargeMode &&
      Number(one.amount) === Number(wish.chargeValue) &&
      !appModes.includes(Number(one.payMode)),
  )
}

/** No order is known before it is paid, so that one name does for all of a family. */
const anyPlan = () => ({ code: `messagePlan-${store.familyinfo.id}` })
/** Nothing but a `code` has refused a plan: for a moment the balance may still pay for it, and nothing else is to. */
export const isPlanBeingPaid = () => mayBalancePay(anyPlan())

/** The balance pays with the order itself, which therefore must not be sent twice. */
export const plansFromBalance = sendOnce<SeenPlan, { tradeNo?: string }>({
  name: 'planFromBalance',
  async send({ wish: { chargeId } }) {
    const reply = askAccepted(endpointTable.open_family_message, { payMode: payModes.balance, chargeId })
    noteTry(anyPlan().code, reply)
    await reply
    renewTerms()
    return {}
  },
  find: findBought,
  idOf: ({ tradeNo }) => tradeNo,
  mayRecur: true,
})

/** The mini program takes all that it knows from its address, also for whom it acts. */
const miniProgramPage = ({ chargeValue }: PlanWish, merOrderId: string) =>
  `pages/load/load?totalAmount=${chargeValue}&type=qqdh&authorization=${store.familyinfo.id}&merOrderId=${merOrderId}`

const openers = {
  alipay: aliPayFunction,
  wechat: async ({ page }: PayData) => (typeof (await weixinPay(page)) === 'object' ? 'success' : 'fail'),
} as const

const standings: Record<string, OrderStanding['is']> = { 1: 'paid', 7: 'closed', 8: 'paid' }

/** Orders that a payment app pays. One that is not answered costs nothing: nobody can pay it. */
export const planOrders = orderKind<PlanWish>({
  name: 'messagePlan',

  async place(wish, method) {
    const { name } = payApps[method]
    const order = { payMode: payModes[name], chargeId: wish.chargeId }
    if (name === 'wechat') {
      const { merOrderId } = await askAccepted<{ merOrderId: string }>(endpointTable.create_order, order)
      return { code: merOrderId, payData: { page: miniProgramPage(wish, merOrderId) } }
    }
    const { data } = await askAccepted<{ data: PayData & { merOrderId: string } }>(
      endpointTable.open_family_message,
      order,
    )
    return { code: data.merOrderId, payData: data }
  },

  async standing(tradeNo) {
    try {
      const order = await askAccepted<PlanOrder | null>(endpointTable.getUserBook, { tradeNo })
      const is = standings[order?.status ?? 0] ?? 'unpaid'
      if (is === 'paid') renewTerms()
      return { is }
    } catch (failure) {
      if (isClosedOrder(failure)) return { is: 'closed' }
      if (isUnpaidOrder(failure)) return { is: 'unpaid' }
      throw failure
    }
  },

  open: (payData, method) => openers[payApps[method].name](payData),

  missingTexts: { alipay: '请下载支付宝进行支付' },
})

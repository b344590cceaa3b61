/*
 * Buys the plan chosen in `usePlans`, by a payment app through `planOrders` or from the balance
 * through `plansFromBalance`. `buy` first loads the offer again and compares it with what people
 * saw, then either starts the app or fills `toConfirm`. Only `confirm` spends the balance, after a
 * second comparison. Both ways end in `tellBought`, which renews what the page shows.
 */
import { computed, ref, shallowRef } from 'vue'
import { yuan } from '@/core/format'
import { showToast, whileLoading } from '@/core/notices'
import { tellFailure } from '@/core/server'
import { useAction } from '@/core/use'
import { isSame, type PayMethod, tellEarlierPaid, usePayment } from '@/features/money/payment'
import { inform, useSending } from '@/ui'
import { knownUnit, messageKinds, renewTerms } from '../../service'
import { isPlanBeingPaid, type PlanWish, planOrders, plansFromBalance, type SeenPlan } from './planPayments'
import type { usePlans } from './usePlans'

/** Buys the chosen plan. */
export function usePlanPurchase({ offer, kind, chosen }: ReturnType<typeof usePlans>) {
  const method = ref<PayMethod>('balance')
  /** What the balance is about to pay. */
  const toConfirm = shallowRef<SeenPlan>()
  /** What a payment app may have paid, while the server knows nothing of it. */
  const awaited = shallowRef<PlanWish>()

  /** The terms are being renewed since the payment is known. */
  const showBought = () => Promise.all([knownUnit(), offer.load()])

  // The money has moved by now, so a failed reload must not look like a failed payment: its
  // failure turns into a notice that nothing more is to be paid.
  function tellBought() {
    showToast('支付成功', { icon: 'success' })
    return showBought().catch(() =>
      inform('已支付成功，不用再付。过一会儿再打开“我的服务”，就能看到新的有效期。'),
    )
  }

  const payment = usePayment(planOrders, {
    showsUnknown: true,
    async onOutcome({ is, order }) {
      const held = payment.held()
      // Taken afresh from the held order after each outcome, so it empties by itself once that
      // order is no longer in flight.
      awaited.value = held?.stage === 'inFlight' ? held.wish : undefined
      if (is === 'notPaid') showToast('支付失败')
      // Without an answer the result is unknown only if the order had reached the payment app; one
      // that stopped earlier gets no such notice.
      const isUnknown = is === 'settling' || (is === 'unanswered' && order?.stage === 'inFlight')
      if (isUnknown) showToast('还没有查到付款结果，请稍后查询')
      if (is === 'earlierPaid') {
        await tellEarlierPaid(Number(order.wish.chargeValue))
        await showBought().catch(tellFailure)
      }
      if (is === 'paid') await tellBought()
    },
  })

  const fromBalance = useSending(plansFromBalance, {
    what: '支付',
    check: '查看“我的订单”',
    describe: (_, { wish: { chargeMode, chargeName } }) =>
      `支付成功，${chargeMode === 1 ? '家书' : '视频'}服务已开通${chargeName}`,
    onMade: tellBought,
    onNotMade: () => offer.load(),
    onExtra: (_, { wish: { chargeValue } }) =>
      inform(
        `之前那笔付款（${yuan(chargeValue)}）其实也成功了，一共付了两笔。请到“我的服务”的“我的订单”里查看，有疑问请联系客服。`,
      ),
  })

  /** What has changed since people saw it, perhaps on another phone, is told before anything is paid. */
  async function isAsSeen({ wish, end }: SeenPlan) {
    const before = offer.record.value
    await whileLoading(() => offer.load())
    const now = offer.record.value
    // Without an answer the old one stays, and people have been told.
    if (!now || now === before) return false
    const newEnd = now.ends[kind.value]
    // Any difference counts, also an end that has appeared or gone. The terms kept elsewhere are
    // then as old as the ones seen here, so they are renewed too. The text shows only the part of
    // the new end before the space, the day without the time.
    if (newEnd !== end) {
      renewTerms()
      const news = newEnd ? `的有效期刚刚有变化，现在到${newEnd.split(' ')[0]}` : '刚刚已到期'
      inform(`${messageKinds[kind.value].word}服务${news}。请核对后再支付。`)
      return false
    }
    // `chosen` has been worked out again from the new offer. If the plan is no longer listed it
    // has fallen back to the first one, which differs from the wish, so nobody pays for a plan
    // they did not pick.
    const isSamePlan = isSame(chosen.value, wish)
    if (!isSamePlan) inform(`套餐刚刚有变化（原需付款${yuan(wish.chargeValue)}）。请核对后再支付。`)
    return isSamePlan
  }

  const { run: buy, busy } = useAction(async () => {
    const wish = chosen.value
    if (!wish) return showToast('请选择套餐')
    // The end is taken before the reload in `isAsSeen`; read afterwards, it would match the new
    // one and no change would be noticed.
    const seen = { wish, end: offer.record.value?.ends[kind.value] }
    if (!(await isAsSeen(seen))) return
    // Stands before the choice of method, because a balance payment without a clear answer must
    // hold back the payment apps as well.
    if (isPlanBeingPaid()) return showToast('刚才的付款还在处理，请过一会儿再试')
    if (method.value !== 'balance') return payment.pay(wish, method.value)
    // An app may already have paid for a plan, so the balance is not touched: the order in flight
    // is asked about instead.
    if (payment.held()?.stage === 'inFlight') return payment.askAgain()
    // The balance is the one just loaded with the offer, and an unknown one counts as 0. With 20
    // and a plan of 30 it stops here.
    if ((offer.record.value?.balance ?? 0) < Number(wish.chargeValue)) return showToast('余额不足')
    toConfirm.value = seen
  })

  const { run: confirm, busy: isConfirming } = useAction(async () => {
    // Emptied before anything is awaited, so what was confirmed is used once. Time may have passed
    // since `buy`, hence the second comparison.
    const seen = toConfirm.value
    toConfirm.value = undefined
    if (seen && (await isAsSeen(seen))) await fromBalance.submit(seen)
  })

  return {
    method,
    toConfirm,
    awaited,
    askAgain: payment.askAgain,
    buy,
    confirm,
    isUnclear: fromBalance.isUnclear,
    findOut: fromBalance.findOut,
    busy: computed(() => busy.value || isConfirming.value || payment.busy.value || fromBalance.busy.value),
  }
}

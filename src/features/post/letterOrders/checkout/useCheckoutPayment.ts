import { shallowRef } from 'vue'
import { yuanText } from '@/core/format'
import { showToast } from '@/core/notices'
import { closePages, onShow, type Query, type Route, supersede, topRoute, useInSight } from '@/core/pages'
import { isRefusal } from '@/core/server'
import type { Row } from '@/core/store'
import {
  isSame,
  type Order,
  type PayMethod,
  type PayOutcome,
  tellEarlierPaid,
  usePayment,
} from '@/features/money/payment'
import { addressText } from '@/features/post/addresses'
import { spendGift } from '@/features/post/letterGift'
import { inform } from '@/ui'
import { awaitsPayment, findOrders, listSource } from '../postOrder'
import { type CheckoutKind, checkoutKinds } from './checkoutKinds'
import type { PostWish } from './checkoutOrders'
import { useExtraOrder } from './useExtraOrder'

type Ordered = Order<PostWish>

/**
 * Pays for what has been prepared, and leads to where its order is seen from then on: to the result, or, not paid, to
 * the list of orders. Where another try makes sense people stay, and it pays the same order.
 */
export function useCheckoutPayment(
  kind: CheckoutKind,
  refresh: () => unknown,
  isPrepared = (order: Row) => isSame(order, kind.read()?.order),
) {
  const isInSight = useInSight()
  /** What has been ordered of this, and waits to be paid. */
  const ordered = shallowRef<PostWish>()
  /** What has been ordered of something else before, and was not paid, or may have been. */
  const leftBehind = shallowRef<PostWish & { isSettling?: boolean }>()

  /** Where it was to go at the last tap. */
  let destination: PostWish['address'] | undefined

  const isThis = ({ wish }: Ordered) => isPrepared(wish.contents)
  /** People may send the same to somebody else, too. */
  const isWished = (order: Ordered) =>
    isThis(order) && (!destination || isSame(destination, order.wish.address))

  const payment = usePayment(kind.orders, {
    onPaid(order) {
      if (order.wish.gift) void spendGift()
      if (isWished(order)) return toResult(order)
    },
    onOutcome(outcome) {
      findOrdered()
      return outcome.order ? follow(outcome, outcome.order) : outcome.is === 'refused' && refresh()
    },
    onExtra: useExtraOrder(kind, () => isInSight() && refresh()),
  })

  function findOrdered() {
    const order = payment.held()
    if (order?.wish.gift) void spendGift()
    ordered.value = order && isThis(order) ? order.wish : undefined
    return order
  }

  function letGo() {
    payment.letGo()
    ordered.value = undefined
  }

  /** What was prepared has become an order: the pages for it close, wherever people are by now. */
  async function leaveFor(route: Route, query: Query) {
    kind.clear()
    const top = topRoute()
    if (isInSight() || (top && kind.isStep(top))) await supersede(kind.isStep, route, query)
    else await closePages(kind.isStep)
  }

  const toResult = ({ code: id }: Pick<Ordered, 'code'>) =>
    leaveFor('pages/e_mailbox/order_suc', { id, orderType: kind.orderType })

  function toList() {
    letGo()
    return leaveFor('pages/e_mailbox/mail_order', { isRefresh: 1, source: listSource(kind) })
  }

  /** People may have paid or cancelled it in the list of orders, also on another phone, and have deleted it there. */
  async function stateOf({ code }: Ordered) {
    const found = await findOrders({}, { pageNo: 1, pageSize: 100 }).catch(() => undefined)
    if (!found) return undefined
    const order = found.rows.find(({ id }) => id === code)
    const isOver = order ? order.orderStatus === 0 : found.rows.length === found.count
    return isOver ? 'over' : order && awaitsPayment(order) ? 'unpaid' : undefined
  }

  /** What was prepared can then become another order, with the coupon that the first one had taken. */
  async function letGoIfOver(order: Ordered) {
    if ((await stateOf(order)) !== 'over') return false
    if (payment.held()?.code === order.code) letGo()
    await refresh()
    return true
  }

  async function tellIfUnpaid(order: Ordered) {
    if ((await stateOf(order)) === 'unpaid') leftBehind.value = order.wish
  }

  async function follow(outcome: PayOutcome<PostWish>, order: Ordered) {
    const { is } = outcome
    // The list of orders cannot take money from the balance, so that people had better try again here.
    const canRetry = order.method === 'balance'
    if (is === 'turnedUp') {
      const { address, bill } = order.wish
      const terms = `需付款￥${yuanText(bill.due)}，寄往${addressText(address)}`
      await inform(`刚才的订单已经生成，${terms}。请核对后再支付，不会重复下单。`)
    } else if (!isWished(order)) {
      if (is === 'paid' || is === 'earlierPaid') {
        tellEarlierPaid(order.wish.bill.due / 100)
        return refresh()
      }
      const isSettling = is === 'settling'
      if (is === 'notPaid' || isSettling) leftBehind.value = { ...order.wish, isSettling }
      if (is !== 'unanswered') letGo()
    } else if (is === 'settling' || is === 'earlierSettling') {
      letGo()
      await toResult(order)
    } else if (is === 'unanswered' && order.stage === 'inFlight' && !canRetry) await toList()
    else if ('failure' in outcome) {
      if (isRefusal(outcome.failure) && !(await letGoIfOver(order)) && is === 'refused') await refresh()
    } else if (is === 'notPaid') {
      if (await letGoIfOver(order)) return showToast('订单已取消，可以重新支付')
      showToast(canRetry ? '付款没有完成，请重试' : '订单还没有付款，可以在这里继续付款')
      if (!canRetry) await toList()
    }
  }

  // An order for anything else stands in the list of orders, and is none of this page's business.
  const earlier = findOrdered()
  if (earlier && earlier.stage !== 'inFlight' && !ordered.value) {
    payment.letGo()
    void tellIfUnpaid(earlier)
  }
  onShow(() => {
    const order = payment.held()
    return order && order.stage !== 'inFlight' && letGoIfOver(order)
  })

  function isOrdered() {
    findOrdered()
    return ordered.value !== undefined
  }

  /** Also when no answer has told. */
  function mayBeOrdered() {
    const sent = kind.orders.placing?.outstanding()
    return ordered.value !== undefined || (sent !== undefined && isPrepared(sent.wish.contents))
  }

  /** Its order got no answer here, and other phones of the family have it in their list. */
  async function findPaidElsewhere() {
    const { placing, find, standing } = kind.orders
    const slot = placing?.ownSlot()
    const sent = slot?.read()
    const isStillThere = () => sent && slot?.isOwn() && isPrepared(sent.wish.contents)
    if (!sent || sent.alike || sent.alike === null || !isStillThere()) return
    for (const order of (await find?.(sent)) ?? []) {
      if ((await standing(order.code, sent.wish)).is !== 'paid' || !isStillThere()) continue
      // Or the next letter with the same words would be taken for this one.
      slot?.remove()
      return toResult(order)
    }
  }

  function pay(wish: PostWish, method: PayMethod) {
    destination = wish.address
    return payment.pay(wish, method)
  }

  return { ordered, mayBeOrdered, leftBehind, isOrdered, findPaidElsewhere, pay, busy: payment.busy }
}

/**
 * Where a letter is begun: the phone may have ended the app while the payment app was open, and the draft of a letter
 * that is paid must not be found, written over and ordered again.
 */
export function useLetterInPayment() {
  const { letter } = checkoutKinds
  // Whatever goods went with it: others may have been chosen since.
  const isPrepared = ({ tmShopCart: _, ...order }: Row) => isSame(order, letter.read()?.order)
  const { findPaidElsewhere } = useCheckoutPayment(letter, () => {}, isPrepared)
  // Without an answer the checkout finds out.
  onShow(() => findPaidElsewhere().catch(() => {}))
}

/** The same where a postcard is begun. */
export const usePostcardInPayment = () => useCheckoutPayment(checkoutKinds.postcard, () => {})

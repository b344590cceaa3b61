import { ref } from 'vue'
import { showToast, whileLoading } from '@/core/notices'
import { onHide, onShow, useGoOn, useInSight } from '@/core/pages'
import { messageOf } from '@/core/server'
import { store } from '@/core/store'
import { useAction, useTimer } from '@/core/use'
import { ask, inform } from '@/ui'
import { createCashier, type ReadyOrder } from './cashier'
import type { Order, OrderStanding, PayMethod, PayOutcome } from './order'
import type { OrderKind } from './orderKind'
import { isInstalled, openByModule, payApps } from './payApps'
import { isBeingPaid } from './stillPaying'

interface PayingPage<Wish> {
  /** Where the page goes and what its button does. A missing app, a refusal and silence have been told already. */
  onOutcome(outcome: PayOutcome<Wish>): unknown
  /** Before that, and also when people have left the page: the order is paid, so what it was made from is used up. */
  onPaid?(order: Order<Wish>): unknown
  /** The order is about to go to the payment app. */
  onOrder?(order: Order<Wish>): void
  /** What `onOutcome` shows says by itself that nobody knows yet whether an order is paid. */
  showsUnknown?: boolean
  /** For a page that leaves it to a status page to ask what became of the payment. */
  onReturn?(): unknown
  /**
   * Anywhere, in place of the usual words: an order that got no answer has been made all the same, and waits to be paid
   * beside the one that people went on with.
   */
  onExtra?(order: Order<Wish>): unknown
}

export const paidText = '您的订单已支付成功'
const unpaidText = '订单已提交，还没有付款，请到“我的订单”里付款'
const unknownText = '还不能确定是否已支付，请稍后查询，不要重复支付'

/** In yuan. Something else was to be paid now, and was not. */
export const tellEarlierPaid = (amount: number, tooLate?: OrderStanding['tooLate']) =>
  tooLate
    ? inform(`${tooLate.text}本次尚未支付。`, tooLate.title)
    : inform(`上一笔订单（￥${amount.toFixed(2)}）已支付成功，本次尚未支付。如果还需要这一笔，请重新支付。`)

/** A module may answer before the phone has switched to the payment app. */
const switching = 1000

/**
 * The one way to pay: place an order, open the payment app, and then ask the server, never that app, what became of it.
 * Another tap pays the order that is held.
 */
export function usePayment<Wish>(kind: OrderKind<Wish>, page: PayingPage<Wish>) {
  type Step = PayOutcome<Wish> | ReadyOrder<Wish> | undefined
  const unpaidNews = ({ wish }: Order<Wish>) => kind.unpaidText?.(wish) ?? unpaidText
  /** Ends when people know what came of their last tap. */
  let lastTold: Promise<unknown> | undefined
  const cashier = createCashier(kind, async (extra) => {
    const family = store.familyinfo.id
    await lastTold?.catch(() => {})
    if (family !== store.familyinfo.id) return
    if (page.onExtra) await page.onExtra(extra)
    else inform(unpaidNews(extra))
  })
  const goOn = useGoOn()
  const isInSight = useInSight()
  const moduleAnswered = useTimer()
  /** The payment app was called, and ours has not left the screen for it. */
  let awaitsSwitch = false
  /** This page has told what it knows of the order in flight; only its payment is news from then on. */
  let hasTold = false
  /** The module has said that the payment app is missing, perhaps after ours was shown again: no more is to be told. */
  let wasNotThere = false
  /** The orders that were told to be paid: a look that people have stopped waiting for may find that out, too. */
  const toldPaid = new Set<string>()
  /** People go on beside an order without a result. They are not asked again before a payment app has opened. */
  let isDecided = false
  /** Until the page is opened anew. */
  const lacksApp = ref(false)

  async function tell(outcome: PayOutcome<Wish>) {
    if (outcome.is === 'appMissing') lacksApp.value = true
    const isUnknown = outcome.is === 'unanswered' && outcome.order?.stage === 'inFlight'
    const isPaid = ['paid', 'earlierPaid', 'nothingDue'].includes(outcome.is)
    if (isPaid && outcome.order) {
      // A status page has yet to tell of it, unless people have left.
      if (!page.onReturn || outcome.is !== 'paid' || !isInSight()) cashier.noteTold(outcome.order)
      if (toldPaid.has(outcome.order.code)) return
      toldPaid.add(outcome.order.code)
    }
    // An app that is missing has taken no money.
    if (outcome.is === 'appMissing' || (outcome.is === 'notPaid' && isInSight()))
      cashier.noteToldUnpaid(outcome.order)
    // In a dialog, since whatever else fails on such a line would cover a passing text.
    if (isUnknown) {
      if (!page.showsUnknown || !isInSight()) inform(unknownText)
    } else if (!isInSight()) {
      const msg = isPaid
        ? (kind.paidText ?? paidText)
        : outcome.is === 'placed' || outcome.is === 'turnedUp'
          ? unpaidNews(outcome.order)
          : outcome.is === 'settling' && unknownText
      if (msg) inform(msg)
    } else if (outcome.is === 'appMissing')
      showToast(kind.missingTexts?.[outcome.order.method] ?? payApps[outcome.order.method].missingText)
    else if (outcome.is === 'earlierSettling') showToast('上一笔订单还在支付中，请稍后再试')
    else if ('failure' in outcome) showToast(messageOf(outcome.failure))
    if (isPaid && outcome.order) await page.onPaid?.(outcome.order)
    await goOn(() => page.onOutcome(outcome))
  }

  async function handOver({ order, payData }: ReadyOrder<Wish>) {
    page.onOrder?.(order)
    if (!isInstalled(order.method)) return tell({ is: 'appMissing', order })
    const noteCalledPaid = cashier.beginPaying(order)
    hasTold = wasNotThere = isDecided = false
    awaitsSwitch = true
    const answer = await (kind.open ?? openByModule)(payData, order.method).catch((failure) =>
      console.warn('The payment app did not open', failure),
    )
    if (answer === 'success') noteCalledPaid()
    wasNotThere = answer === 'notInstalled'
    if (wasNotThere) return tell({ is: 'appMissing', order: cashier.takeBack(order) })
    moduleAnswered.after(switching, () => awaitsSwitch && comeBack())
  }

  /** People may stop waiting: no payment app opens then, and money that has moved is still told of. */
  const { run, busy } = useAction(
    async (title: string, begin: (isWanted: () => boolean) => Promise<Step>) => {
      const family = store.familyinfo.id
      const isOwn = () => family === store.familyinfo.id
      let isWaiting = true
      const course = begin(() => isWaiting && isOwn())
      const told = course.then((step) => (step && step.is !== 'ready' && isOwn() ? tell(step) : undefined))
      lastTold = told
      const step = await whileLoading(() => course, { title }).finally(() => {
        isWaiting = false
      })
      // Not awaited: some modules never answer.
      if (step?.is === 'ready' && isInSight()) void handOver(step)
      await told
      return step
    },
  )

  async function comeBack() {
    awaitsSwitch = false
    if (page.onReturn) return page.onReturn()
    const order = cashier.held()
    if (!order || busy.value) return
    if (order.stage === 'inFlight' && !hasTold && !isBeingPaid(order)) {
      hasTold = true
      return run('查询中', () => cashier.check(order).then((outcome) => (wasNotThere ? undefined : outcome)))
    }
    const family = store.familyinfo.id
    const outcome = await cashier.check(order, 1)
    if (outcome.is === 'paid' && family === store.familyinfo.id) await tell(outcome)
  }

  onHide(() => {
    awaitsSwitch = false
  })
  // Also the first time: the phone may have ended the app while the payment app was open.
  onShow(comeBack)

  async function pay(wish: Wish, method: PayMethod) {
    const step = await run('加载中', (isWanted) => cashier.prepare({ wish, method, isWanted, isDecided }))
    if (step?.is !== 'undecided') return
    const msg = kind.besideText?.(step.order)
    await goOn(async () => {
      isDecided = await ask({ msg, cancelLabel: '先不支付', successLabel: '继续支付' })
      if (isDecided) await pay(wish, method)
    })
  }

  /** For people who pay later: only orders, and the outcome is "placed". */
  const order = (wish: Wish, method: PayMethod) =>
    run('加载中', (isWanted) => cashier.order({ wish, method, isWanted }))

  /** For people who have paid, while the server has not heard of it. */
  function askAgain() {
    const order = cashier.held()
    return order && run('查询中', () => cashier.check(order, 1))
  }

  return {
    pay,
    order,
    askAgain,
    busy,
    lacksApp,
    held: cashier.held,
    /** For an order that people now follow and pay elsewhere, as in a list of orders: the next wish is not held up by it. */
    letGo: cashier.letGo,
  }
}

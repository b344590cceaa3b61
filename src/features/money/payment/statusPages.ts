import { computed, ref, shallowRef } from 'vue'
import { orElse, whileLoading } from '@/core/notices'
import { onLoad, onShow, onUnload, type Route, replacePage, useInSight, vouched } from '@/core/pages'
import { inTime } from '@/core/sending'
import { tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { latestOnly, useAction } from '@/core/use'
import { isOnScreen } from '@/platform/foreground'
import { inform } from '@/ui'
import { followOrders } from './followOrders'
import { heldOrders } from './heldOrders'
import { inFlightServices } from './inFlightServices'
import type { Order, OrderStanding, PayMethod } from './order'
import { isSame, type OrderKind } from './orderKind'
import { useLookAgain } from './useLookAgain'
import { paidText, tellEarlierPaid, usePayment } from './usePayment'

interface StatusPage<Wish> {
  route: Route
  priceOf(wish: Wish): number
  /** What the page is for. */
  wish(): Wish | undefined
  /** What was to be paid may have changed. */
  onRefused?(): void
}

function forgetInFlight() {
  store.hzfcode = ''
  store.hzfpage = {}
}

/**
 * Paying on a page that gives way to a status page. The payment in flight is kept in the store, so a page for the same
 * opens its status page as soon as it is shown, also after the phone has ended the app. Of any other payment people hear
 * when they tap.
 */
export function usePaymentInFlight<Wish extends object>(kind: OrderKind<Wish>, status: StatusPage<Wish>) {
  const isInSight = useInSight()
  const isOfKind = () => store.hzfpage.kind === kind.name
  /** What this page has sent to be paid. By the time people are back, something else may be due on it. */
  let sent: Wish | undefined

  function onOrder({ code, wish }: Order<Wish>) {
    sent = wish
    store.hzfcode = code
    store.hzfpage = { kind: kind.name, route: status.route, price: status.priceOf(wish), wish }
  }

  function showStatus() {
    const { route, price, wish } = store.hzfpage
    if (isInSight()) return replacePage(route as Route, vouched({ id: store.hzfcode, price, wish }))
  }

  function onReturn() {
    const [own, wish] = [sent ?? status.wish(), store.hzfpage.wish as Wish | undefined]
    const isForThis = own && wish && isOfKind() && (kind.isAlike ?? isSame)(wish, own)
    if (store.hzfcode && isForThis) return showStatus()
  }

  /** Of the other service's payment the cashier of this one knows nothing. It keeps nobody waiting for long. */
  async function tellOther() {
    const { hzfcode: code, hzfpage } = store
    const load = inFlightServices[hzfpage.kind ?? '']
    if (!code || !load || isOfKind()) return false
    const look = async () => {
      const other = await load()
      return { other, ...(await followOrders(other).look(code)) }
    }
    const found = await whileLoading(() => inTime(look())).catch(orElse(undefined))
    if (found?.is !== 'paid') return false
    heldOrders(found.other)().noteToldPaid(code)
    forgetInFlight()
    await tellEarlierPaid(hzfpage.price ?? 0, found.tooLate)
    return true
  }

  const payment = usePayment(kind, {
    onOrder,
    onReturn,
    async onOutcome(outcome) {
      const { is, order } = outcome
      if (is === 'earlierPaid') {
        if (order.code === store.hzfcode) forgetInFlight()
        await tellEarlierPaid(status.priceOf(order.wish), outcome.tooLate)
      } else if (order && (is === 'paid' || is === 'nothingDue' || is === 'settling')) {
        onOrder(order)
        if (is === 'nothingDue') store.hzfpage.price = 0
        await showStatus()
      } else if (is === 'refused') status.onRefused?.()
    },
  })

  const { run: pay, busy: isAsking } = useAction(async (wish: Wish, method: PayMethod) => {
    if (!(await tellOther())) void payment.pay(wish, method)
  })

  const busy = computed(() => isAsking.value || payment.busy.value)
  return { pay, busy, lacksApp: payment.lacksApp, held: payment.held }
}

const polling = 2000
/** Once nothing is being settled, only money that is late is news. */
const patience = 10_000

/**
 * How the order with the page's `id` stands, unless the page knows that already. While people see the page, it is asked
 * again until the order is paid, and at once when they come back to it. Looks that are lost change nothing.
 */
export function useOrderStanding<Wish>(kind: OrderKind<Wish>, isOpen = () => true) {
  const ownOrders = heldOrders(kind)
  const { follow } = followOrders(kind, ownOrders)
  /** Missing while the server is asked for the first time. */
  const standing = shallowRef<OrderStanding | { is: 'unanswered' }>()
  let code = ''
  let wish: Wish | undefined
  /** No money comes for an order that has never gone to a payment app. */
  let hasGone = true
  /** As last told: in a disturbance an order only seems to be closed, and the page looks on as often. */
  let isSettling = false
  let hasLeft = false
  onLoad<{ id?: string; wish?: Wish }>((query) => {
    code = query.id ?? ''
    wish = query.wish
    const held = ownOrders().last()
    hasGone = held?.code !== code || held.stage !== 'placed'
  })
  onUnload(() => {
    hasLeft = true
  })

  const isInSight = useInSight()
  /** People have yet to see what came while the page was covered or in the background. */
  function noteSeen() {
    if (!isInSight() || !isOnScreen()) return
    const is = standing.value?.is
    if (is === 'paid') ownOrders().noteToldPaid(code)
    else if (is === 'closed' || is === 'unpaid') ownOrders().noteToldUnpaid(code)
  }

  const { lookLater, stop } = useLookAgain(polling, () => askAbout(1))
  function lookOn() {
    if (isSettling) lookLater()
    else if (hasGone) lookLater(patience)
  }

  const find = latestOnly(
    (looks?: number) => follow(code, looks, wish),
    (found) => {
      if (hasLeft) return tellGone(found)
      standing.value = found
      noteSeen()
      if (found.is === 'paid') return
      if (found.is !== 'closed') isSettling = found.is === 'settling'
      lookOn()
    },
  )

  /** People who have left hear of their payment, unless another page has told them, or another family has signed in. */
  function tellGone({ is, tooLate }: OrderStanding) {
    // After a failure they may be paying again, and hear of it there.
    const hadFailed = standing.value && standing.value.is !== 'settling'
    const isHeld = Boolean(ownOrders().find(code))
    if (is !== 'paid' || hadFailed || !isHeld) return
    ownOrders().noteToldPaid(code)
    inform(tooLate?.text ?? paidText, tooLate?.title)
  }

  async function askAbout(looks?: number) {
    stop()
    try {
      await find(looks)
    } catch (failure) {
      if (!standing.value) {
        tellFailure(failure)
        standing.value = { is: 'unanswered' }
      }
      lookOn()
    }
  }

  function askAgain() {
    if (standing.value?.is === 'unanswered') standing.value = undefined
    return askAbout()
  }

  onShow(() => {
    noteSeen()
    if (standing.value?.is !== 'paid' && isOpen()) return askAgain()
  })

  return { standing, askAgain }
}

/** The same for the status page of `usePaymentInFlight`: from here on that payment is in flight no longer. */
export function usePaymentStatus<Wish>(kind: OrderKind<Wish>) {
  const price = ref(0)
  onLoad((query) => {
    price.value = Number(query.price)
    forgetInFlight()
  })
  return { price, ...useOrderStanding(kind) }
}

export type PaymentStatus = ReturnType<typeof usePaymentStatus>

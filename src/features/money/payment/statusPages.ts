import { ref, shallowRef } from 'vue'
import { onLoad, onShow, onUnload, type Route, replacePage, useInSight, vouched } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { latestOnly } from '@/core/use'
import { isOnScreen } from '@/platform/foreground'
import { inform } from '@/ui'
import { followOrders } from './followOrders'
import { heldOrders } from './heldOrders'
import type { Order, OrderStanding } from './order'
import type { OrderKind } from './orderKind'
import { useLookAgain } from './useLookAgain'
import { paidText, tellEarlierPaid, usePayment } from './usePayment'

interface StatusPage<Wish> {
  route: Route
  priceOf(wish: Wish): number
}

/**
 * Paying on a page that gives way to a status page. The payment in flight is kept in the store, so whichever such page
 * shows next opens its status page, also after the phone has ended the app.
 */
export function usePaymentInFlight<Wish extends object>(kind: OrderKind<Wish>, status: StatusPage<Wish>) {
  const isInSight = useInSight()

  function onOrder({ code, wish }: Order<Wish>) {
    store.hzfcode = code
    store.hzfpage = { route: status.route, price: status.priceOf(wish), wish }
  }

  function onReturn() {
    const { route = status.route, price, wish } = store.hzfpage
    if (store.hzfcode && isInSight())
      return replacePage(route as Route, vouched({ id: store.hzfcode, price, wish }))
  }

  const { pay, busy, lacksApp, held } = usePayment(kind, {
    onOrder,
    onReturn,
    async onOutcome({ is, order }) {
      if (is === 'earlierPaid') {
        await tellEarlierPaid(status.priceOf(order.wish))
      } else if (order && (is === 'paid' || is === 'nothingDue' || is === 'settling')) {
        onOrder(order)
        if (is === 'nothingDue') store.hzfpage.price = 0
        await onReturn()
      }
    },
  })

  return { pay, busy, lacksApp, held }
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
  /** People have yet to see a success that came while the page was covered or in the background. */
  function noteSeen() {
    if (isInSight() && isOnScreen()) ownOrders().drop(code)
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
      if (found.is === 'paid') return noteSeen()
      if (found.is !== 'closed') isSettling = found.is === 'settling'
      lookOn()
    },
  )

  /** People who have left hear of their payment, unless another page has told them, or another family has signed in. */
  function tellGone({ is, tooLate }: OrderStanding) {
    // After a failure they may be paying again, and hear of it there.
    const hadFailed = standing.value && standing.value.is !== 'settling'
    const isUntold = ownOrders().find(code)
    if (is !== 'paid' || hadFailed || !isUntold) return
    ownOrders().drop(code)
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
    if (standing.value?.is === 'paid') noteSeen()
    else if (isOpen()) return askAgain()
  })

  return { standing, askAgain }
}

/** The same for the status page of `usePaymentInFlight`: from here on that payment is in flight no longer. */
export function usePaymentStatus<Wish>(kind: OrderKind<Wish>) {
  const price = ref(0)
  onLoad((query) => {
    price.value = Number(query.price)
    store.hzfcode = ''
    store.hzfpage = {}
  })
  return { price, ...useOrderStanding(kind) }
}

export type PaymentStatus = ReturnType<typeof usePaymentStatus>

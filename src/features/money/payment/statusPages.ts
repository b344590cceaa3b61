import { ref, shallowRef } from 'vue'
import { onLoad, onShow, onUnload, type Route, replacePage, useInSight, vouched } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { latestOnly } from '@/core/use'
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
  let isClosed = false
  /** No money comes for an order that has never gone to a payment app. */
  let hasGone = true
  /** As last told: in a disturbance an order only seems to be closed, and the page looks on as often. */
  let isSettling = false
  onUnload(() => {
    isClosed = true
  })

  const find = latestOnly(
    (looks?: number) => follow(code, looks, wish),
    (found) => {
      standing.value = found
      // A paid order is held no longer, so no other page would tell of it.
      if (found.is === 'paid' && isClosed) inform(found.tooLate?.text ?? paidText, found.tooLate?.title)
      if (found.is !== 'closed') isSettling = found.is === 'settling'
      if (found.is !== 'paid') lookOn()
    },
  )
  const { lookLater, stop } = useLookAgain(polling, look)
  const lookOn = () => (isSettling || hasGone) && lookLater(isSettling ? polling : patience)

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

  async function look() {
    if (isSettling) return askAbout(1)
    // Past `follow`, which would take an old answer for news of people who have left to pay the same order again.
    const now = await kind.standing(code, wish).catch(() => undefined)
    if (now && now.is !== standing.value?.is && !isClosed) await askAbout(1)
    else lookOn()
  }

  function askAgain() {
    if (standing.value?.is === 'unanswered') standing.value = undefined
    return askAbout()
  }

  onLoad<{ id?: string; wish?: Wish }>((query) => {
    code = query.id ?? ''
    wish = query.wish
    const held = ownOrders().last()
    hasGone = held?.code !== code || held.stage !== 'placed'
  })
  onShow(() => isOpen() && standing.value?.is !== 'paid' && askAgain())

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

import { ref, shallowRef } from 'vue'
import { onLoad, onShow, onUnload, type Route, replacePage, useInSight, vouched } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { latestOnly } from '@/core/use'
import { inform } from '@/ui'
import { createCashier, type OrderKind } from './cashier'
import type { Order, OrderStanding } from './order'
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

/**
 * How the order with the page's `id` stands, unless the page knows that already. While people see the page, it is asked
 * again as long as it is being settled, and at once when they come back to it.
 */
export function useOrderStanding<Wish>(kind: OrderKind<Wish>, isOpen = () => true) {
  const cashier = createCashier(kind)
  /** Missing while the server is asked for the first time. */
  const standing = shallowRef<OrderStanding | { is: 'unanswered' }>()
  let code = ''
  let wish: Wish | undefined
  let isClosed = false
  /** As last told: in a disturbance an order only seems to be closed, and the page looks on. */
  let isSettling = false
  onUnload(() => {
    isClosed = true
  })

  const find = latestOnly(
    (looks?: number) => cashier.follow(code, looks, wish),
    (found) => {
      standing.value = found
      // A paid order is held no longer, so no other page would tell of it.
      if (found.is === 'paid' && isClosed) inform(found.tooLate?.text ?? paidText, found.tooLate?.title)
      if (found.is !== 'closed') isSettling = found.is === 'settling'
      if (isSettling) lookLater()
    },
  )
  const { lookLater, stop } = useLookAgain(polling, () => askAbout(1))

  async function askAbout(looks?: number) {
    stop()
    if (standing.value?.is === 'unanswered') standing.value = undefined
    try {
      await find(looks)
    } catch (failure) {
      tellFailure(failure)
      if (!['unpaid', 'closed'].includes(standing.value?.is ?? '')) standing.value = { is: 'unanswered' }
    }
  }

  onLoad<{ id?: string; wish?: Wish }>((query) => {
    code = query.id ?? ''
    wish = query.wish
  })
  onShow(() => isOpen() && standing.value?.is !== 'paid' && askAbout())

  return { standing, askAgain: () => askAbout() }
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

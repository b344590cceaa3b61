/*
 * Runs the page of one order: reads it, asks besides for its discounts and printed sides, and
 * takes its payment. `onLoad` fills `key` from the page's query, and all later reading and paying
 * uses that key. Showing the page, pulling it down, a changed order and the outcome of a payment
 * all lead to `read`, so what is shown comes from the server each time.
 */
import { ref, shallowRef } from 'vue'
import { events } from '@/core/events'
import { showToast } from '@/core/notices'
import { onLoad, onPullDownRefresh, onShow, replacePage, useInSight } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { latestOnly, useAction, useRecord } from '@/core/use'
import { askSurely, type PayMethod, usePayment } from '@/features/money/payment'
import { useAddressCheck } from '@/features/post/addresses'
import { placedOrders } from '../payment'
import { listSource, type OrderKey, orderTypeOf } from '../postOrder'
import { isSettling, useSettling } from '../useSettling'
import { type Discount, findDiscounts, findSides, readDetail, type ShownOrder } from './orderDetail'

/** One order, read anew whenever people come back to it, and its payment while it has none. */
export function useOrderDetail() {
  const loaded = useRecord(askSurely(readDetail, isSettling))
  /** Unknown until they have arrived. */
  const discounts = shallowRef<Discount[]>()
  const sides = shallowRef<string[]>([])
  const askBesides = [
    latestOnly(findDiscounts, (found) => {
      discounts.value = found
    }),
    latestOnly(findSides, (found) => {
      sides.value = found
    }),
  ]
  let key: OrderKey = { id: '', orderType: 1 }
  const isFromResult = ref(false)
  onLoad(({ id = '', orderType, type }) => {
    key = { id, orderType: orderTypeOf(orderType) }
    isFromResult.value = type === 'nopay'
  })
  /** An order can be read and paid without what is asked besides. */
  function read() {
    // Its promise is what `read` returns, so callers wait for the order but not for the discounts
    // or sides.
    const reading = loaded.load(key)
    for (const ask of askBesides)
      ask(key).catch(async (failure) => {
        // Waits for the order first: a failure of the lesser requests is told only if there is an
        // order to look at.
        await reading
        if (loaded.record.value) tellFailure(failure, '请求失败，请重试', { givesWay: true })
      })
    return reading
  }
  onShow(read)
  onPullDownRefresh(read)
  const isInSight = useInSight()
  // A page out of sight skips this, since `onShow` reads anew when people return to it.
  events.on('postOrderChanged', () => isInSight() && read())
  useSettling(loaded.record, loaded.retry)

  const isPaying = ref(false)
  const checkAddress = useAddressCheck()
  const payment = usePayment(placedOrders, {
    onOutcome({ is }) {
      if (is === 'paid') showToast('支付成功', { icon: 'success' })
      // Reads again whatever the outcome was, because the payment may have changed how the order
      // stands.
      return read()
    },
  })
  // The choice of a payment method opens only once the address check calls back.
  const { run: offerPayment } = useAction((order: ShownOrder) =>
    checkAddress(order.recAddress ?? '', () => {
      isPaying.value = true
    }),
  )
  function pay(method: PayMethod) {
    // Closes the choice before the payment starts; `offerPayment` has to open it again for another
    // try.
    isPaying.value = false
    return payment.pay({ ...key }, method)
  }

  /** For whoever comes from the result of a payment, which lies no longer below. */
  const openOrders = () => replacePage('pages/e_mailbox/mail_order', { source: listSource(key) })

  // `retry` is replaced by `read`, so trying again also asks for the discounts and sides.
  return {
    loaded: { ...loaded, retry: read },
    discounts,
    sides,
    isFromResult,
    isPaying,
    offerPayment,
    pay,
    busy: payment.busy,
    openOrders,
  }
}

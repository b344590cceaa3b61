import { onLoad, onShow, replacePage } from '@/core/pages'
import { useRecord } from '@/core/use'
import { askSurely } from '@/features/money/payment'
import { detailPage, listSource, type OrderKey, orderTypeOf, type PostOrder, readOrder } from '../postOrder'
import { isSettling, useSettling } from '../useSettling'

interface PaidOrder extends PostOrder {
  /** In place of `consumeAccount`, for goods. */
  actualPrice?: number
}

/** The order that has just been paid. */
export function useOrderResult() {
  let key: OrderKey = { id: '', orderType: 1 }
  onLoad(({ id = '', orderType }) => {
    key = { id, orderType: orderTypeOf(orderType) }
  })

  const loaded = useRecord(askSurely(() => readOrder<PaidOrder>(key), isSettling))
  onShow(() => loaded.load())
  useSettling(loaded.record, loaded.load)

  // Both take the place of this page: nobody comes back to the news of a payment.
  const openOrder = () => replacePage(detailPage(key), { ...key, type: 'nopay' })
  const openList = () => replacePage('pages/e_mailbox/mail_order', { isRefresh: 1, source: listSource(key) })

  return { loaded, openOrder, openList }
}

import { onLoad, onShow, replacePage } from '@/core/pages'
import { useRecord } from '@/core/use'
import { type OrderKey, type PostOrder, readOrder } from '../postOrder'
import { useSettling } from '../useSettling'

interface PaidOrder extends PostOrder {
  /** In place of `consumeAccount`, for goods. */
  actualPrice?: number
}

/** The order that has just been paid. */
export function useOrderResult() {
  let key: OrderKey = { id: '', orderType: 1 }
  onLoad(({ id = '', orderType = '1' }) => {
    key = { id, orderType: Number(orderType) as OrderKey['orderType'] }
  })

  const loaded = useRecord(() => readOrder<PaidOrder>(key))
  onShow(() => loaded.load())
  useSettling(loaded.record, loaded.load)

  // Both take the place of this page: nobody comes back to the news of a payment.
  function openOrder() {
    const query = { ...key, type: 'nopay' }
    return replacePage(
      key.orderType === 2 ? 'pages/postcard/postcard_detail/postcard_detail' : 'pages/e_mailbox/mail_detail',
      query,
    )
  }
  const openList = () => replacePage('pages/e_mailbox/mail_order', { isRefresh: 1 })

  return { loaded, openOrder, openList }
}

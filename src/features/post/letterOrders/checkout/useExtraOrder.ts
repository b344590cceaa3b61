import { events } from '@/core/events'
import { entitiesToUtf16, signsOf, yuan } from '@/core/format'
import { tellFailure } from '@/core/server'
import type { Order } from '@/features/money/payment'
import { announce } from '@/ui'
import { mayCancel, useOrderCancelling } from '../useOrderCancelling'
import type { CheckoutKind } from './checkoutKinds'
import type { PostWish } from './checkoutOrders'

/** What tells it from the order that people went on with. */
function nameOf({ contents, bill }: PostWish) {
  const signs = signsOf(entitiesToUtf16(contents.tmEmailOrderContent?.emailContent ?? '商品'))
  return `“${signs.slice(0, 10).join('')}${signs.length > 10 ? '…' : ''}”，${yuan(bill.due / 100)}`
}

/**
 * For an order that got no answer and was made all the same, beside another one: people may cancel it. `renew` is for
 * what they see then, since its coupon is free again.
 */
export function useExtraOrder(kind: CheckoutKind, renew: () => unknown) {
  const cancel = useOrderCancelling()
  return async ({ code: id, wish }: Order<PostWish>) => {
    const msg = `您多了一笔订单（${nameOf(wish)}），还没有付款。要取消这一笔吗？`
    if (!(await announce({ msg, cancelLabel: '都保留', successLabel: '取消这一笔' }))) return
    const isMeant = await mayCancel({ id, cashGift: wish.gift?.cashGift }).catch(tellFailure)
    if (!isMeant || (await cancel({ id, orderType: kind.orderType ?? 1 }, '重复下单')) !== 'done') return
    events.emit('postOrderChanged')
    await renew()
  }
}

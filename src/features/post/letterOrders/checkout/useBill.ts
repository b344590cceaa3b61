import { computed, type Ref, watch } from 'vue'
import { yuanText } from '@/core/format'
import { whileLoading } from '@/core/notices'
import { useOrderCoupon } from '@/features/money/discounts'
import { isSame } from '@/features/money/payment'
import { dueGift } from '@/features/post/letterGift'
import { inform } from '@/ui'
import { billOf } from './bill'
import type { CheckoutKind } from './checkoutKinds'
import type { PostWish } from './checkoutOrders'
import type { Contents } from './contents'
import { type Postage, useOffer } from './useOffer'

interface Destination {
  address: Ref<PostWish['address'] | undefined>
  /** What has been ordered of this, and waits to be paid. */
  ordered: Ref<PostWish | undefined>
  mayBeOrdered: () => boolean
}

/** How it travels, what comes off, and what it costs then. */
export function useBill(
  kind: CheckoutKind,
  prepared: Contents,
  { address, ordered, mayBeOrdered }: Destination,
) {
  const { offer, chosenId, chosen, renew, ...postage } = useOffer(kind, prepared, mayBeOrdered)
  const contents = computed(() => offer.record.value?.contents ?? prepared)

  const coupons = useOrderCoupon({
    sceneClass: kind.sceneClass,
    // Without its postage it would get a coupon that is too small.
    total: computed(() => (offer.record.value ? billOf(contents.value, { postage: chosen.value }).total : 0)),
    /** While neither its address nor its way is changed. */
    ordered: computed(() => {
      const now = [address.value, chosen.value?.id]
      const is = ordered.value && isSame(now, [ordered.value.address, ordered.value.sendType])
      return is ? ordered.value : undefined
    }),
  })
  const { kept, coupon } = coupons
  watch(
    ordered,
    (order) => {
      if (order) chosenId.value = order.sendType
    },
    { immediate: true },
  )

  function choose(method: Postage) {
    postage.choose(method)
    void coupons.pick()
  }

  const gift = computed(() => (kept.value ? kept.value.gift : dueGift()))
  /** An order keeps the prices at which it was made. */
  const bill = computed(
    () =>
      kept.value?.bill ??
      billOf(contents.value, { postage: chosen.value, coupon: coupon.value, gift: gift.value }),
  )
  const soldOut = computed(() => (kept.value ? undefined : offer.record.value?.soldOut))

  /** Right before an order is made, since it is charged at the prices for now. Other ones are agreed to by the next tap. */
  async function isStillRight() {
    if (kept.value) return true
    const { due } = bill.value
    const method = chosen.value?.id
    if (!(await whileLoading(renew)) || soldOut.value) return false
    if (bill.value.due === due && chosen.value?.id === method) return true
    await inform(`价格或邮递方式刚刚有变化（原需付款￥${yuanText(due)}）。请核对后再支付。`)
    return false
  }

  return {
    goods: computed(() => contents.value.goods),
    offer,
    chosen,
    choose,
    coupons,
    gift,
    bill,
    /** A part of the letter that is not sold any more. Nothing can be paid before another one is chosen. */
    soldOut,
    isStillRight,
    /** All that an order says, its address apart. */
    order: () => ({
      contents: contents.value.order,
      sendType: chosen.value?.id,
      coupon: coupon.value,
      gift: gift.value,
      bill: bill.value,
    }),
    /** An order for the same waits to be paid, and what is shown now would make another one. */
    replaced: computed(() =>
      kept.value || !offer.record.value || !address.value ? undefined : ordered.value,
    ),
  }
}

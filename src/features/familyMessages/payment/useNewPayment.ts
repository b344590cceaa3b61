/*
 * Prices a message that has no order yet, takes off a coupon, and hands the result to the
 * `newMessages` order kind to be sent and paid. The price follows the terms of the default unit,
 * and the coupon and the sum due follow the price. After each attempt `leaveWith` may lead to
 * another page; only if it does not is `onPlaced` told of the order.
 */
import { computed, shallowRef } from 'vue'
import { fenOf } from '@/core/format'
import { onShow } from '@/core/pages'
import { useRecord } from '@/core/use'
import { familyMessages } from '@/features/money/coupons'
import { useOrderCoupon } from '@/features/money/discounts'
import { type PayMethod, usePayment } from '@/features/money/payment'
import { inform } from '@/ui'
import { type MessageWish, messageKindOf, messageKinds, refreshDefaultUnit } from '../service'
import { forgetOrder } from './heard'
import { dueOf, extraText, newMessages } from './messageOrders'
import { leaveWith } from './outcome'

/** Sends a message and pays it, or puts that off; `onPlaced` hears of one that is sent and not paid. */
export function useNewPayment(
  message: MessageWish,
  onPlaced: (messageId: string, isPutOff: boolean) => void,
) {
  const kind = messageKindOf(message.messageMode) ?? messageKinds.letter
  const unit = useRecord(refreshDefaultUnit)
  onShow(() => unit.load())

  const price = computed(() => {
    const { data, tag } = unit.record.value ?? {}
    // A cost counts only while the default unit is the one the message is for; otherwise there is
    // no price. At a cost of 2, three photos come to 6, a message without a photo list to 2.
    const cost = data?.syoufk === message.syoufk ? tag?.[kind.name].sendCost : undefined
    return cost === undefined ? undefined : Number(cost) * (message.photos?.length ?? 1)
  })
  const { coupon, isPicking, pick, ...picking } = useOrderCoupon({
    sceneClass: familyMessages,
    total: computed(() => fenOf(price.value)),
    ordered: shallowRef(),
  })
  // While the coupon is being picked the sum is unknown, so that no sum is shown which a coupon is
  // about to lower.
  const due = computed(() => (isPicking.value ? undefined : dueOf(price.value, coupon.value?.conValue)))

  const payment = usePayment(newMessages, {
    async onOutcome(outcome) {
      const { is, order } = outcome
      if (await leaveWith(outcome)) return
      if (is === 'turnedUp') inform('刚才的家信已经提交，不会重复发送。请核对金额后再支付。')
      // An order exists, so it is to be paid as a placed one from now on. A refusal without an
      // order may come from old terms or a used coupon, so both are asked for again.
      if (order) onPlaced(order.code, is === 'placed')
      else if (is === 'refused') await Promise.all([unit.load(), pick()])
    },
    onPaid: ({ code }) => forgetOrder(code),
    onExtra: ({ wish }) => inform(extraText(wish)),
  })
  // An unknown sum goes along as 0, which `isStillDue` refuses unless the server asks for 0 too.
  const wish = () => ({ message, coupon: coupon.value, due: due.value ?? 0 })

  return {
    unit,
    kind,
    price,
    due,
    coupon,
    ...picking,
    busy: payment.busy,
    pay: (method: PayMethod) => payment.pay(wish(), method),
    putOff: (method: PayMethod) => payment.order(wish(), method),
  }
}

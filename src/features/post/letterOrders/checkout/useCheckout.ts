import { computed, watch } from 'vue'
import { yuanText } from '@/core/format'
import { showToast, whileLoading } from '@/core/notices'
import { goBack, onBackPress, onShow, openPage, returnTo } from '@/core/pages'
import { store } from '@/core/store'
import { type LoadedRecord, useAction, useRecord } from '@/core/use'
import { useOrderCoupon } from '@/features/money/discounts'
import { isSame } from '@/features/money/payment'
import { addressText, orderAddress, readAddresses, useAddressCheck } from '@/features/post/addresses'
import { dueGift, refreshGift } from '@/features/post/letterGift'
import { repeatStep } from '@/features/post/letters'
import { ask } from '@/ui'
import { billOf } from './bill'
import type { CheckoutKind } from './checkoutKinds'
import type { Contents } from './contents'
import { useCheckoutPayment } from './useCheckoutPayment'
import { type Postage, useOffer } from './useOffer'
import { usePayWay } from './usePayWay'

async function offerTopUp() {
  const msg = '您的信件账户余额不足，是否立即充值？'
  if (await ask({ title: '温馨提示', msg, successLabel: '确定' }))
    await openPage('pages/aiphone/balance', { accountType: 'LETTER' })
}

/** Where it goes, how it travels and what it costs; then it is ordered and paid. */
export function useCheckout(kind: CheckoutKind, prepared: Contents) {
  const payment = useCheckoutPayment(kind, refresh)
  const { ordered } = payment

  store.actaddress = {}
  const book = useRecord(readAddresses)
  onShow(() => book.load())
  const address = computed(() => {
    const found = orderAddress(book.record.value ?? [])
    if (!found) return undefined
    // Which one is the default does not change where the order goes.
    const { isDefault: _, ...address } = found
    return address
  })

  const { offer, chosenId, chosen, renew, ...postage } = useOffer(kind, prepared)

  /** The order that waits, while neither its address nor its way is changed. */
  const orderedThis = computed(() => {
    const now = [address.value, chosen.value?.id]
    const is = ordered.value && isSame(now, [ordered.value.address, ordered.value.sendType])
    return is ? ordered.value : undefined
  })
  const contents = computed(() => offer.record.value?.contents ?? prepared)
  // Without its postage it would get a coupon that is too small.
  const total = computed(() =>
    offer.record.value ? billOf(contents.value, { postage: chosen.value }).total : 0,
  )
  const coupons = useOrderCoupon({
    sceneClass: kind.sceneClass,
    total,
    ordered: orderedThis,
  })
  const { kept } = coupons
  // What waits to be paid is shown as it was ordered, until people change it.
  watch(
    ordered,
    (order) => {
      if (!order) return
      store.actaddress = order.address
      chosenId.value = order.sendType
    },
    { immediate: true },
  )
  const gift = computed(() => (kept.value ? kept.value.gift : dueGift()))

  /** An order keeps the prices at which it was made. */
  const bill = computed(() => {
    const way = { postage: chosen.value, coupon: coupons.coupon.value, gift: gift.value }
    return kept.value?.bill ?? billOf(contents.value, way)
  })
  const soldOut = computed(() => (kept.value ? undefined : offer.record.value?.soldOut))
  const way = usePayWay(computed(() => bill.value.due))

  function choose(method: Postage) {
    postage.choose(method)
    void coupons.pick()
  }

  /** After a refusal: the coupon, the gift or the balance may not be what they were. */
  function refresh() {
    return Promise.all([way.readBalance(), refreshGift().catch(() => {}), offer.load().then(coupons.pick)])
  }

  /** People pay with their next tap, for what they then see. */
  async function fetchMissing(missing: Pick<LoadedRecord<unknown>, 'record' | 'failure' | 'retry'>[]) {
    void way.readBalance()
    await whileLoading(() => Promise.all(missing.map(({ retry }) => retry())))
    const failed = missing.find(({ record }) => !record.value)
    if (failed) showToast(failed.failure.value)
  }

  /** Right before an order is made, since it is charged at the prices for now. Other ones are agreed to by the next tap. */
  async function isStillDue() {
    if (kept.value) return true
    const { due } = bill.value
    if (!(await whileLoading(renew)) || soldOut.value) return false
    if (bill.value.due === due) return true
    const msg = `价格刚刚有变化，不再是￥${yuanText(due)}。请核对新的金额后再支付。`
    await ask({ title: '温馨提示', msg, cancelLabel: null, successLabel: '我知道了' })
    return false
  }

  const check = useAddressCheck()
  const { run: pay, busy } = useAction(async () => {
    const { value: to } = address
    const { value: method } = way.method
    const missing = [offer, ...(to ? [] : [book])].filter(({ record }) => !record.value)
    if (missing.length) return fetchMissing(missing)
    if (method === 'balance' && way.isShort.value) return offerTopUp()
    if (!to) return showToast('请添加邮寄地址')
    if (!(await isStillDue())) return
    const wish = {
      contents: contents.value.order,
      address: to,
      sendType: chosen.value?.id,
      coupon: coupons.coupon.value,
      gift: gift.value,
      bill: bill.value,
    }
    await check(addressText(to), () => payment.pay(wish, method))
  })

  /** Nobody goes through the steps of a letter again that has been ordered. */
  async function leave() {
    const isDone = kind.steps && payment.isOrdered()
    await (isDone ? returnTo('pages/e_mailbox/instructions') : goBack())
  }
  onBackPress(() => {
    void leave()
    return true
  })

  return {
    book,
    address,
    offer,
    chosen,
    choose,
    coupons,
    gift,
    bill,
    /** An order for the same waits to be paid, and what is shown now would make another one. */
    replaced: computed(() =>
      kept.value || !offer.record.value || !address.value ? undefined : ordered.value,
    ),
    leftBehind: payment.leftBehind,
    /** A part of the letter that is not sold any more. Nothing can be paid before another one is chosen. */
    soldOut,
    chooseAnother: () => soldOut.value && repeatStep(soldOut.value.step),
    way,
    pay,
    leave,
    isBusy: computed(() => coupons.isPicking.value || busy.value || payment.busy.value),
  }
}

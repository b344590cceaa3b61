import { computed, watch } from 'vue'
import { showToast, whileLoading } from '@/core/notices'
import { goBack, onBackPress, onShow, openPage, returnTo } from '@/core/pages'
import { store } from '@/core/store'
import { type LoadedRecord, useAction, useRecord } from '@/core/use'
import { useOrderCoupon } from '@/features/money/discounts'
import { isSame } from '@/features/money/payment'
import { addressText, orderAddress, readAddresses, useAddressCheck } from '@/features/post/addresses'
import { dueGift, refreshGift } from '@/features/post/letterGift'
import { ask } from '@/ui'
import { billOf } from './bill'
import type { CheckoutKind } from './checkoutKinds'
import type { Contents } from './contents'
import { useCheckoutPayment } from './useCheckoutPayment'
import { usePayWay } from './usePayWay'
import { usePostage } from './usePostage'

async function offerTopUp() {
  const msg = '您的信件账户余额不足，是否立即充值？'
  if (await ask({ title: '温馨提示', msg, successLabel: '确定' }))
    await openPage('pages/aiphone/balance', { accountType: 'LETTER' })
}

/** Where it goes, how it travels and what it costs; then it is ordered and paid. */
export function useCheckout(kind: CheckoutKind, contents: Contents) {
  const payment = useCheckoutPayment(kind, refresh)
  const { ordered } = payment

  store.actaddress = ordered.value?.address ?? {}
  const book = useRecord(readAddresses)
  onShow(() => book.load())
  const address = computed(() => {
    const found = orderAddress(book.record.value ?? [])
    if (!found) return undefined
    // Which one is the default does not change where the order goes.
    const { isDefault: _, ...address } = found
    return address
  })

  const postage = usePostage(kind, contents, ordered.value?.sendType)

  /** The order that waits, while neither its address nor its way is changed. */
  const orderedThis = computed(() => {
    const now = [address.value, postage.chosen.value?.id]
    const is = ordered.value && isSame(now, [ordered.value.address, ordered.value.sendType])
    return is ? ordered.value : undefined
  })
  const coupons = useOrderCoupon({
    sceneClass: kind.sceneClass,
    // Without its postage it would get a coupon that is too small.
    total: computed(() =>
      postage.methods.record.value ? billOf(contents, { postage: postage.chosen.value }).total : 0,
    ),
    ordered: orderedThis,
  })
  watch([postage.methods.record, postage.chosen], coupons.pick)
  const { kept } = coupons
  const gift = computed(() => (kept.value ? kept.value.gift : dueGift()))

  const bill = computed(() =>
    billOf(contents, { postage: postage.chosen.value, coupon: coupons.coupon.value, gift: gift.value }),
  )
  const way = usePayWay(computed(() => bill.value.due))

  /** After a refusal: the coupon, the gift or the balance may not be what they were. */
  function refresh() {
    return Promise.all([way.readBalance(), refreshGift().catch(() => {}), coupons.pick()])
  }

  /** People pay with their next tap, for what they then see. */
  async function fetchMissing(missing: Pick<LoadedRecord<unknown>, 'record' | 'failure' | 'retry'>[]) {
    void way.readBalance()
    await whileLoading(() => Promise.all(missing.map(({ retry }) => retry())))
    const failed = missing.find(({ record }) => !record.value)
    if (failed) showToast(failed.failure.value)
  }

  const check = useAddressCheck()
  const { run: pay, busy } = useAction(async () => {
    const { value: to } = address
    const { value: method } = way.method
    const missing = [postage.methods, ...(to ? [] : [book])].filter(({ record }) => !record.value)
    if (missing.length) return fetchMissing(missing)
    if (method === 'balance' && way.isShort.value) return offerTopUp()
    if (!to) return showToast('请添加邮寄地址')
    const wish = {
      contents: contents.order,
      address: to,
      sendType: postage.chosen.value?.id,
      coupon: coupons.coupon.value,
      gift: gift.value,
      due: bill.value.due,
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
    postage,
    coupons,
    gift,
    bill,
    /** An order for the same waits to be paid, and what is shown now would make another one. */
    replaced: computed(() => (kept.value ? undefined : ordered.value)),
    leftBehind: payment.leftBehind,
    way,
    pay,
    leave,
    isBusy: computed(() => coupons.isPicking.value || busy.value || payment.busy.value),
  }
}

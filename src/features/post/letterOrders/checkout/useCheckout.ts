import { computed, watch } from 'vue'
import { showToast, whileLoading } from '@/core/notices'
import { goBack, onBackPress, onPullDownRefresh, onShow, openPage, returnTo, useToTop } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { type LoadedRecord, useAction, useRecord } from '@/core/use'
import { addressText, orderAddress, readAddresses, useAddressCheck } from '@/features/post/addresses'
import { refreshGift, useGift } from '@/features/post/letterGift'
import type { CheckoutKind } from './checkoutKinds'
import type { Contents } from './contents'
import { useBill } from './useBill'
import { useCheckoutPayment } from './useCheckoutPayment'
import { usePayWay } from './usePayWay'

/** Where it goes, how it travels and what it costs; then it is ordered and paid. */
export function useCheckout(kind: CheckoutKind, prepared: Contents) {
  const payment = useCheckoutPayment(kind, refresh)
  const { ordered, mayBeOrdered } = payment

  useGift()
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
  /** From the one that people see here, also when another has become the default meanwhile. */
  function pickAddress() {
    if (address.value) store.actaddress = address.value
    return openPage('pages/e_mailbox/address')
  }
  // What waits to be paid is shown as it was ordered, until people change it.
  watch(
    ordered,
    (order) => {
      if (order) store.actaddress = order.address
    },
    { immediate: true },
  )

  const { offer, coupons, bill, soldOut, ...costs } = useBill(kind, prepared, {
    address,
    ordered,
    mayBeOrdered,
  })
  const way = usePayWay(computed(() => bill.value.due))

  /** After a refusal or another order: the coupon, the gift or the balance may not be what they were. */
  function refresh() {
    return Promise.all([way.readBalance(), refreshGift().catch(() => {}), offer.load(), coupons.pick()])
  }

  onPullDownRefresh(refresh)

  /** People pay with their next tap, for what they then see. */
  async function fetchMissing(missing: Pick<LoadedRecord<unknown>, 'record' | 'failure' | 'retry'>[]) {
    void way.readBalance()
    await whileLoading(() => Promise.all(missing.map(({ retry }) => retry())))
    const failed = missing.find(({ record }) => !record.value)
    if (failed) showToast(failed.failure.value)
  }

  async function hasArrived(upload: () => Promise<void>) {
    try {
      await whileLoading(upload, { title: '提交中...' })
      return true
    } catch (failure) {
      return tellFailure(failure, '提交失败，请重试')
    }
  }

  const check = useAddressCheck()
  const toTop = useToTop()
  const { run: pay, busy } = useAction(async () => {
    const { value: to } = address
    const { value: method } = way.method
    const missing = [offer, ...(to ? [] : [book])].filter(({ record }) => !record.value)
    if (missing.length) return fetchMissing(missing)
    if (method === 'balance' && way.isShort.value) return way.offerTopUp()
    if (!to) {
      toTop()
      return showToast('请添加邮寄地址')
    }
    if (kind.upload && !(await hasArrived(kind.upload))) return
    await check(addressText(to), async () => {
      if (await costs.isStillRight()) await payment.pay({ address: to, ...costs.order() }, method)
    })
  })

  /** Nobody goes through the steps of something again that has been ordered. */
  const leave = () => (kind.start && payment.isOrdered() ? returnTo(kind.start) : goBack())
  onBackPress(() => {
    void leave()
    return true
  })

  return {
    ...costs,
    book,
    address,
    pickAddress,
    offer,
    coupons,
    bill,
    soldOut,
    chooseAnother: () => soldOut.value && kind.chooseAnother(soldOut.value),
    leftBehind: payment.leftBehind,
    way,
    pay,
    isBusy: computed(() => coupons.isPicking.value || busy.value || payment.busy.value),
  }
}

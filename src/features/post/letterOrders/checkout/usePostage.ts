import { computed, ref, watch } from 'vue'
import type { Priced } from '@/core/format'
import { onLoad } from '@/core/pages'
import { useRecord } from '@/core/use'
import { askPriced } from '@/features/money/discounts'
import { popupAlter } from '@/ui'
import { endpoints } from '../endpoints'
import type { CheckoutKind } from './checkoutKinds'
import type { Contents } from './contents'

/** A way to send something. */
export interface Postage extends Priced {
  title: string
  /** What people have to know before they choose it. */
  reminder?: string
}

/** The postal methods for an order; the first is chosen, unless one was chosen `before`. */
export function usePostage({ useScope }: CheckoutKind, { goods }: Contents, before?: string) {
  const methods = useRecord(async () => {
    const tmShopCart = goods.map(({ id, goodsId, amount }) => ({ id, goodsId, amount }))
    const wish = { pageNo: 1, pageSize: 100, status: 1, useScope, ...(goods.length && { tmShopCart }) }
    return (await askPriced<Postage>(endpoints.postageList, wish)).rows
  })
  onLoad(() => methods.load())

  const chosenId = ref(before)
  const chosen = computed(() => methods.record.value?.find(({ id }) => id === chosenId.value))

  function choose({ id, reminder }: Postage) {
    chosenId.value = id
    if (!reminder) return
    popupAlter.show({ title: '温馨提示', msg: reminder, cancelLabel: null, successLabel: '我知道了' })
  }

  watch(methods.record, (offered) => {
    const first = offered?.[0]
    if (first && !chosen.value) choose(first)
  })

  return { methods, chosen, choose }
}

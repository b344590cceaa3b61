import { computed, ref, watch } from 'vue'
import type { Priced } from '@/core/format'
import { onLoad } from '@/core/pages'
import { useRecord } from '@/core/use'
import { askPriced } from '@/features/money/discounts'
import { popupAlter } from '@/ui'
import type { CheckoutKind } from './checkoutKinds'
import type { Contents } from './contents'

/** A way to send something. */
export interface Postage extends Priced {
  title: string
  /** What people have to know before they choose it. */
  reminder?: string
}

/** What was prepared and the postal methods for it, at the prices for now. The first method is chosen at first. */
export function useOffer(kind: CheckoutKind, prepared: Contents, mayBeOrdered: () => boolean) {
  async function findMethods() {
    const { goods } = kind.read() ?? prepared
    const tmShopCart = goods.map(({ id, goodsId, amount }) => ({ id, goodsId, amount }))
    const { list, wish } = kind.postage
    return (await askPriced<Postage>(list, { ...wish, ...(tmShopCart.length && { tmShopCart }) })).rows
  }

  const offer = useRecord(async () => {
    const [methods, soldOut] = await Promise.all([findMethods(), kind.renewPrices(mayBeOrdered())])
    return { methods, soldOut, contents: kind.read() ?? prepared }
  })
  onLoad(() => offer.load())

  const chosenId = ref<string>()
  const chosen = computed(() => offer.record.value?.methods.find(({ id }) => id === chosenId.value))

  function choose({ id, reminder }: Postage) {
    chosenId.value = id
    if (!reminder) return
    popupAlter.show({ title: '温馨提示', msg: reminder, cancelLabel: null, successLabel: '我知道了' })
  }

  watch(offer.record, (now) => {
    const first = now?.methods[0]
    if (first && !chosen.value) choose(first)
  })

  /** Asks for the prices once more. Without an answer, which people are told, it is false. */
  async function renew() {
    const before = offer.record.value
    await offer.load()
    return offer.record.value !== before
  }

  return { offer, chosenId, chosen, choose, renew }
}

import { computed, reactive, ref, shallowRef } from 'vue'
import { showToast } from '@/core/notices'
import { onLoad, onShow, replacePage, vouched } from '@/core/pages'
import { latestOnly, useRecord } from '@/core/use'
import { type Balances, serviceTip, walletBalances } from '@/features/money/wallet'
import { type CreditField, credits } from '../credits'
import type { TopUpKind } from '../topUpKinds'
import { type AccountFilter, creditLines, fetchOffers, shortAccounts } from './offers'

/** What the family has, what it can top up, and what it has chosen. */
export function useTopUp(kind: TopUpKind) {
  const balances = shallowRef<Partial<Balances>>({})
  const tips = reactive<Partial<Record<CreditField, string>>>({})
  /** What people have tapped stays chosen as long as it is offered. */
  const tappedId = ref<string>()
  let filter: AccountFilter = { accountType: [] }
  let types: string | undefined

  const offers = useRecord(async () => {
    if (!kind.isPlain && !filter.accountType.length) filter = await shortAccounts(types)
    return fetchOffers(kind, filter)
  })
  const chosen = computed(() => {
    const listed = offers.record.value ?? []
    return (
      listed.find(({ id }) => id === tappedId.value) ??
      listed.find(({ defaultCheck }) => defaultCheck === 'Y')
    )
  })
  const explanation = computed(() => (chosen.value ? creditLines(chosen.value, tips) : []))

  const askBalances = latestOnly(walletBalances, (answer) => {
    balances.value = answer
  })

  onLoad((query) => {
    types = query.types
    if (query.accountType && !kind.isPlain) filter = { accountType: query.accountType.split(',') }
  })
  onShow(() => {
    void offers.load()
    askBalances().catch((failure) => console.warn('The balance did not arrive', failure))
    for (const { field, tip } of kind.isPlain ? [] : credits) {
      void serviceTip(tip).then((text) => {
        tips[field] = text || tips[field]
      })
    }
  })

  function order() {
    if (!chosen.value) return showToast('请选择金额')
    const { id, parId, price, practicalValue, discountAmount, videoPrice, voicePrice, letterPrice } =
      chosen.value
    const order = {
      price,
      practicalValue,
      yue: balances.value.balance ?? '',
      discountAmount,
      ...(kind.isPushed ? { id } : { parId }),
      ...(!kind.isPlain && { videoPrice, voicePrice, letterPrice }),
    }
    return replacePage(kind.orderPage, vouched(order))
  }

  return { balances, offers, tappedId, chosen, explanation, order }
}

/*
 * Holds the state of a page of amounts and carries the chosen one over to the order page. `onLoad`
 * takes the wanted accounts from the query, and has to run before the first `onShow`, whose
 * loading reads them. Each showing refreshes offers, balances and tips. `order` then loads the
 * offers once more and goes on only if the choice is still the same.
 */
import { computed, reactive, ref, shallowRef } from 'vue'
import { yuan } from '@/core/format'
import { showToast, whileLoading } from '@/core/notices'
import { onLoad, onShow, replacePage, useGoOn, vouched } from '@/core/pages'
import { latestOnly, useAction, useRecord } from '@/core/use'
import { isSame } from '@/features/money/payment'
import { type Balances, serviceTip, walletBalances } from '@/features/money/wallet'
import { inform } from '@/ui'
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
    // A filter that names accounts is kept for later loads. An empty one is asked for again each
    // time, since an account may have become short meanwhile.
    if (!kind.isPlain && !filter.accountType.length) filter = await shortAccounts(types)
    return fetchOffers(kind, filter)
  })
  // A tapped offer that is no longer listed gives way to the one marked "Y", or to none. Before
  // the first list arrives there is no choice.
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
    // A filter from the query, such as "VIDEO,VOICE", saves the question about short accounts. It
    // carries no `hasMinimum`, so `fetchOffers` does not cut the list to the dearest.
    if (query.accountType && !kind.isPlain) filter = { accountType: query.accountType.split(',') }
  })
  onShow(() => {
    void offers.load()
    askBalances().catch((failure) => console.warn('The balance did not arrive', failure))
    for (const { field, tip } of kind.isPlain ? [] : credits) {
      void serviceTip(tip).then((text) => {
        // An empty answer keeps the tip that is already there.
        tips[field] = text || tips[field]
      })
    }
  })

  const goOn = useGoOn()
  /** What has changed since the page was shown is seen before it is ordered. */
  const { run: order } = useAction(async () => {
    // Remembered before the reload, because `chosen` follows the new list.
    const seen = chosen.value
    if (offers.record.value && !seen) return showToast('请选择金额')
    await whileLoading(() => offers.load())
    // Reached without a choice only when no list had arrived at the tap; the reload has then
    // fetched one to choose from.
    if (!seen) return
    if (!isSame(chosen.value, seen))
      return inform(`充值金额刚刚有变化（原需付款${yuan(seen.practicalValue)}）。请核对后再充值。`)
    const { id, parId, price, practicalValue, discountAmount, videoPrice, voicePrice, letterPrice } = seen
    // `readOrder` reads these names on the order page. A pushed offer is known there by its `id`,
    // an ordinary amount by its `parId`. Plain kinds leave the credits out, so the order page
    // lists no accounts.
    const query = {
      price,
      practicalValue,
      yue: balances.value.balance ?? '',
      discountAmount,
      ...(kind.isPushed ? { id } : { parId }),
      ...(!kind.isPlain && { videoPrice, voicePrice, letterPrice }),
    }
    await goOn(() => replacePage(kind.orderPage, vouched(query)))
  })

  return { balances, offers, tappedId, chosen, explanation, order }
}

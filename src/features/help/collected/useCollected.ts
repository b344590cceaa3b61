/*
 * Gives the page of one collection its title and its entries. The entries are computed from the
 * store and from `hasAlipay`, so they follow both the account and the server's answer.
 */
import { computed, ref } from 'vue'
import { whileLoading } from '@/core/notices'
import { onShow } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { getBindingStatus } from '@/features/money/withdrawal'
import { type CollectionName, collectionOf } from './collections'
import { collectedFacts } from './facts'

export function useCollected(kind: CollectionName) {
  const { bar, asksBinding, items } = collectionOf(kind)
  const hasAlipay = ref(false)

  async function askBinding() {
    try {
      const { alipayStatus } = await whileLoading(getBindingStatus)
      hasAlipay.value = alipayStatus === '1'
    } catch (failure) {
      tellFailure(failure)
    }
  }
  // Asked at each showing, as the binding may have changed meanwhile. Until an answer arrives, and
  // after a failure, the last known value stays.
  if (asksBinding) onShow(askBinding)

  return {
    bar,
    items: computed(() => items(collectedFacts(store.familyinfo, store.familyname, hasAlipay.value))),
  }
}

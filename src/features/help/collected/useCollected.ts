import { computed, ref } from 'vue'
import { whileLoading } from '@/core/notices'
import { onShow } from '@/core/pages'
import { askServer, endpointTable, tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { type CollectionName, collectionOf } from './collections'
import { collectedFacts } from './facts'

export function useCollected(kind: CollectionName) {
  const { bar, asksBinding, items } = collectionOf(kind)
  const hasAlipay = ref(false)

  async function askBinding() {
    const wish = { userId: store.familyinfo.id }
    try {
      const reply = await whileLoading(() =>
        askServer(endpointTable.getBindingStatus, wish, { by: 'httpbd' }),
      )
      hasAlipay.value = reply.status !== 1 || Boolean(reply.result)
    } catch (failure) {
      tellFailure(failure)
    }
  }
  if (asksBinding) onShow(askBinding)

  return {
    bar,
    items: computed(() => items(collectedFacts(store.familyinfo, store.familyname, hasAlipay.value))),
  }
}

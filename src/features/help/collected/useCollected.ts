import { computed, ref } from 'vue'
import { showToast } from '@/core/notices'
import { onShow } from '@/core/pages'
import { endpointTable, httpbd, messageOf } from '@/core/server'
import { store } from '@/core/store'
import { type CollectionName, collectionOf } from './collections'
import { collectedFacts } from './facts'

export function useCollected(kind: CollectionName) {
  const { bar, asksBinding, items } = collectionOf(kind)
  const hasAlipay = ref(false)

  async function askBinding() {
    const { id, phone } = store.familyinfo
    const options = { method: 'POST', isLoading: true, mask: true }
    try {
      const reply = await httpbd(
        endpointTable.getBindingStatus,
        { userId: id },
        options,
        phone,
        store.password,
      )
      hasAlipay.value = reply.status !== 1 || Boolean(reply.result)
    } catch (failure) {
      showToast(messageOf(failure, '连接超时，请稍后重试'))
    }
  }
  if (asksBinding) onShow(askBinding)

  return {
    bar,
    items: computed(() => items(collectedFacts(store.familyinfo, store.familyname, hasAlipay.value))),
  }
}

import { ref, shallowRef } from 'vue'
import { showToast, whileLoading } from '@/core/notices'
import { onLoad } from '@/core/pages'
import { messageOf } from '@/core/server'

/** What a page offers to choose from: asked for when it opens, and again after a failure. */
export function useRows<Row>(find: () => Promise<Row[]>, otherwise: string, title?: string) {
  const rows = shallowRef<Row[]>([])
  const state = ref<'loading' | 'failed' | 'ready'>('loading')

  async function load() {
    state.value = 'loading'
    try {
      rows.value = await whileLoading(find, { title })
      state.value = 'ready'
    } catch (failure) {
      showToast(messageOf(failure, otherwise))
      state.value = 'failed'
    }
  }

  onLoad(load)
  return { rows, state, load }
}

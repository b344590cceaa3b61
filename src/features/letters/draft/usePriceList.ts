import { computed } from 'vue'
import { showToast, whileLoading } from '@/core/notices'
import type { Priced } from '@/core/store'
import { useRecord } from '@/core/use'

/** The packages that a step sells. Without them nobody goes on: one that has not arrived is no empty one. */
export function usePriceList<Item extends Priced>(find: () => Promise<Item[]>) {
  const list = useRecord(find, { otherwise: '请求失败，请重试' })
  const items = computed(() => list.record.value ?? [])
  const isKnown = computed(() => Boolean(list.record.value))

  /** Where it has not arrived, it is asked for once more. */
  async function hasArrived() {
    if (!isKnown.value) await whileLoading(list.retry)
    if (!isKnown.value) showToast(list.failure.value)
    return isKnown.value
  }

  return { list, items, isKnown, hasArrived }
}

import { computed } from 'vue'
import type { Priced } from '@/core/format'
import { showToast, whileLoading } from '@/core/notices'
import { useRecord } from '@/core/use'

/** The packages that a step sells. Without them nobody goes on: one that has not arrived is no empty one. */
export function usePriceList<Item extends Priced>(find: () => Promise<Item[]>) {
  const packages = useRecord(find, { otherwise: '请求失败，请重试' })
  const items = computed(() => packages.record.value ?? [])
  const isKnown = computed(() => Boolean(packages.record.value))

  /** Where it has not arrived, it is asked for once more. */
  async function hasArrived() {
    if (!isKnown.value) await whileLoading(packages.retry)
    if (!isKnown.value) showToast(packages.failure.value)
    return isKnown.value
  }

  return { packages, items, isKnown, hasArrived }
}

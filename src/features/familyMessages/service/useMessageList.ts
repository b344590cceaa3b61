import { computed, watch } from 'vue'
import { onPullDownRefresh, onReachBottom, onShow, useInSight, useToTop } from '@/core/pages'
import type { Endpoint } from '@/core/server'
import { usePagedList } from '@/core/use'
import { defaultUnit, knownUnit } from './defaultUnit'
import type { FamilyMessage } from './message'
import { messagePage } from './messagePage'

/** Messages or their orders at the default unit, or at all of them, renewed whenever people see them. */
export function useMessageList(endpoint: Endpoint, filter: () => object, isOfAllUnits = false) {
  const list = usePagedList<FamilyMessage>(async (pageNo) => {
    const wanted = filter()
    const syoufk = isOfAllUnits ? undefined : (await knownUnit()).data?.syoufk
    if (!syoufk && !isOfAllUnits) return { rows: [], pageCount: 0 }
    return messagePage(endpoint, { syoufk, ...wanted }, pageNo)
  }, true)

  const newest = () => list.rows.value[0]?.messageId
  const isInSight = useInSight()
  const toTop = useToTop()
  onShow(async () => {
    const known = newest()
    await list.renew()
    if (known && known !== newest() && isInSight()) toTop()
  })
  onPullDownRefresh(list.refresh)
  onReachBottom(list.more)
  if (!isOfAllUnits)
    watch(
      () => defaultUnit.value?.data?.syoufk,
      (_, before) => before && list.restart(),
    )

  /** A short list needs no word about its end. */
  const end = computed(() => (list.rows.value.length > 4 ? '没有更多了' : ''))
  return { ...list, end }
}

/*
 * Pages through one box, ten messages at a time. Each showing of the page renews the list, a pull
 * refreshes it and reaching the bottom asks for more.
 */
import { watch } from 'vue'
import { onPullDownRefresh, onReachBottom, onShow, useInSight, useToTop } from '@/core/pages'
import { askResult, endpointTable } from '@/core/server'
import { usePagedList } from '@/core/use'
import { defaultUnit, type FamilyMessage, knownUnit, type MessageKind } from '../../service'
import type { Box } from '../boxes'

const pageSize = 10

/** The messages of one box, of the default unit or of all. */
export function useMessageList({ messageMode }: MessageKind, { type }: Box, isOfAllUnits: boolean) {
  const list = usePagedList<FamilyMessage>(async (pageNo) => {
    const syoufk = isOfAllUnits ? undefined : (await knownUnit()).data?.syoufk
    // With no unit linked the list is empty and the server isn't asked.
    if (!syoufk && !isOfAllUnits) return { rows: [], pageCount: 0 }
    const query = { syoufk, messageMode, type, pageNo, pageSize }
    const found = await askResult<{ data?: FamilyMessage[]; count?: number } | null>(
      endpointTable.page_query,
      query,
    )
    // A count of 21 gives 3 pages; a missing count gives 0.
    return { rows: found?.data ?? [], pageCount: Math.ceil(Number(found?.count ?? 0) / pageSize) }
  }, true)

  const newest = () => list.rows.value[0]?.messageId
  const isInSight = useInSight()
  const toTop = useToTop()
  onShow(async () => {
    const known = newest()
    await list.renew()
    // Scrolls up only if a different message now leads, not on the first load.
    if (known && known !== newest() && isInSight()) toTop()
  })
  onPullDownRefresh(list.refresh)
  onReachBottom(list.more)
  // The unit's first arrival is skipped through `before`; only a later change restarts the list.
  if (!isOfAllUnits)
    watch(
      () => defaultUnit.value?.data?.syoufk,
      (_, before) => before && list.restart(),
    )

  return list
}

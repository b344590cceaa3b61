/*
 * Loads the unread counts for the message centre and loads them again on each show or pull-down.
 * For a user with a community id, each load also sends a second request whose answer is not used
 * here.
 */
import { onPullDownRefresh, onShow, useInSight } from '@/core/pages'
import { endpointTable, failingWith, httpJk, tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { useRecord } from '@/core/use'
import { unreadCounts } from '@/features/account'

const failed = '获取消息数量失败'

/** What is unread, asked for whenever the page is shown. */
export function useMessageCentre() {
  const isInSight = useInSight()

  async function getAllMsgCount() {
    const counts = await failingWith(failed, unreadCounts())
    const { communityUserId } = store.userinfo
    if (!communityUserId) return counts
    const lastNews = httpJk(endpointTable.cm_hotNewsLast, { communityUserId })
    // Not awaited, so a slow or failing request cannot hold back the counts.
    failingWith(failed, lastNews).catch((failure) => isInSight() && tellFailure(failure, failed))
    return counts
  }

  const counts = useRecord(getAllMsgCount, { otherwise: failed })
  onShow(() => counts.load())
  onPullDownRefresh(counts.retry)
  return counts
}

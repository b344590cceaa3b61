import { showToast } from '@/core/notices'
import { setTabBarCount, type TabRoute, topRoute } from '@/core/pages'
import { askServer, endpointTable, httpJk } from '@/core/server'
import { store } from '@/core/store'
import { enterCommunity } from '@/features/account'

/** Signs the family in to the community, where it has an account of its own. That it is frozen is said on `tab` alone. */
export async function joinCommunity(tab: TabRoute) {
  const { id } = store.familyinfo
  const { account, isFrozen, message } = await enterCommunity(store.familyphone, id)
  if (!account || id !== store.familyinfo.id) return
  store.userinfo = account
  if (isFrozen && topRoute() === tab) showToast(message)
}

interface MessageCounts {
  commentNum: number
  likeNum: number
  systemNum: number
}

/** Unread messages of all kinds, as the badge of the my tab tells them. Without an answer the badge stays. */
export async function countMessages() {
  const { communityUserId, accState } = store.userinfo
  if (!communityUserId || !accState) return setTabBarCount()
  try {
    const news = await httpJk<number>(endpointTable.cm_hotNewsCount, { communityUserId })
    const { result } = await askServer<MessageCounts>(endpointTable.messageCount)
    if (communityUserId !== store.userinfo.communityUserId) return
    const { commentNum, likeNum, systemNum } = result
    setTabBarCount({ text: Number(news.result) + commentNum + likeNum + systemNum })
  } catch (failure) {
    console.warn('The unread messages could not be counted', failure)
  }
}

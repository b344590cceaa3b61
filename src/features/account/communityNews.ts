import { showToast } from '@/core/notices'
import { openPage, type Route, setTabBarCount, topRoute } from '@/core/pages'
import { askServer, endpointTable, httpJk, rowsOf } from '@/core/server'
import { store } from '@/core/store'
import { passes } from '@/ui'
import { enterCommunity } from './community'

/** Signs the family in to the community, where it may have an account of its own. That it is frozen is said on `page` alone. */
export async function joinCommunity(page?: Route) {
  const { id } = store.familyinfo
  const { account, isFrozen, message } = await enterCommunity(store.familyphone, id)
  if (!account || id !== store.familyinfo.id) return
  store.userinfo = account
  if (isFrozen && topRoute() === page) showToast(message)
}

/** Looks for the account without which people cannot do this, and says so when there is none. Visitors sign in first. */
export async function findCommunityAccount(deed: string) {
  if (!store.familyinfo.id) {
    await openPage('pages/login/login', { type: 'back' })
    return false
  }
  return passes(async () => {
    await joinCommunity(topRoute())
    return store.userinfo.communityUserId ? undefined : `您还没有社区账号，暂时不能${deed}`
  }, '连接超时,请稍后再试')
}

interface MessageCounts {
  commentNum?: number
  likeNum?: number
  systemNum?: number
  /** The system's messages, the newest first. */
  msgData?: { title: string; cretime?: string }[]
}

/** What the family has not read yet, by kind. Only community accounts have news. */
export async function unreadCounts() {
  const { communityUserId } = store.userinfo
  const news = communityUserId
    ? await httpJk<number | null>(endpointTable.cm_hotNewsCount, { communityUserId })
    : undefined
  const { result } = await askServer<MessageCounts | null>(endpointTable.messageCount)
  const { commentNum = 0, likeNum = 0, systemNum = 0, msgData } = result ?? {}
  return { newsNum: Number(news?.result ?? 0), commentNum, likeNum, systemNum, msgData: rowsOf(msgData) }
}

/** Unread messages of all kinds, as the badge of the my tab tells them. Without an answer the badge stays. */
export async function countMessages() {
  const { communityUserId, accState } = store.userinfo
  if (!communityUserId || !accState) return setTabBarCount()
  try {
    const { newsNum, commentNum, likeNum, systemNum } = await unreadCounts()
    if (communityUserId !== store.userinfo.communityUserId) return
    setTabBarCount({ text: newsNum + commentNum + likeNum + systemNum })
  } catch (failure) {
    console.warn('The unread messages could not be counted', failure)
  }
}

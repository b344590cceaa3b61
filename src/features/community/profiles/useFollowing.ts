/*
 * Follows or unfollows an account and works out how the two stand to each other afterwards. The
 * answer to the request settles it, or a fresh look at the profile when `isDone` is asked. After a
 * success the followed accounts in the store are fetched anew, and nobody waits for that.
 */
import { askAccepted, endpointTable } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { findCommunityAccount } from '@/features/account'
import { useRecordChange } from '@/ui'
import { lists } from './follows/lists'
import { findFollows, findProfile, ownId, type Relation } from './people'

export const isFollowing = (relation: Relation) => relation === 1 || relation === 3

/** Whom the family follows, for pages that show it beside a video; none does so far. */
async function keepFollowed() {
  const own = ownId()
  if (!own) return
  const { rows } = await findFollows(own, lists.followings.option, 1, 9_999_999)
  // Another account may have signed in while the list was on its way, and must not get it.
  if (own === ownId()) store.followerList = rows
}

/** Follows somebody, or no longer does. Answers how they stand to each other then, where the server has told. */
export function useFollowing(words: { followed: string; left: string; failed: string }) {
  const change = useRecordChange()

  return useAction(async (communityUserId: string, relation: Relation) => {
    if (!ownId() && !(await findCommunityAccount('关注别人'))) return undefined
    const isNew = !isFollowing(relation)
    const pair = { communityUserIdA: ownId(), communityUserIdB: communityUserId }
    let now: Relation | undefined

    const outcome = await change({
      async send() {
        const endpoint = isNew ? endpointTable.addAttention : endpointTable.cancelAttention
        const result = await askAccepted<{ isFriend?: number } | null>(endpoint, pair)
        // Unfollowing gives 0. Following gives 3 if `isFriend` is 1, as a number or a text, and
        // otherwise 1, also for a null result.
        now = !isNew ? 0 : Number(result?.isFriend) === 1 ? 3 : 1
      },
      async isDone() {
        now = (await findProfile(communityUserId)).attention
        // Done means that the profile agrees with the wish: a relation of 3 after unfollowing is
        // not done.
        return isFollowing(now) === isNew
      },
      done: isNew ? words.followed : words.left,
      failed: words.failed,
      unclear: words.failed,
    })
    if (outcome === 'done')
      keepFollowed().catch((failure) => console.warn('The list of those they follow is old', failure))
    return now
  })
}

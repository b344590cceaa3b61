import { computed } from 'vue'
import { onPullDownRefresh, onShow } from '@/core/pages'
import { useRecord } from '@/core/use'
import { lists } from './follows/lists'
import { findProfile, ownId, type Profile } from './people'
import { useFollowing } from './useFollowing'

export function useProfile(communityUserId: string) {
  const profile = useRecord(() => findProfile(communityUserId), { otherwise: '网络连接失败,请稍后重试' })
  const load = () => profile.load()
  onShow(load)
  onPullDownRefresh(load)

  /** What the server is known to have taken, until the whole profile comes anew. */
  function amend(change: (shown: Profile) => Profile) {
    if (profile.record.value) profile.record.value = change(profile.record.value)
  }

  const { run: change } = useFollowing(lists.followings.words)
  async function follow() {
    const { attention } = profile.record.value!
    const now = await change(communityUserId, attention)
    if (now === undefined) return
    amend((shown) => ({ ...shown, attention: now }))
    await load()
  }

  return { profile, isOwn: computed(() => communityUserId === ownId()), load, amend, follow }
}

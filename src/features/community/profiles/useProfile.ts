/*
 * Loads somebody's profile whenever the page shows or is pulled down, and lets people follow them
 * from there. `follow` puts the new relation into the shown record at once, tells other pages
 * through events and loads the whole profile again.
 */
import { computed } from 'vue'
import { events } from '@/core/events'
import { onPullDownRefresh, onShow } from '@/core/pages'
import { useRecord } from '@/core/use'
import { lists } from './follows/lists'
import { findProfile, ownId, type Profile } from './people'
import { isFollowing, useFollowing } from './useFollowing'

interface Follow {
  communityUserId: string
  state: boolean
}

declare module '@/core/events' {
  interface AppEvents {
    makeAttention: Follow
    'communitySearch-makeAttention': Follow
    userRelation: { communityUserId: string; relation: 0 | 1 }
  }
}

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
    // The profile must have loaded before this is called, as the relation is read from its record.
    const { attention } = profile.record.value!
    const now = await change(communityUserId, attention)
    if (now === undefined) return
    amend((shown) => ({ ...shown, attention: now }))
    const state = isFollowing(now)
    // A relation may change, say from 1 to 3, without a change in following; then no event goes
    // out.
    if (state === isFollowing(attention)) return load()
    for (const name of ['makeAttention', 'communitySearch-makeAttention'] as const)
      events.emit(name, { communityUserId, state })
    await load()
    // Goes out after the reload, unlike the two events above.
    events.emit('userRelation', { communityUserId, relation: state ? 1 : 0 })
  }

  return { profile, isOwn: computed(() => communityUserId === ownId()), load, amend, follow }
}

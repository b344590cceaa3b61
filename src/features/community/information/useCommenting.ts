import { store } from '@/core/store'
import { findCommunityAccount } from '@/features/account'
import { passes } from '@/ui'
import { useWriting } from '../comments'

/** Comments are for those with an account in the community. One found only now opens the editor at the next tap. */
export function useCommenting() {
  const writing = useWriting()

  const write = () =>
    store.familyinfo.id && !store.userinfo.communityUserId
      ? passes(() => findCommunityAccount('评论'))
      : writing.open()

  return { writing, write }
}

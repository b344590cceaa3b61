import { store } from '@/core/store'
import { findCommunityAccount } from '@/features/account'
import { passes, useLeaving } from '@/ui'
import { useWriting } from '../comments'

/** Comments are for those with an account in the community. One found only now opens the editor at the next tap. */
export function useCommenting() {
  const writing = useWriting()
  useLeaving(() => Boolean(writing.draft.content), '评论内容不保存，是否确认退出？')

  const write = () =>
    store.familyinfo.id && !store.userinfo.communityUserId
      ? passes(() => findCommunityAccount('评论'))
      : writing.open()

  return { writing, write }
}

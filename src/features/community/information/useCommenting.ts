import { store } from '@/core/store'
import { joinCommunity } from '@/features/account'
import { passes, useLeaving } from '@/ui'
import { useWriting } from '../comments'

/** Comments are for those with an account in the community. One found only now opens the editor at the next tap. */
export function useCommenting() {
  const writing = useWriting()
  useLeaving(() => Boolean(writing.draft.content), '评论内容不保存，是否确认退出？')

  const findAccount = () =>
    passes(async () => {
      await joinCommunity('pages/information/informationDetail')
      return store.userinfo.communityUserId ? undefined : '您还没有社区账号，暂时不能评论'
    })

  const write = () =>
    store.familyinfo.id && !store.userinfo.communityUserId ? findAccount() : writing.open()

  return { writing, write }
}

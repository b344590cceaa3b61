import { reactive, ref, watch } from 'vue'
import { whileSending } from '@/core/notices'
import { useSnapshot } from '@/core/pages'
import { isRefusal, messageOf, type Reply, unrefused } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { findCommunityAccount } from '@/features/account'
import { ask, useLeaving, useTell } from '@/ui'
import { writeComment } from './comments'

/**
 * What is being written on a page: it stays while its editor is closed, and through a reload. Others see it only after a
 * review, so that nobody can look whether one without an answer has arrived.
 */
export function useWriting(write: (wish: { content: string }) => Promise<Reply> = writeComment) {
  const draft = reactive(useSnapshot(() => ({ content: '', isUnanswered: false })))
  // Other words are another comment.
  watch(
    () => draft.content,
    (content) => {
      if (!content) draft.isUnanswered = false
    },
  )
  const isOpen = ref(false)
  const tell = useTell()

  /** For those with an account in the community. One that is found only now opens the editor at the next tap. */
  async function open() {
    if (store.userinfo.communityUserId) isOpen.value = true
    else await findCommunityAccount('评论')
  }

  const mayRepeat = () =>
    ask({
      msg: '刚才的提交没有收到回应，评论可能已经送达。再次发送，评论可能会出现两条。',
      cancelLabel: '暂不发送',
      successLabel: '仍要发送',
    })

  const { run: send, busy } = useAction(async (about: object) => {
    if (draft.isUnanswered && !(await mayRepeat())) return
    const { content, isUnanswered } = draft
    // As long as it is on its way: a reload would lose the answer.
    draft.isUnanswered = true
    try {
      await whileSending(async () => unrefused(await write({ ...about, content })), { title: '正在提交' })
    } catch (failure) {
      const isRefused = isRefusal(failure)
      draft.isUnanswered = isUnanswered || !isRefused
      return void tell(isRefused ? messageOf(failure, '评论失败') : '没有收到回应，评论可能已经送达')
    }
    draft.isUnanswered = false
    // People may have gone on writing.
    if (draft.content === content) {
      draft.content = ''
      isOpen.value = false
    }
    tell('评论成功，审核通过后展示')
    return true
  })

  useLeaving(() => Boolean(draft.content), '评论内容不保存，是否确认退出？', '确认')

  return { draft, isOpen, open, send, busy }
}

export type Writing = ReturnType<typeof useWriting>

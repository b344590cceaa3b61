/*
 * Runs the form for adding to a consultation. `send` checks the draft and submits its encoded
 * form, and the outcome comes back through the callbacks below. Success empties and closes the
 * form, while a refusal leaves it open with its text; both call `onAnswer`.
 */
import type { Ref } from 'vue'
import { showToast } from '@/core/notices'
import { openPage } from '@/core/pages'
import { complain, useSending } from '@/ui'
import { contentProblem, longestContent } from '../consultations'
import { useDraft } from '../useDraft'
import { type FollowUp, followUpDraft, followUps, followUpToSend } from './replies'

/** `onAnswer` shows the thread as it stands then: after a refusal, too, since the unit may have ended it meanwhile. */
export function useFollowUp(letterId: string, isWriting: Ref<boolean>, onAnswer: () => unknown) {
  const { draft, dropSent } = useDraft<FollowUp>(followUpDraft(letterId), () => ({ letterId, content: '' }))

  function close() {
    isWriting.value = false
    // The draft now equals a blank one, so the watcher in `useDraft` also removes it from the
    // phone.
    draft.content = ''
  }

  const sending = useSending(followUps, {
    what: '追加咨询',
    check: '查看这条咨询',
    describe: () => '追加的咨询已发送',
    show: (_, sent) => openPage('pages/jailemail/reply_detail', { id: sent.letterId }),
    onMade() {
      close()
      showToast('发送成功')
      return onAnswer()
    },
    onRefused(reason) {
      showToast(reason)
      return onAnswer()
    },
    onNotMade: dropSent,
  })

  async function send() {
    const { content } = draft
    if (complain([!content.trim(), '咨询内容不能为空！'], [content.length > longestContent, contentProblem]))
      return
    await sending.submit(followUpToSend(draft))
  }

  return { draft, send, cancel: close, ...sending }
}

/*
 * Decides where a wish to ask leads. Without open mailboxes it ends in a toast, without a linked
 * unit on the page for linking, and otherwise `store.ischecked` chooses between form and notice.
 * Mailboxes and links are looked up together.
 */
import { showToast, whileLoading } from '@/core/notices'
import { openPage, useGoOn, vouched } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { linkedUnits } from '@/features/family/units'
import { openMailboxes } from './consultations'

/** Leads to the form; over its notice, unless people have asked not to see that again. */
export function useWayToAsk({ linksFirst = false } = {}) {
  const goOn = useGoOn()

  function next(isLinked: boolean) {
    if (!isLinked) return openPage('pages/aiphone/aiphone', vouched({ title: '关联服刑人员' }))
    return openPage(store.ischecked ? 'pages/jailemail/consulting' : 'pages/jailemail/email_know')
  }

  return useAction(async () => {
    try {
      const find = () => Promise.all([openMailboxes(), linksFirst ? linkedUnits() : undefined])
      const [mailboxes, linked] = await whileLoading(find)
      if (!mailboxes.length) return showToast('您所关联的单位未开通此服务！')
      // Without `linksFirst`, `linked` is undefined, and `undefined !== 0` lets people pass as
      // linked; only an empty list leads to linking.
      await goOn(() => next(linked?.length !== 0))
    } catch (failure) {
      tellFailure(failure, ' 获取信息失败')
    }
  })
}

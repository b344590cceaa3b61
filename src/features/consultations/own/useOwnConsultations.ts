/*
 * Keeps a family's own consultations as a paged list filtered by title. The page loader reads
 * `title` each time it is called, so a search must set the words before it restarts the list.
 */
import { ref } from 'vue'
import { showToast } from '@/core/notices'
import { onLoad, openPage } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { usePagedList } from '@/core/use'
import { type Consultation, isAnswered, markAsRead, ownPage } from '../consultations'

const emoji = /[\u{1F300}-\u{1F64F}]/u

export function useOwnConsultations() {
  const title = ref('')
  const list = usePagedList((pageNo) => ownPage(pageNo, title.value), ' 获取信息失败')
  onLoad(list.refresh)

  function search(words: string) {
    if (emoji.test(words)) return showToast('不能使用表情符号！')
    title.value = words
    return list.restart()
  }

  function open(consultation: Consultation) {
    const { id } = consultation
    if (isAnswered(consultation)) {
      // Opening the page does not wait for this; the list is fetched again only after the marking
      // has succeeded.
      markAsRead(id).then(list.refresh, tellFailure)
    }
    return openPage('pages/jailemail/reply_detail', { id })
  }

  return { list, search, open }
}

/*
 * Ties the paged replies below one comment to the draft of an answer. The id from the page's query
 * sets the place, which both the loading and the sending read.
 */
import { computed, ref, shallowRef } from 'vue'
import { onLoad, onPullDownRefresh, onReachBottom } from '@/core/pages'
import { usePagedList } from '@/core/use'
import { complain } from '@/ui'
import { type Comment, findComments } from './comments'
import { useWriting } from './useWriting'

/** A comment with all that was said below it. */
export function useThread() {
  const id = ref('')
  const place = computed(() => ({ commentFk: id.value }))
  const head = shallowRef<Comment>()
  const replies = usePagedList(async (pageNo) => {
    const page = await findComments(place.value, pageNo)
    // A page that comes without its head leaves the one already shown.
    if (page.head) head.value = page.head
    return page
  }, '获取评论失败')
  // The id must be set before the refresh, which reads it through the place.
  onLoad((query) => {
    id.value = query.id ?? ''
    return replies.refresh()
  })
  onPullDownRefresh(replies.refresh)
  onReachBottom(replies.more)

  const writing = useWriting()
  const answered = shallowRef<Comment>()
  /** An answer to somebody, or to nobody in particular. */
  function write(to?: Comment) {
    answered.value = to
    return writing.open()
  }
  function send() {
    const { content } = writing.draft
    // Blank text is refused, but the length is that of the untrimmed draft: 1000 characters pass,
    // 1001 do not.
    if (complain([!content.trim(), '评论不能为空'], [content.length > 1000, '评论字数不能超过1000字'])) return
    return writing.send({ ...place.value, replyId: answered.value?.userId ?? '' })
  }

  return { place, head, replies, writing, answered, write, send }
}

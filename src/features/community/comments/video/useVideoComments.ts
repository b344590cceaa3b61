/*
 * Joins the comments on one video with the writing and deleting of them. Opening the editor notes
 * in the aim where the next comment belongs, and sending reads it back from there. A comment that
 * went through and a deletion that is done both end in the same renewal, which tells the caller
 * and loads the list again.
 */
import { shallowRef, watch } from 'vue'
import { askServer, endpointTable, unrefused } from '@/core/server'
import { store } from '@/core/store'
import { usePagedList } from '@/core/use'
import { complain } from '@/ui'
import { useDeletion } from '../useDeletion'
import { useWriting } from '../useWriting'
import {
  contentToSend,
  findVideoComments,
  nameOf,
  type VideoComment,
  writeVideoComment,
} from './videoComments'

/** What people say about a video. `onChange` hears that its number of comments is no longer right. */
export function useVideoComments(videoId: () => string, onChange: () => unknown) {
  const find = (page: number) => findVideoComments(videoId(), page)
  const list = usePagedList(find)
  // Somebody else likes other comments.
  watch(
    () => store.userinfo.communityUserId,
    () => list.rows.value.length && list.renew(),
  )
  // The caller hears of the change first, without waiting for the list to load.
  const renew = () => {
    onChange()
    return list.refresh()
  }

  const writing = useWriting(writeVideoComment)
  const aim = shallowRef({ to: '', commentFk: '', replyId: '' })
  /** About the video, a comment on it, or a reply below that. */
  function write(comment?: VideoComment, reply?: VideoComment) {
    // A reply goes before its comment here, so its author is the one named; with neither, the name
    // stays empty.
    const to = reply ? `@${nameOf(reply)}` : comment && `回复 ${nameOf(comment)}`
    aim.value = { to: to ?? '', commentFk: comment?.commentId ?? '', replyId: reply?.communityUserId ?? '' }
    return writing.open()
  }
  async function send() {
    // Measured as it will be sent, trimmed and with its emoji encoded, so the limit can be reached
    // with fewer than 1000 typed characters.
    const { length } = contentToSend(writing.draft.content)
    if (complain([!length, '评论不能为空'], [length > 1000, '评论字数不能超过1000字'])) return
    const { commentFk, replyId } = aim.value
    // Only a comment that was accepted answers true; after a refusal or a lost answer the list
    // stays as it is.
    if (await writing.send({ videoId: videoId(), commentFk, replyId })) await renew()
  }

  const remove = useDeletion(
    {
      question: { msg: '是否确认删除？', successLabel: '删除' },
      send: async (commentId) => unrefused(await askServer(endpointTable.cm_videoCommentDel, { commentId })),
      find,
      failed: '删除失败',
    },
    renew,
  )

  return { list, writing, aim, write, send, remove }
}

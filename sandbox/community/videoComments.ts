/*
 * Serves the comments under a video: a page of them with likes and first replies, adding one, and
 * deleting one's own. Storing and finding them is left to comments.ts; here requests are put into
 * its terms, and rows are completed for whoever looks.
 */
import { needs, okByCode, operations, page } from '../server/operations'
import { communityPerson } from '../world/community'
import type { Account } from '../world/people'
import { type Comment, commentRow, commentsOn, removeOwn, repliesTo, submit } from './comments'
import { likesOf } from './likes'

/**
 * Takes the visitor first, so that the same row maker serves comments and the replies below them.
 */
const rowFor = (visitor?: Account) => (comment: Comment) => {
  const { likeNum, likeStatus: liked } = likesOf(comment.commentId, visitor)
  return {
    ...commentRow(comment),
    likeNum,
    liked,
    replyNickName: communityPerson(comment.answers)?.nickName ?? '',
  }
}

export default operations({
  /** The newest comment comes first, but the oldest reply: the first two stand below their comment at once. */
  cm_videoComment: needs('videoId|commentFk pageNo pageSize', ({ data, visitor }) => {
    const row = rowFor(visitor)
    // Copied before it is reversed, as reverse would turn the array from commentsOn round in
    // place. With a commentFk the videoId is not looked at.
    const found = data.commentFk ? repliesTo(data.commentFk) : [...commentsOn(data.videoId)].reverse()
    const { data: shown, ...counts } = page(found, data)
    const rows = shown.map((one) => ({
      ...row(one),
      comments: repliesTo(one.commentId).slice(0, 2).map(row),
    }))
    return okByCode({ data: rows, ...counts, pageNo: Number(data.pageNo) })
  }),

  cm_videoAddComment: needs('videoId commentFk= replyId= content', ({ data, caller }) => {
    const { videoId: about, commentFk: under, replyId: answers, content } = data
    submit(caller, { about, under, answers, content })
    return okByCode('')
  }),

  cm_videoCommentDel: needs('commentId', ({ data, caller }) => {
    removeOwn(caller, data.commentId)
    return okByCode('')
  }),
})

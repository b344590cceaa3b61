/*
 * Lists, counts, writes and deletes the comments on articles, using the store of comments that
 * videos share. Each row joins the comment with its likes as the visitor sees them. New comments
 * and replies go to `submit`, which keeps them hidden until a review.
 */
import { needs, okByCode, operations, page, refuse } from '../server/operations'
import { article } from '../world/articles'
import { communityPeople, communityPerson } from '../world/community'
import type { Account } from '../world/people'
import { type Comment, commentRow, comments, commentsOn, removeOwn, repliesTo, submit } from './comments'
import { likesOf } from './likes'

const rowFor = (visitor?: Account) => (comment: Comment) => ({
  ...commentRow(comment),
  ...likesOf(comment.commentId, visitor),
  // A reply is addressed by the family's id.
  userId: communityPerson(comment.author)!.userId,
  replyName: communityPerson(comment.answers)?.nickName ?? '',
})

export default operations({
  selectInformationComment: needs(
    'informationId|commentFk status rank pageNo pageSize',
    ({ data, visitor }) => {
      // A list and not a single comment: when the head is deleted or still hidden, the answer
      // carries an empty list instead of failing.
      const head = comments.filter(({ commentId, isShown }) => isShown && commentId === data.commentFk)
      const found = data.commentFk ? repliesTo(data.commentFk) : commentsOn(data.informationId)
      // Turned round before paging, so that the first page holds the newest.
      const { data: shown, ...counts } = page([...found].reverse(), data)
      return okByCode({
        data: { data: shown.map(rowFor(visitor)), ...counts },
        ...(data.commentFk && { comment: head.map(rowFor(visitor)) }),
      })
    },
  ),

  selectCommentNumber: needs('informationId', ({ data, visitor }) =>
    okByCode({ ...likesOf(data.informationId, visitor), commentNum: commentsOn(data.informationId).length }),
  ),

  /** Writes, answers, and with `limits` "del" deletes. */
  insertInformationComment: needs('commentId|commentFk|informationId limits|content', ({ data, caller }) => {
    if (data.limits === 'del') {
      removeOwn(caller, data.commentId)
      return okByCode('')
    }
    // Only a new comment needs its article checked here; for a reply `submit` refuses when the
    // head is gone.
    if (!data.commentFk && !article(data.informationId)) return refuse('该文章不存在')
    // The request names the person answered by `userId`, while the store keeps community ids.
    // Somebody unknown leaves `answers` empty, and the reply is written all the same.
    const answered = data.replyId && communityPeople.find(({ userId }) => userId === data.replyId)
    submit(caller, {
      about: data.informationId,
      under: data.commentFk,
      answers: answered?.communityUserId,
      content: data.content,
    })
    return okByCode('')
  }),
})

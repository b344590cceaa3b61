import { review, timeText } from '../server/clock'
import { refuse } from '../server/operations'
import { state } from '../server/state'
import { activePerson, authorRow, type CommunityPerson, communityPerson } from '../world/community'
import type { Account } from '../world/people'

export interface Comment {
  commentId: string
  /** The article or the video. */
  about: string
  /** The comment that a reply stands under, or empty. */
  under: string
  /** Who wrote it, and whom a reply answers, by their community ids. */
  author: string
  answers: string
  content: string
  createTm: string
  isShown: boolean
}

/** The oldest first. */
export const comments = state<Comment[]>('comments', () => [])
const lastComment = state('lastComment', () => ({ number: 0 }))

/** What everybody can read below an article, a video or a comment, the oldest first. */
export const commentsOn = (about: string) =>
  comments.filter((one) => one.isShown && one.about === about && !one.under)
export const repliesTo = (comment: string) => comments.filter((one) => one.isShown && one.under === comment)

/** What information and videos tell alike. */
export const commentRow = ({ commentId, author, content, createTm }: Comment) => ({
  commentId,
  ...authorRow(communityPerson(author)!),
  content,
  createTm,
  commentNum: repliesTo(commentId).length,
})

export function write(
  author: CommunityPerson,
  own: Pick<Comment, 'about' | 'content'> & Partial<Comment>,
): Comment {
  const comment = {
    commentId: `comment-${++lastComment.number}`,
    under: '',
    answers: '',
    author: author.communityUserId,
    createTm: timeText(),
    isShown: true,
    ...own,
  }
  comments.push(comment)
  return comment
}

export function remove({ commentId }: Comment) {
  const left = comments.filter((one) => ![one.commentId, one.under].includes(commentId))
  comments.splice(0, comments.length, ...left)
}

/** A family writes on an article or a video, or under a comment there; others see it after a review. */
export function submit(caller: Account, { about = '', under = '', answers = '', content = '' }) {
  const author = activePerson(caller)
  const head = comments.find(({ commentId }) => commentId === under)
  if (under && !head) throw refuse('该评论已被删除')
  if (!content.trim()) throw refuse('评论不能为空')
  const comment = write(author, { about: head?.about ?? about, under, answers, content, isShown: false })
  review({
    title: `${author.nickName}的${under ? '回复' : '评论'}“${content.slice(0, 20)}”`,
    approve: () => {
      comment.isShown = true
    },
    refuse: () => remove(comment),
    waits: () => !comment.isShown && comments.includes(comment),
  })
}

export function removeOwn(caller: Account, id: string) {
  const { communityUserId } = activePerson(caller)
  const comment = comments.find(({ commentId }) => commentId === id)
  if (!comment) throw refuse('该评论已被删除')
  if (comment.author !== communityUserId) throw refuse('只能删除自己的评论')
  remove(comment)
}

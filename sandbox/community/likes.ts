import { type Call, needs, type Operation, okByCode, operations, refuse } from '../server/operations'
import { state } from '../server/state'
import { activePerson, personOf } from '../world/community'
import type { Account } from '../world/people'

interface Likes {
  /** How many there were on the first day. */
  before: number
  /** Who has liked it since, by community ids. */
  by: string[]
}

/** By the id of what is liked: an article, a post, a comment. */
const likes = state<Record<string, Likes>>('communityLikes', () => ({}))

export function startLikes(id: string, before: number, by: string[] = []) {
  likes[id] = { before, by }
}

export function likesOf(id: string, visitor?: Account) {
  const { before, by } = likes[id] ?? { before: 0, by: [] }
  const isLiked = visitor && by.includes(personOf(visitor).communityUserId)
  return { likeNum: before + by.length, likeStatus: isLiked ? '1' : '0' }
}

/** `status` is "1" for a like and "0" to take it back; the same twice changes nothing. */
function setLike({ caller, data }: Call, id: string) {
  if (!['0', '1'].includes(String(data.status))) return refuse('点赞状态有误')
  const { communityUserId } = activePerson(caller)
  const { before, by } = likes[id] ?? { before: 0, by: [] }
  const others = by.filter((one) => one !== communityUserId)
  startLikes(id, before, String(data.status) === '1' ? [...others, communityUserId] : others)
  return okByCode('')
}

/** A comment comes before the article or post under which it stands. */
const likeOf = (content: string): Operation =>
  needs(`commentId|${content} status`, (call) => setLike(call, call.data.commentId || call.data[content]))

export default operations({
  insertInformationLike: likeOf('informationId'),
  insertArticleLike: likeOf('articleId'),
  insertPosteLike: likeOf('postId'),
  cm_videoLikeStatus: likeOf('videoId'),
})

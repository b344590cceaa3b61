import { askResult, askServer, endpointTable, type Page, rowsOf } from '@/core/server'
import { store } from '@/core/store'
import type { ListPage } from '@/core/use'

/** A comment on an article, or a reply below one. */
export interface Comment {
  commentId: string
  /** Who wrote it: in the community, and as a family, which is how a reply names them. */
  communityUserId: string
  userId: string
  nickName?: string
  photo?: string
  expertStatus?: string
  /** As typed, with words in brackets for emoji. */
  content: string
  createTm: string
  likeNum?: number
  likeStatus?: string
  /** How many replies a comment has. */
  commentNum?: number
  /** Whom a reply answers; empty when it answers the comment itself. */
  replyName?: string
}

/** Where comments stand: under an article, or replies under a comment. */
export type Place = { informationId: string } | { commentFk: string }

interface Answer {
  data?: Page<Comment> | null
  /** The comment above the replies. */
  comment?: Comment[]
}

/** Those that have passed their review. */
export async function findComments(
  place: Place,
  pageNo: number,
): Promise<ListPage<Comment> & { head?: Comment }> {
  const order =
    'commentFk' in place ? { rank: 'CREATE_TM', limits: ['all'], desc: 'true' } : { rank: 'startCreateTm' }
  const wish = { ...place, ...order, pageNo, pageSize: 10, status: ['1'] }
  const result = await askResult<Answer | null>(endpointTable.selectInformationComment, wish)
  const { data, pageCount = 0 } = result?.data ?? {}
  return { rows: rowsOf(data), pageCount, head: rowsOf(result?.comment)[0] }
}

export const isOwn = ({ communityUserId }: Pick<Comment, 'communityUserId'>) =>
  Boolean(communityUserId) && communityUserId === store.userinfo.communityUserId

export const writeComment = (wish: { content: string }) =>
  askServer(endpointTable.insertInformationComment, { ...wish, userId: store.familyinfo.id })

export const deleteComment = (commentId: string) =>
  askServer(endpointTable.deleteInformationComment, { userId: store.familyinfo.id, commentId, limits: 'del' })

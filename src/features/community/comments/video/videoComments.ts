/*
 * Asks the video service for comments and replies, sends new ones, and turns its rows into what
 * the shared comment card can show. Emoji travel as entities: they are encoded just before sending
 * and decoded only for the card, so rows in between still hold the encoded text.
 */
import { entitiesToUtf16, utf16toEntities, writeServerTime } from '@/core/format'
import { askResult, askServer, endpointTable, type Page, rowsOf } from '@/core/server'
import { store } from '@/core/store'
import { askPage } from '@/core/use'
import type { Comment } from '../comments'

/** As the video service writes a comment, or a reply below one. */
interface Row extends Omit<Comment, 'userId' | 'createTm' | 'likeStatus' | 'replyName'> {
  /** Milliseconds, or a server's time. */
  createTm: string | number
  /**
   * Reaches the card under the name likeStatus.
   */
  liked?: string
  replyNickName?: string
  /** The first two replies. */
  comments?: Row[] | null
}

export type { Row as VideoComment }

/**
 * Spread into both searches below, so that comments and replies are chosen by the same terms.
 */
const listed = { status: ['1'], limits: ['all', 'friends', 'own'] }

export function findVideoComments(videoId: string, pageNo: number) {
  const { communityUserId } = store.userinfo
  // An empty commentFk goes with the videoId here; the search for replies does the reverse, with
  // the comment's id as commentFk and no videoId.
  const wish = { ...listed, videoId, replyId: '', commentFk: '', communityUserId, pageNo, pageSize: 10 }
  return askPage<Row>(endpointTable.cm_videoComment, wish)
}

export async function findReplies({ commentId: commentFk, communityUserId }: Row) {
  // One page large enough for all replies, so nothing has to ask for a second.
  const all = { pageNo: 1, pageSize: 9999999 }
  const wish = { ...listed, ...all, videoId: '', commentId: '', communityUserId, replyId: '', commentFk }
  return rowsOf((await askResult<Page<Row> | null>(endpointTable.cm_videoComment, wish))?.data)
}

/** The service cannot keep emoji that were typed. */
export const contentToSend = (typed: string) => utf16toEntities(typed.trim())

/**
 * The content is taken out and put back encoded, while the rest of the wish goes along unchanged.
 */
export const writeVideoComment = ({ content, ...wish }: { content: string }) =>
  askServer(endpointTable.cm_videoAddComment, { ...wish, content: contentToSend(content) })

/**
 * An empty nickname gets the substitute too, not just a missing one.
 */
export const nameOf = ({ nickName }: Pick<Row, 'nickName'>) => nickName || '用户名不存在'

/** For the card that shows comments of all kinds. */
export const shownAs = ({ createTm, liked, replyNickName, ...row }: Row): Comment => ({
  ...row,
  userId: '',
  nickName: [nameOf(row), replyNickName].filter(Boolean).join(' ▸ '),
  content: entitiesToUtf16(row.content),
  createTm: typeof createTm === 'number' ? writeServerTime(createTm) : createTm,
  likeStatus: liked,
})

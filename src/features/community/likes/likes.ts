import { events } from '@/core/events'
import { askServer, endpointTable, unrefused } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'

interface Like {
  id: string
  /** "1" or "0". */
  status: string
  likeNumber: number
}
type PostLike = Omit<Like, 'status'> & { state: string }

declare module '@/core/events' {
  interface AppEvents {
    /** Of a comment, by its `id`, or of the article itself, without one. */
    informationLike: Like
    articleReplyLike: Like
    posterReplyLike: Like
    posterLike: PostLike
    'userCenter-posterLike': PostLike
    'communitySearch-posterLike': PostLike
  }
}

/** What is liked: a comment, when there is one, or what it stands under. */
export interface Liked {
  informationId?: string
  articleId?: string
  postId?: string
  commentId?: string
}

/** Where a like goes, and who hears of it. Only articles of the information service are shown so far. */
export const likeKinds = {
  information: {
    endpoint: endpointTable.insertInformationLike,
    heardAs: 'informationLike',
    isForFamilies: true,
    namesUser: false,
  },
  article: {
    endpoint: endpointTable.insertArticleLike,
    heardAs: 'articleReplyLike',
    isForFamilies: false,
    namesUser: false,
  },
  poster: {
    endpoint: endpointTable.insertPosteLike,
    heardAs: 'posterReplyLike',
    isForFamilies: false,
    namesUser: true,
  },
  video: {
    endpoint: endpointTable.cm_videoLikeStatus,
    heardAs: undefined,
    isForFamilies: true,
    namesUser: true,
  },
} as const
export type LikeKind = keyof typeof likeKinds

export async function sendLike(kind: LikeKind, { commentId, ...content }: Liked, status: string) {
  const { endpoint, namesUser } = likeKinds[kind]
  const { communityUserId } = store.userinfo
  const item = commentId ? { commentId } : content
  unrefused(await askServer(endpoint, { ...item, ...(namesUser && { communityUserId }), status }))
}

/** While one comment on a video gets its like, taps on the others do nothing. */
export const { run: inTurn } = useAction((like: () => unknown) => like())

export function tellOfLike(kind: LikeKind, of: Liked, status: string, likeNumber: number) {
  const { heardAs } = likeKinds[kind]
  if (!heardAs) return
  if (of.commentId || kind === 'information')
    return events.emit(heardAs, { id: of.commentId ?? '', status, likeNumber })
  const like = { id: of.articleId ?? of.postId ?? '', state: status, likeNumber }
  for (const name of ['posterLike', 'userCenter-posterLike', 'communitySearch-posterLike'] as const)
    events.emit(name, like)
}

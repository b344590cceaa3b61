import { events } from '@/core/events'
import { onPullDownRefresh, onReachBottom, onShow } from '@/core/pages'
import { usePagedList } from '@/core/use'
import { findComments, type Place } from './comments'

/** The comments under an article, with the likes that they get in their threads. */
export function useComments(place: () => Place) {
  const list = usePagedList((page) => findComments(place(), page), true)
  onShow(list.renew)
  onPullDownRefresh(list.refresh)
  onReachBottom(list.more)

  events.on('informationLike', ({ id, status, likeNumber }) => {
    const liked = list.rows.value.find((comment) => comment?.commentId === id)
    if (liked) Object.assign(liked, { likeNum: likeNumber, likeStatus: status })
  })
  return list
}

/*
 * Keeps an article and its counts, which arrive separately. The caller runs the loading with a
 * query, while the counts are asked for at each show and pull-down, by the id taken from the
 * page's own query. A failure to count is only logged, so it never hides the article.
 */
import { ref, shallowRef } from 'vue'
import { onLoad, onPullDownRefresh, onShow } from '@/core/pages'
import { askServer, endpointTable } from '@/core/server'
import { latestOnly } from '@/core/use'
import type { ArticleLoader } from '@/ui'
import { findInformation, type Information } from './article'

interface Counts {
  likeNum?: number
  commentNum?: number
  /** "1": the family likes it. */
  likeStatus?: string
}

/** One article, and what it has of likes and comments by now. */
export function useArticle() {
  const id = ref('')
  const article = shallowRef<Information>()
  const counts = shallowRef<Counts>({})

  const load: ArticleLoader<Information> = async (query) => {
    const found = await findInformation(query)
    article.value = found
    if (found) {
      // Reports the view without waiting for it, and only for an article that was found.
      const read = { msgId: found.id, type: 'information' }
      askServer(endpointTable.setViewCount, read).catch((failure) => console.warn('Not counted', failure))
    }
    return found
  }

  const findCounts = latestOnly(
    () => askServer<Counts | null>(endpointTable.selectCommentNumber, { informationId: id.value }),
    ({ result }) => {
      // A null result becomes an empty object, so its fields can still be read.
      counts.value = result ?? {}
    },
  )
  const count = () => findCounts().catch((failure) => console.warn('The counts did not arrive', failure))

  onLoad((query) => {
    id.value = query.id ?? ''
  })
  onShow(count)
  onPullDownRefresh(count)

  return { id, article, counts, load, count }
}

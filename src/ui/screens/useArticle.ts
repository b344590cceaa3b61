import { ref, shallowRef } from 'vue'
import { showToast } from '@/core/notices'
import { onLoad } from '@/core/pages'
import { messageOf } from '@/core/server'

export interface Article {
  title?: string
  date?: string
  /** Markup from the server. */
  text: string
}

export type ArticleLoader = (
  query: Readonly<Record<string, string | undefined>>,
) => Promise<Article | undefined>

/** Asked for when the page opens and again by `reload`; what is on the page stays until the next text is there. */
export function useArticle(load: ArticleLoader) {
  const article = shallowRef<Article>()
  const state = ref<'loading' | 'failed' | 'ready'>('loading')
  const failure = ref('')
  let reload = async () => {}

  onLoad((query) => {
    reload = async () => {
      if (state.value === 'failed') state.value = 'loading'
      try {
        article.value = await load(query)
        state.value = 'ready'
      } catch (reason) {
        failure.value = messageOf(reason, '连接超时，请稍后重试')
        if (state.value === 'ready') showToast(failure.value)
        else state.value = 'failed'
      }
    }
    void reload()
  })

  return { article, state, failure, reload: () => reload() }
}

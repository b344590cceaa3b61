import { computed, ref } from 'vue'
import { onShow } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { openSignedIn } from '@/ui'
import { findUnread } from './consultations'

/** The way to the family's own consultations, for a page's bar; it says when an answer waits there. */
export function useOwnLink(otherwise: string) {
  const hasNews = ref(false)

  onShow(async () => {
    if (!store.familyinfo.id) return
    try {
      hasNews.value = (await findUnread()).length > 0
    } catch (failure) {
      tellFailure(failure, otherwise)
    }
  })

  return computed(() => ({
    text: '我的咨询',
    hasNews: hasNews.value,
    tap: () => openSignedIn('pages/jailemail/myconsult'),
  }))
}

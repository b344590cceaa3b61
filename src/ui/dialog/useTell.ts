import { watch } from 'vue'
import { showToast } from '@/core/notices'
import { useInSight } from '@/core/pages'
import { store } from '@/core/store'
import { inform } from './announce'

/**
 * For what came of something that was sent: in passing while people see its page, and to be closed when they have left
 * it. Whoever signs in next does not hear of it.
 */
export function useTell() {
  const isInSight = useInSight()
  let family = store.familyinfo.id
  // A visitor who signs in on the way.
  watch(
    () => store.familyinfo.id,
    (id) => {
      family ||= id
    },
  )
  /** `about` names its subject to those who have left. */
  return (news: string, about?: string) => {
    if (family !== store.familyinfo.id) return
    return isInSight() ? showToast(news) : inform(about ? `${about}\n${news}` : news)
  }
}

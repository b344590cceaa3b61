import { showToast } from '@/core/notices'
import { useInSight } from '@/core/pages'
import { inform } from './announce'

/** For what came of something that was sent: in passing while people see its page, and to be closed when they have left it. */
export function useTell() {
  const isInSight = useInSight()
  return (news: string) => (isInSight() ? showToast(news) : inform(news))
}

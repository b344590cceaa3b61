import { events } from '@/core/events'
import { useInSight } from '@/core/pages'
import type { useRecord } from '@/core/use'

/**
 * Empties a list once something in it was cancelled or deleted. When it cannot be loaded anew, it then says so in place of
 * rows that stand no longer, and covers no news.
 */
export function dropChanged({ clear, retry }: Pick<ReturnType<typeof useRecord>, 'clear' | 'retry'>) {
  const isInSight = useInSight()
  events.on('refreshRecordList', () => {
    clear()
    // Otherwise it is loaded as people come back to it.
    if (isInSight()) void retry()
  })
}

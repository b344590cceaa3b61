import { events } from '@/core/events'
import { whileSending } from '@/core/notices'
import { cancelBooking } from '@/features/visits/video'
import { useTell } from '@/ui'
import { onSiteBookings } from './onSiteBookings'

declare module '@/core/events' {
  interface AppEvents {
    /** The id of a visit in person that stands no longer. */
    visitCancelled: string
  }
}

/** Cancels a booking, tells what came of it, and answers how it ended. */
export function useVisitCancelling() {
  const tell = useTell()
  return async (id: string) => {
    const outcome = await whileSending(() => cancelBooking(onSiteBookings, id))
    if (outcome) tell(outcome.text)
    if (outcome?.is === 'done') events.emit('visitCancelled', id)
    return outcome?.is
  }
}

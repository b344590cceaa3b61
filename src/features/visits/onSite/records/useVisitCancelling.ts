import { whileSending } from '@/core/notices'
import { cancelBooking } from '@/features/visits/video'
import { useTell } from '@/ui'
import { onSiteBookings } from './onSiteBookings'

/** Cancels a booking, tells what came of it, and answers how it ended. */
export function useVisitCancelling() {
  const tell = useTell()
  return async (id: string) => {
    const outcome = await whileSending(() => cancelBooking(onSiteBookings, id))
    if (outcome) tell(outcome.text)
    return outcome?.is
  }
}

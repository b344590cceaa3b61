/*
 * Loads the bookings that wait at a unit's desk and carries out deeds on them. What is done is
 * noted in `done` beside the loaded list, which is not fetched again.
 */
import { shallowReactive } from 'vue'
import { whileSending } from '@/core/notices'
import { onLoad } from '@/core/pages'
import { isRefusal, messageOf } from '@/core/server'
import { useAction, useRecord } from '@/core/use'
import { useTell } from '@/ui'
import { type Deed, type DeskBooking, waitingAt } from './desk'

export function useDesk() {
  // Set from the query before the first load; `act` needs it too, for its lookup.
  let syoufk = ''
  const waiting = useRecord(
    async () => {
      const rows = await waitingAt(syoufk)
      // No rows are passed on as undefined, not as an empty record.
      return rows.length ? rows : undefined
    },
    { otherwise: '网络连接失败，请稍后重试' },
  )
  onLoad((query: { syoufk?: string }) => {
    syoufk = query.syoufk ?? ''
    return waiting.load()
  })

  /** What has been done on this page, by the bookings' ids. */
  const done = shallowReactive(new Map<string, Deed>())
  const tell = useTell()

  const { run: act } = useAction(async ({ reservationid: id }: DeskBooking, deed: Deed) => {
    // The request may have arrived while its answer got lost: then the booking waits no more.
    const orLookUp = async (failure: unknown) => {
      const isWaiting = () => waitingAt(syoufk).then((rows) => rows.some((one) => one.reservationid === id))
      // A refusal stands without a lookup. Otherwise a booking that is gone from the list counts
      // as dealt with; if the lookup itself fails, that failure is told instead.
      if (isRefusal(failure) || (await isWaiting())) throw failure
      return { message: deed.done }
    }
    try {
      const { message } = await whileSending(() => deed.send(id).catch(orLookUp), { mask: false })
      done.set(id, deed)
      tell(message || deed.done)
    } catch (failure) {
      tell(messageOf(failure, '网络连接失败，请稍后重试'))
    }
  })

  return { waiting, done, act }
}

import { isRefusal, messageOf } from '@/core/server'
import { store } from '@/core/store'
import type { MadeBookings } from './recordKind'

interface Cancellation {
  is: 'done' | 'refused' | 'unclear'
  text: string
}

/** Cancels, and answers what is to be said of it; nothing when the family has signed out meanwhile. */
export async function cancelBooking(kind: MadeBookings, id: string) {
  const family = store.familyinfo.id
  const outcome = await attempt(kind, id)
  return family === store.familyinfo.id ? outcome : undefined
}

async function attempt({ cancel, read, cancelling }: MadeBookings, id: string): Promise<Cancellation> {
  const done = { is: 'done', text: cancelling.done } as const
  try {
    await cancel(id)
    return done
  } catch (failure) {
    // This request or an earlier one may have arrived while its answer got lost: only the booking can tell.
    const booking = await read(id).catch(() => undefined)
    if (booking?.status === 'Q') return done
    if (isRefusal(failure))
      return { is: 'refused', text: [messageOf(failure, ''), cancelling.refused].filter(Boolean).join(',') }
    const text = booking ? '预约还没有取消，请稍后重试' : '网络连接失败，请稍后查看预约是否已取消'
    return { is: 'unclear', text }
  }
}

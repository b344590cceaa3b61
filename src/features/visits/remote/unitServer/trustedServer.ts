import { api } from '@/core/server'
import { store } from '@/core/store'
import { linkedUnits } from '@/features/family/units'

const same = (one: string | undefined, other: string) => one?.replace(/\/?$/, '/') === other

/**
 * Anybody who can send a push can name an address, and that server is trusted with a booking and a call. So it counts
 * only when the main server has named it too: for a linked unit, or for one where a remote meeting was booked.
 */
export async function trustedServer(named: string) {
  const address = named.replace(/\/?$/, '/')
  const kept = [store.long_meeting_url, store.search_longmeeting_url.url].filter(Boolean)
  if (kept.some((url) => same(url, address))) return address

  const failures: unknown[] = []
  for (const { syoufk } of await linkedUnits()) {
    try {
      const { result } = await api.common.get_remote_syou_url({ syoufk, type: 'ycService' })
      if (result?.some(({ url }) => url && same(url, address))) return address
    } catch (failure) {
      failures.push(failure)
    }
  }
  throw failures[0] ?? { message: '无法确认该预约所在的单位，请从预约记录中查看' }
}

import { api, isRefusal, rowsOf } from '@/core/server'
import { store } from '@/core/store'
import { linkedUnits } from '@/features/family/units'

const same = (one: string | undefined, other: string) => one?.replace(/\/?$/, '/') === other

/** What a unit's own server may be there for: remote meetings or visits in person, at a prison or a centre. */
const services = ['ycService', 'jdYcService', 'xcService', 'jdXcService']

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
    for (const type of services) {
      try {
        const { result } = await api.common.get_remote_syou_url({ syoufk, type })
        if (rowsOf(result).some(({ url }) => same(url, address))) return address
      } catch (failure) {
        // A unit may refuse what it does not offer.
        if (!isRefusal(failure)) failures.push(failure)
      }
    }
  }
  throw failures[0] ?? { message: '无法确认该预约所在的单位，请从预约记录中查看' }
}

import { followReports } from './reports'
import { appPlugin } from './vendors'

export interface PushPayload {
  type: string
  page?: string
  id?: string
  /** Not empty: the page waits until home is ready. */
  msgstatus?: string
}

/** From now on every push message that the user opens is handed over; unreadable ones are dropped. */
export function initPushReceiver(answer: (message: PushPayload) => void) {
  const hear = (raw: unknown) => {
    try {
      const message = typeof raw === 'string' ? JSON.parse(raw) : raw
      if (message && typeof message === 'object') answer(message)
    } catch {
      console.warn('A push message could not be read')
    }
  }
  followReports(appPlugin.initPushReceiver, {}, hear).catch((failure) =>
    console.warn('Push messages cannot be opened', failure),
  )
}

/** The id under which the server reaches this phone. */
export const getPushRegistrationId = async () => (await appPlugin.getPushRegistrationId()).id

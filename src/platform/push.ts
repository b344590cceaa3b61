import { appPlugin } from './vendors'

export interface PushPayload {
  type: string
  page?: string
  id?: string
  /** Not empty: the page waits until home is ready. */
  msgstatus?: string
}

/** From now on every push message that the user opens is handed over; unreadable ones are dropped. */
export async function initPushReceiver(answer: (message: PushPayload) => void) {
  await appPlugin.initPushReceiver({}, (raw) => {
    try {
      const message = typeof raw === 'string' ? JSON.parse(raw) : raw
      if (message && typeof message === 'object') answer(message)
    } catch {
      console.warn('A push message could not be read')
    }
  })
}

/** The id under which the server reaches this phone. */
export const getPushRegistrationId = async () => (await appPlugin.getPushRegistrationId()).id

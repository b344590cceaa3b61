import { LocalNotifications } from '@capacitor/local-notifications'
import { onPhone } from './device'

const title = 'Tamsel平台'
const simulated = () => import('./simulated/notices')

/** Android shows what comes by this channel above other apps; its notices lie unseen in their area otherwise. */
const calls = { id: 'calls', name: '来电', importance: 5, vibration: true } as const

/** Shows a notice in the phone's notification area; `payload` goes with it. */
export async function postNotice(text: string, payload: unknown = '', isCall = false) {
  if (!onPhone) return (await simulated()).post(text)
  try {
    // Whoever has not been asked yet would be asked now, while a visit rings.
    if ((await LocalNotifications.checkPermissions()).display !== 'granted') return
    // iPhones and Android 7 know no channels, and need none.
    if (isCall) await LocalNotifications.createChannel(calls).catch(() => {})
    await LocalNotifications.schedule({
      notifications: [
        {
          id: Date.now() % 2 ** 31,
          title,
          body: text,
          extra: { payload },
          ...(isCall && { channelId: calls.id }),
          // Without any, iPhones stay silent; this is no file, so that both play their own.
          sound: 'default',
          // Or Android opens its settings for alarms first, in place of the call.
          isExactNotification: false,
        },
      ],
    })
  } catch (failure) {
    console.warn('The notice was not shown', failure)
  }
}

/** How many notices with one of these texts still lie in the notification area, beside whatever was pushed. */
export async function pendingNotices(texts: string[]): Promise<number> {
  if (!onPhone) return (await simulated()).pending(texts)
  return LocalNotifications.getDeliveredNotifications().then(
    ({ notifications }) => notifications.filter(({ body }) => texts.includes(body)).length,
    () => 0,
  )
}

export async function clearNotices() {
  if (!onPhone) return (await simulated()).clear()
  await LocalNotifications.removeAllDeliveredNotifications().catch(() => {})
}

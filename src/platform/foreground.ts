import { App } from '@capacitor/app'
import { Capacitor } from '@capacitor/core'
import { createSignal } from './signal'

const foreground = createSignal()
const background = createSignal()
let isAway = false

/** On the phone's own clock; it also tells this run of the app from those before. */
export const startedAt = Date.now()

/** The app has come back to the screen: from another app, the home screen or a payment. */
export const onForeground = foreground.listen

/** The app has left the screen. */
export const onBackground = background.listen

export function appLeaves() {
  if (isAway) return
  isAway = true
  background.raise()
}

export function appReturns() {
  if (!isAway) return
  isAway = false
  foreground.raise()
}

export const isOnScreen = () => !isAway

/** Ends as soon as the app is on the screen. */
export const onScreen = () => new Promise<void>((end) => void (isAway ? foreground.once(end) : end()))

/** Called once, at launch. */
export function watchForeground() {
  const platform = Capacitor.getPlatform()
  if (platform === 'web') {
    document.addEventListener('visibilitychange', () => (document.hidden ? appLeaves() : appReturns()))
  } else if (platform === 'ios') {
    void App.addListener('pause', appLeaves)
    void App.addListener('resume', appReturns)
  } else {
    // Android raises "pause" at every permission question too; this one only when the app is really gone.
    void App.addListener('appStateChange', ({ isActive }) => (isActive ? appReturns() : appLeaves()))
  }
}

import { onHide, onShow, onUnload } from '@/core/pages'
import { useTimer } from '@/core/use'
import { isOnScreen } from '@/platform/foreground'

/**
 * Looks once more after a pause, for a page that shows how a payment stands. Beneath another page and in the background
 * nobody sees that, so it rests; the page looks anyway when it is shown again.
 */
export function useLookAgain(pause: number, look: () => unknown) {
  const timer = useTimer()
  let isAway = false
  function rest() {
    isAway = true
    timer.stop()
  }
  onHide(rest)
  onUnload(rest)
  onShow(() => {
    // A page may also open while the app is in the background.
    isAway = !isOnScreen()
  })
  return { lookLater: (time = pause) => isAway || timer.after(time, look), stop: timer.stop }
}

import { onHide, onShow, onUnload } from '@/core/pages'
import { useTimer } from '@/core/use'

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
    isAway = false
  })
  const lookLater = () => isAway || timer.after(pause, look)

  let last: unknown
  let wasSettling = false
  let isOpen = false
  /** Until two answers in a row say otherwise, since one may be odd. After a look that failed the `answer` is the old one. */
  function lookWhile(isSettling: boolean, answer: unknown) {
    if (answer !== last) {
      isOpen = isSettling || wasSettling
      wasSettling = isSettling
      last = answer
    }
    if (isOpen) lookLater()
  }

  return { lookLater, lookWhile, stop: timer.stop }
}

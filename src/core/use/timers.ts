import { onScopeDispose, ref, watch } from 'vue'
import { usePaneShown } from '../pages/pane'

export const pause = (milliseconds: number) => new Promise<void>((end) => setTimeout(end, milliseconds))

/**
 * One timer that ends with its page; setting it anew ends the one before. In a hidden tab it rests: what has become due
 * happens once the tab is shown.
 */
export function useTimer() {
  const pane = usePaneShown()
  let clear = () => {}
  let due: (() => void) | undefined

  function stop() {
    clear()
    due = undefined
  }
  function whenShown(run: () => void) {
    due = pane.value ? undefined : run
    if (pane.value) run()
  }
  watch(
    () => pane.value,
    () => due && whenShown(due),
  )
  onScopeDispose(stop)

  return {
    after(milliseconds: number, run: () => void) {
      stop()
      const timer = setTimeout(whenShown, milliseconds, run)
      clear = () => clearTimeout(timer)
    },
    every(milliseconds: number, run: () => void) {
      stop()
      const timer = setInterval(whenShown, milliseconds, run)
      clear = () => clearInterval(timer)
    },
    stop,
  }
}

/** Seconds `left`, told by the clock and not by ticks: right again after the phone has slept. */
export function useCountdown() {
  const left = ref(0)
  const timer = useTimer()

  function start(seconds: number) {
    const end = Date.now() + seconds * 1000
    const tick = () => {
      const rest = end - Date.now()
      left.value = Math.max(0, Math.ceil(rest / 1000))
      if (rest > 0) timer.after(rest % 1000 || 1000, tick)
    }
    timer.stop()
    tick()
  }

  function stop() {
    timer.stop()
    left.value = 0
  }

  return { left, start, stop }
}

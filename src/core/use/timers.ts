import { onScopeDispose, ref } from 'vue'

/** One timer that ends with its page; setting it anew ends the one before. */
export function useTimer() {
  let stop = () => {}
  onScopeDispose(() => stop())

  return {
    after(milliseconds: number, run: () => void) {
      stop()
      const timer = setTimeout(run, milliseconds)
      stop = () => clearTimeout(timer)
    },
    every(milliseconds: number, run: () => void) {
      stop()
      const timer = setInterval(run, milliseconds)
      stop = () => clearInterval(timer)
    },
    stop: () => stop(),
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

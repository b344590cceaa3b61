import { ref, type WatchSource, watch } from 'vue'
import { useTimer } from '../use/timers'

/** Many people tap twice where once is meant: the second tap must not land on what the first one opened. */
const secondTap = 350

/** True for that moment after each change of one of them. */
export function useJustOpened(...shown: WatchSource[]) {
  const isJustOpened = ref(false)
  const timer = useTimer()
  watch(shown, () => {
    isJustOpened.value = true
    timer.after(secondTap, () => {
      isJustOpened.value = false
    })
  })
  return isJustOpened
}

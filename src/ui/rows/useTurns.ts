import { ref } from 'vue'
import { useTimer } from '@/core/use'

const restingTime = 15_000

/** For a carousel that turns by itself, as its `autoplay`. It rests for a while once a finger has touched it. */
export function useTurns(milliseconds: number) {
  const autoplay = ref(milliseconds)
  const timer = useTimer()

  function rest() {
    autoplay.value = 0
    timer.after(restingTime, () => {
      autoplay.value = milliseconds
    })
  }

  return { autoplay, rest }
}

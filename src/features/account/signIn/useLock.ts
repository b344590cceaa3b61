import { computed, reactive, ref, watch } from 'vue'
import { useCountdown } from '@/core/use'

export interface LockReply {
  lockTime?: number
  errorMaxCount?: number
}

const usualSeconds = 60

/** After too many wrong passwords the server looks at none for a while. `isTold` opens and closes the notice. */
export function useLock() {
  const { left, start } = useCountdown()
  const limit = ref(3)
  const isTold = ref(false)
  const isLocked = computed(() => left.value > 0)
  watch(isLocked, (locked) => {
    isTold.value = locked
  })

  function begin(reply?: LockReply | null) {
    limit.value = reply?.errorMaxCount ?? limit.value
    const seconds = Number(reply?.lockTime)
    start(seconds > 0 ? seconds : usualSeconds)
  }

  return reactive({ left, limit, isLocked, isTold, begin })
}

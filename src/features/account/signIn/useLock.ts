import { computed, ref, useTemplateRef, watch } from 'vue'
import { useCountdown } from '@/core/use'
import type { Alert } from '@/ui'

export interface LockReply {
  lockTime?: number
  errorMaxCount?: number
}

const usualSeconds = 60

/** After too many wrong passwords the server looks at none for a while. The notice is the dialog `lockNotice`. */
export function useLock() {
  const notice = useTemplateRef<InstanceType<typeof Alert>>('lockNotice')
  const { left, start } = useCountdown()
  const limit = ref(3)
  const lines = computed(() => [
    { text: `密码输入错误超过 ${limit.value} 次` },
    { text: `请等待 ${left.value} 秒后重新登录!` },
  ])
  const isLocked = computed(() => left.value > 0)
  watch(isLocked, (locked) => (locked ? notice.value?.show() : notice.value?.hide()))

  function lock({ lockTime, errorMaxCount }: LockReply = {}) {
    limit.value = errorMaxCount ?? limit.value
    start(Number.isNaN(Number(lockTime)) ? usualSeconds : Number(lockTime))
  }

  return { lines, isLocked, lock, show: () => notice.value?.show(), hide: () => notice.value?.hide() }
}

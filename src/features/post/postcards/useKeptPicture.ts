import { onScopeDispose, ref, watch } from 'vue'
import { keptFile } from '@/platform/keptFiles'

/** The address under which a page shows a kept picture; empty until it is read, and when it is gone. */
export function useKeptPicture(idNow: () => string | undefined) {
  const address = ref('')
  const free = () => URL.revokeObjectURL(address.value)

  watch(
    idNow,
    async (id) => {
      const file = id ? await keptFile(id).catch(() => undefined) : undefined
      if (id !== idNow()) return
      free()
      address.value = file ? URL.createObjectURL(file) : ''
    },
    { immediate: true },
  )
  onScopeDispose(free)
  return address
}

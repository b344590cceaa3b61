import { reactive, watch } from 'vue'
import { keptForFamily } from '@/core/store'

/**
 * What a family is writing. From its first word on it stays on the phone until it is given up, or until the unit has
 * it: whoever learns that removes it there, since its page may be gone by then.
 */
export function useDraft<Draft extends object>(name: string, blank: () => Draft) {
  const kept = keptForFamily<Draft>(name)
  const found = kept.read()
  const draft = reactive({ ...blank(), ...found }) as Draft
  const isBlank = () => JSON.stringify(draft) === JSON.stringify(blank())
  watch(draft, () => (isBlank() ? kept.remove() : kept.write(draft)))

  /** What was found here may turn out to have been sent. */
  function dropSent() {
    if (found && !kept.read()) Object.assign(draft, blank())
  }

  return { draft, dropSent, giveUp: kept.remove }
}

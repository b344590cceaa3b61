import { reactive, watch } from 'vue'
import { draftForFamily } from '@/core/store'

/**
 * What a family is writing. From its first word on it stays on the phone until it is given up, or until the unit has
 * it: whoever learns that removes it there, since its page may be gone by then.
 */
export function useDraft<Draft extends object>(name: string, blank: () => Draft) {
  const kept = draftForFamily<Draft>(name)
  const found = { ...blank(), ...kept.read() }
  const draft = reactive({ ...found }) as Draft
  const isSame = (other: Draft) => JSON.stringify(draft) === JSON.stringify(other)
  const keep = () => (isSame(blank()) ? kept.remove() : kept.write(draft))
  watch(draft, keep)

  /** What was found here may turn out to have been sent; what people have written over it has not. */
  function dropSent() {
    if (kept.read()) return
    if (isSame(found)) Object.assign(draft, blank())
    else keep()
  }

  return { draft, dropSent, giveUp: kept.remove }
}

/** What has arrived goes from the phone, unless people have written something else since. */
export function forgetSent<Draft>(name: string, toSend: (draft: Draft) => object, sent: object) {
  const kept = draftForFamily<Draft>(name)
  const draft = kept.read()
  if (draft && JSON.stringify({ ...sent, ...toSend(draft) }) === JSON.stringify(sent)) kept.remove()
}

import { computed } from 'vue'
import { store } from '@/core/store'
import { halfWritten, knownUnit } from '../service'
import type { Manuscript } from './manuscript'

function openDraftFor(syoufk?: string) {
  const { syoufk: before, content } = store.remarks_history
  if (before === syoufk) return
  if (content) halfWritten(before).write(content)
  store.clear_remarks_history()
  store.remarks_history.content = halfWritten(syoufk).read()
  halfWritten(syoufk).remove()
}

/** A new message lies in the store, so it outlives its page and the app. Letters and photos go to the same person. */
export const newMessage = (): Manuscript => ({
  form: computed(() => store.remarks_history),

  async open() {
    const unit = await knownUnit()
    const { syoufk, syouName } = unit.data ?? {}
    const { recording, video, duration } = store.remarks_history
    openDraftFor(syoufk)
    // People come with a video that they have just recorded.
    Object.assign(store.remarks_history, { syoufk, syouname: syouName, recording, video, duration })
    return unit
  },
})

/*
 * Holds the form in which one profile text is changed. The old text comes with the query of the
 * page, the typed one lies over it in a snapshot, and `save` checks it against the old one,
 * submits it trimmed and goes back. A failure leaves the form as it is, with a message.
 */
import { computed, reactive, ref, watch } from 'vue'
import { events } from '@/core/events'
import { whileSending } from '@/core/notices'
import { goBack, onVouched, useGoOn, useSnapshot } from '@/core/pages'
import { messageOf } from '@/core/server'
import { pause, useAction } from '@/core/use'
import { complain, useLeaving, useTell } from '@/ui'
import { submitProfile } from '../people'
import { profileTexts, type TextName } from './texts'

export function useProfileText(name: TextName) {
  const about = profileTexts[name]
  const before = ref('')
  onVouched((query) => {
    before.value = query[name] ?? ''
  })
  const entry = reactive(useSnapshot((): { text?: string } => ({})))
  const typed = computed({
    // An emptied field is '' and stays empty; the old text shows through while `text` is
    // undefined.
    get: () => entry.text ?? before.value,
    set(text) {
      entry.text = text
    },
  })
  watch(typed, (now) => now !== before.value && complain(...(about.typing?.(now.trim()) ?? [])))

  let sent: string | undefined
  useLeaving(() => typed.value !== (sent ?? before.value))

  const tell = useTell()
  const goOn = useGoOn()
  const { run: save } = useAction(async () => {
    const text = typed.value
    if (complain(...about.problems(text, before.value))) return
    const change = { [name]: text.trim() } as { nickName: string } | { signature: string }
    try {
      tell(await whileSending(() => submitProfile(change), { title: '正在提交' }))
    } catch (failure) {
      return tell(messageOf(failure, about.failed))
    }
    // Has to come before going back: from here on the sent text, not the old one, tells whether
    // something is unsaved.
    sent = text
    if (about.heardAs) events.emit(about.heardAs)
    await pause(500)
    await goOn(goBack)
  })

  return { about, before, typed, isUnfit: computed(() => about.isUnfit(typed.value, before.value)), save }
}

import { computed, ref } from 'vue'
import { onBackPress, onLoad } from '@/core/pages'
import { store } from '@/core/store'
import { useAction, useRecord } from '@/core/use'
import { complain, passes } from '@/ui'
import { defaultUnit, type MessageKind, refreshDefaultUnit } from '../service'
import { bodies } from './bodies'
import { openMessageBook } from './messageBook'
import { checkRecipient } from './people/recipients'
import { recipientProblem, senderProblem, useParties } from './people/useParties'
import { useHandIn } from './useHandIn'
import { wishOf } from './wish'

/** Writes a message of one kind. It lies in the store until it is sent, so it outlives the page and the app. */
export function useComposer(kind: MessageKind) {
  const body = bodies[kind.name]
  const form = computed(() => store.remarks_history)
  const { renewRecipient, ...parties } = useParties(form)
  const { handIn, ...sending } = useHandIn(kind)

  /** Where this message goes. Another unit may become the default one while people write. */
  const unit = useRecord(async () => {
    const found = defaultUnit.value ?? (await refreshDefaultUnit())
    const { syoufk, syouName } = found.data ?? {}
    if (form.value.syoufk !== syoufk) store.clear_remarks_history()
    Object.assign(form.value, { syoufk, syouname: syouName })
    return found
  })
  const limit = computed(() => unit.record.value?.tag.letter.sendWords || store.sendWords)
  onLoad(async () => {
    await unit.load()
    if (form.value.tamselid) await passes(renewRecipient)
  })

  const problems = computed(() => {
    const own = body.problems(form.value, limit.value)
    const people = [recipientProblem(form.value), senderProblem(form.value)]
    return body.isFirst ? [...own, ...people] : [...people, ...own]
  })
  const isComplete = computed(() => !problems.value.some(([isWrong]) => isWrong))

  const { run: send } = useAction(async () => {
    if (!unit.record.value || complain(...problems.value)) return
    const wish = wishOf(kind, form.value)
    const isWelcome = await passes(async () => {
      if (body.checksRecipient) await checkRecipient(wish.syoufk, wish.jqId)
      if (body.needsBook) await openMessageBook()
    })
    if (isWelcome) await handIn(unit.record.value, wish)
  })

  /** The keyboard takes the room of all else. */
  const isTyping = ref(false)
  onBackPress(() => {
    const wasTyping = isTyping.value
    if (wasTyping) (document.activeElement as HTMLElement | null)?.blur()
    return wasTyping
  })

  return { ...parties, ...sending, form, unit, limit, isComplete, send, isTyping }
}

export type Composer = ReturnType<typeof useComposer>

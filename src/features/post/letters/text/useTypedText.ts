import { type Ref, type ShallowRef, watch } from 'vue'
import type { Typed } from './letterText'

type Field = HTMLInputElement | HTMLTextAreaElement

/**
 * Binds a field to `text`, of which `keep` says how much stays of what was typed. What an input method is still composing
 * is left alone until it is chosen. The field takes the answer with `v-bind`.
 */
export function useTypedText(
  field: Readonly<ShallowRef<Field | null>>,
  text: Ref<string>,
  keep: (typed: Typed, before: string) => Typed,
) {
  let isComposing = false

  function write(now: string, caret?: number) {
    if (!field.value || field.value.value === now) return
    field.value.value = now
    if (caret !== undefined) field.value.setSelectionRange(caret, caret)
  }
  // By hand: a binding would overwrite what is being composed whenever anything on the page changes.
  const show = () => isComposing || write(text.value)
  watch([text, field], show, { flush: 'post' })

  function take() {
    if (!field.value || isComposing) return
    const { value, selectionStart } = field.value
    const kept = keep({ text: value, caret: selectionStart ?? value.length }, text.value)
    text.value = kept.text
    write(kept.text, kept.caret)
  }

  function compose(is: boolean) {
    isComposing = is
    take()
  }

  return { onInput: take, onCompositionstart: () => compose(true), onCompositionend: () => compose(false) }
}

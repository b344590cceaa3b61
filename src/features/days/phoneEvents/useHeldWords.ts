import { onUnload } from '@/core/pages'
import type { sendWithEvent } from './sendWithEvent'

/** What a form for new records keeps with its entries: what was lost and is here again, or was sent from here. */
export interface HeldWords<Wish> {
  held?: Wish[]
}

/** Gives people the words of a lost record back, until they leave the form that holds them. */
export function useHeldWords<Wish extends object>(
  sending: ReturnType<typeof sendWithEvent<Wish>>,
  draft: HeldWords<Wish>,
) {
  /** Nothing has gone out since the last tap: people leave to look for the lost one first, or have not waited. */
  let isHeldBack = false
  const giveUp = () => draft.held && sending.giveUp(draft.held)
  const hold = (words: Wish) => {
    draft.held = [...(draft.held ?? []), { ...words }]
  }
  onUnload(() => isHeldBack || giveUp())

  const submit: typeof sending.submit = (words, course) => {
    isHeldBack = true
    function onSend() {
      isHeldBack = false
      // They are the next version of what this form has held before.
      giveUp()
      hold(words)
      course?.onSend?.()
    }
    return sending.submit(words, { ...course, onSend })
  }

  function takeBack(isWanted: (words: Wish) => boolean = () => true) {
    const words = sending.lost().find(isWanted)
    if (words) hold(words)
    return words
  }

  return { sending: { ...sending, submit }, takeBack }
}

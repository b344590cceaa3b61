import { onUnload } from '@/core/pages'
import type { sendWithEvent } from './sendWithEvent'

/** What a form for new records keeps with its entries: what was lost and is here again, or was sent from here. */
export interface HeldWords<Wish> {
  held?: Wish[]
}

/** Gives people the words of a lost record back, until they leave the form that holds them. */
export function useHeldWords<Wish extends object>(
  { lost, giveUp }: Pick<ReturnType<typeof sendWithEvent<Wish>>, 'lost' | 'giveUp'>,
  draft: HeldWords<Wish>,
) {
  function hold(words: Wish) {
    // They are the next version of what this form has held before.
    if (draft.held) giveUp(draft.held)
    draft.held = [...(draft.held ?? []), { ...words }]
    return words
  }
  onUnload(() => draft.held && giveUp(draft.held))

  function takeBack(isWanted: (words: Wish) => boolean = () => true) {
    const words = lost().find(isWanted)
    return words && hold(words)
  }

  return { hold, takeBack }
}

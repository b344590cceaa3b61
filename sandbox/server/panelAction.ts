import type { Account } from '../world/people'

interface Moment {
  /** Whose request came last: the family member in front of the phone. */
  account: Account | undefined
  /** What the stand-in's own addresses begin with. */
  server: string
}

type Act = (moment: Moment) => unknown

/** The buttons that features have added to the panel, by what is written on them. */
export const actions = new Map<string, Act>()

/** Adds a button to the panel. A returned text is shown there and says what happened. */
export function panelAction(label: string, act: Act) {
  actions.set(label, act)
}

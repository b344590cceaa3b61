import type { Account } from '../world/people'
import { registry } from './registry'

interface Moment {
  /** Whose request came last: the family member in front of the phone. */
  account: Account | undefined
  /** What the stand-in's own addresses begin with. */
  server: string
}

type Act = (moment: Moment) => unknown

/** The buttons that features have added to the panel, by what is written on them. */
export const actions = registry<Act>('button of the panel')

/** Adds a button to the panel. A returned text is shown there and says what happened. */
export function panelAction(label: string, act: Act) {
  actions.add(label, act)
}

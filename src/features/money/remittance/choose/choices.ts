import type { HandOver } from '@/core/pages'
import type { OpenedUnit } from '@/core/server'
import { type Recipient, store } from '@/core/store'

/** The tapped row itself, as JSON text. */
export const remitUnit: HandOver<OpenedUnit> = {
  name: 'remit_syou',
  read: () => (store.remit_syou ? JSON.parse(store.remit_syou) : undefined),
  write: (unit) => store.setState({ type: 'remit_syou', item: JSON.stringify(unit) }),
  clear: () => store.setState({ type: 'remit_syou', item: '' }),
}

/**
 * Who of a unit's list gets the money: the one whom the family has chosen, and then nobody else; without such a choice
 * the first. An id only counts within its unit.
 */
export function recipientIn(list: readonly Recipient[], chosen = store.to_money_perinfo) {
  return chosen.name ? list.find(({ id, syou }) => id === chosen.id && syou === chosen.syou) : list[0]
}

import { chosenUnit } from '@/features/family/units'
import { noUnitYet, type UnitToLink } from '../outcome'

export const linkableTypes = [
  { value: 'JIANYU', text: '监狱' },
  { value: 'JIEDUSUO', text: '戒毒所' },
]

/** The unit that the list has left. It may be one of an earlier visit: then its own type counts. */
export function storedUnit(selecttype: string): UnitToLink | undefined {
  const row = chosenUnit.read()
  const type = row?.syoutype ?? selecttype
  if (!row || !linkableTypes.some(({ value }) => value === type)) return undefined
  return { syoufk: row.syoufk, syoufkname: row.syouname, selecttype: type }
}

/** Another type takes the unit with it, also the stored one: that would come back when the page is shown again. */
export function startOverWith(selecttype: string) {
  chosenUnit.clear()
  return noUnitYet(selecttype)
}

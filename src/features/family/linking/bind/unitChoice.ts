import { chosenUnit } from '@/features/family/units'
import { noUnitYet, type UnitToLink } from '../outcome'

export const linkableTypes = [
  { value: 'JIANYU', text: '监狱' },
  { value: 'JIEDUSUO', text: '戒毒所' },
]

/** Where the list leaves a unit, with the type that it was asked for: the server's rows need not tell it. */
export const choiceOfType = (syoutype: string): typeof chosenUnit => ({
  ...chosenUnit,
  write: (row) => chosenUnit.write({ ...row, syoutype }),
})

/** The unit that the list has left, perhaps on an earlier visit. */
export function storedUnit(): UnitToLink | undefined {
  const row = chosenUnit.read()
  if (!row || !linkableTypes.some(({ value }) => value === row.syoutype)) return undefined
  return { syoufk: row.syoufk, syoufkname: row.syouname, selecttype: row.syoutype }
}

/** Another type takes the unit with it, also the stored one: that would come back when the page is shown again. */
export function startOverWith(selecttype: string) {
  chosenUnit.clear()
  return noUnitYet(selecttype)
}

import { api, rowsOf } from '@/core/server'
import type { Row } from '@/core/store'
import { openedUnits } from '../opened'
import { type ListedUnit, searchPosition, tianhe, type UnitSearch, type UnitWish } from '../picker/search'

const position = () => searchPosition(tianhe)

async function nearUnits(type: string, { mapId, text }: UnitWish) {
  const { result } = await api.common.get_near_syou_list({
    mapId,
    ...position(),
    careSyouName: text ? 1 : 0,
    syouName: text,
    ...(type !== 'ALL' && { comb: 1, type }),
  })
  return rowsOf(result?.data)
}

/** The units of one type, or of "ALL". */
export const nearUnitsOfType = (type: string): UnitSearch<ListedUnit & Row> => ({
  find: (wish) => nearUnits(type, wish),
  startsAtPhone: true,
  keepsText: true,
  emptiesList: true,
  holdsChoice: true,
})

/** The same, but of rehabilitation and detention centres only those that have a family phone. */
export function unitsOfType(type: string): UnitSearch<ListedUnit & Row> {
  const near = nearUnitsOfType(type)
  return ['JIEDUSUO', 'KANSOUSUO'].includes(type)
    ? { ...near, find: (wish) => openedUnits(type, wish, { position: position(), emptied: { mapId: '' } }) }
    : near
}

/*
 * Finds centres by map id or by text through one of two services, chosen by the unit type, and
 * returns both answers as `OpenedUnit` lists.
 */
import { api, endpointTable, http, type OpenedUnit, type Rows } from '@/core/server'
import { searchPosition, type UnitWish } from './picker/search'

/** The rehabilitation or detention centres that have a family phone. The older form services list the latter. */
export async function centresWithPhone(
  unitType: string,
  { mapId, text }: UnitWish,
  position = searchPosition(),
): Promise<OpenedUnit[]> {
  const asked = { ...position, type: 'phoneService' }
  if (unitType !== 'KANSOUSUO') {
    // A `mapId` wins: the text is sent only without one.
    const wish = { ...(mapId ? { mapId } : { filter: text }), ...asked, syouTypes: [unitType] }
    return (await api.common.get_service_opened_syou_list(wish)).result ?? []
  }
  const json = JSON.stringify({
    ...(mapId ? { mapid: mapId } : { filter: text }),
    ...asked,
    syoutype: unitType,
  })
  const { result } = await http<Rows<OpenedUnit>>(endpointTable.aiphoneQuerySyou, { json })
  // The id comes as `syouid` here and is set as `syoufk` after the spread, so it overrides a
  // `syoufk` already in the row.
  return result.rows.map((row) => ({ ...row, syoufk: row.syouid }))
}

import { api, endpointTable, http, type OpenedUnit, type Rows, rowsOf, unrefused } from '@/core/server'
import { searchPosition, type UnitWish } from './picker/search'

const familyPhone = 'phoneService'

/** The units of one type that offer a service. `emptied` is what a search sends whose text is empty again. */
export async function openedUnits(
  unitType: string,
  { mapId, text }: UnitWish,
  { position = searchPosition(), service = familyPhone, emptied = { filter: '' } as object } = {},
) {
  const search = text ? { filter: text } : emptied
  const wish = {
    ...(mapId ? { mapId } : search),
    ...position,
    type: service,
    syouTypes: [unitType],
  }
  return rowsOf((await api.common.get_service_opened_syou_list(wish)).result)
}

/** The rehabilitation or detention centres that have a family phone. The older form services list the latter. */
export async function centresWithPhone(
  unitType: string,
  wish: UnitWish,
  position = searchPosition(),
): Promise<OpenedUnit[]> {
  if (unitType !== 'KANSOUSUO') return openedUnits(unitType, wish, { position })
  const where = wish.mapId ? { mapid: wish.mapId } : { filter: wish.text }
  const json = { ...where, ...position, type: familyPhone, syoutype: unitType }
  const reply = await http<Rows<OpenedUnit> | null>(endpointTable.aiphoneQuerySyou, { json })
  return rowsOf(unrefused(reply).result?.rows).map((row) => ({ ...row, syoufk: row.syouid }))
}

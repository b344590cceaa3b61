import { type HandOver, storedChoice } from '@/core/pages'
import { endpointTable, http, type Rows, rowsOf } from '@/core/server'
import { type ListedUnit, searchPosition, tianhe, type UnitSearch } from '@/features/family/units'

/** The row that the list of offices hands back. */
export const chosenOffice: HandOver<ListedUnit> = storedChoice('selectSyoufk')

/** The judicial offices that take roll calls in the app, by province or by name. */
export const officeSearch: UnitSearch<ListedUnit> = {
  async find({ mapId, text }) {
    const json = {
      ...searchPosition(tianhe),
      filter: text,
      syoutype: 'SIFASUO',
      mapid: mapId || '%',
      comb: 1,
      careSyouName: text ? 1 : 0,
      menutypes: ['checkRollService'],
    }
    const { result } = await http<Rows<ListedUnit> | null>(endpointTable.aiphoneQuerySyou, { json })
    return rowsOf(result?.rows)
  },
  keepsText: true,
  emptiesList: true,
  holdsChoice: true,
}

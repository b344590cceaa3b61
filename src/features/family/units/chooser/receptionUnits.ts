import { askResult, endpointTable, type Page, rowsOf } from '@/core/server'
import type { Row } from '@/core/store'
import type { ListedUnit, UnitSearch } from '../picker/search'

type ReceptionUnit = ListedUnit & Row & { name: string }

/** The prisons whose ward heads receive families. Each list adds what it tells the server of a typed text. */
export const receptionUnits = (further: (text: string) => Row): UnitSearch<ReceptionUnit> => ({
  async find({ mapId, text }) {
    const wish = { mapId, menuTypes: ['jyzrx'], syouTypes: ['JIANYU'], filter: text, ...further(text) }
    const result = await askResult<Page<ReceptionUnit> | null>(endpointTable.selSyoufk, wish)
    return rowsOf(result?.data).map((unit) => ({ ...unit, syouname: unit.name }))
  },
  none: '(或该省份未开通接待日服务)',
  startsAtPhone: true,
  keepsText: true,
  emptiesList: true,
  holdsChoice: true,
})

import { fieldChoice, type HandOver } from '@/core/pages'
import type { Unit } from '@/core/store'
import {
  centresWithPhone,
  ganzhou,
  type ListedUnit,
  searchPosition,
  type UnitSearch,
} from '@/features/family/units'

type Centre = Unit & ListedUnit

/** The row that the list of centres hands back. */
export const chosenCentre = fieldChoice('querySyou', '') as HandOver<Centre>

const position = () => searchPosition(ganzhou)

/** The centres of one type that have a family phone, by province or by name. */
export function centreSearch(unitType: string): UnitSearch<Centre> {
  return {
    find: async (wish) => (wish.mapId || wish.text ? centresWithPhone(unitType, wish, position()) : []),
    failure: unitType === 'KANSOUSUO' ? '网络连接失败，请稍后重试' : undefined,
    keepsText: true,
    emptiesList: true,
  }
}

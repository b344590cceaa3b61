/*
 * Looks up centres through one of two requests, which `centreSearch` picks by type: 'KANSOUSUO'
 * has its own endpoint, while every other type takes the common list. Both requests add the fields
 * of `asked` and give back `Centre` rows, so the caller need not know which one ran.
 */
import { fieldChoice, type HandOver } from '@/core/pages'
import { api, endpointTable, http, type Rows } from '@/core/server'
import type { Unit } from '@/core/store'
import { type ListedUnit, searchPosition, type UnitSearch, type UnitWish } from '@/features/units'

type Centre = Unit & ListedUnit

/** The row that the list of centres hands back. */
export const chosenCentre = fieldChoice('querySyou', '') as HandOver<Centre>

const asked = () => ({
  ...searchPosition({ latitude: '25.84692954', longitude: '114.88883385' }),
  type: 'phoneService',
})

async function rehabilitationCentres({ mapId, text }: UnitWish): Promise<Centre[]> {
  // A province goes before text: once `mapId` is set, `text` is left out of the request.
  const wish = { ...(mapId ? { mapId } : { filter: text }), ...asked(), syouTypes: ['JIEDUSUO'] }
  return (await api.common.get_service_opened_syou_list(wish)).result ?? []
}

async function detentionCentres({ mapId, text }: UnitWish): Promise<Centre[]> {
  const json = JSON.stringify({
    ...(mapId ? { mapid: mapId } : { filter: text }),
    ...asked(),
    syoutype: 'KANSOUSUO',
  })
  const { result } = await http<Rows<Unit>>(endpointTable.aiphoneQuerySyou, { json })
  // The key arrives here as `syouid` and is copied to `syoufk`, so that the rows fit `Centre`.
  return result.rows.map((row) => ({ ...row, syoufk: row.syouid }))
}

/** The centres of one type that have a family phone, by province or by name. */
export function centreSearch(unitType: string): UnitSearch<Centre> {
  const isDetention = unitType === 'KANSOUSUO'
  const find = isDetention ? detentionCentres : rehabilitationCentres
  return {
    // With neither a province nor text, no request is made and the list is empty.
    find: async (wish) => (wish.mapId || wish.text ? find(wish) : []),
    failure: isDetention ? '网络连接失败，请稍后重试' : undefined,
    keepsText: true,
    emptiesList: true,
  }
}

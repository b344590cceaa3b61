/*
 * Searches the main server for prisons by text and area, and gives each a `syouname` taken from
 * its `name`, so that it also fits as a `ListedUnit`. An answer without data becomes an empty
 * list.
 */
import { askServer, endpointTable, type Page, unrefused } from '@/core/server'
import type { LawyersPrison } from '@/core/store'
import { type ListedUnit, searchPosition, type UnitWish } from '@/features/family/units'

export type ListedPrison = LawyersPrison & ListedUnit

/** The prisons that offer meetings by video, also those that take no lawyers yet. */
export async function findPrisons({ mapId, text }: UnitWish): Promise<ListedPrison[]> {
  // `mapId` is left out of the request altogether when it is empty.
  const wish = {
    ...(mapId && { mapId }),
    ...searchPosition({ latitude: '25.84692954', longitude: '114.88883385' }),
    menuTypes: ['jdYcService', 'ycService'],
    syouTypes: ['JIANYU'],
    filter: text,
  }
  const { result } = unrefused(await askServer<Page<LawyersPrison> | null>(endpointTable.lsyy_per_ou, wish))
  return (result?.data ?? []).map((prison) => ({ ...prison, syouname: prison.name }))
}

/*
 * Looks up prisons for a lawyer by map and typed text, around the position of `ganzhou`, and
 * shapes them for the shared unit search.
 */
import { askServer, endpointTable, type Page, unrefused } from '@/core/server'
import type { LawyersPrison } from '@/core/store'
import { ganzhou, type ListedUnit, searchPosition, type UnitWish } from '@/features/family/units'

export type ListedPrison = LawyersPrison & ListedUnit

/** The prisons that offer meetings by video, also those that take no lawyers yet. */
export async function findLawyerPrisons({ mapId, text }: UnitWish): Promise<ListedPrison[]> {
  const wish = {
    ...(mapId && { mapId }),
    ...searchPosition(ganzhou),
    menuTypes: ['jdYcService', 'ycService'],
    syouTypes: ['JIANYU'],
    filter: text,
  }
  // `unrefused` stands before the result is read; a null result then counts as no prisons.
  const { result } = unrefused(await askServer<Page<LawyersPrison> | null>(endpointTable.lsyy_per_ou, wish))
  // `ListedUnit` fields are wanted beside the prison's own, so `syouname` repeats `name`.
  return (result?.data ?? []).map((prison) => ({ ...prison, syouname: prison.name }))
}

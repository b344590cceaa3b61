import { endpointTable, type Rows } from '@/core/server'
import { type ListedUnit, ownPosition } from '@/features/family/units'
import { askUnit } from '../../unitServer'

/** Where families can sit while they see somebody by video: at a prison, or at an office near them. */
export const placeTypes = [
  { code: '%', name: '全部' },
  { code: 'JIANYU', name: '监狱' },
  { code: 'SIFAJU', name: '司法局' },
  { code: 'SIFASUO', name: '司法所' },
] as const
export type PlaceType = (typeof placeTypes)[number]

interface PlaceWish {
  type: PlaceType['code']
  /** A province, or a part of the name. */
  mapid?: string
  filter?: string
}

type Answer = Partial<Rows<ListedUnit>> & { params?: { totalPage?: number } }
const endpoint = `${endpointTable.old_nearly_by}?action=getDistanceList`

/** The meeting places that a unit's server offers, the nearest first. */
export async function findPlaces(server: string, wish: PlaceWish, pageNo: number) {
  const position = ownPosition()
  const filter = { ...(position ?? { latitude: 0, longitude: 0 }), ...wish }
  const { result } = await askUnit<Answer>(server, endpoint, { filter, params: { pageNo, pageSize: 10 } })
  const rows = result?.rows ?? []
  return {
    // From nowhere everything is thousands of kilometres away.
    rows: position ? rows : rows.map((row) => ({ ...row, distance: undefined })),
    pageCount: result?.params?.totalPage ?? 1,
  }
}

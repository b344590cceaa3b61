import { type Province, rowsOf } from '@/core/server'

/** The server groups the provinces by region. A region may have none. */
export const provinceList = (regions: Readonly<Record<string, Province[] | null>>) =>
  Object.values(regions).flatMap(rowsOf)

/** The province that the family chose, else the one where the phone is, else the first. */
export function startProvince(provinces: readonly Province[], chosen?: string, located?: string) {
  const name = chosen || located
  // A phone says "广东省" where the list may say "广东".
  return provinces.find((province) => name?.startsWith(province.name)) ?? provinces[0]
}

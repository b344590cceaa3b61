import { api } from '@/core/server'
import { readTable } from './bookableDays'

/** When the main server offers a visit, by video or in person. */
export async function findVisitDays(wish: Parameters<typeof api.familyphone.get_selectable_time_list>[0]) {
  const { result } = await api.familyphone.get_selectable_time_list(wish)
  return readTable(Array.isArray(result) ? result : result?.rows)
}

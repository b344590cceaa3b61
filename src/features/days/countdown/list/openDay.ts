import { openPage } from '@/core/pages'
import { store } from '@/core/store'
import type { CountDownDay, Kind } from '../record'

/** `place` counts from the pinned day, which is 0. */
export const openDetail = ({ id, type }: CountDownDay, place: number) =>
  openPage('pages/coutdownDayDetail/coutdownDayDetail', { id, type, i: String(place) })

/** A day's reductions are handed on in the store, where those of another may still lie. */
function openEditor(query: Record<string, string>, open = openPage) {
  store.changeReduce([])
  return open('pages/addAnyDays/addDays', query)
}

export const openNewDay = ({ title, type }: { title: string; type: Kind }) =>
  openEditor({ type, isEdit: '1', title })

export const editDay = ({ id, type }: CountDownDay, open = openPage) =>
  openEditor({ id: String(id), type }, open)

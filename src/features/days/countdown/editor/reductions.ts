import type { HandOver } from '@/core/pages'
import { store } from '@/core/store'
import type { SavedDay } from '@/features/days/phoneEvents'
import type { EditedDay } from './day'

export interface DayInWork {
  day: EditedDay
  /** Of a day that the server has: as it was read, followed by what was sent since. */
  known: SavedDay[]
}

/** On its way from the editor to the page of its reductions, and back. */
export const dayInWork: HandOver<DayInWork> = {
  name: 'editCountDownData',
  read: () => store.editCountDownData as DayInWork,
  write: (work) => store.saveEditCountDownData(work),
  clear: () => store.saveEditCountDownData({}),
}

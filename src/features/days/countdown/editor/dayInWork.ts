import type { HandOver } from '@/core/pages'
import { store } from '@/core/store'
import type { EditedDay } from './day'

export interface DayInWork {
  day: EditedDay
  /** Of a day that the server has: as it was read, followed by what was sent since. */
  known: EditedDay[]
}

/** As the server has it. What is known stays so while people change the day. */
export const takeUp = (day: EditedDay): DayInWork => ({ day, known: [{ ...day }] })

/** On its way from the editor to the page of its reductions, and back. */
export const dayInWork: HandOver<DayInWork> = {
  name: 'editCountDownData',
  read: () => store.editCountDownData as DayInWork,
  write: (work) => store.saveEditCountDownData(work),
  clear: () => store.saveEditCountDownData({}),
}

import type { HandOver } from '@/core/pages'
import { store } from '@/core/store'
import type { EditedDay } from './day'

type Reductions = EditedDay['commutation']

/** On their way from their own page back to the editor. */
export const changedReductions: HandOver<Reductions> = {
  name: 'reduceDayObject',
  read: () => store.reduceDayObject as Reductions,
  write: (reductions) => store.changeReduce(reductions),
  clear: () => store.changeReduce([]),
}

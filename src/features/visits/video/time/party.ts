import { store } from '@/core/store'
import type { Party } from '../flows/flow'

/** As the steps before have left it. Another booking that is begun on top of this one writes the same fields. */
export const chosenParty = (): Party => ({
  syoufk: store.syoufk,
  inmate: store.selectPerinfo,
  family: store.selectfamilyInfo,
  followman: store.selectfollowman,
})

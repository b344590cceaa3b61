import { useSnapshot } from '@/core/pages'
import { store } from '@/core/store'
import type { Party } from '../flows/flow'

/** As the steps before have left it. */
export const useParty = () =>
  useSnapshot(
    (): Party => ({
      syoufk: store.syoufk,
      inmate: store.selectPerinfo,
      family: store.selectfamilyInfo,
      followman: store.selectfollowman,
    }),
  )

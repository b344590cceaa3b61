import { store } from '@/core/store'
import { callerFirst } from '../family/callerFirst'
import type { InmateRow } from '../flows/flow'

/** Hands the chosen inmate and their family to the next steps. */
export function keepInmate({ perinfo, familyinfo = [], video_meeting_limit = '' }: InmateRow) {
  store.selectPerinfo = perinfo
  store.meetingFamily = callerFirst(familyinfo, store.familyinfo)
  store.video_meeting_limit = video_meeting_limit
}

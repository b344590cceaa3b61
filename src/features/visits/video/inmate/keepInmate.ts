import { store } from '@/core/store'
import { callerFirst } from '../family/callerFirst'
import type { InmateRow, VisitFlow } from '../flows/flow'

/** Hands the chosen inmate, their unit and their family to the next steps. */
export function keepInmate(flow: VisitFlow, syoufk: string, row: InmateRow) {
  const { perinfo, familyinfo = [], video_meeting_limit = '' } = row
  store.syoufk = syoufk
  store.selectPerinfo = perinfo
  store.meetingFamily = flow.putsCallerFirst ? callerFirst(familyinfo, store.familyinfo) : familyinfo
  store.video_meeting_limit = video_meeting_limit
}

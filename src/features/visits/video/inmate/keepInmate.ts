import { rowsOf } from '@/core/server'
import { store } from '@/core/store'
import { callerFirst } from '../family/callerFirst'
import type { InmateRow, VisitFlow } from '../flows/flow'

/** Hands the chosen inmate, their unit and their family to the next steps. */
export function keepInmate(flow: VisitFlow, syoufk: string, row: InmateRow) {
  const family = rowsOf(row.familyinfo)
  store.syoufk = syoufk
  store.selectPerinfo = row.perinfo
  store.meetingFamily = flow.putsCallerFirst ? callerFirst(family, store.familyinfo) : family
  store.video_meeting_limit = row.video_meeting_limit ?? ''
}

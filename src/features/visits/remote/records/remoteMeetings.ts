import { openPage, vouched } from '@/core/pages'
import { endpointTable, type Rows } from '@/core/server'
import { store } from '@/core/store'
import { isRealNamed } from '@/features/account'
import { askUnit } from '../unitServer'

/** By the words under which the units' servers list them. */
export const meetingStates = ['未审批', '审批通过', '已会见', '未通过'] as const
export type MeetingState = (typeof meetingStates)[number]

/** A remote meeting as the server of the inmate's unit lists it. */
export interface RemoteMeeting {
  /** Its id. */
  reservationfk: string
  /** The inmate. */
  pername: string
  /** Where the family comes to. */
  famsyouname: string
  /** Where the inmate lives. */
  persyouname: string
  /** Day and slot, as they were sent. */
  reservationdate: string
  status: MeetingState
}

/** `server` is that of the unit which has it. */
export const openMeeting = (id: string, server?: string) =>
  openPage('pages/meetingPackage/longMeeting/long_detail', vouched({ id, to_url: server }))

/** The family's remote meetings of one state at a unit's server, which knows it by the identity number alone. */
export async function meetingsAt(server: string, status: MeetingState) {
  // Nobody can book without a number.
  if (!isRealNamed()) return []
  const filter = { status, cardno: store.familyinfo.idcard }
  const endpoint = endpointTable.getReservationListByFamilyinfofk
  const { result } = await askUnit<Partial<Rows<RemoteMeeting>>>(server, endpoint, { filter })
  return result?.rows ?? []
}

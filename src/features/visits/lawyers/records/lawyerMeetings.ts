import { openPage, vouched } from '@/core/pages'
import { askServer, endpointTable, type Failure, unrefused } from '@/core/server'
import { store } from '@/core/store'
import { type MeetingState, meetingStates } from '@/features/visits/remote'

interface Attendee {
  name: string
  phone?: string
  cardno?: string
  /** "无" for whoever comes along. */
  relation?: string
}

/** A lawyer's meeting, as the prison's server keeps it. */
export interface LawyerMeeting {
  id: string
  pername: string
  persyouname: string
  famsyouname: string
  reservationdate: string
  status: string
  reservationfk: string
  reservationinfofk: string
  /** What the prison says of it. */
  note?: string
  familyList?: Attendee[] | null
}

const account = () => {
  const { phone, idcard: cardno = '' } = store.familyinfo
  return { phone, cardno }
}

/** Grouped by prison. Whoever has applied is known by the numbers on the application. */
export async function findLawyerMeetings(status: MeetingState, applicant = account()) {
  const wish = { ...applicant, type: 'sfxzyy', status }
  type Groups = Record<string, LawyerMeeting[] | null>
  const reply = await askServer<Groups | null>(endpointTable.get_Meeting_record, wish)
  const { result, message } = unrefused(reply)
  // A busy server leaves it out; then nobody knows whether there are any.
  if (result === undefined) throw { http: 200, message } satisfies Failure
  return Object.entries(result ?? {}).map(([key, meetings]) => {
    const [name = '', syoufk = ''] = key.split(',')
    return { name, syoufk, meetings: meetings ?? [] }
  })
}

/** `ouid` is the id of its prison. */
export const openLawyerMeeting = (meeting: Partial<LawyerMeeting>, ouid?: string) =>
  openPage('pages/meetingPackage/long_meeting_ls/detail', vouched({ detail: { ...meeting, ouid } }))

/** Who has applied, and who comes along. */
export const partyOf = ({ familyList }: LawyerMeeting) => {
  const companions = familyList?.filter(({ relation }) => relation === '无') ?? []
  return { applicant: familyList?.find((one) => one.relation && !companions.includes(one)), companions }
}

/** A meeting that was deleted or cancelled stands in none of the lists, unless as a cancelled one. */
export async function isGone({ id }: LawyerMeeting) {
  const lists = await Promise.all(meetingStates.map((state) => findLawyerMeetings(state)))
  const own = lists.flat().flatMap(({ meetings }) => meetings.filter((one) => one.id === id))
  return own.every(({ status }) => status === '取消会见')
}

/*
 * Sends a lawyer's application and supplies what `meetingOnce` needs to recognise its record
 * afterwards. `send` turns the answer into a meeting, a failure or undefined; `recordOf`, `list`
 * and `idOf` describe the record to look for, the records to search and what tells them apart.
 */
import { askServer, endpointTable, type Failure, saysYes } from '@/core/server'
import { startOf } from '@/features/visits/booking'
import { meetingOnce } from '@/features/visits/remote'
import { findLawyerMeetings, type LawyerMeeting } from '../../records/lawyerMeetings'

export interface LawyerMeetingWish {
  /** As the server takes it. */
  application: { year: string; time: string; orderphone?: string; ordercardno?: string; syoufk?: string }
  /** By which its record is known. */
  inmate: string
  place: string
}

export const timeOf = ({ application: { year, time } }: LawyerMeetingWish) => `${year} ${time}`

/**
 * A missing status is no refusal; it leaves the matter open.
 */
const isNo = (status: unknown) => status != null && !saysYes({ status })

/** By the id of a prison. */
export const lawyerSending = meetingOnce<LawyerMeetingWish, Partial<LawyerMeeting>>({
  name: 'lawyersApplication',
  // Both statuses must not say no. An inner yes gives `{}`, a meeting without an id; a missing
  // inner status gives undefined, so that nothing is claimed.
  async send({ application }) {
    type Answer = { status?: number; message?: string } | null
    const { status, result, message } = await askServer<Answer>(endpointTable.save_lsyy, application)
    if (isNo(status)) throw { status, message: result?.message ?? message } satisfies Failure
    if (isNo(result?.status)) throw { status: result?.status, message: result?.message } satisfies Failure
    return result?.status == null ? undefined : {}
  },
  recordOf: ({ inmate, place, application: { year: date, time: slot } }) => ({
    pername: inmate,
    famsyouname: place,
    reservationdate: startOf({ date, slot }),
  }),
  // Searches by the applicant's numbers from the application, which need not be the account's.
  async list(state, { application: { orderphone: phone, ordercardno: cardno = '' } }) {
    return (await findLawyerMeetings(state, { phone, cardno })).flatMap(({ meetings }) => meetings)
  },
  idOf: ({ id }) => id,
})

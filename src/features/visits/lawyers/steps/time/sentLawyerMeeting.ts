import { askServer, endpointTable, type Failure } from '@/core/server'
import { bookOnce, isSameStart } from '@/features/visits/booking'
import type { MeetingState } from '@/features/visits/remote'
import { findLawyerMeetings, type LawyerMeeting } from '../../records/lawyerMeetings'

export interface LawyerMeetingWish {
  /** As the server takes it. */
  application: { year: string; time: string; orderphone?: string; ordercardno?: string }
  /** By which its record is known. */
  inmate: string
  place: string
}

export const timeOf = ({ application: { year, time } }: LawyerMeetingWish) => `${year} ${time}`

async function alike(wish: LawyerMeetingWish): Promise<Partial<LawyerMeeting>[]> {
  const { orderphone: phone, ordercardno: cardno = '' } = wish.application
  const find = (state: MeetingState) => findLawyerMeetings(state, { phone, cardno })
  const groups = await Promise.all([find('未审批'), find('审批通过')])
  return groups
    .flat()
    .flatMap(({ meetings }) => meetings)
    .filter(
      ({ pername, famsyouname, reservationdate }) =>
        pername === wish.inmate && famsyouname === wish.place && isSameStart(reservationdate, timeOf(wish)),
    )
}

const isNo = (status: unknown) => status != null && Number(status) !== 1

export const sentLawyerMeeting = bookOnce<LawyerMeetingWish, Partial<LawyerMeeting>>({
  name: 'lawyersApplication',
  async send({ application }) {
    type Answer = { status?: number; message?: string } | null
    const { status, result, message } = await askServer<Answer>(endpointTable.save_lsyy, application)
    if (isNo(status)) throw { status: 0, message: result?.message ?? message } satisfies Failure
    if (isNo(result?.status)) throw { status: 0, message: result?.message } satisfies Failure
    return result?.status == null ? undefined : {}
  },
  alike,
  idOf: ({ id }) => id,
})

/*
 * Sends a lawyer's application through `bookOnce`, and gives it the means to recognise a record
 * that the server already holds. `send` sorts the reply into refused, accepted or unclear, and
 * `alike` looks among the pending and approved reservations.
 */
import { askServer, endpointTable, type Failure } from '@/core/server'
import { bookOnce } from '../../../video'
import { findReservations, type Reservation } from '../../records/reservations'

export interface ApplicationWish {
  /** As the server takes it. */
  application: { year: string; time: string }
  /** By which its record is known. */
  inmate: string
  place: string
}

export const timeOf = ({ application: { year, time } }: ApplicationWish) => `${year} ${time}`

/** The day and the start, however a server writes them. */
const momentOf = (text: string) => (text.match(/\d+/g) ?? []).slice(0, 5).map(Number).join()

/**
 * Only the first five numbers of a time count, so "2024-05-01 09:30-10:00" and "2024/5/1 9:30"
 * both become "2024,5,1,9,30" and match.
 */
async function alike(wish: ApplicationWish): Promise<Partial<Reservation>[]> {
  const groups = await Promise.all([findReservations('未审批'), findReservations('审批通过')])
  return groups
    .flat()
    .flatMap(({ reservations }) => reservations)
    .filter(
      ({ pername, famsyouname, reservationdate }) =>
        pername === wish.inmate &&
        famsyouname === wish.place &&
        momentOf(reservationdate) === momentOf(timeOf(wish)),
    )
}

/**
 * A missing status is no refusal: undefined and "1" give false, 0 gives true.
 */
const isNo = (status: unknown) => status != null && Number(status) !== 1

export const sentApplication = bookOnce<ApplicationWish, Partial<Reservation>>({
  name: 'lawyersApplication',
  async send({ application }) {
    type Answer = { status?: number; message?: string } | null
    const { status, result } = await askServer<Answer>(endpointTable.save_lsyy, application)
    if (isNo(status) || isNo(result?.status)) throw { status: 0, message: result?.message } satisfies Failure
    return result?.status == null ? undefined : {}
  },
  alike,
  idOf: ({ id }) => id,
})

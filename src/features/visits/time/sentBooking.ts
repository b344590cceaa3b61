import { isSince, type Sent, sendOnce } from '@/core/sending'
import type { AppointmentRecord } from '@/core/server'
import { type FlowName, flows } from '../flows'
import type { BookingWish } from '../flows/flow'
import { states } from '../records/states'

export type FlowWish = BookingWish & { kind: FlowName }

/** For the same inmate and time. One that is no longer open counts only if it was made after the sending. */
export const isSent = (
  sent: Sent<Pick<BookingWish, 'syoufk' | 'perinfoname' | 'appointdate'>>,
  booking: AppointmentRecord,
) =>
  booking.syoufk === sent.syoufk &&
  booking.perinfoname === sent.perinfoname &&
  Boolean(booking.appointdate?.startsWith(sent.appointdate)) &&
  (['W', 'Y'].includes(booking.status) || isSince(sent, booking.cretime))

async function inState(sent: Sent<FlowWish>, status: string) {
  const found: AppointmentRecord[] = []
  for (let page = 1, last = 1; page <= last; page++) {
    const { rows, pageCount } = await flows[sent.kind].records.find(status, page)
    found.push(...rows.filter((booking) => isSent(sent, booking)))
    last = pageCount
  }
  return found
}

/** One booking of a family at a time is on its way, whatever its flow. */
export const bookingSending = sendOnce<FlowWish, AppointmentRecord>({
  name: 'sentBooking',
  async send({ kind, ...wish }) {
    const booking = await flows[kind].book(wish)
    return booking?.id ? booking : undefined
  },
  // It may have been decided since.
  find: async (sent) => (await Promise.all(states.map(({ status }) => inState(sent, status)))).flat(),
  idOf: ({ id }) => id,
})

import { type Sent, sendOnce } from '@/core/sending'
import { type FlowName, flows } from '../flows'
import type { Booked, BookingWish } from '../flows/flow'
import { states } from '../records/states'

export type FlowWish = BookingWish & { kind: FlowName }

async function inState(sent: Sent<FlowWish>, status: string) {
  const { records, isRecordOf } = flows[sent.kind]
  const found: Booked[] = []
  for (let page = 1, last = 1; page <= last; page++) {
    const { rows, pageCount } = await records.find(status, page)
    found.push(...rows.filter((booking) => isRecordOf(sent, booking)))
    last = pageCount
  }
  return found
}

/** One booking of a family at a time is on its way, whatever its flow. */
export const bookingSending = sendOnce<FlowWish, Booked>({
  name: 'sentBooking',
  send: ({ kind, ...wish }) => flows[kind].book(wish),
  // It may have been decided since.
  find: async (sent) => (await Promise.all(states.map(({ status }) => inState(sent, status)))).flat(),
  idOf: ({ id }) => id,
})

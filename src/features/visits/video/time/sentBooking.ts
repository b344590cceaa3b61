import { sendOnce } from '@/core/sending'
import { type FlowName, flows } from '../flows'
import type { Booked, BookingWish } from '../flows/flow'
import { states } from '../records/states'

export type FlowWish = BookingWish & { kind: FlowName }

async function inState(wish: FlowWish, status: string) {
  const { records, isRecordOf } = flows[wish.kind]
  const found: Booked[] = []
  for (let page = 1, last = 1; page <= last; page++) {
    const { rows, pageCount } = await records.find(status, page)
    found.push(...rows.filter((booking) => isRecordOf(wish, booking)))
    last = pageCount
  }
  return found
}

/** In any state, since a booking may have been decided meanwhile. */
const alike = async (wish: FlowWish) =>
  (await Promise.all(states.map(({ status }) => inState(wish, status)))).flat()

/** One booking of a family at a time is on its way, whatever its flow. */
export const bookingSending = sendOnce<FlowWish, Booked, { before: Booked['id'][] }>({
  name: 'sentBooking',
  send: ({ kind, ...wish }) => flows[kind].book(wish),
  // The same time may be booked for another relative, or have been cancelled.
  noteBefore: async (wish) => ({ before: (await alike(wish)).map(({ id }) => id) }),
  find: async (sent) => (await alike(sent)).filter(({ id }) => !sent.before.includes(id)),
  idOf: ({ id }) => id,
})

import { type SendOnce, sendOnce } from '@/core/sending'
import type { Booked, BookingWish, RecordKind } from '../records/recordKind'
import { states } from '../records/states'

async function inState({ find, isRecordOf }: RecordKind, wish: BookingWish, status: string) {
  const found: Booked[] = []
  for (let page = 1, last = 1; page <= last; page++) {
    const { rows, pageCount } = await find(status, page)
    found.push(...rows.filter((booking) => isRecordOf(wish, booking)))
    last = pageCount
  }
  return found
}

/** In any state, since a booking may have been decided meanwhile. */
const alike = async (records: RecordKind, wish: BookingWish) =>
  (await Promise.all(states.map(({ status }) => inState(records, wish, status)))).flat()

const sendingOf = (records: RecordKind) =>
  sendOnce<BookingWish, Booked, { before: Booked['id'][] }>({
    name: `sentBooking-${records.name}`,
    send: records.book,
    // The same time may be booked for another relative, or have been cancelled.
    noteBefore: async (wish) => ({ before: (await alike(records, wish)).map(({ id }) => id) }),
    find: async (sent) => (await alike(records, sent)).filter(({ id }) => !sent.before.includes(id)),
    idOf: ({ id }) => id,
  })

const sendings = new Map<string, SendOnce<BookingWish, Booked>>()

/** One booking of a kind is on its way at a time, whichever flow has led to it. */
export function bookingSending(records: RecordKind) {
  const sending = sendings.get(records.name) ?? sendingOf(records)
  sendings.set(records.name, sending)
  return sending
}

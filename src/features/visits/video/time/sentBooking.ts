import type { SendOnce } from '@/core/sending'
import type { Booked, BookingWish, RecordKind } from '../records/recordKind'
import { states } from '../records/states'
import { bookOnce } from './bookOnce'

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
  bookOnce<BookingWish, Booked>({
    name: `sentBooking-${records.name}`,
    send: records.book,
    alike: (wish) => alike(records, wish),
    idOf: ({ id }) => id,
  })

const sendings = new Map<string, SendOnce<BookingWish, Booked>>()

/** One booking of a kind is on its way at a time, whichever flow has led to it. */
export function bookingSending(records: RecordKind) {
  const sending = sendings.get(records.name) ?? sendingOf(records)
  sendings.set(records.name, sending)
  return sending
}

import { joinLists, type SendOnce } from '@/core/sending'
import { allRows } from '@/core/use'
import { bookOnce, mayHold } from '@/features/visits/booking'
import type { Booked, BookingWish, RecordKind } from '../records/recordKind'
import { isBookingOver, states } from '../records/states'

/** In any state that it can have by now, since a booking may have been decided meanwhile. */
async function alike({ find, isRecordOf }: RecordKind, wish: BookingWish) {
  const possible = states.filter(({ status }) => mayHold(status, wish.appointdate))
  const found = await joinLists(possible.map(({ status }) => allRows((page) => find(status, page))))
  return found.filter((booking) => isRecordOf(wish, booking))
}

/** The same time may be booked for others of the family. A list may not name them. */
const isForOthers = ({ familyinfoList }: Booked, { family }: BookingWish) =>
  Boolean(familyinfoList?.length) &&
  family.some(({ name }) => !familyinfoList?.some((relative) => relative.name === name))

/** The answer may leave out its state, or write `null`: then it waits to be approved. */
async function book({ book: send }: RecordKind, wish: BookingWish) {
  const booking = await send(wish)
  return booking && { ...booking, status: booking.status || 'W' }
}

const sendingOf = (records: RecordKind) =>
  bookOnce<BookingWish, Booked>({
    name: `sentBooking-${records.name}`,
    send: (wish) => book(records, wish),
    alike: (wish) => alike(records, wish),
    idOf: ({ id }) => id,
    isOver: isBookingOver,
    mayBeAnother: isForOthers,
    personOf: ({ perinfoname }) => perinfoname,
  })

const sendings = new Map<string, SendOnce<BookingWish, Booked>>()

/** One booking of a kind is on its way at a time, whichever flow has led to it. */
export function bookingSending(records: RecordKind) {
  const sending = sendings.get(records.name) ?? sendingOf(records)
  sendings.set(records.name, sending)
  return sending
}

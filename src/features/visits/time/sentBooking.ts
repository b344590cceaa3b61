import { type AppointmentRecord, type Failure, readServerTime, serverNow } from '@/core/server'
import { sealed, store } from '@/core/store'
import type { BookingWish, VisitFlow } from '../flows/flow'

/** A booking that was sent; kept until the server has answered, so that even an app that is killed can ask later. */
interface Sent {
  wish: BookingWish
  /** Milliseconds on the server's clock. */
  at: number
}

const kept = sealed(localStorage)
/** Families may share a phone. */
const key = () => `sentBooking-${store.familyinfo.id}`

/** The last booking of this family that nobody has answered. */
export const openBooking = () => kept.get<Sent>(key())

/** A refusal is an answer; a broken line or a gateway's error leaves open whether the booking was made. */
export const isAnswer = (failure: unknown) => typeof (failure as Failure | null)?.status === 'number'

export async function send(flow: VisitFlow, wish: BookingWish) {
  kept.set(key(), { wish, at: serverNow() } satisfies Sent)
  try {
    const booking = await flow.book(wish)
    kept.remove(key())
    return booking
  } catch (failure) {
    if (isAnswer(failure)) kept.remove(key())
    throw failure
  }
}

/** What the server writes as its time may lie a little before what we take for it. */
const tolerance = 30_000
/** A request may still be on its way when the line to it breaks. */
const secondLook = 2000
/** It may have been decided since: the likeliest first. */
const states = ['W', 'Y', 'N', 'Q', 'O']

/** An older booking for the same inmate and time is another one, perhaps a cancelled one. */
export const isSent = ({ wish, at }: Sent, booking: AppointmentRecord) =>
  booking.syoufk === wish.syoufk &&
  booking.perinfoname === wish.perinfoname &&
  booking.appointdate.startsWith(wish.appointdate) &&
  readServerTime(booking.cretime) >= at - tolerance

async function look(flow: VisitFlow, sent: Sent) {
  for (const status of states) {
    for (let page = 1, last = 1; page <= last; page++) {
      const { rows, pageCount } = await flow.findRecords(status, page)
      const found = rows.find((booking) => isSent(sent, booking))
      if (found) return found
      last = pageCount
    }
  }
  return undefined
}

/** Asks the records whether an unanswered booking was made; undefined when it never arrived. */
export async function trace(flow: VisitFlow, sent: Sent) {
  let found = await look(flow, sent)
  if (!found) {
    await new Promise((resolve) => setTimeout(resolve, secondLook))
    found = await look(flow, sent)
  }
  kept.remove(key())
  return found
}

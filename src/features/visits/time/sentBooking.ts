import { type AppointmentRecord, type Failure, readServerTime, serverNow } from '@/core/server'
import { sealed, store } from '@/core/store'
import { type FlowName, flows } from '../flows'
import type { BookingWish } from '../flows/flow'
import { states } from '../records/states'

/** A booking on its way; kept until the server has answered, so that even an app that is killed can ask later. */
export interface Sent extends Pick<BookingWish, 'syoufk' | 'percode' | 'perinfoname' | 'appointdate'> {
  kind: FlowName
  /** Milliseconds on the server's clock. */
  at: number
  /** The family was told that it did not arrive. It still may: a busy server takes its time. */
  isLost?: boolean
}

const kept = sealed(localStorage)
/** Families may share a phone. */
const key = () => `sentBooking-${store.familyinfo.id}`

/** The last booking of this family that the server has not answered. */
export const lastSent = () => kept.get<Sent>(key())

export function keepSent(kind: FlowName, { syoufk, percode, perinfoname, appointdate }: BookingWish) {
  const sent: Sent = { kind, syoufk, percode, perinfoname, appointdate, at: serverNow() }
  kept.set(key(), sent)
  return sent
}
export const giveUp = (sent: Sent) => kept.set(key(), { ...sent, isLost: true })
export const forgetSent = () => kept.remove(key())

/** A service refuses with a small `status`; a gateway's error, which may carry its own, leaves open what happened. */
export function isAnswer(failure: unknown) {
  const status = (failure as Failure | null)?.status
  return typeof status === 'number' && status < 100
}

/** What the server writes as its time may lie a little before what we take for it. */
const tolerance = 30_000

/** For the same inmate and time. One that is no longer open counts only if it was made after the sending. */
export const isSent = (sent: Sent, booking: AppointmentRecord) =>
  booking.syoufk === sent.syoufk &&
  booking.perinfoname === sent.perinfoname &&
  booking.appointdate.startsWith(sent.appointdate) &&
  (['W', 'Y'].includes(booking.status) || readServerTime(booking.cretime) >= sent.at - tolerance)

async function look(sent: Sent) {
  const { records } = flows[sent.kind]
  const found = await Promise.all(
    // It may have been decided since.
    states.map(async ({ status }) => {
      for (let page = 1, last = 1; page <= last; page++) {
        const { rows, pageCount } = await records.find(status, page)
        const booking = rows.find((one) => isSent(sent, one))
        if (booking) return booking
        last = pageCount
      }
      return undefined
    }),
  )
  return found.find(Boolean)
}

/** So long after the sending a booking may still be on its way into the records. */
const settling = 6000

/** Asks the records whether an unanswered booking was made; undefined when it has not arrived. */
export async function trace(sent: Sent) {
  for (let left = 3; ; left--) {
    const found = await look(sent)
    if (found || !left || serverNow() > sent.at + settling) return found
    await new Promise((resolve) => setTimeout(resolve, settling / 3))
  }
}

import { review, timeText } from '../../server/clock'
import { refuse } from '../../server/operations'
import { state } from '../../server/state'
import { inmates } from '../../world/people'
import { unit } from '../../world/units'

export interface Attendee {
  id: string
  name: string
  relation: string
  cardno: string
  phone: string
}

/** A booking that a unit's own server keeps. */
export interface UnitBooking {
  id: string
  /** The unit where the inmate lives, and whose server keeps it. */
  syoufk: string
  /** 1 on site and 2 remote at a prison, 3 and 4 the same at a rehabilitation centre. */
  kind: 1 | 2 | 3 | 4
  status: string
  /** The inmate's code. */
  percode: string
  /** Where the family comes to. */
  place: string
  day: string
  /** "14:00-14:30" */
  slot: string
  /** Nobody signs in here: a booking belongs to whoever gives the number of this identity card. */
  cardno: string
  phone: string
  party: Attendee[]
  /** A lawyer's certificates, by the names of their files. */
  papers?: string[]
  cretime: string
  /** Why it was refused. */
  result?: string
  /** Why it was cancelled. */
  note?: string
  /** The desk has dealt with it. */
  isSignedIn?: true
}

/** What the states are called for visits in person, and for remote meetings. */
const onSite = { asked: 'W', approved: 'Y', missed: 'O', met: 'O' }
const remote = { asked: 'F', approved: 'W', missed: 'E', met: 'P' }
const lettersOf = ({ kind }: Pick<UnitBooking, 'kind'>) => (kind % 2 ? onSite : remote)

const stored = state<UnitBooking[]>('unitBookings', () => [])
const counter = state('unitBookingCount', () => ({ made: 0 }))

/** Puts one there that was made before the first day. */
export const seed = (...bookings: UnitBooking[]) => stored.push(...bookings)

/** All bookings as they stand now. */
export function unitBookings() {
  const now = timeText()
  for (const one of stored) {
    const { asked, approved, missed, met } = lettersOf(one)
    const [start, end] = one.slot.split('-').map((time) => `${one.day} ${time}:00`)
    if (one.status === asked && start! <= now) one.status = missed
    if (one.status === approved && end! <= now) one.status = met
  }
  return stored
}

const isOpen = (booking: UnitBooking) => {
  const { asked, approved } = lettersOf(booking)
  return [asked, approved].includes(booking.status)
}

/** A unit's own server has only its own. */
export function bookingAt(syoufk: string, id: string) {
  const found = unitBookings().find((one) => one.id === id && one.syoufk === syoufk)
  if (!found) throw refuse('预约不存在', { status: false, code: 200 })
  return found
}

/** The open bookings of one slot. */
export const bookedAt = (day: string, slot: string) =>
  unitBookings().filter((one) => one.day === day && one.slot === slot && isOpen(one))

export const inmateOf = ({ percode }: UnitBooking) => inmates.find(({ code }) => code === percode)!

type Wish = Omit<UnitBooking, 'id' | 'kind' | 'status' | 'cretime'> & { isRemote: boolean }

/** Files a booking, which the unit then decides about. */
export function file({ isRemote, ...wish }: Wish) {
  const kind = ((unit(wish.syoufk).type === 'JIEDUSUO' ? 3 : 1) + Number(isRemote)) as UnitBooking['kind']
  const { asked, approved } = lettersOf({ kind })
  const id = `meeting-${++counter.made}`
  const booking: UnitBooking = { ...wish, id, kind, status: asked, cretime: timeText() }
  stored.unshift(booking)
  review({
    title: `${wish.party[0]?.name}的${isRemote ? '远程' : '现场'}会见 ${wish.day} ${wish.slot}`,
    approve: () => {
      booking.status = approved
    },
    refuse: () => {
      Object.assign(booking, { status: 'N', result: '该时段无法安排，请改约其他时间' })
    },
    waits: () => booking.status === asked,
  })
  return booking
}

/** Whether it could still be cancelled. */
export function cancel(booking: UnitBooking, note?: string) {
  if (!['W', 'F'].includes(booking.status) || booking.isSignedIn) return false
  Object.assign(booking, { status: 'Q', note })
  return true
}

/** The family has come, and the desk lets it in. */
export function signIn(booking: UnitBooking) {
  if (!isOpen(booking) || booking.isSignedIn) return false
  Object.assign(booking, { status: lettersOf(booking).approved, isSignedIn: true })
  return true
}

export function remove(booking: UnitBooking) {
  if (!['E', 'N', 'Q'].includes(booking.status)) {
    throw refuse('预约处于有效状态，不可删除', { status: false, code: 200 })
  }
  forget(booking)
}

export const forget = (booking: UnitBooking) => stored.splice(stored.indexOf(booking), 1)

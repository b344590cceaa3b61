import { dayText, timeText } from '../../server/clock'
import { state } from '../../server/state'
import { demoFamily } from '../../world/demoFamily'
import { type Account, familyOf, inmates } from '../../world/people'
import { type Unit, unit } from '../../world/units'

/** A relative, or whoever else comes; on site they are not registered, and have no id. */
export interface Visitor {
  id?: string
  name: string
  relation?: string
  phone?: string
  idcard?: string
  /** Of a companion on site: a list in a text. */
  photo?: string
}

export interface Booking {
  id: string
  /** By video, in person, or on business. */
  type: 'phone' | 'meeting' | 'unrelated'
  syoufk: string
  percode: string
  perinfoname: string
  /** YYYY-MM-DD HH:mm */
  appointdate: string
  /** Why it was cancelled. */
  note: string
  /** The account that booked. */
  creuser: string
  familyinfoList: Visitor[]
  followmanList: Visitor[]
  /** Photos that prove who the visitor is. */
  meeterinfoList: { type: string; photo: string }[]
  /** YYYY-MM-DD HH:mm:ss */
  cretime: string
  /** W under review, Y approved, N refused, C sent back, H signed in at the unit, Q cancelled, O expired. */
  status: 'W' | 'Y' | 'N' | 'C' | 'H' | 'Q' | 'O'
  payMode: Unit['payMode']
  /** Empty where nothing is deposited. */
  depositPayStatus: 'Y' | 'N' | ''
  depositAmount: number
  /** What the unit answered when it refused. */
  result: string
}

/** A relative as a booking names them. */
export const visitor = ({ id, name, relation, phone }: Visitor) => ({
  id,
  name,
  relation,
  phone,
})

/**
 * Every booking at the main server, the newest first. The first demo account has one of every kind before anybody opens
 * the app.
 */
export const bookings = state<Booking[]>('bookings', () => [
  seeded(1, 3, '09:30', 'W'),
  seeded(2, 5, '14:30', 'Y'),
  seeded(3, 6, '10:00', 'N', { result: '该时段服刑人员需参加集中教育，请改约其他时间。' }),
  seeded(4, 2, '09:00', 'Q', { note: '家中临时有事' }),
  seeded(5, -12, '15:00', 'Y'),
  seeded(6, -20, '14:00', 'O'),
])

/** It takes a place. */
export const isOpen = ({ status }: Booking) => status === 'W' || status === 'Y'

type Wish = Pick<Booking, 'type' | 'syoufk' | 'percode' | 'perinfoname' | 'appointdate' | 'familyinfoList'> &
  Partial<Booking>

/** Waits for its unit, where it does not say otherwise. */
export function newBooking(own: Wish & Pick<Booking, 'id' | 'creuser'>): Booking {
  return {
    note: '',
    followmanList: [],
    meeterinfoList: [],
    cretime: timeText(),
    status: 'W',
    payMode: unit(own.syoufk).payMode,
    depositPayStatus: '',
    depositAmount: 0,
    result: '',
    ...own,
  }
}

export function file(account: Account, wish: Wish) {
  const booking = newBooking({ id: `booking-${bookings.length + 1}`, creuser: account.id, ...wish })
  bookings.unshift(booking)
  return booking
}

function seeded(
  number: number,
  day: number,
  time: string,
  status: Booking['status'],
  own: Partial<Booking> = {},
) {
  const inmate = inmates.find(({ code }) => code === demoFamily.inmate)!
  const [mother, father] = familyOf(inmate)
  return newBooking({
    id: `booking-${number}`,
    creuser: demoFamily.id,
    type: 'phone',
    syoufk: inmate.syoufk,
    percode: inmate.code,
    perinfoname: inmate.name,
    appointdate: `${dayText(day)} ${time}`,
    familyinfoList: [mother!, father!].map(visitor),
    cretime: `${dayText(Math.min(day, 0) - number)} 10:2${number}:00`,
    status,
    ...own,
  })
}

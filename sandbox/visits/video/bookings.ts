import { dayText } from '../../server/clock'
import { state } from '../../server/state'
import { demoFamily } from '../../world/demoFamily'
import { familyOf, inmates } from '../../world/people'
import { type Unit, unit } from '../../world/units'

export interface Booking {
  id: string
  syoufk: string
  percode: string
  perinfoname: string
  /** YYYY-MM-DD HH:mm */
  appointdate: string
  /** Why it was cancelled. */
  note: string
  /** The account that booked. */
  creuser: string
  familyinfoList: { id: string; name: string; relation: string; phone: string }[]
  /** YYYY-MM-DD HH:mm:ss */
  cretime: string
  /** W under review, Y approved, N refused, Q cancelled, O expired. */
  status: 'W' | 'Y' | 'N' | 'Q' | 'O'
  payMode: Unit['payMode']
  /** Empty where nothing is deposited. */
  depositPayStatus: 'Y' | 'N' | ''
  depositAmount: number
  /** What the unit answered when it refused. */
  result: string
}

/** A relative as a booking names them. */
export const visitor = ({ id, name, relation, phone }: Booking['familyinfoList'][number]) => ({
  id,
  name,
  relation,
  phone,
})

/**
 * Every booking of a video visit, the newest first. The first demo account has one of every kind before anybody opens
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

function seeded(
  number: number,
  day: number,
  time: string,
  status: Booking['status'],
  own: Partial<Booking> = {},
) {
  const inmate = inmates.find(({ code }) => code === demoFamily.inmate)!
  const [mother, father] = familyOf(inmate)
  return {
    id: `booking-${number}`,
    syoufk: inmate.syoufk,
    percode: inmate.code,
    perinfoname: inmate.name,
    appointdate: `${dayText(day)} ${time}`,
    note: '',
    creuser: demoFamily.id,
    familyinfoList: [mother!, father!].map(visitor),
    cretime: `${dayText(Math.min(day, 0) - number)} 10:2${number}:00`,
    status,
    payMode: unit(inmate.syoufk).payMode,
    depositPayStatus: '',
    depositAmount: 0,
    result: '',
    ...own,
  } satisfies Booking
}

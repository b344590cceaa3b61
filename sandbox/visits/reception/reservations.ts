import { dayText, timeText } from '../../server/clock'
import { state } from '../../server/state'
import { demoFamily } from '../../world/demoFamily'
import type { Account } from '../../world/people'

/** A talk with the head of a ward. */
export interface Reservation {
  id: string
  account: string
  syoufk: string
  wardenId: string
  wardenName: string
  prisonersName: string
  /** YYYY-MM-DD HH:mm:ss */
  startDate: string
  endDate: string
  cretime: string
  /** 0 waits, 1 approved, 2 refused, 3 held, 4 cancelled, 5 expired, 6 revoked by the unit. */
  status: '0' | '1' | '2' | '3' | '4' | '5' | '6'
  /** Why it was refused or revoked. */
  remark: string
}

/** One in every state, and the talks of the months before, by their days from today. */
const soFar: [status: Reservation['status'], day: number, remark?: string][] = [
  ['0', 6],
  ['1', 3],
  ['2', 4, '监区长当天外出开会，请改约其他日期。'],
  ['6', 5, '监区临时安排集体活动，预约已撤销。'],
  ['4', 2],
  ['5', -3],
  ...[10, 40, 70, 100, 130, 160].map((ago): ['3', number] => ['3', -ago]),
]

/** The newest first. */
export const reservations = state<Reservation[]>('wardenReservations', () =>
  soFar.map(([status, day, remark = ''], at) => ({
    id: `reservation-${soFar.length - at}`,
    account: demoFamily.id,
    syoufk: demoFamily.syoufk,
    wardenId: 'warden-1',
    wardenName: '陈国强',
    prisonersName: '李明',
    startDate: `${dayText(day)} 09:00:00`,
    endDate: `${dayText(day)} 10:00:00`,
    cretime: `${dayText(Math.min(day, 0) - at - 1)} 10:20:00`,
    status,
    remark,
  })),
)

/** An account's reservations as they stand now. */
export function reservationsOf({ id }: Account) {
  for (const one of reservations) {
    if (one.status === '0' && one.startDate < timeText()) one.status = '5'
    if (one.status === '1' && one.endDate < timeText()) one.status = '3'
  }
  return reservations.filter(({ account }) => account === id)
}

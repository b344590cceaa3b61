import { dayText } from '../../server/clock'
import { refuse } from '../../server/operations'
import { panelAction } from '../../server/panelAction'
import { state } from '../../server/state'
import { units } from '../../world/units'
import { type Booking, bookings, isOpen } from './bookings'

/** Times a month that an inmate can be called by video. */
const monthlyTimes = 5
const daysOffered = 35

export const slots = [
  '09:00-09:30',
  '09:30-10:00',
  '10:00-10:30',
  '14:00-14:30',
  '14:30-15:00',
  '15:00-15:30',
]

/** Every day one of the slots has no place at all. */
const places = [2, 1, 3, 0, 2, 1]

/** The working days of the next weeks. */
export const offeredDays = () =>
  Array.from({ length: daysOffered }, (_, day) => dayText(day + 1)).filter(
    (day) => new Date(day).getUTCDay() % 6 !== 0,
  )

const paused = state<string[]>('pausedUnits', () => [])

/** Slots, by their start, that other families have filled. */
const filled = state<string[]>('filledSlots', () => [])

export const isFilled = (day: string, slot: string) => filled.includes(`${day} ${slot.slice(0, 5)}`)

/** Whether a unit takes bookings at this moment. */
export const isTaking = (syoufk: string) => !paused.includes(syoufk)

/** Places that are still free at a unit in one slot of one day, for one type of visit. */
export function freePlaces(syoufk: string, day: string, slot: string, type: Booking['type'] = 'phone') {
  if (isFilled(day, slot)) return 0
  const start = `${day} ${slot.slice(0, 5)}`
  const all = places[(slots.indexOf(slot) + Number(day.slice(-2))) % places.length]!
  const taken = bookings.filter(
    (one) => one.syoufk === syoufk && one.type === type && one.appointdate === start && isOpen(one),
  ).length
  return Math.max(0, all - taken)
}

/** Refuses a time that is not offered, or has no place left. */
export function askForPlace(syoufk: string, appointdate: string, type?: Booking['type']) {
  const [day, time] = appointdate.split(' ')
  const slot = slots.find((one) => one.slice(0, 5) === time)
  if (!day || !slot || !offeredDays().includes(day)) throw refuse('该日期不可预约，请选择其他日期')
  if (!freePlaces(syoufk, day, slot, type)) throw refuse('该时间段已约满，请选择其他时间段')
}

/** How often an inmate can still be booked this month. */
export function timesLeft(percode: string) {
  const month = dayText().slice(0, 7)
  const made = bookings.filter(
    (one) => one.type === 'phone' && one.percode === percode && one.cretime.startsWith(month) && isOpen(one),
  )
  return Math.max(0, monthlyTimes - made.length)
}

panelAction('首日已约满', () => {
  const day = offeredDays()[0]
  filled.push(...slots.map((slot) => `${day} ${slot.slice(0, 5)}`))
  return `${day}的名额已被其他家庭约满`
})

panelAction('监狱暂停或恢复预约', () => {
  const open = units.filter(({ type, syoufk }) => type === 'JIANYU' && isTaking(syoufk))
  paused.splice(0, paused.length, ...open.map(({ syoufk }) => syoufk))
  return open.length ? '各监狱已暂停预约' : '各监狱已恢复预约'
})

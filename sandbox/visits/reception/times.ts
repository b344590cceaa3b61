import { offeredDays } from '../video/places'
import { reservations } from './reservations'

const slots = ['09:00-10:00', '10:00-11:00', '14:00-15:00', '15:00-16:00']

/** On Wednesdays the heads of the wards have no time for anybody. */
const places = (day: string, slot: string) =>
  new Date(day).getUTCDay() === 3 ? 0 : [2, 0, 1, 1][(slots.indexOf(slot) + Number(day.slice(-2))) % 4]!

/** Places that a head of a ward still has at a time, with both ends as "2025-03-07 09:00:00". */
export function freePlaces(wardenId: string, startDate: string, endDate: string) {
  const day = startDate.slice(0, 10)
  const slot = `${startDate.slice(11, 16)}-${endDate.slice(11, 16)}`
  if (!offeredDays().includes(day) || !slots.includes(slot)) return 0
  const taken = reservations.filter(
    (one) => one.wardenId === wardenId && one.startDate === startDate && ['0', '1'].includes(one.status),
  )
  return Math.max(0, places(day, slot) - taken.length)
}

/** A row of days, then for each slot its label and the places on each of the days. */
export function timeTable(wardenId: string) {
  const days = offeredDays()
  const rows = slots.map((slot) => {
    const [start, end] = slot.split('-')
    return [slot, ...days.map((day) => freePlaces(wardenId, `${day} ${start}:00`, `${day} ${end}:00`))]
  })
  return [days, ...rows]
}

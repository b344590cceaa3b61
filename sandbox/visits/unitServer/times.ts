import { isFilled, offeredDays, slots } from '../video/places'
import { bookedAt } from './unitBookings'

const daysPlanned = 12
/** On Fridays the meeting rooms close at noon. */
const slotsOf = (day: string) => (new Date(day).getUTCDay() === 5 ? slots.slice(0, 3) : slots)

/** Families that visit at the same time. */
const tables = 3

const days = () => offeredDays().slice(0, daysPlanned)
const isPlanned = (day: string, slot: string) => days().includes(day) && slotsOf(day).includes(slot)

/** A meeting place has one room: 1 free, 0 taken, -3 closed. */
function roomStatus(place: string, day: string, slot: string) {
  if (isFilled(day, slot) || bookedAt(day, slot).some((one) => one.place === place)) return 0
  return (slots.indexOf(slot) + Number(day.slice(-2))) % slots.length === 3 ? -3 : 1
}

export const isRoomFree = (place: string, day: string, slot: string) =>
  isPlanned(day, slot) && roomStatus(place, day, slot) > 0

/** The days of a meeting place with their slots, as the servers of remote meetings write them. */
export const roomTimes = (place: string) =>
  days().map((year) => {
    const timeList = slotsOf(year).map((time) => ({ time, status: roomStatus(place, year, time) }))
    return { year, status: timeList.some(({ status }) => status > 0) ? '1' : '0', timeList }
  })

export const isTableFree = (syoufk: string, day: string, slot: string) =>
  isPlanned(day, slot) &&
  !isFilled(day, slot) &&
  bookedAt(day, slot).filter(({ place }) => place === syoufk).length < tables

/** The free slots of a unit's hall, for visits in person. */
export const tableTimes = (syoufk: string) =>
  days().map((meetingdate) => ({
    meetingdate,
    timeList: slotsOf(meetingdate)
      .filter((slot) => isTableFree(syoufk, meetingdate, slot))
      .map((slot) => ({ startime: slot.slice(0, 5), endtime: slot.slice(6) })),
  }))

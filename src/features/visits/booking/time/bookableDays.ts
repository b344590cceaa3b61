import { readServerTime, saysYes, serverNow } from '@/core/server'

export interface Slot {
  /** "09:00-09:30" */
  label: string
  /** Free for further visits. */
  places: number
}

export interface BookableDay {
  /** "2025-03-07" */
  date: string
  slots: readonly Slot[]
  /** It is told, but cannot be chosen. */
  isClosed?: boolean
}

/** An empty text for what is not chosen. */
export interface Choice {
  date: string
  slot: string
}

/** Most services send a table: a row of days, then for each slot its label and the places on each of the days. */
export function readTable(table?: readonly (readonly unknown[] | null)[] | null): BookableDay[] {
  const [dates, ...rows] = table ?? []
  return (dates ?? []).map((date, at) => ({
    date: String(date),
    slots: rows
      .filter((row) => row !== null)
      .map(([label, ...places]) => ({ label: String(label), places: Number(places[at] ?? 0) })),
  }))
}

interface OfferedDay {
  year: string
  /** 1 while it can be booked. */
  status?: string | number
  timeList?: { time: string; status: number }[] | null
}

/** What a unit's own server answers about a meeting place; `info` says why it offers nothing. */
export interface OfferedDays {
  info?: string
  result?: OfferedDay[] | null
}

export function readOfferedDays(offered: OfferedDays | null): BookableDay[] {
  if (offered?.info) throw { status: 0, message: offered.info }
  return (offered?.result ?? []).map(({ year, status, timeList }) => ({
    date: year,
    slots: (timeList ?? []).map((slot) => ({ label: slot.time, places: Number(slot.status) })),
    isClosed: !saysYes({ status }),
  }))
}

export const dayAt = (days: readonly BookableDay[], wanted: string) =>
  days.find(({ date }) => date === wanted)

/** Places that are left; none on a day that is not, or no longer, offered. */
export const placesLeft = (days: readonly BookableDay[], { date, slot }: Choice) =>
  dayAt(days, date)?.slots.find(({ label }) => label === slot)?.places ?? 0

/** Nothing without a day; one that is no longer offered has the slots of the others, all of them taken. */
export function slotsOn(days: readonly BookableDay[], date: string): readonly Slot[] {
  if (!date) return []
  return dayAt(days, date)?.slots ?? days[0]?.slots.map(({ label }) => ({ label, places: 0 })) ?? []
}

/** A day with its first free slot. */
export const chooseDate = (days: readonly BookableDay[], date = ''): Choice => ({
  date,
  slot: dayAt(days, date)?.slots.find(({ places }) => places > 0)?.label ?? '',
})

/** The first day that is offered in a month like "2025-03"; nothing where there is none. */
export const chooseMonth = (days: readonly BookableDay[], month: string) =>
  chooseDate(days, days.find(({ date }) => date.startsWith(month))?.date)

/** What remains of a choice when the places have changed: the day always, the slot while it is free. */
export const keepChoice = (days: readonly BookableDay[], choice: Choice): Choice =>
  placesLeft(days, choice) > 0 ? choice : { ...choice, slot: '' }

/** "2025-03-07 14:00" of the slot "14:00-14:30" */
export const startOf = ({ date, slot }: Choice) => `${date} ${/^\d+:\d+/.exec(slot)?.[0] ?? slot}`

/** The day and the start in a text, however a server writes them. */
const startIn = (text?: string | null) => (text?.match(/\d+/g) ?? []).slice(0, 5).map(Number).join()

export const isSameStart = (one?: string | null, other?: string | null) => startIn(one) === startIn(other)

/** What has expired, and what has taken place. */
const pastStates = ['O', '已会见']

/** Whether the list of bookings in a state may hold one for this time. One that cannot be read may be anywhere. */
export const mayHold = (status: string, start: string) =>
  !pastStates.includes(status) || !(readServerTime(start) > serverNow())

import { toDate } from '@/core/format'
import { serverNow } from '@/core/server'
import type { PhoneEvent, Repeats } from '@/platform/calendar'
import { comingDate, shifted } from './comingDate'
import { reminderMinutes } from './reminders'

/** A countdown day as it is saved. */
export interface DayToRemember {
  /** The service need not say it of a day that it has. */
  type?: '1' | '2' | '3' | '4'
  title: string
  massage: string
  /** "2024-07-06" */
  targetTime: string
  /** "1" for a solar date, "0" for a lunar one. */
  isSolar: string
  /** "0" never, "1" every month, "2" every year. */
  repetition: string
  stick: string
  alarmClock: string
  /** Codes. */
  reminderDate: string[]
  coverUrl: string
  commutation: { reduceDay: string | number; createTime: string }[]
}

/** By how many days a reunion comes nearer, by all reductions together. */
export const reducedBy = ({ commutation }: Pick<DayToRemember, 'commutation'>) =>
  commutation.reduce((sum, { reduceDay }) => sum + (Number(reduceDay) || 0), 0)

/** A note as it is saved. */
export interface NotePadEntry {
  title: string
  content: string
  /** The place. */
  site: string
  /** "2024-07-06 09:00" */
  startTime: string
  endTime: string
  /** "1" when it takes whole days. */
  allDay: string
  repetition: string
  reminder: string[]
}

/**
 * From 9 to 10 in the morning, moved earlier by what a sentence was reduced. Phones repeat solar dates alone, so a day
 * that wanders among them stands on its coming date.
 */
export function dayEvent(day: DayToRemember): PhoneEvent {
  const { title, massage = '', repetition } = day
  const reduced = reducedBy(day)
  const date = toDate(`${day.targetTime} 09:00`)
  const coming = comingDate(day, date, shifted(new Date(serverNow()), reduced))
  const start = shifted(coming ?? date, -reduced)
  return {
    title,
    description: massage,
    start,
    end: new Date(start.getTime() + 3600_000),
    repeats: coming ? undefined : dayRepeats[repetition]?.(date),
    alarms: day.alarmClock === '0' ? [] : reminderMinutes(day.reminderDate),
  }
}

/** Phones leave out a month that is too short for the day, but each has a last one, -1. */
const monthly = (date: Date): Repeats => ({
  frequency: 'monthly',
  byMonthDay: [date.getDate() === 31 ? -1 : date.getDate()],
})

/** Without its month, the day would come every month. */
function yearly(date: Date): Repeats {
  const [month, day] = [date.getMonth() + 1, date.getDate()]
  return { frequency: 'yearly', byMonth: [month], byMonthDay: [month === 2 && day === 29 ? -1 : day] }
}

const dayRepeats: Record<string, (date: Date) => Repeats> = { '1': monthly, '2': yearly }

const noteRepeats: typeof dayRepeats = {
  '1': () => ({ frequency: 'weekly', byWeekDay: [1, 2, 3, 4, 5] }),
  '2': () => ({ frequency: 'daily' }),
  '3': () => ({ frequency: 'weekly' }),
  '4': () => ({ frequency: 'weekly', interval: 2 }),
  '5': monthly,
  '6': yearly,
}

export function noteEvent(note: NotePadEntry): PhoneEvent {
  const start = toDate(note.startTime)
  return {
    title: note.title,
    description: note.content || ' ',
    start,
    end: toDate(note.endTime),
    repeats: noteRepeats[note.repetition]?.(start),
    alarms: reminderMinutes(note.reminder),
  }
}

import { toDate } from '@/core/format'
import { serverNow } from '@/core/server'
import { device } from '@/platform/device'
import { comingDate, shifted } from './comingDate'
import { reminderMinutes } from './reminders'

/** What stands in the phone's calendar for a countdown day or a note. */
export interface PhoneEvent {
  title: string
  description: string
  /** By the phone's own clock. */
  start: Date
  end: Date
  repeats?: Repeats
  /** Minutes before the start. */
  alarms: number[]
}

/** Android's calendar reads rules, the iPhones' codes. */
interface Repeats {
  rule: string
  code: string
}

/** A countdown day as it is saved. */
export interface DayToRemember {
  type: '1' | '2' | '3' | '4'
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
    repeats: coming ? undefined : dayRepeats(repetition, date),
    alarms: day.alarmClock === '0' ? [] : reminderMinutes(day.reminderDate),
  }
}

function dayRepeats(repetition: string, date: Date): Repeats | undefined {
  const month = date.getMonth() + 1
  const day = date.getDate()
  // Phones leave out a month that is too short for the day, but each has a last one.
  const on = (isLast: boolean) => `BYMONTHDAY=${isLast ? -1 : day}`
  if (repetition === '1') return { rule: `FREQ=MONTHLY;WKST=SU;${on(day === 31)}`, code: 'MONTHLY' }
  if (repetition !== '2') return undefined
  const isLeapDay = month === 2 && day === 29
  // Without its month, the day would come every month.
  return { rule: `FREQ=YEARLY;WKST=SU;BYMONTH=${month};${on(isLeapDay)}`, code: 'YEARLY' }
}

const noteRepeats: Record<string, Repeats> = {
  '1': { rule: 'FREQ=WEEKLY;INTERVAL=1;WKST=SU;BYDAY=MO,TU,WE,TH,FR', code: 'WORKDAY' },
  '2': { rule: 'FREQ=DAILY', code: 'DAILY' },
  '3': { rule: 'FREQ=WEEKLY', code: 'WEEKLY' },
  '4': { rule: 'FREQ=WEEKLY;INTERVAL=2', code: 'DOUBLEWEEKLY' },
  '5': { rule: 'FREQ=MONTHLY;WKST=SU', code: 'MONTHLY' },
  '6': { rule: 'FREQ=YEARLY', code: 'YEARLY' },
}

export const noteEvent = (note: NotePadEntry): PhoneEvent => ({
  title: note.title,
  description: note.content || ' ',
  start: toDate(note.startTime),
  end: toDate(note.endTime),
  repeats: noteRepeats[note.repetition],
  alarms: reminderMinutes(note.reminder),
})

export const scheduleOf = ({ title, description, start, end, repeats, alarms }: PhoneEvent) => ({
  title,
  description,
  dtstart: start.getTime(),
  dtend: end.getTime(),
  rrule: device.platform === 'ios' ? repeats?.code : repeats?.rule,
  alarms,
})

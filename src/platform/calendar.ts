import { calendar } from './vendors'

export interface ScheduleEvent {
  title: string
  description: string
  /** Milliseconds since 1970. */
  dtstart: number
  dtend: number
  /** Android reads a rule as calendars write it, "FREQ=WEEKLY;INTERVAL=2"; iPhones read a code, "DOUBLEWEEKLY". */
  rrule?: string
  /** Minutes before the start. */
  alarms: number[]
}

/**
 * Why the calendar was left as it is: people have just said no, the phone does not even ask them any more, or the
 * calendar took nothing.
 */
export type CalendarObstacle = 'refused' | 'closed' | 'failed'

/** The new event's id, or what kept it from being written. Fails when the phone cannot ask for the calendar. */
export const addSchedule = (event: ScheduleEvent) => calendar.addSchedule(event)

/** An event that is gone already is no failure. */
export const deleteSchedule = (id: string) => calendar.deleteSchedule({ id })

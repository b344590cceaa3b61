import { calendar } from './vendors'

interface ScheduleEvent {
  title: string
  description: string
  /** Milliseconds since 1970. */
  dtstart: number
  dtend: number
  /** A repeat rule as calendars write it: "FREQ=WEEKLY;INTERVAL=2". */
  rrule?: string
  /** Minutes before the start. */
  alarms: number[]
}

/** The new event's id; nothing when the user keeps the calendar closed to the app. */
export const addSchedule = async (event: ScheduleEvent) => (await calendar.addSchedule(event)).id

/** An event that is gone already is no failure. */
export const deleteSchedule = (id: string) => calendar.deleteSchedule({ id })

import { registerPlugin } from '@capacitor/core'
import type { CapacitorCalendarPlugin, CreateEventOptions } from '@ebarooni/capacitor-calendar'
import app from '../../capacitor.config'
import { device } from './device'

export type Repeats = NonNullable<CreateEventOptions['recurrence']>

/** The phone reminds people of it, also while the app is closed. */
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

/**
 * Why the calendar was left as it is: people have just said no, the phone does not even ask them any more, or the
 * calendar took nothing.
 */
type CalendarObstacle = 'refused' | 'closed' | 'failed'

/** Registered here, since the package's own stand-in for browsers keeps no calendar. */
const calendar = registerPlugin<CapacitorCalendarPlugin>('CapacitorCalendar', {
  web: () => import('./simulated/calendar').then((simulated) => simulated.calendar),
})

/** Asks people when the phone still does. Fails when the phone cannot ask. */
async function findObstacle(): Promise<CalendarObstacle | undefined> {
  const asked = calendar.requestFullCalendarAccess()
  const { result } = await (device.platform === 'ios' ? asked.catch(() => ({ result: 'denied' })) : asked)
  if (result === 'granted') return undefined
  return result === 'prompt-with-rationale' ? 'refused' : 'closed'
}

/** The new event's id, or what kept it from being written. Fails when the phone cannot ask for the calendar. */
export async function addToCalendar(
  event: PhoneEvent,
): Promise<{ id?: string; obstacle?: CalendarObstacle }> {
  const obstacle = await findObstacle()
  if (obstacle) return { obstacle }
  const { title, description, alarms } = event
  try {
    const { id } = await calendar.createEvent({
      title,
      description,
      // Without the sign it would ring after the start.
      alerts: alarms.map((minutes) => -minutes),
      ...(device.platform === 'ios' ? onIphone(event) : await onAndroid(event)),
    })
    return { id: id ?? undefined }
  } catch (failure) {
    console.warn('The phone’s calendar took no event', failure)
    return { obstacle: 'failed' }
  }
}

/** It stands in the phone's default calendar. */
function onIphone({ start, end, repeats }: PhoneEvent) {
  // A yearly event takes its date from its start alone, and would leave out 29 February in most years.
  const isLeapDay = start.getMonth() === 1 && start.getDate() === 29
  const yearly: Repeats = isLeapDay
    ? { frequency: 'monthly', interval: 12, byMonthDay: [-1] }
    : { frequency: 'yearly' }
  return {
    startDate: start.getTime(),
    endDate: end.getTime(),
    recurrence: repeats?.frequency === 'yearly' ? yearly : repeats,
  }
}

async function onAndroid({ start, end, repeats }: PhoneEvent) {
  const own = await ownCalendar()
  // On Xiaomi phones it stands in the phone's own calendar, the first one.
  const calendarId = device.brand === 'Xiaomi' ? '1' : own
  if (!repeats) return { calendarId, startDate: start.getTime(), endDate: end.getTime() }
  const first = new Date(start)
  // The native half reads no time that fits into 32 bits, as those around New Year 1970 do.
  if (Math.abs(first.getTime()) <= 2 ** 31) first.setFullYear(first.getFullYear() + 1)
  // Android refuses a repeated event that has an end.
  const duration = `PT${(end.getTime() - start.getTime()) / 1000}S`
  return { calendarId, startDate: first.getTime(), duration, recurrence: repeats }
}

/** The app's calendar on an Android phone, made with its first event. */
async function ownCalendar() {
  const { result: calendars } = await calendar.listCalendars()
  const own = calendars.find(({ accountName }) => accountName === app.appId)
  const { id } =
    own ??
    (await calendar.createCalendar({
      title: app.appName,
      accountName: app.appId,
      ownerAccount: app.appId,
    }))
  return id
}

/** With all its occurrences. One that is gone already is no failure. */
export async function deleteFromCalendar(id: string): Promise<{ obstacle?: CalendarObstacle }> {
  const obstacle = await findObstacle()
  if (!obstacle) await calendar.deleteEvent({ id, span: 1 }).catch(() => {})
  return { obstacle }
}

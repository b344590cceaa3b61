import type {
  Calendar,
  CapacitorCalendarPlugin,
  CreateCalendarOptions,
  CreateEventOptions,
} from '@ebarooni/capacitor-calendar'
import { device } from '../device'
import { keptList } from './lists'
import { isAllowed } from './settings'

/** As the app has handed them over. */
const events = keptList<CreateEventOptions & { id: string }>('calendar')
const calendars = keptList<CreateCalendarOptions & { id: string }>('calendars')
/** The numbers of events, from 1 on. Phones give none of them twice. */
const numbers = keptList<number>('event-numbers')
const refusals = keptList<'calendar'>('refusals')

export const calendar: Pick<
  CapacitorCalendarPlugin,
  'requestFullCalendarAccess' | 'listCalendars' | 'createCalendar' | 'createEvent' | 'deleteEvent'
> = {
  /** Android asks once more after a first refusal, and never after a second one. iPhones ask once. */
  async requestFullCalendarAccess() {
    const isLast = device.platform === 'ios' || refusals.read().includes('calendar')
    refusals.write(isAllowed('calendar') ? [] : ['calendar'])
    if (isAllowed('calendar')) return { result: 'granted' }
    return { result: isLast ? 'denied' : 'prompt-with-rationale' }
  },
  listCalendars: async () => ({ result: calendars.read() as Calendar[] }),
  async createCalendar(wish) {
    // The phone's own calendar is the first one.
    const id = String(calendars.read().length + 2)
    calendars.write([...calendars.read(), { ...wish, id }])
    return { id }
  },
  async createEvent(event) {
    const number = (numbers.read()[0] ?? 0) + 1
    numbers.write([number])
    const id = String(number)
    events.write([...events.read(), { ...event, id }])
    return { id, ics: null }
  },
  /** Of one that is repeated, phones delete a single day unless they are told otherwise. */
  async deleteEvent({ id, span }) {
    events.write(events.read().filter((event) => event.id !== id || (event.recurrence && span !== 1)))
  },
}

/*
 * Runs the calendar functions against the simulated plugin, which keeps its events and calendars
 * in `localStorage`, and compares what was written there. `device` is shared and changed by the
 * tests, so its platform and brand are set back after each one, and the storage is emptied before
 * each. Android is the platform unless a test sets another.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { addToCalendar, deleteFromCalendar, type PhoneEvent } from './calendar'
import { device } from './device'
import { calendar } from './simulated/calendar'

const kept = (name: string) => JSON.parse(localStorage.getItem(`simulated-${name}`) ?? '[]')
/**
 * Functions, since the storage must be read again after each step that changes it.
 */
const [events, calendars] = [() => kept('calendar'), () => kept('calendars')]

/**
 * `month` counts from 1, as the repeat rule does, while `Date` counts from 0. The event lasts from
 * 9 to 10, hence the 3600 seconds expected below.
 */
const yearly = (year: number, month: number, day: number): PhoneEvent => ({
  title: '妈妈生日',
  description: '百合花',
  start: new Date(year, month - 1, day, 9),
  end: new Date(year, month - 1, day, 10),
  repeats: { frequency: 'yearly', byMonth: [month], byMonthDay: [day] },
  alarms: [5, 15],
})

beforeEach(() => localStorage.clear())
afterEach(() => void Object.assign(device, { platform: 'android', brand: '' }))

describe('on Android', () => {
  it('the app’s own calendar is made with the first event, and found again for the next', async () => {
    const event = yearly(2026, 3, 21)
    await addToCalendar(event)
    await addToCalendar({ ...event, repeats: undefined })
    const own = { accountName: 'app.tamsel.family', title: 'Tamsel平台' }
    // The list must have exactly one entry, so a second calendar made for the second event would
    // fail here.
    expect(calendars()).toMatchObject([own])
    const [{ id: calendarId }] = calendars()
    const startDate = event.start.getTime()
    const content = { title: '妈妈生日', description: '百合花', calendarId, startDate, alerts: [-5, -15] }
    // The phone refuses an event that has both a duration and an end, and a repeated one with an end.
    expect(events()).toEqual([
      { id: '1', ...content, duration: 'PT3600S', recurrence: event.repeats },
      { id: '2', ...content, endDate: event.end.getTime() },
    ])
  })

  it('an event goes into the first calendar of a Xiaomi phone', async () => {
    device.brand = 'Xiaomi'
    await addToCalendar(yearly(2026, 3, 21))
    expect(events()).toMatchObject([{ calendarId: '1' }])
  })

  // Times within 2 ** 31 ms of the start of 1970, about 24.8 days, move on by a year. 24 December
  // 1969 is some 8 days away and moves to 1970; 1 December is some 31 days away and stays.
  it.each([
    [1969, 12, 1, 1969],
    [1969, 12, 24, 1970],
    [1970, 1, 20, 1971],
    [1970, 2, 1, 1970],
  ])('a birthday of %i-%i-%i begins in a year whose time crosses to the phone', async (...date) => {
    const [year, month, day, first] = date
    await addToCalendar(yearly(year, month, day))
    expect(new Date(events()[0].startDate)).toEqual(new Date(first, month - 1, day, 9))
  })
})

describe('on an iPhone', () => {
  beforeEach(() => {
    device.platform = 'ios'
  })

  // 29 February becomes the last day of the month, every 12 months, so that it also occurs in
  // years without a leap day.
  it.each([
    ['its start alone', yearly(2026, 3, 21), { frequency: 'yearly' }],
    ['the end of February', yearly(2024, 2, 29), { frequency: 'monthly', interval: 12, byMonthDay: [-1] }],
  ])('a yearly event is repeated by %s', async (_, event, recurrence) => {
    await addToCalendar(event)
    const [written] = events()
    expect(written).toMatchObject({ endDate: event.end.getTime(), recurrence })
    // No calendar of the app's own is made here, and the event has an end in place of a duration.
    expect([calendars(), written.calendarId, written.duration]).toEqual([[], undefined, undefined])
  })
})

it.each([
  ['android', ['refused', 'closed']],
  ['ios', ['closed', 'closed']],
] as const)('tells a refusal on %s by whether the phone will ask again', async (platform, obstacles) => {
  device.platform = platform
  const { id } = await addToCalendar(yearly(2026, 3, 21))
  localStorage.setItem('simulated-allowances', '["calendar"]')
  // On Android the first refusal still leaves room for another question and the second does not;
  // an iPhone is closed from the first. The event must outlast both attempts.
  for (const obstacle of obstacles) expect(await deleteFromCalendar(id!)).toEqual({ obstacle })
  expect(events()).toHaveLength(1)
  localStorage.removeItem('simulated-allowances')
  await deleteFromCalendar(id!)
  expect(events()).toEqual([])
})

it('tells a question that fails from an event that the phone does not take', async () => {
  const event = yearly(2026, 3, 21)
  const ask = vi.spyOn(calendar, 'requestFullCalendarAccess')
  const missing = new Error('Missing the following permissions in AndroidManifest.xml')
  // Rejects one call only, so the next `addToCalendar` is granted access again and gets as far as
  // `createEvent`.
  ask.mockRejectedValueOnce(missing)
  await expect(addToCalendar(event)).rejects.toBe(missing)
  vi.spyOn(calendar, 'createEvent').mockRejectedValueOnce(new Error('Failed to retrieve event ID.'))
  vi.spyOn(console, 'warn').mockImplementationOnce(() => {})
  expect(await addToCalendar(event)).toEqual({ obstacle: 'failed' })
  // An iPhone may answer a refusal with a failure, too.
  device.platform = 'ios'
  ask.mockRejectedValueOnce(new Error('The operation couldn’t be completed.'))
  expect(await addToCalendar(event)).toEqual({ obstacle: 'closed' })
})

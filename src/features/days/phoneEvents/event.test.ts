import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { learnServerTime } from '@/core/server/clock'
import { type DayToRemember, dayEvent, noteEvent } from './event'

beforeEach(() => void vi.useFakeTimers({ now: new Date(2027, 5, 9, 12) }))
afterEach(() => void vi.useRealTimers())

const reunion: DayToRemember = {
  type: '1',
  title: '距离团聚',
  targetTime: '2025-3-1',
  isSolar: '1',
  repetition: '0',
  stick: '0',
  alarmClock: '1',
  reminderDate: ['0', '3'],
  coverUrl: '',
  massage: '',
  commutation: [],
}

describe('a countdown day in the phone’s calendar', () => {
  it.each<[string, Partial<DayToRemember>, Date, object?]>([
    ['stands on its date', {}, new Date(2025, 2, 1, 9)],
    [
      'comes nearer by the reductions',
      { commutation: [{ reduceDay: '10', createTime: '' }] },
      new Date(2025, 1, 19, 9),
    ],
    [
      'repeats by the month',
      { repetition: '1' },
      new Date(2025, 2, 1, 9),
      { frequency: 'monthly', byMonthDay: [1] },
    ],
    [
      'comes every month, also from the 31st on',
      { repetition: '1', targetTime: '2025-03-31' },
      new Date(2025, 2, 31, 9),
      { frequency: 'monthly', byMonthDay: [-1] },
    ],
    [
      'repeats in its own month alone',
      { repetition: '2' },
      new Date(2025, 2, 1, 9),
      { frequency: 'yearly', byMonth: [3], byMonthDay: [1] },
    ],
    [
      'comes every year, also from 29 February on',
      { repetition: '2', targetTime: '2024-02-29' },
      new Date(2024, 1, 29, 9),
      { frequency: 'yearly', byMonth: [2], byMonthDay: [-1] },
    ],
    // 八月十五
    [
      'moves with the moon',
      { isSolar: '0', repetition: '2', targetTime: '2024-09-17' },
      new Date(2027, 8, 15, 9),
    ],
    // 五月初五 is today, and past since ten.
    [
      'is written for next year',
      { isSolar: '0', repetition: '2', targetTime: '1950-06-19' },
      new Date(2028, 4, 28, 9),
    ],
    // The last month of this lunar year has 29 days.
    [
      'ends with a short month',
      { isSolar: '0', repetition: '2', targetTime: '2024-02-09' },
      new Date(2028, 0, 25, 9),
    ],
    [
      'comes every lunar month',
      { isSolar: '0', repetition: '1', targetTime: '2024-09-17' },
      new Date(2027, 5, 19, 9),
    ],
    [
      'stands on the next date of its festival',
      { type: '4', title: '母亲节', repetition: '2', targetTime: '2026-05-10' },
      new Date(2028, 4, 14, 9),
    ],
    [
      'stands there also when nobody says that it is a festival',
      { type: undefined, title: '母亲节', repetition: '2', targetTime: '2026-05-10' },
      new Date(2028, 4, 14, 9),
    ],
    [
      'repeats a date that is not the festival’s own',
      { type: '4', title: '母亲节', repetition: '2', targetTime: '2026-05-12' },
      new Date(2026, 4, 12, 9),
      { frequency: 'yearly', byMonth: [5], byMonthDay: [12] },
    ],
  ])('%s', (_, changes, start, repeats) => {
    const event = dayEvent({ ...reunion, ...changes })
    expect([event.start, event.end.getTime() - start.getTime()]).toEqual([start, 3600_000])
    expect([event.repeats, event.alarms]).toEqual([repeats, [5, 15]])
  })

  it('rings only with its alarm on', () => {
    expect(dayEvent({ ...reunion, alarmClock: '0' }).alarms).toEqual([])
  })

  it('stands on the coming lunar date also when the phone’s clock is behind', () => {
    vi.setSystemTime(new Date(2027, 5, 8, 12))
    learnServerTime(new Date(2027, 5, 9, 12).toUTCString(), Date.now())
    const dragonBoat = { ...reunion, isSolar: '0', repetition: '2', targetTime: '1950-06-19' }
    expect(dayEvent(dragonBoat).start).toEqual(new Date(2028, 4, 28, 9))
  })
})

it.each([
  ['0', undefined],
  ['1', { frequency: 'weekly', byWeekDay: [1, 2, 3, 4, 5] }],
  ['4', { frequency: 'weekly', interval: 2 }],
  ['5', { frequency: 'monthly', byMonthDay: [-1] }],
])('a note of 31 May with the repetition %s is there as it was written', (repetition, repeats) => {
  const note = { title: '买药', content: '', site: '', allDay: '0', repetition, reminder: ['14', '1'] }
  expect(noteEvent({ ...note, startTime: '2027-05-31 08:00', endTime: '2027-05-31 09:30' })).toEqual({
    title: '买药',
    description: ' ',
    start: new Date(2027, 4, 31, 8),
    end: new Date(2027, 4, 31, 9, 30),
    repeats,
    alarms: [10, 120],
  })
})

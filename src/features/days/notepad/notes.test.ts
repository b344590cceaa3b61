import { afterEach, expect, it, vi } from 'vitest'
import { learnServerTime } from '@/core/server/clock'
import { newNote } from './notes'

afterEach(() => void vi.useRealTimers())

it.each([
  ['in the day', '09:05', ['2027-06-09 10:00', '2027-06-09 11:00']],
  ['on the day that has begun in China', '12:05', ['2027-06-10 13:00', '2027-06-10 14:00']],
  ['on one day, so that it can repeat', '22:20', ['2027-06-10 23:00', '2027-06-10 23:59']],
  ['on the next day', '23:20', ['2027-06-10 00:00', '2027-06-10 01:00']],
])('proposes an hour for a new note: %s', (_, time, hour) => {
  vi.useFakeTimers({ now: new Date(`2027-06-09T${time}`) })
  const { startTime, endTime } = newNote()
  expect([startTime, endTime]).toEqual(hour)
})

it('proposes the day that the calendar calls today, also when the phone’s clock is wrong', () => {
  vi.useFakeTimers({ now: new Date('2020-01-01T09:05') })
  learnServerTime(new Date('2027-06-09T09:05').toUTCString(), Date.now())
  expect(newNote().startTime).toBe('2027-06-09 10:00')
})

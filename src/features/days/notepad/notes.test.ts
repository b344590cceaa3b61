import { afterEach, expect, it, vi } from 'vitest'
import { newNote } from './notes'

afterEach(() => void vi.useRealTimers())

it.each([
  ['in the day', '09:05', ['2027-06-09 10:00', '2027-06-09 11:00']],
  ['on one day, so that it can repeat', '22:20', ['2027-06-09 23:00', '2027-06-09 23:59']],
  ['on the next day', '23:20', ['2027-06-10 00:00', '2027-06-10 01:00']],
])('proposes an hour for a new note: %s', (_, time, hour) => {
  vi.useFakeTimers({ now: new Date(`2027-06-09T${time}`) })
  const { startTime, endTime } = newNote()
  expect([startTime, endTime]).toEqual(hour)
})

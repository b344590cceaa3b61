import { describe, expect, it } from 'vitest'
import {
  chooseDate,
  chooseMonth,
  isSameStart,
  keepChoice,
  placesLeft,
  readOfferedDays,
  readTable,
  slotsOn,
  startOf,
} from './bookableDays'

const table = readTable([
  ['2025-02-27', '2025-02-28', '2025-03-03'],
  ['09:00-09:30', 0, 2, '0'],
  ['14:00-14:30', 0, 1, '3'],
])

it.each([
  ['opens a day that is full', chooseDate(table, '2025-02-27'), '2025-02-27', ''],
  [
    'takes the first slot that is free that day',
    chooseDate(table, '2025-02-28'),
    '2025-02-28',
    '09:00-09:30',
  ],
  ['skips a full slot', chooseDate(table, '2025-03-03'), '2025-03-03', '14:00-14:30'],
  ['turns to the first day of a month', chooseMonth(table, '2025-03'), '2025-03-03', '14:00-14:30'],
  ['chooses nothing in a month without days', chooseMonth(table, '2025-04'), '', ''],
  ['chooses nothing without any day', chooseDate(readTable([[]])), '', ''],
  ['bears an answer without rows', chooseDate(readTable(null)), '', ''],
  ['takes no slot for a day', chooseDate(readTable([null, ['09:00-09:30']])), '', ''],
])('%s', (_, choice, date, slot) => expect(choice).toEqual({ date, slot }))

describe('after the places have changed', () => {
  const choice = { date: '2025-03-03', slot: '14:00-14:30' }

  it.each([
    ['keeps a slot that moved to another column', [['2025-03-03'], ['14:00-14:30', 1]], '14:00-14:30'],
    ['lets a full slot go and takes no other', [['2025-03-03'], ['09:00-09:30', 4], ['14:00-14:30', 0]], ''],
    ['lets a slot go that is gone', [['2025-03-03'], ['09:00-09:30', 4]], ''],
  ])('%s', (_, rows, slot) =>
    expect(keepChoice(readTable(rows), choice)).toEqual({ date: '2025-03-03', slot }),
  )

  it('has no places on a day that is no longer offered, until a day is chosen', () => {
    const later = readTable([['2025-03-04'], ['09:00-09:30', 4], ['14:00-14:30', 4]])
    const kept = keepChoice(later, choice)
    expect(kept).toEqual({ date: '2025-03-03', slot: '' })
    expect(placesLeft(later, choice)).toBe(0)
    expect(slotsOn(later, kept.date)).toEqual([
      { label: '09:00-09:30', places: 0 },
      { label: '14:00-14:30', places: 0 },
    ])
    expect(chooseDate(later, '2025-03-04').slot).toBe('09:00-09:30')
  })
})

it.each([
  ['14:00-14:30', '14:00'],
  ['9:00-09:30', '9:00'],
  ['09:00', '09:00'],
  ['09:00-10:00（上午）', '09:00'],
])('books the start of the slot %s', (slot, start) =>
  expect(startOf({ date: '2025-03-07', slot })).toBe(`2025-03-07 ${start}`),
)

it.each([
  ['2025-03-07 14:00-14:30', true],
  ['2025-3-7 14:00', true],
  ['2025-03-07 14:30-15:00', false],
  [null, false],
])('finds a booking by its start: %s', (written, isFound) =>
  expect(isSameStart(written, '2025-03-07 14:00')).toBe(isFound),
)

it('shows the other days beside one without slots', () => {
  const timeList = [{ time: '09:00-09:30', status: 1 }]
  const days = readOfferedDays({
    result: [
      { year: '2025-03-07', status: '0', timeList: null },
      { year: '2025-03-10', status: '1', timeList },
      { year: '2025-03-11', status: 1, timeList },
      { year: '2025-03-12', status: 'true', timeList },
    ],
  })
  expect([days[0]?.slots, chooseDate(days, '2025-03-10').slot]).toEqual([[], '09:00-09:30'])
  expect(days.map(({ isClosed }) => isClosed)).toEqual([true, false, false, false])
})

/*
 * Runs each tapped day through `cellOf` and then `choiceOf`, as a tap would, to check which entry
 * decides.
 */
import { expect, test } from 'vitest'
import { cellOf, choiceOf } from './offered'

const offered = [
  { date: '2025-01-31', canSelect: true, timeList: ['09:00'] },
  { date: '2025-02-01', canSelect: true, timeList: ['09:00'] },
  { date: '2025-02-01', canSelect: true, timeList: ['14:00'] },
  { date: '2025-02-02', canSelect: true },
  { date: '2025-02-02', canSelect: false },
]

// The last entry for 2025-02-02 refuses it, and 2025-02-03 has none, so both give undefined.
test.each([
  ['2025-01-31', { date: '2025-01-31', timeList: ['09:00'] }],
  ['2025-02-01', { date: '2025-02-01', timeList: ['14:00'] }],
  ['2025-02-02', undefined],
  ['2025-02-03', undefined],
])('a tap on %s tells the page %j', (date, choice) => expect(choiceOf(cellOf(offered, date))).toEqual(choice))

/*
 * Checks `isSent` by laying each row's fields over one matching booking, so that a row shows what
 * its own change does to the match.
 */
import { describe, expect, it } from 'vitest'
import type { AppointmentRecord } from '@/core/server'
import { isSent } from './sentBooking'

const visit = { syoufk: 'jy-qingshan', perinfoname: '李明', appointdate: '2025-03-07 14:00' }
/**
 * `at` is three seconds before the booking's `cretime`, read as China time.
 */
const sent = { ...visit, percode: '1', kind: 'prison' as const, at: Date.parse('2025-03-05T08:00:00+08:00') }
/**
 * The record's time has seconds and the sent one has none: "2025-03-07 14:00:00" still starts with
 * "2025-03-07 14:00", but "14:30:00" does not.
 */
const booking = {
  id: '1',
  ...visit,
  appointdate: '2025-03-07 14:00:00',
  cretime: '2025-03-05 08:00:03',
  status: 'W',
} as AppointmentRecord

describe('an unanswered booking is found again', () => {
  // Status W is enough whatever the `cretime`; with Q the booking must also date from after the
  // sending.
  it.each([
    ['by inmate, time and moment', {}, true],
    ['although the clocks differ a little', { cretime: '2025-03-05 07:59:50' }, true],
    ['whenever it was made, while it is open', { cretime: '2025-03-05 07:20:00' }, true],
    ['but not in one that was cancelled before', { cretime: '2025-03-04 08:00:03', status: 'Q' }, false],
    ['though it has been cancelled since', { cretime: '2025-03-05 08:00:03', status: 'Q' }, true],
    ['but not at another time', { appointdate: '2025-03-07 14:30:00' }, false],
    ['but not in a record without a time', { appointdate: undefined as never }, false],
    ['but not for somebody else', { perinfoname: '陈涛' }, false],
    ['but not at another unit', { syoufk: 'jy-linjiang' }, false],
  ])('%s', (_, own, expected) => expect(isSent(sent, { ...booking, ...own })).toBe(expected))
})

/*
 * Covers the deposit's payment window, the bookings that wait for it, the amount due and the
 * wording of the pop-up.
 */
import { expect, test } from 'vitest'
import type { AppointmentRecord } from '@/core/server'
import { awaitsDeposit, depositSecondsLeft, timeLeftText } from '@/features/money/wallet'
import { amountDue, depositNotice } from './depositTerms'

// The window is ten minutes and part of a second is dropped: 0.5 left gives 0. Past the end the
// count goes negative here; `useDepositWindows` is what cuts it off at 0.
test.each([
  ['just made', '12:00:00', 600],
  ['half a second before the end', '12:09:59.5', 0],
  ['the end', '12:10:00', 0],
  ['long after', '12:20:00', -600],
])('seconds left of a booking made at noon in China: %s', (_, time, left) => {
  // The fixed offset keeps the result independent of the machine's time zone.
  const now = Date.parse(`2025-03-07T${time}+08:00`)
  expect(depositSecondsLeft('2025-03-07 12:00:00', now)).toBe(left)
})

test.each([
  [545, '9分钟5秒'],
  [59, '0分钟59秒'],
])('%i seconds read "%s"', (seconds, text) => expect(timeLeftText(seconds)).toBe(text))

test('only an undecided booking with an unpaid deposit waits for it', () => {
  const waiting = { status: 'W', payMode: 'deposit', depositPayStatus: 'N' } as AppointmentRecord
  expect(awaitsDeposit(waiting)).toBe(true)
  // Each entry changes one field, so each condition has to rule the booking out alone.
  for (const other of [{ status: 'Q' }, { payMode: 'prePayment' as const }, { depositPayStatus: 'Y' }])
    expect(awaitsDeposit({ ...waiting, ...other })).toBe(false)
})

test('the family pays what its deposit lacks, and never less than nothing', () => {
  expect(amountDue({ usable: 12.9, deposit: 20 })).toBe(7.1)
  // 20 less 50 is -30, which is raised to 0.
  expect(amountDue({ usable: 50, deposit: 20 })).toBe(0)
})

test('the pay pop-up says how the rest of the deposit comes back', () => {
  const terms = { usable: 5, deposit: 20 }
  expect(depositNotice(terms).lines[0]).toContain('剩余押金您可以申请原路退回')
  expect(depositNotice({ ...terms, refundDays: 3 }).lines[0]).toContain('剩余押金将在3个工作日内原路退回')
})

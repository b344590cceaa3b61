/*
 * Checks what sum `depositOf` asks for and which bookings it names, for accounts that differ in
 * what is usable, held or waited for. The clock stands still, so the age of each booking is exact.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { LinkedUnit } from '@/core/server'
import { depositOf } from './deposit'
import type { DepositAccount } from './depositAccount'

const unit = (payMode: LinkedUnit['payMode'], depositAmount = 0): LinkedUnit => ({
  syoufk: payMode + depositAmount,
  syouname: '临江监狱',
  payMode,
  depositAmount,
})
/**
 * The dearest unit that wants a deposit sets the sum at 50; the 90 of the prepaid one must not
 * count. With 19.9 usable, 30.1 is left to pay.
 */
const units = [unit('deposit', 20), unit('deposit', 50), unit('prePayment', 90)]

/** Chinese time, 600 seconds before the clock of these tests has reached the end of its window. */
const booked = (secondsLeft: number) => ({
  id: `booking-${secondsLeft}`,
  perinfoname: '张伟',
  cretime: `2024-03-05 08:${String(Math.floor(secondsLeft / 60)).padStart(2, '0')}:${String(secondsLeft % 60).padStart(2, '0')}`,
})

// This is 08:10:00 in China. `booked(31)` was made at 08:00:31, 569 seconds ago, and has 31 of its
// 600 left. More than 30 are needed, so `booked(30)` is already too late and the next booking's 50
// is asked for instead.
beforeEach(() => void vi.useFakeTimers({ now: Date.parse('2024-03-05T00:10:00Z') }))
afterEach(() => void vi.useRealTimers())

it.each<[string, DepositAccount, due: number, bookings: string[]]>([
  ['the next booking at the dearest unit', {}, 50, []],
  ['what is missing for it', { usableDepositBalance: 19.9 }, 30.1, []],
  ['nothing when there is enough', { usableDepositBalance: 60 }, 0, []],
  ['nothing more while a booking holds its deposit', { freezeDepositBalance: 20 }, 0, []],
  [
    'all that wait, as long as one of them can still be paid',
    {
      appointList: [booked(31), booked(5)],
      payDepositAmount: 40,
      freezeDepositBalance: 20,
      usableDepositBalance: 10,
    },
    30,
    ['booking-31', 'booking-5'],
  ],
  ['nothing for a booking about to lapse', { appointList: [booked(30)], payDepositAmount: 20 }, 50, []],
])('asks for %s', (_, account, due, bookings) => {
  expect(depositOf(account, units)).toEqual({ usable: account.usableDepositBalance ?? 0, due, bookings })
})

it('asks for nothing where no unit wants a deposit', () => {
  expect(depositOf({}, [unit('postPayment', 30)]).due).toBe(0)
})

/*
 * Checks what the deposit must cover, what is still due and which bookings the payment is for,
 * across balances that suffice, fall short or are in debt.
 */
import { expect, it } from 'vitest'
import { writeServerTime } from '@/core/format'
import type { LinkedUnit } from '@/core/server'
import type { DepositAccount } from '@/features/money/wallet'
import { depositStanding } from './depositStanding'

const unit = (payMode: LinkedUnit['payMode'], depositAmount: number) => ({
  syoufk: '',
  syouname: '',
  payMode,
  depositAmount,
})
/**
 * The prepaying unit asks for 500, yet the cases below expect 100 at most, the larger amount of
 * the two deposit units.
 */
const units = [unit('deposit', 20), unit('deposit', 100), unit('prePayment', 500)]
const cretime = writeServerTime(Date.now())
const waiting = { appointList: [{ id: 'booking-1', cretime, perinfoname: '' }], payDepositAmount: 40 }
const has = (usable: number, total = usable) => ({ usableDepositBalance: usable, videoDepositBalance: total })

// With 30.1 usable and 100 wanted, 69.9 is due, and the two add up to the required 100. In the
// last case -3 is usable while the total is still 17, so it is no debt: 103 is due, and -3 + 103
// gives 100 again.
it.each<[string, DepositAccount, required: number, due: number, bookings: string[]]>([
  ['the dearest unit that wants one', has(30.1), 100, 69.9, []],
  ['nothing more when there is enough', has(100), 100, 0, []],
  ['nothing more while a booking holds its deposit', { ...has(0, 20), freezeDepositBalance: 20 }, 0, 0, []],
  ['the bookings that wait', { ...has(10), ...waiting }, 40, 30, ['booking-1']],
  ['a debt alone, before any booking', { ...has(0, -12.5), ...waiting }, 12.5, 12.5, []],
  ['that debt once, where it stands in both amounts', has(-12.5), 12.5, 12.5, []],
  ['a call beyond the usable part, too', has(-3, 17), 100, 103, []],
])('the deposit has to cover %s', (_, account, required, due, bookings) => {
  expect(depositStanding(account, units)).toMatchObject({ required, due, bookings })
})

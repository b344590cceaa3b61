/*
 * Tests the flows of money from end to end: purses, withdrawals, deposit refunds, an authorisation
 * and coupons. The tests share one state, which is reset before each of them, and the import of
 * the demo coupons supplies what the last one uses. Steps that would wait for the panel are
 * settled at once through decideAll.
 */
import { beforeEach, expect, test } from 'vitest'
import './money/coupons/demo'
import { couponsOf, giveBackCoupon, takeCoupon } from './money/coupons/coupons'
import { applyForRefund, paymentsOf } from './money/deposit/refunds'
import { deposits } from './money/depositPayment'
import alipay from './money/withdrawal/alipay'
import requests, { withdraw } from './money/withdrawal/requests'
import { decide, waiting } from './server/clock'
import type { Call, Data, Operation } from './server/operations'
import { reset } from './server/state'
import { recordCall } from './world/calls'
import { markPaid } from './world/orders'
import { accounts } from './world/people'
import { balance, ledger, shift } from './world/wallet'

beforeEach(reset)
/**
 * A function, so that the account is looked up anew at each use and not kept from before a reset.
 */
const family = () => accounts[0]!
/**
 * Settles the first waiting decision for each choice in turn. A choice may open the next decision,
 * as 通过 does before 到账, so the queue is read again each time.
 */
const decideAll = (choices: string[]) => choices.map((choice) => decide(waiting()[0]!.id, choice))
/**
 * Calls an operation directly with just its data and a caller; the cast covers the rest of Call.
 */
const ask = (operation: Operation | undefined, data: Data, caller = family()) =>
  operation!({ data, caller } as Call) as Data

test('a movement beyond a purse writes nothing', () => {
  const before = ledger.length
  expect(() => shift(family(), 'video', 'voice', 50.01, '')).toThrow()
  expect(ledger).toHaveLength(before)
})

// Each row holds the choices, the yuan left in the video purse and the withdrawals that remain.
// Only the one that arrives uses up a withdrawal; the others bring the 50 yuan back.
test.each([
  [['通过', '到账'], 0, 2],
  [['通过', '失败'], 50, 3],
  [['拒绝'], 50, 3],
  [['取消'], 50, 3],
  [['过期'], 50, 3],
])('a withdrawal that ends %j leaves %i yuan and %i withdrawals', (choices, left, remainTimes) => {
  withdraw(family(), 'video', 50)
  expect([balance(family(), 'video'), balance(family(), 'withdrawing')]).toEqual([0, 50])
  decideAll(choices)
  expect([balance(family(), 'video'), balance(family(), 'withdrawing')]).toEqual([left, 0])
  expect(ask(requests.getRemainTime, { userId: family().id }).result).toMatchObject({ remainTimes })
})

test('calls use up the oldest deposit, and a refund goes back to the newest', () => {
  for (const yuan of [10, 20]) markPaid(deposits.place(family(), yuan, { bookings: [] }))
  recordCall(family(), 'jy-linjiang', 12 * 60)
  applyForRefund(family(), 15)
  const parts = () =>
    paymentsOf(family()).map(({ left, expenses }) => [left, ...expenses.map(({ cents }) => cents)])
  // The call costs 12 yuan: 10 empty the first deposit and 2 come from the second. The refund of
  // 15 then leaves 2000 - 200 - 1500 = 300 cents there.
  expect(parts()).toEqual([
    [0, -1000],
    [300, -200],
  ])
  // The failed refund gives its 1500 cents back to the second deposit, and the purse holds 30 - 12
  // = 18 yuan again.
  decideAll(['通过', '失败'])
  expect([parts()[1], balance(family(), 'deposit')]).toEqual([[1800, -200], 18])
})

test('an authorisation serves once, and only who got it', () => {
  const { verifyId } = ask(alipay.getAuthCode, { logonId: 'wang' }).result
  const proof = { verifyId, authCode: 'simulated-alipay-user' }
  // The stranger goes first, to show that a failed try does not use up the authorisation for its
  // owner.
  const callers = [{ ...family(), id: 'another' }, family(), family()]
  expect(callers.map((caller) => ask(alipay.certVerify, proof, caller).status)).toEqual([0, 1, 0])
})

test('an order takes a coupon that fits, once, and gives it back', () => {
  // The demo family holds two of this kind. The newest comes first, so this finds the valid one
  // and not the expired one.
  const { id } = couponsOf(family()).find(({ couponId }) => couponId === 'letter-10')!
  const take = (code: string, total: number) => () =>
    takeCoupon(family(), id, { code, sceneClass: 22, total })
  expect(take('small', 49)).toThrow()
  expect(take('first', 50)()).toBe(10)
  expect(take('second', 50)).toThrow()
  giveBackCoupon('first')
  expect(take('second', 50)()).toBe(10)
})

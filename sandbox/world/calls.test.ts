/*
 * Checks how recordCall takes a fee from the purses and which call owedCall then reports. The demo
 * family is imported for its side effects, and the state is reset before each test, so every case
 * counts from 50 yuan for video and no deposit.
 */
import { beforeEach, expect, test } from 'vitest'
import { reset } from '../server/state'
import { owedCall, recordCall } from './calls'
import './demoFamily'
import { accounts } from './people'
import { balance, move } from './wallet'

beforeEach(reset)

// At one yuan a minute, 51 minutes turn 50 into -1, which is owed; 50 minutes leave 0, which is
// not.
test.each([
  ['prepaid, within the balance', 'jy-qingshan', 50, [0, 0], false],
  ['prepaid, beyond it', 'jy-qingshan', 51, [-1, 0], true],
  ['by deposit', 'jy-linjiang', 2, [50, -2], true],
  ['post-paid', 'jy-beihu', 2, [50, 0], true],
])('a call is charged in its unit’s way: %s', (_, syoufk, minutes, left, isOwed) => {
  const family = accounts[0]!
  const call = recordCall(family, syoufk, minutes * 60)
  expect([balance(family, 'video'), balance(family, 'deposit')]).toEqual(left)
  expect(owedCall(family)).toBe(isOwed ? call : undefined)
})

test('a top-up settles a prepaid call, but no post-paid bill', () => {
  const family = accounts[0]!
  const bill = recordCall(family, 'jy-beihu', 60)
  recordCall(family, 'jy-qingshan', 3600)
  // The hour cost 60 of 50 yuan, so 10 brings the purse back to exactly 0 and only the older bill
  // is left.
  move(family, 'video', 10, '充值')
  expect(owedCall(family)).toBe(bill)
})

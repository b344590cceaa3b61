/*
 * Checks which problem is the first to hold for an allowance, and thereby the order of the list as
 * well as its conditions.
 */
import { expect, it } from 'vitest'
import { withdrawalKinds } from './withdrawalKinds'
import { withdrawalProblems } from './withdrawals'

// The second row has no withdrawals left and also a negative balance: the former wins, and 30 − 7
// gives its 23 days.
it.each([
  ['voice', { voiceBalance: 5 }, undefined],
  [
    'voice',
    { remainTimes: 0, totalDays: 30, lastDays: 7, videoBalance: -1 },
    '当前无可提现次数,23天后可以重新提现',
  ],
  ['voice', { voiceBalance: 5, videoBalance: -1 }, '您有待支付的订单，请完成支付后再申请提现'],
  ['letter', { voiceBalance: 5 }, '信件账户余额不足，无法提现'],
  ['videoWarned', {}, '提现账户金额不足，无法提现'],
] as const)('on the page "%s" with %j: %s', (kind, allowance, said) => {
  expect(withdrawalProblems(allowance, withdrawalKinds[kind]).find(([isWrong]) => isWrong)?.[1]).toBe(said)
})

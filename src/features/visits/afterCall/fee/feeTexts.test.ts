/*
 * Checks the wording of a fee after a call, for settled and owed calls, with and without a voice
 * part, and with a tip in force. The tables vary a few base charges by spreading changes over
 * them, and `read` flattens each result into one array, so that a row shows the state, the amount
 * and the lines in their order.
 */
import { expect, it } from 'vitest'
import type { CostInfo } from '@/features/money/wallet'
import { callLength } from '../callLength'
import { feeTexts, type PaidCallKind } from './feeTexts'

/**
 * The balance of 30 makes each charge built on this one settled, unless `owing` is spread over it.
 * Its 65 seconds read "01分05秒".
 */
const video = { consumeAcount: 6, pattern: 'platform', callLen: 65, balance: 30, payMode: 'prePayment' }
const voice = { consumeAcount: 2, pattern: 'platform', callLen: 5 }
const both = { ...video, audioObject: voice }
const byPrison = { pattern: 'prison' }
const tip = '请支付%price%元，%price%'

const length = '本次视频通话时长01分05秒'
const lengths = `${length},语音通话时长05秒`

function read(charge: CostInfo, kind: PaidCallKind = 'videoPhone', tipText = '') {
  const texts = feeTexts(charge, kind, tipText)
  // An unknown pay mode gives no texts, and that undefined is passed on for the last of the fee
  // tests.
  return texts && [texts.is, texts.amount, ...texts.lines]
}

// The discount is 6 - 3.5 = 2.5, and both parts add up to 6 + 2 = 8.00. A part with the pattern
// "prison" leaves the sum and the breakdown, but its length is still told.
it.each<[string, CostInfo, string[]]>([
  ['video alone, with a discount', { ...video, videoAmount: 3.5 }, ['6.00', '本次优惠费用2.5元', length]],
  ['video that the unit pays', { ...video, ...byPrison }, ['0.00', length]],
  ['both parts', both, ['8.00', '视讯费用￥6.00,语音费用￥2.00', lengths]],
  [
    'voice that the unit pays',
    { ...video, audioObject: { ...voice, ...byPrison } },
    ['6.00', '视讯费用￥6.00', lengths],
  ],
  ['voice alone charged', { ...both, ...byPrison }, ['2.00', '语音费用￥2.00', lengths]],
  ['free voice', { ...video, audioObject: { ...voice, consumeAcount: 0 } }, ['6.00', lengths]],
])('a settled call: %s', (_, charge, texts) => {
  expect(read(charge)).toEqual(['settled', ...texts])
})

/**
 * Any balance below zero turns a charge from settled into owed.
 */
const owing = { balance: -4.2 }

// The line with fee and balance needs a voice part or a warden's call, so the first row goes
// without it. The post-paid row shows the fee of 6.00 and not the 4.20 that the balance lacks.
it.each<[string, CostInfo, PaidCallKind, string[]]>([
  ['prepaid, without voice', { ...video, ...owing }, 'videoPhone', ['short', '4.20', length]],
  [
    'by deposit',
    { ...both, ...owing, payMode: 'deposit' },
    'videoPhone',
    ['short', '4.20', '本次通话费用8.00元，余额-4.20元', lengths],
  ],
  [
    'post-paid: its whole fee',
    { ...video, ...owing, payMode: 'postPayment' },
    'videoPhone',
    ['bill', '6.00', length],
  ],
  [
    'a warden’s, whatever the mode',
    { ...video, ...owing, ...byPrison, payMode: 'postPayment' },
    'warden',
    ['short', '4.20', '本次通话费用 0 元，余额-4.20元', length],
  ],
])('a call that is owed: %s', (_, charge, kind, texts) => {
  expect(read(charge, kind)).toEqual(texts)
})

// With a tip the amount is zero and the price moves into the text, where only the first %price% is
// filled in. The discount and the breakdown vanish as well.
it.each<[CostInfo, string[]]>([
  [{ ...both, videoAmount: 1 }, ['settled', '0.00', lengths, '请支付8.00元，%price%']],
  [{ ...video, ...byPrison }, ['settled', '0.00', length, '请支付0元，%price%']],
  [{ ...both, ...owing, payMode: 'deposit' }, ['short', '0.0', lengths, '请支付4.20元，%price%']],
])('a tip names the price in place of the amount: %#', (charge, texts) => {
  expect(read(charge, 'videoPhone', tip)).toEqual(texts)
})

it('names no amount for a pay mode that it does not know', () => {
  expect(read({ ...video, payMode: 'coupon' })).toBeUndefined()
})

// 3600 seconds keep their zero minutes, because an hour stands before them; 60 seconds lose only
// the hours.
it('writes lengths from their first unit that counts', () => {
  expect([0, 60, 3600, 3725].map(callLength)).toEqual(['00秒', '01分00秒', '01时00分00秒', '01时02分05秒'])
})

/*
 * Checks the decisions that follow a call: where a debt is paid, which fee rows a charge gets, and
 * which picture and title a roll call ends with. The functions run for real, and only the opening
 * of pages is mocked, so that its arguments can be compared.
 */
import { expect, it, vi } from 'vitest'
import { openPage, vouched } from '@/core/pages'
import { moneyFacts } from './charge/chargeFacts'
import { payDebt } from './debt'
import { rollCallResult } from './rollCall/rollCallResult'

vi.mock('@/core/pages', async (original) => ({ ...(await original<object>()), openPage: vi.fn() }))

it.each([
  ['postPayment', ['pages/aiphone/bill_detail', { id: '88', discount: 2.5, model: 'audioAndVideo' }]],
  [
    'deposit',
    ['pages/aiphone/deposit/paytotal', vouched({ payment: { amount: '4.20', appointIdList: [] } })],
  ],
  ['prePayment', undefined],
  [undefined, undefined],
])('a debt in the mode %s is paid where that settles it', (payMode, opened) => {
  vi.mocked(openPage).mockClear()
  const topUp = vi.fn()
  // The bill gets the discount 12.5 - 10 = 2.5, while the deposit gets the missing balance, -4.2
  // turned into "4.20".
  payDebt({ payMode, balance: -4.2, callRecordsId: '88', consumeAcount: 12.5, videoAmount: 10 }, topUp)
  // Where no page opens, `calls[0]` is undefined, and the top-up must have run once instead.
  expect([vi.mocked(openPage).mock.calls[0], topUp.mock.calls.length]).toEqual([opened, opened ? 0 : 1])
})

it('a charge with a voice part says which of it is paid, and from what', () => {
  const charge = {
    balance: 1,
    consumeAcount: 5,
    type: 3,
    pattern: 'prison',
    audioObject: { pattern: 'prison', experience: '1' },
  }
  // A row whose condition does not hold is `false`, and the empty array drops it.
  const lines = moneyFacts(charge).flatMap((fact) => (fact ? `${fact.label} ${fact.value}` : []))
  expect(lines).toEqual(['本次费用 0元', '视讯费用 5.00元', '语音模式 体验模式', '视讯会见余额 1.00元'])
})

it.each([
  [1, { isUnusual: 2 }, 'success'],
  [1, { isUnusual: 1, recordExceptionVoList: [] }, 'failure'],
  [1, null, 'empty'],
  [0, { isUnusual: 0 }, 'empty'],
])('a roll call of status %i with the record %j looks like %s', (status, result, picture) => {
  expect(rollCallResult({ status, result, message: '点名' })).toEqual({ picture, title: '点名' })
})

it('a roll call for which the server has no words is named all the same', () => {
  expect(rollCallResult({ status: 1, result: { isUnusual: 1 } }).title).toBe('点名异常')
})

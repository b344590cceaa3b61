/*
 * Checks which offers are asked for and shown, how credits are numbered, and when money can be
 * withdrawn. Only `askServer` is replaced, so the real filtering, sorting and error handling run
 * on queued replies. The withdrawal cases need no reply, but they do need a fixed clock.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { askServer } from '@/core/server'
import { topUpKinds } from '../topUpKinds'
import { creditLines, fetchOffers, shortAccounts } from './offers'
import { type WithdrawalRule, withdrawalAnswer } from './withdrawal'

// The other exports stay real, since `shortAccounts` and `fetchOffers` rely on the module's own
// checks and tables.
vi.mock('@/core/server', async (original) => ({ ...(await original<object>()), askServer: vi.fn() }))
const answer = (result: unknown, more = {}) =>
  vi.mocked(askServer).mockResolvedValueOnce({ status: 1, code: 200, message: '', result, ...more })
// A reset also drops replies that were queued but not used, so `lastCall` and the queue belong to
// the current case.
beforeEach(() => void vi.mocked(askServer).mockReset())

const offer = (price: number) => ({ id: String(price), price, practicalValue: price })

// An empty `msg` means that nothing is short, so the minimum of 9 is ignored. Letters are filtered
// out for calls: alone they leave no wish, and beside two others they leave two accounts to ask
// for. With the same minimum for voice, "wallet" keeps only 100, while "unpaidCall" keeps both
// amounts.
it.each([
  ['wallet', { msg: '', accountType: ['VIDEO'], videoAccountMin: 9 }, {}, [100, 30]],
  ['wallet', { msg: '不足', accountType: ['LETTER'] }, {}, [100, 30]],
  [
    'wallet',
    { msg: '不足', accountType: ['VIDEO', 'VOICE', 'LETTER'] },
    { accountType: ['VIDEO', 'VOICE'] },
    [100, 30],
  ],
  ['wallet', { msg: '不足', accountType: ['VOICE'], audioAccountMin: 9 }, { accountType: ['VOICE'] }, [100]],
  [
    'unpaidCall',
    { msg: '不足', accountType: ['VOICE'], audioAccountMin: 9 },
    { accountType: ['VOICE'] },
    [100, 30],
  ],
] as const)('for calls, "%s" asks after %j for %j and offers %j', async (kind, short, asked, prices) => {
  // Replies are used in the order they are queued: the short accounts first, then the offers. The
  // offers arrive as 30, 100 to show that they get sorted.
  answer(short)
  answer([offer(30), offer(100)])
  const offers = await fetchOffers(topUpKinds[kind], await shortAccounts('VOICEANDVIDEO'))
  expect([vi.mocked(askServer).mock.lastCall?.[1], offers.map(({ price }) => price)]).toEqual([asked, prices])
})

it('a refused list fails with the service’s own words', async () => {
  answer([], { status: 2, msg: '暂停充值' })
  await expect(fetchOffers(topUpKinds.push, { accountType: [] })).rejects.toMatchObject({
    message: '暂停充值',
  })
})

it('a credit without a tip has no line, and keeps its number', () => {
  // Video has a credit but no tip, so it takes number 1 without a line. Voice is 0 and is not
  // counted at all, which makes letters number 2.
  const credited = { ...offer(50), videoPrice: 40, voicePrice: 0, letterPrice: 10 }
  expect(creditLines(credited, { voicePrice: '语音', letterPrice: '信件%price%元' })).toEqual(['2、信件10元'])
})

it.each<[Partial<WithdrawalRule>, balance: number, gifts: number, RegExp, isPossible?: true]>([
  [{ isOpen: false }, 5, 0, /^暂时不能提现/],
  [{}, -3.5, 0, /已欠费/],
  [{}, 0, 5, /^可用金额为0/],
  [{}, 0, 0, /^不可提现/],
  [{ first: 1, firstTime: 1 }, 5, 0, /^首次充值/],
  [{ remainTimes: 0, totalDays: 30, lastDays: 10 }, 5, 0, /30天\n请于 2024-2-14后/],
  [{ remainTimes: undefined }, 5, 0, /^暂时不能提现/],
  [{ first: 1 }, 5, 0, /确定提现吗/, true],
])('a withdrawal under %j of %d yuan and %d in gifts', (rule, balance, extraBalance, text, isPossible) => {
  // In China it is the next day already.
  vi.setSystemTime('2024-01-24T16:30Z')
  // Each rule overrides an open one with a single withdrawal left. For the date, 30 - 10 = 20 days
  // are added to 25 January, which gives 14 February.
  const told = withdrawalAnswer({ isOpen: true, remainTimes: 1, ...rule }, { balance, extraBalance })
  const dialog = typeof told === 'string' ? { msg: told } : told
  expect([dialog.msg, dialog.isPossible]).toEqual([expect.stringMatching(text), isPossible])
})

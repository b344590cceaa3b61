import { beforeEach, expect, it, vi } from 'vitest'
import { api, askServer } from '@/core/server'
import { depositAccount } from '@/features/money/wallet'
import { findDebt } from './prisonDebt'

vi.mock('@/core/server', async (original) => ({ ...(await original<object>()), askServer: vi.fn() }))
vi.mock('@/features/money/wallet', async (original) => ({
  ...(await original<object>()),
  depositAccount: vi.fn(),
}))

const giveBack = vi.spyOn(api.videomeeting, 'cancel_meeting_time_out')

/** The server's answers: how the unit is paid, then what its check says. */
function answer(payMode: string, result: unknown) {
  vi.spyOn(api.familyphone, 'get_syou_list_by_id').mockResolvedValue({ result: { payMode } } as never)
  vi.mocked(askServer).mockResolvedValue({ result } as never)
  vi.mocked(depositAccount).mockResolvedValue(result as never)
}

/** Bookings with so many seconds left to pay their deposit. */
const waiting = (left: number[]) => ({
  appointList: left.map((seconds) => ({
    id: `left-${seconds}`,
    perinfoname: `李明${seconds}`,
    cretime: new Date(Date.now() + 8 * 3_600_000 - (600 - seconds) * 1000)
      .toISOString()
      .slice(0, 19)
      .replace('T', ' '),
  })),
})

beforeEach(() => {
  vi.useFakeTimers({ now: Date.parse('2025-03-05T00:00:00Z') })
  giveBack.mockReset().mockResolvedValue({} as never)
})

it.each([
  ['none', [], undefined, undefined],
  ['31 seconds', [31], '李明31', undefined],
  ['30 seconds', [30], undefined, ['left-30']],
  ['10, 200, 5 and 300 seconds', [10, 200, 5, 300], '李明200', ['left-10', 'left-5']],
])('a deposit that can still be paid for %s', async (_, left, blocks, givenBack) => {
  answer('deposit', waiting(left))
  const debt = await findDebt('jy-linjiang')
  expect(debt?.lines[0]?.match(/预约(.*?)的/)?.[1]).toBe(blocks)
  expect(giveBack.mock.calls.map(([{ ids }]) => ids)).toEqual(givenBack ? [givenBack] : [])
})

it.each([
  ['an empty balance', { isRemind: 'yes', minWallet: 5 }, '0.00', '余额低于5元'],
  ['a balance without a limit', { isRemind: 'yes', minWallet: null }, '0.00', '余额不足'],
  ['the words of the server', { isRemind: 'yes', balance: 1.5, tips: '请充值' }, '1.50', '请充值'],
])('a prepaid unit reminds of %s', async (_, result, amount, text) => {
  answer('prePayment', result)
  const debt = await findDebt('jy-qingshan')
  expect(debt).toMatchObject({ amount, lines: [expect.stringContaining(text)] })
})

it.each([
  ['a prepaid unit with enough money', 'prePayment', { isRemind: 'no' }],
  ['a prepaid unit that has nothing to say', 'prePayment', null],
  ['a unit that is paid later', 'postPayment', undefined],
])('%s asks for nothing', async (_, payMode, result) => {
  answer(payMode, result)
  expect(await findDebt('jy-beihu')).toBeUndefined()
})

it('does not book where nobody knows how it is paid', async () => {
  answer('', undefined)
  await expect(findDebt('jy-beihu')).rejects.toMatchObject({ message: expect.any(String) })
})

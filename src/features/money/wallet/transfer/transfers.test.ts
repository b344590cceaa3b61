/*
 * Tests the check of a typed amount, then plays chains of transfers against a pretended server
 * that keeps three balances for each of two families. The first transfer, 5 yuan from video to
 * letters, is refused by a code, and its money moves late or never. Others follow a second apart,
 * each answered in its own manner. What counts in the end is which sums people are told were
 * moved, and in what order.
 */
import { expect, it, vi } from 'vitest'
import { askResult } from '@/core/server'
import { learnServerTime } from '@/core/server/clock'
import { store } from '@/core/store'
import { pause } from '@/core/use'
import { accountTransfers, transferProblems } from './transfers'

vi.mock('@/core/server', async (original) => ({ ...(await original<object>()), askResult: vi.fn() }))

it.each([
  [['1', '0.5', '0.01', '10.0', '12.34'], undefined],
  [[''], '请选择转入金额'],
  [['0', '0.00', '01', '.5', '1.', '1.234', '-1', '1e1'], '请输入正确的金额'],
  [['12.35'], '转入金额不能大于转出账户余额'],
])('%j out of 12.34: %s', (amounts, said) => {
  for (const amount of amounts) {
    // Only the first problem is compared, as an empty amount fails the third check too.
    expect(transferProblems('VOICE', amount, 12.34).find(([isWrong]) => isWrong)?.[1], amount).toBe(said)
  }
})

type Wish = Parameters<typeof accountTransfers.submit>[0]
const toLetters = (balance: string): Wish => ({ outAccount: 'VIDEO', intoAccount: 'LETTER', balance })
const fromVoice = (balance: string): Wish => ({ outAccount: 'VOICE', intoAccount: 'VIDEO', balance })

/** When the server moves the money, and how it answers. */
const manners = {
  'at once': async (move: () => void) => move(),
  async slowly(move: () => void) {
    move()
    await pause(8000)
  },
  // The money has moved, but the sender gets a failure without any code, so only the balances can
  // tell.
  async unanswered(move: () => void) {
    move()
    throw {}
  },
  lost: () => Promise.reject({}),
  never: () => Promise.reject({ http: 200, code: 500, message: '系统繁忙' }),
  // Refuses like `never`, yet moves the money 15 seconds later, when the next transfer has long
  // noted its balances.
  late(move: () => void) {
    setTimeout(move, 15_000)
    return manners.never()
  },
}
type Manner = keyof typeof manners

// In the row with `lost`, the late 5 yuan would also cover the 1 yuan that never left. They match
// the refused transfer exactly, so nothing may be reported for the 1 yuan.
it.each<[Manner, [Wish, Manner, family?: string][], string[]]>([
  ['never', [[toLetters('10'), 'at once']], ['10']],
  ['late', [[toLetters('10'), 'at once']], ['10', '5']],
  ['late', [[toLetters('5'), 'unanswered']], ['5', '5']],
  ['late', [[toLetters('1'), 'lost']], []],
  [
    'late',
    [
      [toLetters('1'), 'never'],
      [toLetters('2'), 'at once'],
    ],
    ['2', '5'],
  ],
  ['late', [[fromVoice('5'), 'at once']], ['5', '5']],
  [
    'never',
    [
      [toLetters('1'), 'at once'],
      [toLetters('5'), 'slowly'],
    ],
    ['1', '5'],
  ],
  [
    'never',
    [
      [fromVoice('5'), 'at once', 'another'],
      [toLetters('1'), 'at once'],
    ],
    ['5', '1'],
  ],
])(
  'when 5 yuan are refused by a code and move %s, and then %j, people hear that %j were moved',
  async (first, next, told) => {
    vi.useFakeTimers()
    const heard: string[] = []
    const purses: Record<string, Record<string, number>> = {
      own: { VIDEO: 100, VOICE: 100, LETTER: 100 },
      another: { VIDEO: 100, VOICE: 100, LETTER: 100 },
    }
    // The server's clock falls 3 seconds further behind each round while 1 second passes, so by
    // that clock the second transfer comes about 2 seconds before the first.
    let behind = 0
    for (const [wish, manner, family = 'own'] of [[toLetters('5'), first] as const, ...next]) {
      // Replies correct the server's clock, by which a later transfer may seem to be the earlier one.
      behind += 3000
      learnServerTime(new Date(Date.now() - behind).toUTCString(), Date.now())
      store.familyinfo = { id: family }
      const purse = purses[family]!
      // A request without a body reads the balances, one with a body is the transfer. Each round
      // replaces this mock, so an earlier transfer that looks again later reads the purse of the
      // newest round.
      vi.mocked(askResult).mockImplementation(async (_, sent) => {
        if (!sent)
          return { videoBalance: purse.VIDEO, voiceBalance: purse.VOICE, letterBalance: purse.LETTER }
        return manners[manner](() => {
          purse[wish.outAccount]! -= Number(wish.balance)
          purse[wish.intoAccount]! += Number(wish.balance)
        })
      })
      void accountTransfers.submit(wish).then(async (outcome) => {
        if (outcome?.is !== 'made') return
        heard.push(outcome.sent.balance)
        // A second transfer that proves to have been made is told after the one just sent: 10 and
        // then the late 5.
        const extra = await outcome.extra
        if (extra) heard.push(extra.sent.balance)
      })
      await vi.advanceTimersByTimeAsync(1000)
    }
    // Outlasts the 15 seconds of `late` and the 8 of `slowly`, so neither is still pending when
    // the sums are compared.
    await vi.advanceTimersByTimeAsync(60_000)
    expect(heard).toEqual(told)
  },
)

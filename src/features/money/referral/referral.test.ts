import { expect, it, vi } from 'vitest'
import { transfer } from '@/core/server/transport'
import { maskedOrder, rangeOf, settlements } from './income/income'
import { getMyLevel, rewardsOf, tasksOf } from './partner/level'
import { afterKey, withSeparators } from './transfer/keys'

vi.mock('@/core/server/transport', () => ({ transfer: vi.fn() }))
const answer = (result: unknown) =>
  vi.mocked(transfer).mockResolvedValueOnce({ status: 200, body: { status: 1, result } })

it.each([
  ['2024-03-31', 2, '2024-03-01', '2024-03-31'],
  ['2024-03-31', 3, '2024-02-01', '2024-02-29'],
  ['2025-01-01', 0, '2025-01-01', '2025-01-01'],
  ['2025-01-01', 1, '2024-12-31', '2024-12-31'],
  ['2025-01-01', 3, '2024-12-01', '2024-12-31'],
])('on %s period %i runs from %s to %s', (today, period, startPayTime, endPayTime) => {
  expect(rangeOf(period, today)).toEqual({ startPayTime, endPayTime })
})

it.each([
  ['ABC', 'ABC****'],
  ['1234567890123456789012', '1234****'],
  ['123456789012345678901234', '1234****34'],
])('the order %s is shown as %s', (orderId, shown) => {
  expect(maskedOrder({ orderId })).toBe(shown)
})

it.each([
  ['0', '0.'],
  ['.5', '0.5'],
  ['0<5', '0'],
  ['12.3.45', '12.34'],
  ['<1234567.8', '1,234,567.8'],
])('the keys %s type %s', (keys, shown) => {
  expect(
    withSeparators([...keys].reduce((text, key) => afterKey(text, key === '<' ? 'delete' : key), '')),
  ).toBe(shown)
})

it.each([
  [1, 'N', 'N', true, false],
  [1, 'Y', 'N', false, true],
  [1, 'Y', 'Y', true, true],
  [2, 'Y', 'Y', false, true],
])(
  'level %i, coupons %s, from before them %s: money %s, coupons %s',
  (levels, couponStatus, old, money, coupons) => {
    const nowLevel = { levels, couponStatus, commissionStatus: 'Y' }
    expect(rewardsOf({ nowLevel, myInviteCommission: { oldCommissionUser: old } })).toEqual({
      money,
      coupons,
    })
  },
)

it('makes a task of each condition that is set, in the server’s order', () => {
  const nextLevel = {
    id: '7',
    levels: 2,
    teamAmount: 100,
    indirectNumber: 0,
    directNumber: 5,
    directAmount: 80,
  }
  const myInviteCommission = { directNumber: 2, lastMonthActuallyAmount: 250 }
  expect(tasksOf({ nowLevel: { levels: 1 }, nextLevel, myInviteCommission })).toEqual([
    { label: '团队上月订单实付总额达到100元', figure: 250, target: 100, percent: 100 },
    { label: '拥有直邀伙伴5人', figure: 2, target: 5, percent: 40 },
    { label: '直邀伙伴总金额达到80', target: 80, percent: 0 },
  ])
})

it('reads the codes of a level and of its income also as texts', async () => {
  answer({
    data: {
      nowLevel: { levels: '1', commissionStatus: 'Y', couponStatus: 'Y' },
      myInviteCommission: { oldCommissionUser: 'Y' },
      levelUpCondition: '1',
    },
  })
  const level = await getMyLevel()
  expect([rewardsOf(level), level.levelUpCondition]).toEqual([{ money: true, coupons: true }, 1])
  answer([{ type: '1' }, { type: 2 }])
  expect((await settlements()).map(({ type }) => type)).toEqual([1, 2])
})

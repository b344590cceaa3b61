import { expect, test, vi } from 'vitest'
import { writeServerTime } from '@/core/format'
import { openPage, vouched } from '@/core/pages'
import type { LinkedUnit } from '@/core/server'
import { depositAccount } from '@/features/money/wallet'
import type { Home } from '../home'
import { useDepositReminders, waitingDeposit } from './deposits'

vi.mock('@/core/pages', async (original) => ({
  ...(await original<object>()),
  openPage: vi.fn(),
  useGoOn: () => () => {},
}))
vi.mock('@/features/money/wallet', async (original) => ({
  ...(await original<object>()),
  depositAccount: vi.fn(),
}))

const booking = (id: string, secondsLeft: number) => ({
  id,
  perinfoname: id,
  cretime: writeServerTime(Date.now() - (600 - secondsLeft) * 1000),
})

test('only bookings that can still be paid in time are reminded of, for what the deposit lacks', () => {
  const figures = { usableDepositBalance: 5.1, payDepositAmount: 20.3 }
  expect(waitingDeposit({ ...figures, appointList: [booking('张伟', 20)] })).toBeUndefined()

  const reminder = waitingDeposit({ ...figures, appointList: [booking('张伟', 20), booking('张强', 300)] })
  expect(reminder).toMatchObject({ amount: '5.10', button: '立即支付￥15.20' })
  expect(reminder?.lines[0]).toContain('张强')
  reminder?.pay()
  expect(openPage).toHaveBeenCalledWith(
    'pages/aiphone/deposit/paytotal',
    vouched({ payment: { amount: 15.2, appointIdList: ['张强'] } }),
  )
})

test('a debt is reminded of before a booking, whichever answer is the first', async () => {
  const account = { videoDepositBalance: -3.5, payDepositAmount: 20, appointList: [booking('张伟', 300)] }
  const after = (milliseconds: number) =>
    new Promise<typeof account>((end) => setTimeout(end, milliseconds, account))
  vi.mocked(depositAccount)
    .mockImplementation(() => after(0))
    .mockReturnValueOnce(after(50))
  const seen: unknown[] = []
  const home: Partial<Home> = {
    own: (work) => work,
    afterFirstLook: async () => {},
    expect: (_, job) => job,
    async remind(find, answer) {
      const props = (await find())?.props as { reminder: { title: string } } | undefined
      if (props) seen.push(props.reminder.title)
      if (props) answer(false)
      return Boolean(props)
    },
  }
  useDepositReminders(home as Home, () => [{ payMode: 'deposit' } as LinkedUnit])
  await vi.waitFor(() => expect(seen).toEqual(['存在待付款的订单', '押金待支付提醒']))
})

import { expect, test, vi } from 'vitest'
import { writeServerTime } from '@/core/format'
import { openPage, vouched } from '@/core/pages'
import { waitingDeposit } from './deposits'

vi.mock('@/core/pages', async (original) => ({ ...(await original<object>()), openPage: vi.fn() }))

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

/*
 * Runs `depositAccount` with only the transport mocked, so that the server module's own reading of
 * a reply is tested along with it. Nulls have to end as zeros and an empty list, a refusal as a
 * rejection.
 */
import { expect, it, vi } from 'vitest'
import { transfer } from '@/core/server/transport'
import { depositAccount } from './depositAccount'

vi.mock('@/core/server/transport', () => ({ transfer: vi.fn() }))
const answer = (body: object) => vi.mocked(transfer).mockResolvedValue({ status: 200, body })

it.each([
  { code: 200, result: null },
  { status: 1, result: { usableDepositBalance: null, appointList: null } },
])('reads %j as an account that holds nothing', async (reply) => {
  answer(reply)
  expect(await depositAccount()).toEqual({
    usableDepositBalance: 0,
    videoDepositBalance: 0,
    freezeDepositBalance: 0,
    payDepositAmount: 0,
    appointList: [],
  })
})

it('takes no refusal for an empty account, whatever code stands beside it', async () => {
  // The same code 200 passes above where no status is given; here status 0 outweighs it.
  const reply = { code: 200, status: 0, message: '系统维护中' }
  answer(reply)
  await expect(depositAccount()).rejects.toMatchObject(reply)
})

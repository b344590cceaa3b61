import { beforeEach, expect, it, vi } from 'vitest'
import { askResult, endpointTable, isRefusal } from '@/core/server'
import { type FamilyMessage, readMessage } from '../service'
import { sentMessages } from './messageOrders'

vi.mock('@/core/server', async (original) => ({ ...(await original<object>()), askResult: vi.fn() }))
vi.mock('../service', async (original) => ({ ...(await original<object>()), readMessage: vi.fn() }))

const asked = () => vi.mocked(askResult).mock.calls.map(([endpoint]) => endpoint)
const refusal = { status: 0, message: '正在支付' }
const { familyMessagePay, changeOrderStatus } = endpointTable

beforeEach(() => vi.mocked(askResult).mockReset())

const seen = { messageId: 'letter', due: 300 }
const message = (own: Partial<FamilyMessage>) =>
  ({ payStatus: '0', originalPrice: 5, couponPrice: 2, ...own }) as FamilyMessage

it.each<[string, Partial<FamilyMessage> | undefined, object | undefined, 'paid' | 'refused', unknown[]]>([
  ['what is due', {}, undefined, 'paid', [familyMessagePay]],
  ['nothing for what was paid on another phone', { payStatus: '1' }, undefined, 'paid', []],
  ['no other price than people have seen', { originalPrice: 6 }, undefined, 'refused', []],
  ['nothing while the price is unknown', undefined, undefined, 'refused', []],
  [
    'what was begun elsewhere, once that is given up',
    { payStatus: '10' },
    undefined,
    'paid',
    [changeOrderStatus, familyMessagePay],
  ],
  ['nothing while money is on its way', { payStatus: '10' }, refusal, 'refused', [changeOrderStatus]],
])('takes %s', async (_, own, failure, outcome, requests) => {
  vi.mocked(readMessage).mockImplementationOnce(async () => {
    if (!own) throw { errMsg: 'no connection' }
    return message(own)
  })
  if (failure) vi.mocked(askResult).mockRejectedValueOnce(failure)
  const is = await sentMessages.pay!('letter', 'balance', seen).then(
    () => 'paid',
    (reason) => (isRefusal(reason) ? 'refused' : 'unknown'),
  )
  expect([is, asked()]).toEqual([outcome, requests])
})

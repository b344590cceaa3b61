/*
 * Checks when paying for a message takes money, when it is refused and which requests it makes on
 * the way. The server is replaced by two mocks: askRows gives the unit's tariffs, and askResult
 * gives the order and records the other calls. A last test checks that an order which comes back
 * paid is seen as such.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { askResult, askRows, endpointTable, isRefusal } from '@/core/server'
import { readingFees, sentMessages } from './messageOrders'

// Only the two asking functions are replaced; endpointTable and isRefusal stay real, so the tests
// compare true endpoints and sort true refusals.
vi.mock('@/core/server', async (original) => ({
  ...(await original<object>()),
  askRows: vi.fn(),
  askResult: vi.fn(),
}))

const refusal = { status: 0, message: '正在支付' }
const { familyemail_detail, familyMessagePay, changeOrderStatus } = endpointTable

/**
 * What people have seen is in hundredths of a yuan: the letter's 5 less its coupon of 2 is 3 yuan,
 * hence 300. With an originalPrice of 6 it would be 400, and the payment is refused.
 */
const seen = { messageId: 'letter', due: 300 }
/** As the server writes it. */
const letter = { type: '1', messageMode: 1, syoufk: 'priced', payStatus: 0, originalPrice: 5, couponPrice: 2 }
const unpriced = { originalPrice: undefined }
const photos = { messageMode: 5, photoList: [{ path: 'first' }, { path: 'second' }] }
/**
 * These come out at 300 as well: two photos at 2.5 make 5, less the coupon of 2, and reading costs
 * 3 without a coupon.
 */
const tariffs = [
  { chargeMode: 1, sendCost: '5', readCost: 3 },
  { chargeMode: 5, sendCost: 2.5 },
]

// A unit other than 'priced' gets no tariffs, which leaves the order's own payAmount to go by.
beforeEach(() => {
  vi.mocked(askRows).mockImplementation(async (_, data) =>
    (data as typeof letter).syoufk === 'priced' ? tariffs : [],
  )
})

it.each<[string, object | undefined, object | undefined, 'paid' | 'refused', unknown[]]>([
  ['what is due', {}, undefined, 'paid', [familyMessagePay]],
  ['nothing for what was paid on another phone', { payStatus: '1' }, undefined, 'paid', []],
  ['nothing for what is paid by another code', { payStatus: 2 }, undefined, 'paid', []],
  ['no other price than people have seen', { originalPrice: 6 }, undefined, 'refused', []],
  ['nothing while the price is unknown', undefined, undefined, 'refused', []],
  [
    'what was begun elsewhere, once that is given up',
    { payStatus: '10' },
    undefined,
    'paid',
    [changeOrderStatus, familyMessagePay],
  ],
  ['nothing while money is on its way', { payStatus: 10 }, refusal, 'refused', [changeOrderStatus]],
  ["the unit's price where the order has none", unpriced, undefined, 'paid', [familyMessagePay]],
  ['the same for each photo', { ...unpriced, ...photos }, undefined, 'paid', [familyMessagePay]],
  [
    'the same for reading a letter',
    { ...unpriced, type: '2', couponPrice: null },
    undefined,
    'paid',
    [familyMessagePay],
  ],
  [
    'what is to be paid where the unit has no price',
    { ...unpriced, syoufk: 'other', couponPrice: 0, payAmount: 3 },
    undefined,
    'paid',
    [familyMessagePay],
  ],
  [
    'nothing of that beside a coupon',
    { ...unpriced, syoufk: 'other', payAmount: 5 },
    undefined,
    'refused',
    [],
  ],
])('takes %s', async (_, own, failure, outcome, requests) => {
  // Collects the endpoints in the order of the calls, leaving out the reading of the order, so a
  // row can show that a payment begun elsewhere is given up before the new one.
  const asked: unknown[] = []
  vi.mocked(askResult).mockImplementation(async (endpoint) => {
    if (endpoint === familyemail_detail) {
      if (own) return { ...letter, ...own }
      throw { errMsg: 'no connection' }
    }
    asked.push(endpoint)
    if (failure) throw failure
    return null
  })
  // A failure that is no refusal becomes 'unknown', which no row expects, so it cannot pass for a
  // refusal.
  const is = await sentMessages.pay!('letter', 'balance', seen).then(
    () => 'paid',
    (reason) => (isRefusal(reason) ? 'refused' : 'unknown'),
  )
  expect([is, asked]).toEqual([outcome, requests])
})

// The status may come as a number or as a string, and both must count as paid for sent messages
// and for reading fees.
it.each([2, '2'])('a message whose order comes back with %j is paid', async (payStatus) => {
  vi.mocked(askResult).mockResolvedValue({ ...letter, payStatus })
  const standings = [sentMessages, readingFees].map((kind) => kind.standing('letter'))
  expect(await Promise.all(standings)).toEqual([{ is: 'paid' }, { is: 'paid' }])
})

/*
 * Plays whole stories of family messages, plans and refunds against the operations, with the demo
 * data loaded. Requests go through `ask` as the first account, `decide` and `advance` stand for
 * what the service and time would do, and the outcome is read from the rows the app would get or
 * from the wallet. The amounts rest on the demo's balances of 15 yuan for letters and 50 for
 * video.
 */
import { beforeEach, expect, test } from 'vitest'
import '../money/coupons/demo'
import '../family/linking/demo'
import './demo'
import { couponsOf } from '../money/coupons/coupons'
import { advance, asAt, decide, waiting } from '../server/clock'
import type { Call, Data, Operations } from '../server/operations'
import { reset } from '../server/state'
import { link } from '../world/links'
import { takePayment } from '../world/orders'
import { accounts, addRelative, inmateCalled } from '../world/people'
import { balance } from '../world/wallet'
import { familyMessageOf, familyMessagesOf } from './messages'
import payment from './payment'
import plans, { buyPlan, plansOf } from './plans'
import records from './records'
import refunds from './refundRequests'
import { rowOf } from './rows'
import sending from './sending'
import units from './units'

const all: Operations = { ...payment, ...plans, ...records, ...refunds, ...sending, ...units }
const family = () => accounts[0]!
/**
 * Refusals that are thrown come through as exceptions, whereas returned ones arrive as a reply
 * with a status; the tests below rely on both.
 */
const ask = (key: keyof Operations, data: Data) =>
  all[key]!({ data, caller: family(), server: '/server/' } as Call) as Data

const photo = 'data:image/png;base64,AAAA'
const letter = (own: Data = {}) => ({
  type: '1',
  messageMode: '1',
  familyUser: family().id,
  syoufk: 'jy-qingshan',
  perinfoCode: '4401000123',
  contactId: 'relative-4401000123-1',
  content: '明儿，家里都好。',
  ...own,
})
function send(own?: Data) {
  ask('send_essage', letter(own))
  // The newest message stands first, so this is the one just sent.
  return familyMessagesOf(family())[0]!.id
}
const detail = (messageId: string) => rowOf(familyMessageOf(family(), messageId))
/**
 * Any mode but "1" pays from the wallet.
 */
const pay = (messageId: string, payMode = '4') => ask('familyMessagePay', { messageId, payMode })
const left = (messageMode = 1) =>
  ask('query_syou_count', { syoufk: 'jy-qingshan', messageMode }).result.data[0].lastCount

/** What becomes of a refund, step by step. */
const decideAll = (...choices: string[]) => {
  // The waiting steps are looked up again for each choice, since one decision brings up the next
  // step. The last refund in the list is taken because the demo leaves one of its own waiting.
  for (const choice of choices)
    decide(
      waiting()
        .filter(({ title }) => title.startsWith('退款'))
        .at(-1)!.id,
      choice,
    )
}

beforeEach(reset)

// The `totalAmount` of 0.01 has to be ignored: a letter costs 5, and three photos cost 6, which is
// 2 for each.
test.each<[string, Data, number]>([
  ['a letter', {}, 5],
  ['each photo', { messageMode: '5', photoList: [photo, photo, photo] }, 6],
])('charges for %s, whatever the app says', (_, own, originalPrice) =>
  expect(detail(send({ ...own, totalAmount: 0.01 }))).toMatchObject({ originalPrice, payStatus: '0' }),
)

/** A letter to an inmate at another unit. */
function elsewhere(syoufk: string) {
  // The relative has to be added for `contactId` to exist; its ending 1 takes this relative to be
  // the inmate's first.
  const inmate = inmateCalled(syoufk, '李平')
  addRelative(inmate, '父母', family())
  link(family(), syoufk)
  return { syoufk, perinfoCode: inmate.code, contactId: `relative-${inmate.code}-1` }
}

// With a price of 0 the charge is settled on the spot, so the letter goes straight to inspection
// without a call to pay.
test.each(['jy-yanshan', 'jy-beihu'])('takes nothing for a letter at %s', (syoufk) =>
  expect(detail(send(elsewhere(syoufk)))).toMatchObject({ payStatus: '2', checkStatus: '0' }),
)

// The second plan counts from the end of the first, so 31 January leads to 28 February and then to
// 28 March, not to the 31st. At 03:00 in China it is still the day before in UTC, which the third
// row covers.
test.each([
  ['2027-01-31 10:00:00', '2027-02-28 10:00:00', '2027-03-28 10:00:00'],
  ['2028-01-31 10:00:00', '2028-02-29 10:00:00', '2028-03-29 10:00:00'],
  ['2027-03-01 03:00:00', '2027-04-01 03:00:00', '2027-05-01 03:00:00'],
])('a plan for a month that is bought on %s ends on %s, and a second one on %s', (bought, ...ends) => {
  link(family(), 'jy-linjiang')
  asAt(Date.parse(`${bought}+08:00`), () => {
    for (const _ of ends) buyPlan(family(), 'letters-1')
  })
  expect(plansOf(family()).map(({ endTm }) => endTm)).toEqual(ends.reverse())
})

test('a plan is paid from the money for letters first, and then lets letters go', () => {
  const wish = elsewhere('jy-linjiang')
  expect(() => send(wish)).toThrow()
  ask('open_family_message', { payMode: 4, chargeId: 'letters-3' })
  // The plan costs 30: the 15 for letters go first, and the other 15 come out of the 50 for video.
  expect([balance(family(), 'letter'), balance(family(), 'video')]).toEqual([0, 35])
  send(wish)
  const [plan] = ask('page_query_order', {}).result.data
  // Three months at 6 letters make 18, less the one just sent.
  expect(plan).toMatchObject({ status: '1', openStatus: 1, restTimes: 17 })
  ask('refundRecordApply', { orderId: plan.bookId, messageType: 1, refundReason: '不再需要' })
  // The refund has only been asked for, yet it already freezes the plan.
  expect(() => send(wish)).toThrow()
  decideAll('受理', '通过', '到账')
  // All 30 come back, each part to its purse, because the letter had not passed inspection and so
  // cost no share.
  expect([balance(family(), 'letter'), balance(family(), 'video')]).toEqual([15, 50])
})

// The letter takes 5 of the 15 yuan, so 15 at the end means the money is back and 10 that it is
// not.
test.each<[string[], Data, number]>([
  [['受理', '通过', '到账'], { payStatus: '5', isRefund: 'N' }, 15],
  [['受理', '通过', '失败'], { payStatus: '4', isRefund: 'N' }, 10],
  [['拒绝'], { payStatus: '1', isRefund: 'Y' }, 10],
  [['受理', '撤销'], { payStatus: '1', isRefund: 'Y' }, 10],
])('a refund that ends %j', (ends, standing, yuan) => {
  const id = send()
  pay(id)
  ask('refundRecordApply', { orderId: id, messageType: 3, refundReason: '写错了' })
  const { refundId } = detail(id)
  for (const end of ends) {
    // The family takes back its own request through an operation; the other endings are decisions
    // of the service.
    if (end === '撤销') ask('refundRecordCancle', { id: refundId })
    else decideAll(end)
  }
  expect([detail(id), balance(family(), 'letter')]).toMatchObject([standing, yuan])
  // Where the refund came to nothing the letter goes on its way again and is read in the end,
  // which makes it "8".
  if (standing.isRefund === 'Y') advance(60)
  expect(detail(id).payStatus).toBe(standing.isRefund === 'Y' ? '8' : standing.payStatus)
})

test.each<[string, Data]>([
  ['a closed unit', { syoufk: 'jy-dongling' }],
  ["somebody else's relative", { perinfoCode: '4401000701' }],
  ['an empty letter', { content: ' ' }],
  ['a video that was never stored', { messageMode: '2', video: '/server/files/none' }],
])('refuses %s', (_, own) => expect(() => send(own)).toThrow())

test('an unpaid letter counts against the month until it is cancelled or lapses', () => {
  send()
  // Clears the unpaid letters, the demo's among them, so that `before` includes none that could
  // still give its place back.
  ask('cancelAll', { messageMode: '1' })
  const before = left()
  const id = send()
  expect([left(), detail(id).remainTime]).toEqual([before - 1, '30:00'])
  // One minute past the 30 allowed: the charge closes and the letter's place is free again.
  advance(31)
  expect([left(), detail(id).payStatus]).toEqual([before, '7'])
  expect(() => pay(id)).toThrow()
  for (let at = 0; at < before; at++) send()
  expect(() => send()).toThrow()
})

test('a letter is paid once, with its coupon, then approved and read', () => {
  const coupon = couponsOf(family()).find(({ sceneClass }) => sceneClass === 24)!
  const id = send({ couponRecId: coupon.id })
  expect(pay(id).result).toBeUndefined()
  // Of the 5 yuan the coupon covers 2, so 3 leave the purse of 15.
  expect(balance(family(), 'letter')).toBe(12)
  expect(() => pay(id)).toThrow()
  // The first step lets the letter pass, the second has it read.
  const next = () => decide(waiting().find(({ title }) => title.includes('李明'))!.id)
  next()
  expect(detail(id)).toMatchObject({ payStatus: '1', orderStatus: '已通过' })
  next()
  expect(detail(id)).toMatchObject({ payStatus: '8', orderStatus: '已浏览' })
})

test('money on its way from Alipay is neither asked for again nor given up', () => {
  const id = send()
  const { payData } = pay(id, '1').result
  ask('changeOrderStatus', { messageId: id, payStatus: '0' })
  // What comes back is a reason for refusal: the payment was given up before, so its old pay data
  // no longer works.
  expect(takePayment('alipay', payData.body)).toBeTruthy()
  // A new attempt is left on its way, which is standing "10": it can neither be paid again nor
  // given up.
  takePayment('alipay', pay(id, '1').result.payData.body, true)
  expect(detail(id).payStatus).toBe('10')
  expect(() => pay(id)).toThrow()
  expect(ask('changeOrderStatus', { messageId: id, payStatus: '0' }).status).toBe(0)
  advance(31)
  // The time to pay has passed as well, but a charge that is no longer unpaid does not lapse.
  expect(detail(id).payStatus).toBe('8')
})

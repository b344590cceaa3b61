/*
 * Plays whole visits to the pay page and its status page against a faked server and a faked clock,
 * and checks what people are shown or told and which order stays held. The `standing` mock gives
 * the server's answers, and a test changes them midway to move a payment on. Held orders are put
 * straight into the family's store under `order.` and the service's name, where `heldOrders` looks
 * for them. Opening a route fills `page` or `payment`, so a test has to open it before it reads
 * them. Requests, looks and answers then go on only as `pass` moves the clock.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { showToast } from '@/core/notices'
import { goBack, openPage, relaunch, topRoute } from '@/core/pages'
import { mountPages } from '@/core/pages/mountPages'
import { keptForFamily, store } from '@/core/store'
import { appLeaves, appReturns } from '@/platform/foreground'
import { announcements } from '@/ui/dialog/announce'
import { popupAlter } from '@/ui/dialog/dialogs'
import { inFlightServices } from './inFlightServices'
import type { OrderStanding } from './order'
import { orderKind } from './orderKind'
import { useOrderStanding, usePaymentInFlight } from './statusPages'

// Only `showToast` is replaced, and the rest of the module stays real, so a test can tell that a
// lost look was kept quiet.
vi.mock('@/core/notices', async (original) => ({ ...(await original<object>()), showToast: vi.fn() }))

const standing = vi.fn(async (): Promise<OrderStanding> => ({ is: 'settling' }))
const open = vi.fn(async () => 'success' as const)
const kind = orderKind<object>({
  name: 'followed',
  // A new order gets another code than the "order-1" that the tests hold, so the two can't be
  // mixed up. The pay data may be empty but not missing, which would mean that nothing is due.
  place: async () => ({ code: 'order-2', payData: {} }),
  open,
  standing,
  // With this text people are asked whether they pay another order beside one without a result.
  // Without it the new payment would have to wait, and no popup would show.
  besideText: () => '还要继续支付吗？',
})
// The same answers under a second name: its order is held as `order.bill`, apart from
// `order.followed`, and the pay page can only learn of this service through the register.
inFlightServices.bill = async () => orderKind<object>({ ...kind, name: 'bill' })
const inFlight = { route: 'pages/aiphone/deposit/pay_detail', price: 10 }
/** What is paid on the page that opens next. */
let own: object = {}
let page: ReturnType<typeof useOrderStanding>
let payment: ReturnType<typeof usePaymentInFlight<object>>
mountPages({
  'pages/index/home': () => {},
  'pages/video/index/index': () => {},
  'pages/aiphone/deposit/pay': () => {
    payment = usePaymentInFlight<object>(kind, {
      route: 'pages/aiphone/deposit/pay_detail',
      priceOf: () => 10,
      // Read through a function, so a test that assigns `own` while the page is open changes what
      // the page asks for.
      wish: () => own,
    })
  },
  'pages/aiphone/deposit/pay_detail': () => {
    page = useOrderStanding(kind)
  },
})

/**
 * The async variant also lets promises settle between the timers. Without that, a look that waits
 * for an answer would never get to set its next timer.
 */
const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000)
const looksWithin = async (seconds: number) => {
  // Forgets the earlier calls but keeps the answer that the test has set, so the count covers
  // these seconds alone.
  standing.mockClear()
  await pass(seconds)
  return standing.mock.calls.length
}

/** All that people see of the payment meanwhile. */
async function shownWithin(seconds: number) {
  // A set keeps each standing once, in the order in which it was first seen: four seconds give
  // eight samples, and seven times "settling" and then "paid" come out as two entries. A return to
  // an earlier standing doesn't show. Undefined stands for a page without an answer yet.
  const shown = new Set<string | undefined>()
  for (let half = 0; half < seconds * 2; half++) {
    await pass(0.5)
    shown.add(page.standing.value?.is)
  }
  return [...shown]
}

beforeEach(() => {
  vi.useFakeTimers()
  // A reset also drops one-time answers that a test has left unused, which would otherwise be
  // given to the next one.
  standing.mockReset().mockResolvedValue({ is: 'settling' })
  vi.mocked(showToast).mockClear()
})
afterEach(() => {
  // Has to come before the real clock is back, since it clears the faked timers: a page left open
  // would have looks pending.
  vi.clearAllTimers()
  vi.useRealTimers()
})

it.each<[string, () => unknown, () => unknown]>([
  ['lies beneath another page', () => openPage('pages/video/index/index'), () => goBack()],
  ['is in the background with the app', appLeaves, appReturns],
])('a status page that %s asks nothing, and at once when people are back', async (_, leave, comeBack) => {
  await relaunch('pages/index/home')
  await openPage('pages/aiphone/deposit/pay_detail', { id: 'order-1' })
  await pass(10)
  expect(await looksWithin(10)).toBeGreaterThan(3)
  await leave()
  // What was asked before is still answered.
  await pass(3)
  expect(await looksWithin(600)).toBe(0)
  await comeBack()
  // `looksWithin` has just cleared the calls and the clock has not moved since, so this one look
  // was made by the return itself and not by a timer.
  expect(standing).toHaveBeenCalledOnce()
  expect(await looksWithin(10)).toBeGreaterThan(3)
})

it('a status page that opens in the background rests, too', async () => {
  await relaunch('pages/index/home')
  // The app leaves before the page exists, so the page can't learn it from the event and has to
  // find out the state as it opens.
  appLeaves()
  await openPage('pages/aiphone/deposit/pay_detail', { id: 'order-1' })
  await pass(10)
  expect(await looksWithin(600)).toBe(0)
  appReturns()
  expect(await looksWithin(10)).toBeGreaterThan(3)
})

it('a payment is held until people see that it is made', async () => {
  const held = keptForFamily<object>('order.followed')
  held.write({ code: 'order-1', stage: 'inFlight' })
  await relaunch('pages/index/home')
  await openPage('pages/aiphone/deposit/pay_detail', { id: 'order-1' })
  standing.mockResolvedValue({ is: 'paid' })
  appLeaves()
  await pass(10)
  // The page knows of the payment already, but `noteStanding` leaves a paid order alone, so it
  // stays held while nobody is looking.
  expect([page.standing.value?.is, Boolean(held.read())]).toEqual(['paid', true])
  appReturns()
  // Nothing is awaited after the return, so the order has to be let go in the same step.
  expect(held.read()).toBeUndefined()
})

it('people who have left the page where they pay hear only once that their payment is made', async () => {
  const held = keptForFamily<object>('order.followed')
  held.write({ code: 'order-1', wish: {}, method: 'alipay', at: Date.now(), stage: 'inFlight' })
  await relaunch('pages/index/home')
  await openPage('pages/aiphone/deposit/pay')
  await pass(1)
  // An answer takes nine seconds and people leave after three, so a look begun as they pay is
  // still open then. The ten seconds after `goBack` are enough for it to arrive.
  standing.mockImplementation(() => new Promise((end) => setTimeout(end, 9000, { is: 'paid' })))
  // Not awaited, here and below: the payment goes on only as the clock is moved, so waiting for it
  // here would block the test.
  void payment.pay({}, 'alipay')
  await pass(3)
  announcements.length = 0
  await goBack()
  await pass(10)
  expect([announcements.length, held.read()]).toEqual([1, undefined])
})

it('whoever comes back reads of what they have paid, also when the page asks for something else by now', async () => {
  own = { amount: 40 }
  await relaunch('pages/index/home')
  await openPage('pages/aiphone/deposit/pay')
  void payment.pay(own, 'alipay')
  await vi.waitFor(() => expect(open).toHaveBeenCalled())
  appLeaves()
  own = { amount: 20 }
  appReturns()
  await pass(1)
  expect(topRoute()).toBe('pages/aiphone/deposit/pay_detail')
})

const lapsed = { title: '押金已支付，但预约已取消', text: '钱没有丢。' }
// The name says which service holds the order and the number what it was for. The page asks for
// `id` 1, so only the first row is for the same; a last entry means that it was paid too late.
it.each<[string, string, number, OrderStanding['tooLate']?]>([
  ['for the same opens its status page', 'followed', 1],
  ['for something else is told of before people pay', 'followed', 2],
  ['of another service is, too', 'bill', 1],
  ['for something that has lapsed is not called a success', 'followed', 2, lapsed],
])('a payment during which the phone has ended the app, and which was %s', async (_, name, id, tooLate) => {
  own = { id: 1 }
  const order = { code: 'order-1', wish: { id }, method: 'alipay', at: Date.now(), stage: 'inFlight' }
  keptForFamily(`order.${name}`).write(order)
  // The store also remembers the payment that was open when the app ended, with the service's
  // name, by which another service's order can be found.
  Object.assign(store, { hzfcode: 'order-1', hzfpage: { ...inFlight, kind: name, wish: { id } } })
  standing.mockResolvedValue({ is: 'paid', tooLate })
  announcements.length = 0
  await relaunch('pages/index/home')
  await openPage('pages/aiphone/deposit/pay')
  await pass(1)
  const isOwn = name === 'followed' && id === 1
  expect(topRoute()).toBe(`pages/aiphone/deposit/${isOwn ? 'pay_detail' : 'pay'}`)
  // The status page has told people already. In the other rows they are still on the pay page, and
  // have to hear of the earlier payment before a new one is made.
  if (isOwn) return
  void payment.pay(own, 'alipay')
  await pass(2)
  const msg = expect.stringContaining('本次尚未支付')
  // The arrays have to be equally long, so exactly one announcement is allowed. After it both
  // traces of the earlier payment are gone, or people would be told again.
  expect(announcements).toMatchObject([tooLate ? { title: tooLate.title, msg } : { msg }])
  expect([keptForFamily(`order.${name}`).read(), store.hzfcode]).toEqual([undefined, ''])
})

it.each(['closed', 'unpaid'] as const)(
  'people who have not heard that their payment is %s are asked before they pay in another way',
  async (is) => {
    // Held for WeChat while people pay by Alipay below, and marked as unheard, which is what calls
    // for the question.
    const order = {
      code: 'order-1',
      wish: {},
      method: 'wechat',
      at: Date.now(),
      stage: 'inFlight',
      isUnheard: true,
    }
    keptForFamily('order.followed').write(order)
    standing.mockResolvedValue({ is })
    await relaunch('pages/index/home')
    await openPage('pages/aiphone/deposit/pay')
    await pass(1)
    void payment.pay({}, 'alipay')
    await pass(5)
    expect(popupAlter.state.shown).toBe(true)
    // To cancel is not to have heard of the result, so the mark has to survive it and the next try
    // has to ask again.
    popupAlter.tap('cancel')
    await pass(1)
    // They still have not heard.
    void payment.pay({}, 'alipay')
    await pass(5)
    expect(popupAlter.state.shown).toBe(true)
    popupAlter.tap('cancel')
    await pass(1)
  },
)

it.each([
  ['have left its page', () => goBack(), true],
  ['have opened another page over it', () => openPage('pages/video/index/index'), true],
  ['stay there', () => pass(5), false],
])(
  'once the service has closed a payment, people who %s are asked before they pay again, unless they have read of it',
  async (_, act, areAsked) => {
    const order = { code: 'order-1', wish: {}, method: 'alipay', at: Date.now(), stage: 'inFlight' }
    keptForFamily('order.followed').write({ ...order, isUnheard: true })
    await relaunch('pages/index/home')
    await openPage('pages/aiphone/deposit/pay_detail', { id: 'order-1' })
    await pass(1)
    // The service closes the payment just before people act. Those who stay read of it on the
    // page; the others are gone or have it covered.
    standing.mockResolvedValue({ is: 'closed' })
    await act()
    await pass(10)
    own = {}
    await openPage('pages/aiphone/deposit/pay')
    await pass(1)
    void payment.pay(own, 'alipay')
    await pass(5)
    expect(popupAlter.state.shown).toBe(areAsked)
    // The dialog is shared by all tests, so an open question would carry over into the next case.
    popupAlter.tap('cancel')
    await pass(1)
  },
)

it.each(['closed', 'unpaid'] as const)(
  'a payment that is being settled does not fail by one odd answer: %s',
  async (is) => {
    const held = keptForFamily('order.followed')
    // Another order than the page shows. Whatever becomes of "order-1" must not touch it, since
    // held orders are found by their code.
    const newer = { code: 'order-2', stage: 'inFlight' }
    held.write(newer)
    await relaunch('pages/index/home')
    await openPage('pages/aiphone/deposit/pay_detail', { id: 'order-1' })
    await pass(10)
    // One odd answer, after which the server says "settling" again. It must never reach the page,
    // while the lasting answer set below has to show within four seconds.
    standing.mockResolvedValueOnce({ is })
    expect(await shownWithin(8)).toEqual(['settling'])
    standing.mockResolvedValue({ is })
    expect(await shownWithin(4)).toEqual(['settling', is])
    expect(held.read()).toEqual(newer)
  },
)

it.each([
  ['is awaited for a minute', 'unpaid', ['settling'], ['settling', 'unpaid']],
  ['has failed once the server has closed it twice', 'closed', [undefined, 'closed'], ['closed']],
] as const)('a payment during which the phone has ended the app %s', async (_, is, first, then) => {
  keptForFamily('handedOver').write({ code: 'order-1', at: Date.now(), run: 0 })
  standing.mockResolvedValue({ is })
  await relaunch('pages/index/home')
  await openPage('pages/aiphone/deposit/pay_detail', { id: 'order-1' })
  // For "unpaid" 5 and 50 seconds stay within the minute, and 10 more pass it, so the change falls
  // into the second stretch. For "closed" nothing is skipped, to catch the page while it still has
  // no answer: the first "closed" is asked about again.
  await pass(first[0] ? 5 : 0)
  expect(await shownWithin(50)).toEqual(first)
  expect(await shownWithin(10)).toEqual(then)
})

it('a payment that was closed by a disturbance is still found to be made', async () => {
  await relaunch('pages/index/home')
  await openPage('pages/aiphone/deposit/pay_detail', { id: 'order-1' })
  await pass(10)
  // Ten seconds are enough for "closed" to be believed and shown. The page has to go on asking
  // even so, or the payment would not be found.
  standing.mockResolvedValue({ is: 'closed' })
  await pass(10)
  standing.mockResolvedValue({ is: 'paid' })
  expect(await shownWithin(4)).toEqual(['closed', 'paid'])
})

it.each(['settling', 'unpaid', 'closed'] as const)(
  'a payment that is called %s is quietly found to be made, also after a look that was lost',
  async (is) => {
    standing.mockResolvedValue({ is })
    await relaunch('pages/index/home')
    await openPage('pages/aiphone/deposit/pay_detail', { id: 'order-1' })
    await pass(60)
    standing.mockRejectedValueOnce({ errMsg: 'no connection' })
    // The lost look falls into these thirty seconds. What was known before stays on the page, with
    // neither a gap nor a toast.
    expect(await shownWithin(30)).toEqual([is])
    standing.mockResolvedValue({ is: 'paid' })
    expect(await shownWithin(15)).toEqual([is, 'paid'])
    expect(showToast).not.toHaveBeenCalled()
  },
)

it('an order that has never gone to a payment app is looked at only as people open its page', async () => {
  // Nobody can have paid an order at this stage, so no news is to be expected. The first ten
  // seconds take in the looks made on opening.
  keptForFamily('order.followed').write({ code: 'order-1', stage: 'placed' })
  standing.mockResolvedValue({ is: 'unpaid' })
  await relaunch('pages/index/home')
  await openPage('pages/aiphone/deposit/pay_detail', { id: 'order-1' })
  await pass(10)
  expect(await looksWithin(60)).toBe(0)
})

it.each(['unpaid', 'paid'] as const)(
  'a look that is answered late changes nothing for people who have left to pay again: %s',
  async (is) => {
    const held = keptForFamily('order.followed')
    held.write({ code: 'order-1', stage: 'inFlight' })
    standing.mockResolvedValue({ is: 'unpaid' })
    await relaunch('pages/index/home')
    await openPage('pages/aiphone/deposit/pay_detail', { id: 'order-1' })
    await pass(10)
    standing.mockImplementation(() => new Promise((end) => setTimeout(end, 9000, { is })))
    await pass(10)
    await goBack()
    // The code is the same, and only `wentAt` tells the new attempt from the old one. `follow`
    // compares it before it notes "unpaid", and a late "paid" must not drop the order either.
    const paidAgain = { code: 'order-1', stage: 'inFlight', wentAt: Date.now() }
    held.write(paidAgain)
    await pass(30)
    expect(held.read()).toEqual(paidAgain)
  },
)

it.each([
  ['at once', 'family-1', 1],
  ['once they are back when another family is on the phone', 'family-2', 0],
])('people who have left before a payment is settled hear of it %s', async (_, family, told) => {
  // Set before the order is written, since what is kept belongs to the family that is signed in at
  // that moment.
  store.familyinfo = { id: 'family-1' }
  const held = keptForFamily<object>('order.followed')
  held.write({ code: 'order-1', stage: 'inFlight' })
  await relaunch('pages/index/home')
  await openPage('pages/aiphone/deposit/pay_detail', { id: 'order-1' })
  await pass(10)
  standing.mockImplementation(() => new Promise((end) => setTimeout(end, 9000, { is: 'paid' })))
  await pass(3)
  announcements.length = 0
  await goBack()
  store.familyinfo = { id: family }
  await pass(10)
  // Either people were told and the order is gone, or another family is signed in, nothing was
  // said and the order waits: one and false, or none and true.
  expect([announcements.length, Boolean(held.read())]).toEqual([told, !told])
})

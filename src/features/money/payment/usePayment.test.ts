/*
 * Drives `usePayment` from the tap to the outcome on mounted pages, with the service and the
 * payment apps replaced. The list `orders` plays the server's memory: placing adds to it, looks
 * read it, and the tests change an entry to say what has become of a payment. A test opens the
 * page with one kind of order, taps, lets people come back, and compares what the page was told
 * with the orders made and the apps opened. Time is fake, so nothing that waits moves on until a
 * test lets seconds pass.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { goBack, openPage, relaunch } from '@/core/pages'
import { mountPages } from '@/core/pages/mountPages'
import { keptForFamily, store } from '@/core/store'
import { appLeaves, appReturns } from '@/platform/foreground'
import { appPay } from '@/platform/payment'
import { announcements } from '@/ui/dialog/announce'
import { popupAlter } from '@/ui/dialog/dialogs'
import type { OrderStanding, PayMethod } from './order'
import { type OrderKind, type OrderService, orderKind } from './orderKind'
import { usePayment } from './usePayment'

/** By how much the phone's clock is ahead, until a reply corrects it. */
const clock = vi.hoisted(() => ({ ahead: 0 }))
// Vitest lifts this call above the imports, which is why `clock` has to come from `vi.hoisted`.
// `Date.now()` is the right time in these tests, and `ahead` is the error on top of it.
vi.mock('@/core/server', async (original) => ({
  ...(await original<object>()),
  serverNow: () => Date.now() + clock.ahead,
}))
vi.mock('@/platform/payment', () => ({ appPay: vi.fn() }))

/**
 * It carries neither a status nor a code, so it leaves open whether the request has reached the
 * server.
 */
const broken = { errMsg: 'no connection' }
/**
 * A refusal by code alone. `noteTry` goes on counting the balance as able to pay for a while after
 * it, whereas a refusal by `status` ends the try at once.
 */
const byCode = { http: 200, code: 500, message: '系统繁忙' }
let orders: { code: string; wish: string; is: OrderStanding['is'] }[]
let outcomes: string[]
let usedUp: string[]

const place = vi.fn<OrderService<string>['place']>()
const standing = vi.fn<OrderService<string>['standing']>()
const payOrder = vi.fn<NonNullable<OrderService<string>['pay']>>()
/** Until the test is over. */
const unanswered = () =>
  new Promise<undefined>((end) => {
    // One slot for the latest promise: if a test called `unanswered` twice, the first promise
    // would stay open for good.
    answerLate = end
  })
/**
 * Does nothing at first, so that the clean-up may call it after tests that have left nothing
 * unanswered.
 */
let answerLate: (answer?: undefined) => void = () => {}
/**
 * Nine seconds outlast the five that `tap` and `comeBack` let pass. A test therefore sees first
 * what people are told without the answer, and then what its arrival changes.
 */
const late = <Answer>(answer: Answer) => new Promise<Answer>((end) => setTimeout(end, 9000, answer))
/**
 * `push` answers the new length, so one less is the index of the entry just added. On an empty
 * list that gives `order-1` at index 0, and the tests count on these codes.
 */
const enter = (wish: string) =>
  orders[orders.push({ code: `order-${orders.length + 1}`, wish, is: 'unpaid' }) - 1]!

/**
 * Without `pay`, placing an order also brings what the payment app needs. A payment by another way
 * therefore takes another order.
 */
const inOne = orderKind({ name: 'inOne', place, standing })
/**
 * Here placing and paying are two requests, so one order can be paid by either way.
 */
const inTwo = orderKind<string>({
  name: 'inTwo',
  place,
  standing,
  pay: payOrder,
  // Finds orders whatever has become of them, paid ones included. With it an order can be found
  // again after the answer to its placing was lost.
  find: async ({ wish }) => orders.filter((order) => order.wish === wish).map(({ code }) => ({ code })),
})
/** An order that somebody may be paying is settling until that is given up. */
const giveUp = vi.fn<NonNullable<OrderService<string>['giveUp']>>()
const guarded = orderKind({ name: 'guarded', place, standing, pay: payOrder, giveUp })
/** Its payment app says what has come of it. */
const openApp = vi.fn<NonNullable<OrderService<string>['open']>>()
/**
 * It opens its app through `openApp` and not `appPay`, so its tests count the calls of `openApp`.
 */
const told = orderKind({ name: 'told', place, standing, open: openApp })
const listed = orderKind({ name: 'listed', place, standing, endsWithPage: true })
/** Its server calls an order settling before anybody has paid it. */
const hasty = orderKind<string>({
  name: 'hasty',
  place,
  // Turns `unpaid` alone into `settling` and passes on the rest. After `comeBack('unpaid')` this
  // kind is therefore still being settled, and `closed` is the answer that ends it.
  standing: async (code) => {
    const { is } = await standing(code)
    return { is: is === 'unpaid' ? 'settling' : is }
  },
  reopens: true,
  besideText: ({ code }) => code,
})

let kind: OrderKind<string>
let payment: ReturnType<typeof usePayment<string>>
mountPages({
  'pages/index/home': () => {},
  'pages/video/index/index': () => {},
  'pages/aiphone/gopay': () => {
    // Reads `kind` while the page is being set up, so that must be set before the page opens.
    // `payment` then belongs to the page opened last.
    payment = usePayment(kind, {
      onOutcome: ({ is }) => outcomes.push(is),
      onPaid: ({ wish }) => usedUp.push(wish),
    })
  },
})

const pass = (seconds = 5) => vi.advanceTimersByTimeAsync(seconds * 1000)

/**
 * A second call within a test stands for people who have left the page and come to it again: the
 * way leads over the home page, and the payment page is set up anew.
 */
async function open(own: OrderKind<string>) {
  kind = own
  await relaunch('pages/index/home')
  await openPage('pages/aiphone/gopay')
  await pass()
}

async function tap(wish = 'letter', method: PayMethod = 'alipay') {
  // Not awaited, because a payment may go on until people are back from the app, or hang for good.
  // Five seconds are enough for the app to open, or for an outcome where the server stays silent.
  void payment.pay(wish, method)
  await pass()
}

/** People come back from the payment app, where the order has become this. */
async function comeBack(is: OrderStanding['is']) {
  // Changes the order placed last, so there must be one; earlier orders are changed through their
  // index. It has to happen before the return, which sets off the look at the server.
  orders[orders.length - 1]!.is = is
  appReturns()
  await pass()
}

/**
 * The pairs of app and payload as handed over. `ali` gets the bare text of the order, `wx` the
 * whole object, which is why the expectations differ in shape.
 */
const opened = () => vi.mocked(appPay).mock.calls

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
  Object.assign(store, { familyinfo: { id: 'family-1' }, isAliPayExist: true, isWxExist: true })
  orders = []
  outcomes = []
  usedUp = []
  // Emptied in place, since the dialog module keeps hold of this same array.
  announcements.length = 0
  place.mockReset().mockImplementation(async (wish) => {
    const { code } = enter(wish)
    // Payment data comes along where the kind has no `pay` of its own. It reads `kind` at the time
    // of the call, so it follows whatever `open` has set.
    return { code, payData: kind.pay ? undefined : { body: code } }
  })
  openApp.mockReset()
  payOrder.mockReset().mockImplementation(async (code) => ({ body: code }))
  standing.mockReset().mockImplementation(async (code) => {
    // Any reply puts the clock right, as the real ones do. A test with a clock that is ahead thus
    // checks that nothing is decided on it before the first reply.
    clock.ahead = 0
    return { is: orders.find((one) => one.code === code)!.is }
  })
  // By default the app opens and takes the foreground, which says nothing about payment. People
  // stay away until a test calls `appReturns`.
  vi.mocked(appPay)
    .mockReset()
    .mockImplementation(async () => appLeaves())
})
// What the balance is trying to pay is kept in the memory of a module that these tests share, and
// codes begin at `order-1` again each time. A try left over could hold back an order of the next
// test, so open answers are ended and time passes before the timers go.
afterEach(async () => {
  appReturns()
  answerLate()
  // So long the balance may still be paying.
  await pass(21)
  vi.clearAllTimers()
  vi.useRealTimers()
})

describe('after a cancelled payment', () => {
  it.each<[string, OrderKind<string>, string, PayMethod, unknown[]]>([
    ['the same order is paid', inOne, 'letter', 'alipay', ['ali', 'order-1']],
    [
      'another way takes another order where one request does both',
      inOne,
      'letter',
      'wechat',
      ['wx', { body: 'order-2' }],
    ],
    ['but pays the same one where there are two', inTwo, 'letter', 'wechat', ['wx', { body: 'order-1' }]],
    ['another thing takes another order', inTwo, 'books', 'alipay', ['ali', 'order-2']],
  ])('%s', async (_, own, wish, method, handed) => {
    await open(own)
    await tap()
    await comeBack('unpaid')
    // Followed by half a second in place of the five of `tap`: after a cancelled payment the app
    // has to open again without a noticeable wait.
    void payment.pay(wish, method)
    await pass(0.5)
    expect(opened()[1]).toEqual(handed)
    await comeBack('paid')
    expect(outcomes).toEqual(['notPaid', 'paid'])
  })

  // The wish decides the name of the outcome. When the order for `letter` turns out to be paid, a
  // tap for `letter` hears `paid` and one for `books` hears `earlierPaid`. Either way the counts
  // stay at one order and one opened app.
  it.each<[OrderStanding['is'] | 'silent', string, string]>([
    ['paid', 'letter', 'paid'],
    ['paid', 'books', 'earlierPaid'],
    ['settling', 'letter', 'settling'],
    ['settling', 'books', 'earlierSettling'],
    ['silent', 'books', 'unanswered'],
  ])('nothing is ordered or paid when the server is now %s on it (%s)', async (is, wish, outcome) => {
    await open(inOne)
    await tap()
    await comeBack('unpaid')
    standing.mockImplementation(async () => (is === 'silent' ? Promise.reject(broken) : { is }))
    await tap(wish)
    expect([orders.length, opened().length, outcomes]).toEqual([1, 1, ['notPaid', outcome]])
  })
})

it.each<[string, PayMethod[], string[], number]>([
  ['in the app that they have closed, without a question', ['alipay', 'alipay'], ['order-1', 'order-1'], 0],
  [
    'in another one, and then in the first',
    ['alipay', 'wechat', 'alipay'],
    ['order-1', 'order-2', 'order-1'],
    2,
  ],
  ['in another one when the phone lacks the first', ['wechat', 'alipay'], ['order-2'], 0],
])('people pay what the server calls settling from the start %s', async (_, methods, codes, questions) => {
  // Where the first way is WeChat, the phone lacks it. The first order then goes nowhere, so
  // paying by Alipay takes `order-2`, and no question is asked, as no money can be on its way for
  // `order-1`.
  store.isWxExist = methods[0] !== 'wechat'
  let asked = 0
  await open(hasty)
  for (const method of methods) {
    await tap('letter', method)
    // Counted before the answer, which is sent in any case and has no question to close when none
    // is up. Going from Alipay to WeChat and back gives two.
    if (popupAlter.state.shown) asked++
    popupAlter.tap('success')
    await pass()
    appReturns()
    await pass()
  }
  const handed = opened().map(([app, payload]) =>
    app === 'ali' ? payload : (payload as { body: string }).body,
  )
  expect([handed, asked]).toEqual([codes, questions])

  // Each is still followed.
  for (const code of new Set(codes)) {
    // Marking them paid one after the other shows that none was lost from sight: a tap for
    // something else finds that payment first and orders nothing.
    orders.find((order) => order.code === code)!.is = 'paid'
    await tap('books')
    expect(outcomes.pop()).toBe('earlierPaid')
  }
})

it('waits a little for news that comes after people are back', async () => {
  await open(inOne)
  await tap()
  // The first looks say `unpaid` and then `settling`, and later ones read `paid` from the list.
  // One early `unpaid` must not become a `notPaid`, so a single outcome is expected.
  standing.mockResolvedValueOnce({ is: 'unpaid' }).mockResolvedValueOnce({ is: 'settling' })
  await comeBack('paid')
  expect(outcomes).toEqual(['paid'])
})

it('tells once that a payment is being settled, and later that it is paid', async () => {
  await open(inOne)
  await tap()
  for (const is of ['settling', 'settling', 'paid'] as const) {
    // People look into the app again each time, since a return without a departure would bring no
    // news. The second `settling` adds no outcome.
    appLeaves()
    await comeBack(is)
  }
  expect(outcomes).toEqual(['settling', 'paid'])
})

it('asks the server when the module answers without an app switch', async () => {
  // No `appLeaves` here, so no return will follow. That the module has answered must be enough to
  // ask the server.
  vi.mocked(appPay).mockImplementation(async () => void Object.assign(orders[0]!, { is: 'paid' }))
  await open(inOne)
  await tap()
  expect(outcomes).toEqual(['paid'])
})

it.each([
  ['outlives its page', inOne, 'family-1', ['paid']],
  ['is not that of the next family', inOne, 'family-2', []],
  ['ends with its page where a list has it', listed, 'family-1', []],
])('an order in flight %s', async (_, own, family, told) => {
  await open(own)
  await tap()
  orders[0]!.is = 'paid'
  // Changed before the page opens again. What is in flight is kept for a family, so the next one
  // to sign in must not be told of it.
  store.familyinfo = { id: family }
  await open(own)
  expect(outcomes).toEqual(told)
})

it.each<[string, PayMethod, () => unknown]>([
  ['the balance has paid', 'balance', () => payOrder.mockImplementationOnce(() => late(undefined))],
  ['the server calls it paid', 'alipay', () => standing.mockImplementationOnce(() => late({ is: 'paid' }))],
])('people who were signed out before %s hear of it once they are back', async (_, method, answer) => {
  answer()
  await open(inTwo)
  await tap('letter', method)
  appReturns()
  await pass(1)
  // Six seconds after the tap, while the balance answers after nine. The answer thus lands with
  // nobody signed in: it may not be told then, nor may it be lost for the family that comes back.
  store.familyinfo = {}
  orders[0]!.is = 'paid'
  await pass(9)
  expect(outcomes).toEqual([])
  store.familyinfo = { id: 'family-1' }
  await open(inTwo)
  expect(outcomes).toEqual(['paid'])
})

it('opens no app that is missing, and none when nothing is due', async () => {
  await open(inTwo)
  store.isAliPayExist = false
  await tap()
  // An answer without payment data means that nothing is left to pay. That is told although the
  // app is still missing, and the order of the first tap is used again.
  payOrder.mockResolvedValueOnce(undefined)
  await tap()
  expect([outcomes, orders.length, opened()]).toEqual([['appMissing', 'nothingDue'], 1, []])
})

it('pays the order whose placing was not answered', async () => {
  // `enter` runs before the failure is handed over, so the server has the order although the page
  // has heard nothing but an error. The next step must find it and not place a second one.
  place.mockImplementationOnce((wish) => Promise.reject(enter(wish) && broken))
  await open(inTwo)
  await tap()
  expect([orders.length, opened()]).toEqual([1, [['ali', 'order-1']]])
})

it('neither orders nor pays again what was not answered and has been paid for elsewhere', async () => {
  // As above, but the order found is already paid. No request to pay may go out, so the calls of
  // `payOrder` have to be empty.
  place.mockImplementationOnce((wish) => Promise.reject(Object.assign(enter(wish), { is: 'paid' }) && broken))
  await open(inTwo)
  await tap()
  expect([outcomes, orders.length, payOrder.mock.calls]).toEqual([['paid'], 1, []])
})

it.each<[string, boolean, OrderStanding['is'], string[], number]>([
  ['can be paid again once nobody is paying it', true, 'settling', ['notPaid'], 2],
  ['cannot be paid again while money may be on its way', false, 'settling', ['settling', 'settling'], 1],
  ['is not called unpaid by one odd answer', false, 'unpaid', ['settling'], 2],
  ['is told to be paid as soon as it is', false, 'paid', ['paid'], 2],
])('an order that was being settled %s', async (_, isFree, then, told, times) => {
  // Changes the order before it answers, so the look that follows sees `then`. When nobody is
  // paying any more it answers true, and the return ends in `notPaid`. When it answers false, a
  // single `unpaid` afterwards is still told as `settling`, and the next tap may pay.
  giveUp.mockImplementation(async () => {
    orders[0]!.is = then
    return isFree
  })
  await open(guarded)
  await tap()
  await comeBack('settling')
  await tap()
  expect([outcomes, payOrder.mock.calls.length]).toEqual([told, times])
})

it('only orders for people who pay later, and pays that order then', async () => {
  await open(inTwo)
  void payment.order('letter', 'balance')
  await pass()
  expect([outcomes, payOrder.mock.calls]).toEqual([['placed'], []])
  // For the balance the same empty answer means `paid`, where before a payment app it gives
  // `nothingDue`. The order count stays at one, because the order placed for later is the one
  // paid.
  payOrder.mockResolvedValueOnce(undefined)
  await tap('letter', 'balance')
  expect([outcomes, orders.length]).toEqual([['placed', 'paid'], 1])
})

it('does not wait for the answer to a payment from the balance that the server has made', async () => {
  payOrder.mockImplementationOnce(() => {
    orders[0]!.is = 'paid'
    // The request never ends, so the outcome can come from nothing but a look at the server while
    // the request is still open.
    return new Promise(() => {})
  })
  await open(inTwo)
  await tap('letter', 'balance')
  await pass(10)
  expect(outcomes).toEqual(['paid'])
})

it('tells of a payment once, also when people have stopped waiting for it and tapped again', async () => {
  payOrder.mockImplementationOnce(unanswered)
  await open(inTwo)
  await tap('letter', 'balance')
  // The button ends the waiting of people, not the request. The balance may still pay after it,
  // and the second tap has to reckon with that.
  document.querySelector<HTMLElement>('.wait-box button')!.click()
  await pass(1)
  payOrder.mockImplementationOnce(async () => void Object.assign(orders[0]!, { is: 'paid' }))
  await tap('letter', 'balance')
  await pass(10)
  expect([outcomes, payOrder.mock.calls.length]).toEqual([['paid'], 2])
})

it.each([
  ['a later tap', ['paid']],
  ['another phone', []],
])('tells nobody to pay an order that %s has paid', async (payer, told) => {
  // The order is made, but the page never learns its code. It has to turn up through `find`.
  place.mockImplementationOnce((wish) => new Promise(() => enter(wish)))
  payOrder.mockImplementation(async () => void Object.assign(orders[0]!, { is: 'paid' }))
  await open(inTwo)
  await tap('letter', 'balance')
  document.querySelector<HTMLElement>('.wait-box button')!.click()
  await goBack()
  if (payer === 'another phone') orders[0]!.is = 'paid'
  else {
    await openPage('pages/aiphone/gopay')
    await tap('letter', 'balance')
  }
  // Time for a search that goes on after the page is gone. An order found paid must not be
  // announced as one that people still have to pay, whoever has paid it.
  await pass(30)
  expect([outcomes, orders.length, announcements]).toEqual([told, 1, []])
})

it('does not call a payment from the balance failed that a busy server makes after all', async () => {
  payOrder.mockImplementationOnce(async () => {
    setTimeout(() => Object.assign(orders[0]!, { is: 'paid' }), 15_000)
    // A gateway that ran out of time does not say that the service did nothing. Were this taken
    // for a refusal, people would hear `refused` fifteen seconds before the money is taken.
    throw { status: 504 }
  })
  await open(inTwo)
  await tap('letter', 'balance')
  await pass(30)
  expect(outcomes).toEqual(['paid'])
})

it.each<[string, () => void, string]>([
  ['was made all the same', () => Object.assign(orders[0]!, { is: 'paid' }), 'paid'],
  ['was not made', () => {}, 'refused'],
  ['cannot be looked up', () => standing.mockRejectedValue(byCode), 'unanswered'],
  ['cannot be looked up in time', () => standing.mockReturnValue(new Promise(() => {})), 'unanswered'],
])(
  'looks before it tells that a payment from the balance is refused, when only a code says so and it %s',
  async (_, becomes, is) => {
    payOrder.mockImplementationOnce(() => {
      // Runs within the request to pay, when the order already exists and the look that follows
      // the refusal has not begun. If that look fails or hangs there is no proof either way, so
      // the outcome is `unanswered`, together with an announcement.
      becomes()
      return Promise.reject(byCode)
    })
    await open(inTwo)
    await tap('letter', 'balance')
    expect([outcomes, announcements.length]).toEqual([[is], is === 'unanswered' ? 1 : 0])
  },
)

it.each<[string, () => void]>([
  [
    'a code has refused it',
    () => {
      payOrder.mockRejectedValueOnce(byCode)
      standing.mockImplementationOnce(() => late({ is: 'paid' }))
    },
  ],
  [
    'its answer was lost',
    () => {
      payOrder.mockImplementationOnce(() => new Promise((_, fail) => setTimeout(fail, 12_000, broken)))
      // The first look answers too late for the waiting people and the next one fails. The news
      // thus arrives at a moment when nobody is waiting for it.
      standing.mockImplementationOnce(() => late({ is: 'paid' })).mockRejectedValueOnce(broken)
    },
  ],
])(
  'takes no money again when a look that nobody has waited for finds it paid after %s',
  async (_, arrange) => {
    arrange()
    await open(inTwo)
    await tap('letter', 'balance')
    orders[0]!.is = 'paid'
    await pass(20)
    // By now the late look has found the payment. The tap has to report that one, and must neither
    // pay again nor place a second order.
    await tap('letter', 'balance')
    expect([outcomes, orders.length]).toEqual([['unanswered', 'paid'], 1])
  },
)

it('tells of a payment once when a look that nobody has waited for finds it, too, and lets people pay the same again', async () => {
  payOrder.mockRejectedValueOnce(byCode).mockResolvedValue(undefined)
  standing.mockImplementationOnce(() => late({ is: 'paid' }))
  await open(inTwo)
  await tap('letter', 'balance')
  orders[0]!.is = 'paid'
  await tap('letter', 'balance')
  // The slow look lands now, for an order whose payment the second tap has already told. It must
  // add no outcome, and must not stand in the way of the third tap, which buys the same again as
  // `order-2`.
  await pass(9)
  await tap('letter', 'balance')
  expect([outcomes, orders.length]).toEqual([['unanswered', 'paid', 'paid'], 2])
})

it('tells of a payment once when an old look finds it after another order has been paid', async () => {
  payOrder.mockResolvedValue(undefined)
  await open(inTwo)
  payOrder.mockResolvedValueOnce({ body: 'order-1' })
  await tap()
  await comeBack('unpaid')
  // This look takes thirty seconds. Meanwhile `order-1` is told as paid by a tap and `order-2` is
  // paid from the balance, fifteen seconds in all. The old answer then arrives for an order that
  // is done with.
  standing.mockImplementationOnce(() => new Promise((end) => setTimeout(end, 30_000, { is: 'paid' })))
  appLeaves()
  await comeBack('paid')
  await tap()
  await tap('books', 'balance')
  await pass(30)
  expect(outcomes).toEqual(['notPaid', 'paid', 'paid'])
})

it('tells of a payment once when it is found while people go on with another', async () => {
  await open(inOne)
  await tap()
  await comeBack('closed')
  orders[0]!.is = 'paid'
  // Two looks run at once, as the tap follows the return without a pause. One finds the payment
  // and the other never ends, so the news must not wait for both.
  standing.mockResolvedValueOnce({ is: 'paid' }).mockReturnValueOnce(new Promise(() => {}))
  appLeaves()
  appReturns()
  await tap('books')
  // The paid order has gone from what is held: `order-2` is there with nothing beside it.
  expect([outcomes, payment.held()?.code, payment.held()?.beside]).toEqual([
    ['notPaid', 'paid'],
    'order-2',
    [],
  ])
})

it.each([
  ['its own', 'family-1', 1],
  ['no other', 'family-2', 0],
])('a late look tells %s family of a payment in a list', async (_, family, told) => {
  await open(listed)
  await tap()
  await comeBack('unpaid')
  standing.mockImplementationOnce(() => late({ is: 'paid' }))
  appLeaves()
  appReturns()
  // The family changes while the look is on its way. Its answer belongs to the family that has
  // paid, and must not be announced to the other.
  store.familyinfo = { id: family }
  await goBack()
  await pass(9)
  expect(announcements).toHaveLength(told)
})

it('keeps sight of a payment when the one that people have left for it is refused late', async () => {
  // The refusal comes twelve seconds after the first tap, two after `books` was tapped, while the
  // app is open for the second order. It may drop the first order, but not the one now in flight.
  payOrder.mockImplementationOnce(() => new Promise((_, fail) => setTimeout(fail, 12_000, { status: 0 })))
  await open(inTwo)
  await tap()
  await open(inTwo)
  await tap('books')
  await comeBack('paid')
  expect(outcomes).toEqual(['paid'])
})

it('lets nothing else take money for an order that the balance pays although a code has refused that', async () => {
  payOrder.mockImplementationOnce(async () => {
    setTimeout(() => Object.assign(orders[0]!, { is: 'paid' }), 15_000)
    throw byCode
  })
  await open(inTwo)
  await tap('letter', 'balance')
  expect(outcomes).toEqual(['refused'])
  // Five seconds after the refusal by code the balance still has time to pay, so neither the same
  // order nor another may go to an app. The money moves at fifteen seconds, and the tap at twenty
  // finds it.
  await tap('letter', 'wechat')
  await tap('books', 'wechat')
  await pass(5)
  await tap('letter', 'wechat')
  expect([outcomes, orders.length, opened()]).toEqual([
    ['refused', 'unanswered', 'unanswered', 'paid'],
    1,
    [],
  ])
})

it('opens a payment app at once when the service has refused to take money from the balance', async () => {
  // This refusal has a `status`, so nothing can still be on its way from the balance. Unlike after
  // a refusal by code, WeChat may open at once.
  payOrder.mockRejectedValueOnce({ status: 0, message: '余额不足' })
  await open(inTwo)
  await tap('letter', 'balance')
  await tap('letter', 'wechat')
  expect([outcomes, opened().length]).toEqual([['refused'], 1])
})

it.each([
  ['the usual words', inTwo, '您的订单已支付成功'],
  ['its own', orderKind({ ...inTwo, name: 'topUp', paidText: '充值成功' }), '充值成功'],
])(
  'finds out a payment from the balance whose answer is lost, and tells people who have left in %s',
  async (_, own, text) => {
    payOrder.mockImplementationOnce(async () => {
      orders[0]!.is = 'paid'
      await new Promise((wake) => setTimeout(wake, 60_000))
      throw broken
    })
    await open(own)
    await tap('letter', 'balance')
    await goBack()
    await pass(60)
    // `onPaid` runs although the page is gone, so what was bought is still used up. The text comes
    // from the kind where it has a `paidText`.
    expect([announcements.map(({ msg }) => msg), usedUp]).toEqual([[text], ['letter']])
  },
)

it('does not take the order before it for one that was lost', async () => {
  payOrder.mockResolvedValue(undefined)
  await open(inTwo)
  await tap('letter', 'balance')
  // Fails without `enter`, so the server has just the first order. `find` still lists that one, as
  // the wish is the same, and it must not pass for the order that was lost.
  place.mockRejectedValueOnce(broken)
  await tap('letter', 'balance')
  await pass(30)
  expect([outcomes, payOrder.mock.calls.length]).toEqual([['paid', 'unanswered'], 1])
})

it('is not held up for good by an order that the server has no more', async () => {
  await open(inTwo)
  await tap()
  await comeBack('unpaid')
  standing.mockRejectedValue({ status: 0, message: '未查询到该订单' })
  await tap()
  // After half an hour the order no longer holds anybody up, although the server still answers
  // with a failure. Before that the same failure gave `unanswered`.
  await pass(30 * 60)
  await tap()
  expect([outcomes, opened().length]).toEqual([['notPaid', 'unanswered'], 2])
})

it.each(['closed', 'unpaid'] as const)(
  'orders nothing beside a payment that is being settled after one odd answer: %s',
  async (is) => {
    await open(inOne)
    await tap()
    await comeBack('settling')
    // Good for one look; the next one reads `settling` from the list again. Further down the same
    // answer is given to all looks, and then a new order may be placed.
    standing.mockResolvedValueOnce({ is })
    await tap('letter', 'wechat')
    expect([outcomes, orders.length]).toEqual([['settling', 'settling'], 1])
    standing.mockResolvedValue({ is })
    await tap('letter', 'wechat')
    expect(orders.length).toBe(2)
  },
)

it.each<[OrderStanding['is'], PayMethod, string, number]>([
  ['paid', 'alipay', 'paid', 1],
  ['paid', 'wechat', 'paid', 1],
  ['closed', 'alipay', 'notPaid', 2],
])(
  'asks again about a payment that was called closed, and orders anew unless it is %s (%s)',
  async (is, method, last, count) => {
    await open(inOne)
    await tap()
    // These people have already been told `notPaid`.
    await comeBack('closed')
    // They look into the payment app once more.
    appLeaves()
    await comeBack('closed')
    orders[0]!.is = is
    // The order is looked up once more before a new one is placed. If it is paid after all, the
    // counts of orders and openings stay at one, even when the tap asks for another way of paying.
    await tap('letter', method)
    expect([outcomes.at(-1), orders.length, opened().length]).toEqual([last, count, count])
  },
)

it.each<[string, () => Promise<OrderStanding>, OrderKind<string>, number, number]>([
  ['fails', () => Promise.reject(broken), inOne, 0, 0],
  ['hangs', () => new Promise(() => {}), inOne, 0, 0],
  ['hangs', () => new Promise(() => {}), hasty, 0, 1],
  ['hangs half an hour later', () => new Promise(() => {}), hasty, 30, 0],
])(
  'keeps nobody from paying when the server %s on a payment that it has called closed',
  async (_, weather, own, minutes, questions) => {
    await open(own)
    await tap()
    await comeBack('closed')
    await pass(minutes * 60)
    standing.mockImplementation(weather)
    await tap('books')
    // A kind that asks first has opened the app once so far, and opens it again after the answer.
    // The others have opened it twice already: `closed` was the last news, so a silent server is
    // no reason to hold people back.
    expect(opened()).toHaveLength(2 - questions)
    if (questions) popupAlter.tap('success')
    await pass()
    expect(opened()).toHaveLength(2)
    // Its money may still come.
    expect(payment.held()?.beside).toHaveLength(minutes ? 0 : 1)
  },
)

it.each<[string, () => void]>([
  ['later', () => standing.mockImplementationOnce(() => late({ is: 'paid' }))],
  [
    'while their next order is being placed',
    () => {
      standing.mockImplementationOnce(() => late({ is: 'paid' }))
      place.mockImplementationOnce(async (wish) => late({ code: enter(wish).code, payData: {} }))
    },
  ],
  ['after the line was down', () => standing.mockRejectedValueOnce(broken)],
  ['after it was called closed once more', () => standing.mockResolvedValueOnce({ is: 'closed' })],
])(
  'tells people who have gone on of a payment that was called closed when its money is found %s',
  async (_, arrange) => {
    await open(inOne)
    await tap()
    await comeBack('closed')
    orders[0]!.is = 'paid'
    arrange()
    await tap('books')
    await pass(9)
    // This changes `order-2`, the last in the list, while `order-1` stays paid. People hear that
    // the second was not paid, and the tap after it is answered with the money found for the
    // first, so no third opening follows.
    await comeBack('unpaid')
    await tap('books')
    expect([outcomes, opened().length]).toEqual([['notPaid', 'notPaid', 'earlierPaid'], 2])
  },
)

it.each<[OrderStanding['is'][]]>([[['paid']], [['unpaid', 'paid']]])(
  'of two payments that were called closed, people who come back hear of the last one when it is %j after all',
  async (course) => {
    await open(inOne)
    for (const wish of ['letter', 'books']) {
      await tap(wish)
      await comeBack('closed')
    }
    // Touches the second order alone. It was the last to go out, so its payment is told as `paid`
    // and not as `earlierPaid`, and an `unpaid` on the way there tells nothing new.
    for (const is of course) {
      appLeaves()
      await comeBack(is)
    }
    expect(outcomes).toEqual(['notPaid', 'notPaid', 'paid'])
  },
)

it.each<[OrderStanding['is'][], string[]]>([
  [
    ['closed', 'closed', 'closed'],
    ['order-3', 'order-2', 'order-1'],
  ],
  [
    ['closed', 'settling', 'closed'],
    ['order-2', 'order-3', 'order-1'],
  ],
  [
    ['settling', 'closed', 'closed'],
    ['order-1', 'order-3', 'order-2'],
  ],
])(
  'of payments that are %j, closed ones give way to others alone, and none is forgotten',
  async (all, held) => {
    await open(hasty)
    for (const [index, is] of all.entries()) {
      await tap(`letter ${index}`)
      popupAlter.tap('success')
      await pass()
      await comeBack(is)
    }
    // The held order comes first and the others lie beside it. One that is being settled keeps the
    // first place against closed ones, otherwise the newest has it: `settling, closed, closed`
    // gives 1, then 3, 2.
    const { beside = [], ...first } = payment.held()!
    expect([first, ...beside].map(({ code }) => code)).toEqual(held)

    // Goes through a copy, so that an order placed by mistake within the loop would not prolong
    // it.
    for (const order of [...orders]) {
      order.is = 'paid'
      await tap('books')
      expect(outcomes.pop()).toBe('earlierPaid')
    }
  },
)

it.each<[string, OrderKind<string>, OrderStanding['is']]>([
  ['nothing tells of', inOne, 'unknown'],
  ['people find in a list', inTwo, 'unpaid'],
])('holds no payment that %s once people have gone on with another', async (_, own, is) => {
  await open(own)
  await tap()
  await comeBack(is)
  await tap('books')
  expect([opened().length, payment.held()?.beside]).toEqual([2, []])
})

it('asks people who pay beside a payment that was called closed, however old its order was when it went out', async () => {
  await open(hasty)
  await tap()
  await comeBack('unpaid')
  await pass(29 * 60)
  await tap()
  await comeBack('closed')
  // The order is 31 minutes old now, but went to the app just over two minutes ago. The later
  // moment has to count, or people would pay for something else without being asked.
  await pass(2 * 60)
  standing.mockReturnValue(new Promise(() => {}))
  await tap('books')
  expect([opened().length, popupAlter.state.shown]).toEqual([2, true])
  // Closes the question, which would otherwise still be up when the next test begins.
  popupAlter.tap('cancel')
})

it('does not take an old answer for news of a payment that people have left for since', async () => {
  await open(inOne)
  await tap()
  await comeBack('unpaid')
  // The look set off by this return is answered after nine seconds, when the tap has already sent
  // people to the app again. Its `unpaid` is about the time before and must not end the new
  // payment.
  standing.mockImplementationOnce(() => late({ is: 'unpaid' }))
  appLeaves()
  appReturns()
  await tap()
  await pass(9)
  // Two more `unpaid` after the real return are waited out as well, until the list says `paid`.
  standing.mockResolvedValueOnce({ is: 'unpaid' }).mockResolvedValueOnce({ is: 'unpaid' })
  await comeBack('paid')
  expect([outcomes, opened().length]).toEqual([['notPaid', 'paid'], 2])
})

it('orders nothing beside a payment that was called closed and is being settled after all', async () => {
  await open(inOne)
  await tap()
  await comeBack('closed')
  orders[0]!.is = 'settling'
  await tap()
  // The last news was `settling`, so a server that cannot be reached leaves the order locked.
  // After `closed` the same failure would let people go on.
  standing.mockRejectedValue(broken)
  await tap()
  expect([outcomes, orders.length]).toEqual([['notPaid', 'settling', 'unanswered'], 1])
})

it('orders nothing beside a payment that is being settled, however late its order was paid', async () => {
  await open(inOne)
  await tap()
  await comeBack('unpaid')
  await pass(29 * 60)
  await tap()
  await comeBack('settling')
  await pass(2 * 60)
  await tap()
  expect([outcomes, orders.length]).toEqual([['notPaid', 'settling', 'settling'], 1])
  // The third argument of the look tells since when money may have come. It has to date from the
  // last departure, about two minutes ago, and not from the placing of the order half an hour
  // before.
  const mayBePaidSince = standing.mock.lastCall![2]!
  expect(Date.now() - mayBePaidSince).toBeLessThan(5 * 60_000)
})

it('is not held up by an order that was let go', async () => {
  await open(inTwo)
  await tap()
  await comeBack('unpaid')
  // Without this the order would be asked about again, and `settling` would keep `books` from
  // being ordered.
  payment.letGo()
  orders[0]!.is = 'settling'
  await tap('books')
  expect([outcomes, opened()[1]]).toEqual([['notPaid'], ['ali', 'order-2']])
})

describe('while the app has called an order paid, and the server has not', () => {
  it('no other one is ordered, however old it is', async () => {
    // The first answer lets people try the same order again. After `success` the word of the app
    // outweighs the `unpaid` of the server, even once the order is 31 minutes old.
    openApp.mockResolvedValueOnce('fail').mockResolvedValueOnce('success')
    await open(told)
    await tap()
    await pass(29 * 60)
    await tap()
    await pass(2 * 60)
    await tap()
    expect([outcomes, orders.length]).toEqual([['notPaid', 'settling', 'settling'], 1])
  })

  it('its family cannot pay again, also when another one was signed in as the app said so', async () => {
    openApp.mockImplementationOnce(() => new Promise((end) => setTimeout(end, 10_000, 'success')))
    await open(told)
    await tap()
    store.familyinfo = { id: 'family-2' }
    // The app answers ten seconds after the tap, with the second family signed in for five. The
    // answer has to be noted for the family that has paid, which then hears `settling` and gets no
    // second opening.
    await pass(10)
    store.familyinfo = { id: 'family-1' }
    await open(told)
    await tap()
    expect([outcomes, openApp.mock.calls.length]).toEqual([['settling', 'settling'], 1])
  })
})

/**
 * The order exists from the moment of the call and only its answer is late, so a search can find
 * it before the page that placed it hears of it.
 */
const answerIn9s = (wish: string) =>
  new Promise<{ code: string }>((end) => setTimeout(end, 9000, enter(wish)))

it.each([
  ['it', 'letter', 0, 0, 1],
  ['it, before people are back,', 'letter', 5, 1, 1],
  ['the order before it', 'books', 0, 1, 2],
])('keeps sight of a payment when the placing of %s is answered late', async (_, wish, away, unpaid, all) => {
  place.mockImplementationOnce(answerIn9s)
  await open(inTwo)
  await tap()
  await goBack()
  // The answer to the placing comes at nine seconds. With no time away it lands after people have
  // tapped again; with five it lands while they are gone, and they are told of an unpaid order.
  await pass(away)
  await openPage('pages/aiphone/gopay')
  await tap(wish)
  await comeBack('paid')
  expect([outcomes, opened().length, announcements.length, orders.length]).toEqual([['paid'], 1, unpaid, all])
})

it.each<[string, OrderKind<string>, number, string[]]>([
  ['after', inTwo, 0, ['notPaid', 'placed', 'paid']],
  ['before', inOne, 10, ['notPaid', 'paid']],
])('keeps sight of a payment when an order given up for it is answered %s it', async (_, own, wait, told) => {
  await open(own)
  await tap()
  await comeBack('unpaid')
  place.mockImplementationOnce(answerIn9s)
  await tap('books')
  document.querySelector<HTMLElement>('.wait-box button')!.click()
  // `books` is given up after five seconds and answered after nine. Without a wait `letter` is
  // tapped before that answer, with ten seconds after it. In both cases `letter` has to stay the
  // payment that is followed.
  await pass(wait)
  await tap()
  // Set by index, since `comeBack` would change the order for `books`, which is the last one.
  orders[0]!.is = 'paid'
  appReturns()
  await pass()
  expect(outcomes).toEqual(told)
})

describe('after a restart', () => {
  /** The phone has ended the app, and keeps what that knew of its order. */
  function keep(method: PayMethod) {
    // The order is on the server, while the modules in memory know nothing of it. All they can
    // learn comes from the entries written here.
    const { code } = enter('letter')
    keptForFamily('order.inTwo').write({ code, wish: 'letter', method, at: Date.now(), stage: 'inFlight' })
    if (method === 'balance') keptForFamily(`balanceTriedUntil.${code}`).write(Date.now() + 60_000)
    else keptForFamily('handedOver').write({ code, at: Date.now(), run: 0 })
  }

  it.each([
    ['', 0],
    [', also when the phone’s clock is ahead', 5 * 60_000],
  ])(
    'no payment app opens, and nothing else is ordered, while the balance may still be paying%s',
    async (_, ahead) => {
      // The balance may pay until sixty seconds from now. A clock five minutes ahead would call
      // that over if it were read before a reply had put it right.
      keep('balance')
      clock.ahead = ahead
      await open(inTwo)
      document.querySelector<HTMLElement>('.wait-box button')!.click()
      await tap('letter', 'wechat')
      await pass(35)
      await tap('books', 'wechat')
      expect([orders.length, opened()]).toEqual([1, []])
      // Opening and two taps take fifteen seconds and the earlier wait 35, so `books` was refused
      // within the minute. Fifteen more lead beyond its end.
      await pass(15)
      await tap('letter', 'wechat')
      expect(opened()).toHaveLength(1)
    },
  )

  it('an order that is paid is no earlier one, although the phone’s clock is ahead', async () => {
    await open(inTwo)
    keep('alipay')
    orders[0]!.is = 'paid'
    // Against this clock the order just kept looks an hour old. If its age were judged before a
    // reply, the payment would be told as `earlierPaid`.
    clock.ahead = 60 * 60_000
    await tap()
    expect(outcomes).toEqual(['paid'])
  })

  it.each<[string, OrderStanding['is'], string[], OrderKind<string>?]>([
    ['is not called unpaid for a minute', 'unpaid', ['settling', 'settling']],
    [
      'is not opened again for a minute',
      'unpaid',
      ['settling', 'settling'],
      orderKind({ ...inTwo, reopens: true }),
    ],
    ['is free at once when the server has closed it', 'closed', ['notPaid']],
  ])('an order whose payment may still be reported %s', async (_, is, told, own = inTwo) => {
    keep('alipay')
    orders[0]!.is = is
    await open(own)
    await tap('letter', 'wechat')
    expect([outcomes, opened().length]).toEqual([told, is === 'closed' ? 1 : 0])
    if (is === 'closed') return
    // Opening and tapping took ten seconds, and these fifty complete the minute in which a payment
    // app's news may still arrive. Then the same order goes to WeChat, without a new one.
    await pass(50)
    await tap('letter', 'wechat')
    expect([orders.length, opened()]).toEqual([1, [['wx', { body: 'order-1' }]]])
  })

  it('an order for which no payment app was there is not taken for one that may be paid', async () => {
    openApp.mockResolvedValue('notInstalled')
    await open(told)
    await tap()
    const handedOver = keptForFamily<object>('handedOver')
    const last = handedOver.read()
    // Makes a note of the handing over look like that of an earlier run. If one had stayed behind
    // for an app that was not there, the order would now count as perhaps paid, and the second tap
    // would not reach the app.
    if (last) handedOver.write({ ...last, run: 0 })
    await tap()
    expect([outcomes, openApp.mock.calls.length]).toEqual([['appMissing', 'appMissing'], 2])
    // Some modules never answer.
    openApp.mockImplementation(() => new Promise(appLeaves))
    // `appLeaves` serves as the executor of the promise, so the app goes to the background and the
    // promise is never settled. The outcome then has to come from the look after the return.
    await tap()
    await comeBack('paid')
    expect(outcomes[2]).toBe('paid')
  })

  it('an order that stands in a list is paid by nothing else for a minute', async () => {
    keep('alipay')
    // What remains is the note of the handing over, by code alone. It has to protect the order
    // also when it is paid through a kind that has kept nothing about it.
    keptForFamily('order.inTwo').remove()
    const place = async () => ({ code: 'order-1' })
    await open(orderKind({ name: 'placed', place, standing, pay: payOrder, giveUp, endsWithPage: true }))
    await tap('letter', 'balance')
    expect([outcomes, payOrder.mock.calls]).toEqual([['unanswered'], []])
    await pass(50)
    await tap('letter', 'alipay')
    expect(opened()).toHaveLength(1)
  })
})

it('does not call an order unpaid while the balance may be paying it', async () => {
  payOrder.mockImplementationOnce(unanswered)
  await open(inTwo)
  await tap('letter', 'balance')
  document.querySelector<HTMLElement>('.wait-box button')!.click()
  await pass(1)
  // The look ends a second after people have left and says `unpaid`. As the first request to the
  // balance is still open, that is no proof, and nobody may be told that the order is waiting to
  // be paid.
  standing.mockImplementationOnce(() => new Promise((end) => setTimeout(end, 2000, { is: 'unpaid' })))
  void payment.pay('letter', 'balance')
  await pass(1)
  await goBack()
  await pass(2)
  expect(announcements).toEqual([])
})

it.each([
  ['before', 21],
  ['after', 30],
])('tells of an order that got no answer and arrives %s another one was made', async (_, seconds) => {
  place.mockImplementationOnce((wish) => {
    // The order reaches the server long after its placing has failed. At 21 seconds it is there
    // just before `books` is tapped at 22, and at 30 it comes while `books` is being paid.
    setTimeout(enter, seconds * 1000, wish)
    return Promise.reject(broken)
  })
  await open(inTwo)
  await tap()
  await pass(17)
  // Keeps the tap for `books` busy until about 37 seconds. The check at 36 must find no
  // announcement yet, and the one at 56 finds it.
  payOrder.mockImplementationOnce(() => new Promise((end) => setTimeout(end, 15_000, {})))
  await tap('books')
  await pass(9)
  // First people hear what came of their tap.
  expect(announcements).toEqual([])
  await pass(20)
  expect([outcomes, opened().length, announcements.length]).toEqual([['unanswered'], 1, 1])
})

it('tells people who have left of an earlier order that has turned up unpaid', async () => {
  // The first search finds nothing and the second fails, after which the real `find` takes over.
  // The order is thus discovered when people have already gone, and they have to hear of it by an
  // announcement.
  const find = vi.fn(inTwo.find!).mockResolvedValueOnce([]).mockRejectedValueOnce(broken)
  place.mockImplementationOnce((wish) => Promise.reject(enter(wish) && broken))
  await open(orderKind({ ...inTwo, name: 'tolerant', isForSame: () => true, find }))
  await tap()
  void payment.pay('letter with a coupon', 'alipay')
  await goBack()
  await pass(30)
  expect([outcomes, orders.length, announcements.length]).toEqual([['unanswered'], 1, 1])
})

it.each<[string, string, PayMethod]>([
  ['at other terms', 'letter with a coupon', 'balance'],
  ['by another way', 'letter', 'alipay'],
])('does not pay the same %s while the balance may be paying it', async (_, wish, method) => {
  payOrder.mockImplementationOnce(unanswered)
  await open(inTwo)
  await tap('letter', 'balance')
  document.querySelector<HTMLElement>('.wait-box button')!.click()
  await pass(1)
  // This refuses the second try and says nothing about the first, which is still open. Each try is
  // an entry of its own in `noteTry`, so the end of one must not free the order for other ways of
  // paying.
  payOrder.mockRejectedValueOnce({ status: 0, message: '订单正在支付' })
  await tap('letter', 'balance')
  await tap(wish, method)
  appLeaves()
  appReturns()
  await pass()
  await tap(wish, method)
  expect([outcomes, orders.length, opened()]).toEqual([['refused', 'unanswered', 'unanswered'], 1, []])
})

it('opens no payment app while a second try of the balance is on its way, although the first has failed', async () => {
  payOrder.mockImplementationOnce(() => new Promise((_, fail) => setTimeout(fail, 10_000, broken)))
  payOrder.mockImplementationOnce(unanswered)
  await open(inTwo)
  for (const _ of [1, 2]) {
    await tap('letter', 'balance')
    document.querySelector<HTMLElement>('.wait-box button')!.click()
    await pass(1)
  }
  // The first try fails after ten seconds and counts for twenty more, so it is over by now. What
  // still keeps the payment app closed is the second try alone.
  await pass(40)
  await tap('letter', 'alipay')
  expect(opened()).toEqual([])
})

it('opens no payment app while the balance may be paying, and the line was down when the server was asked', async () => {
  payOrder.mockRejectedValueOnce(broken)
  await open(inTwo)
  standing.mockRejectedValueOnce(broken)
  await tap('letter', 'balance')
  await tap('letter', 'wechat')
  expect([outcomes, opened()]).toEqual([['unanswered', 'unanswered'], []])
  // The balance had twenty seconds after its failure, and they are over. An `unpaid` can be
  // believed from here on, so people hear `notPaid` and WeChat opens.
  await pass(20)
  appLeaves()
  await comeBack('unpaid')
  expect(outcomes[2]).toBe('notPaid')
  await tap('letter', 'wechat')
  expect(opened()).toHaveLength(1)
})

it('opens no payment app from the list of orders while the balance may be paying', async () => {
  payOrder.mockImplementationOnce(unanswered)
  await open(inTwo)
  await tap('letter', 'balance')
  // Another kind, but the same code. The tries of the balance are kept by code, so the list of
  // orders must not open an app either.
  const place = async () => ({ code: 'order-1' })
  await open(orderKind({ name: 'placed', place, standing, pay: payOrder, endsWithPage: true }))
  await tap()
  expect([outcomes, opened()]).toEqual([['unanswered'], []])
})

it('orders nothing for people who have left while an earlier order was looked for', async () => {
  place.mockRejectedValueOnce(broken)
  await open(inTwo)
  await tap()
  await pass(30)
  // Not through `tap`, which would let five seconds pass before people leave. They go while the
  // lost order for `letter` is still being searched for, and `books` must not be ordered once that
  // search ends.
  void payment.pay('books', 'alipay')
  await goBack()
  await pass(30)
  expect(orders).toEqual([])
})

it.each<[string, () => Promise<void>]>([
  ['for people who have left', goBack],
  ['over a call that rings', () => openPage('pages/video/index/index')],
])('opens no payment app %s', async (_, act) => {
  // The data for the app arrives a minute late, when the page is gone or covered by the one for a
  // call. An app that opened now would take people away from what they are doing.
  place.mockImplementationOnce(
    () => new Promise((end) => setTimeout(end, 60_000, { code: 'late', payData: {} })),
  )
  await open(inOne)
  await tap()
  await act()
  await pass(60)
  expect([opened(), announcements]).toEqual([[], []])
})

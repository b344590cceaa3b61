/*
 * Pays deposits of 20 yuan through mock payment sheets, and checks that each is taken once and for
 * the right booking, whatever happens in between. Helpers bring the app to a pay page, and money
 * may then come from the sheet, another phone, or a payment that goes on without the app. The
 * app's messages are checked against the server's orders, its ledger and the bookings' pay status.
 * The order of steps is the point of nearly every test: when a booking lapses, a reply hangs or
 * money arrives decides what the next tap may do. The last group runs with a service that calls a
 * new order being paid from the start.
 */
import type { Page } from '@playwright/test'
import { expect, minute, test } from '../support'
import type { App } from '../support/app'
import type { Server } from '../support/server'
import { fillOpening, ring, talk } from '../visits/callSteps'
import { inSheet, orders, payDepositElsewhere, payWithoutApp } from './paymentSteps'

test.use({ signedInAs: '张美华' })

/**
 * Gives one entry in cents for each deposit credited, so [2000] means 20 yuan came in exactly
 * once.
 */
const paidIn = async (server: Server) =>
  ((await server.look('ledger')) as { title: string; cents: number }[])
    .filter(({ title }) => title === '押金充值')
    .map(({ cents }) => cents)

async function openShortfall(app: App) {
  await app.open('pages/index/jianyu')
  await app.tap('立即支付￥20.00')
  await app.isAt('pages/aiphone/deposit/paytotal')
}

/** On another phone of the family, and for no booking. */
async function payInElsewhere(page: Page, server: Server) {
  const path = 'tamsel-general/app/videoDepositOrder/payRecharge'
  const data = { appointIdList: [], amount: 20, type: '2', payMode: '1' }
  // The server's payData serves as the order code, which the panel then marks as paid by Alipay.
  // The empty list of ids ties the money to no booking.
  const { payData: order } = await server.askElsewhere('family-5', path, data)
  await page.request.post('/server/panel/paid', { data: { by: 'alipay', order } })
}

/**
 * Ends on the pay page with the order not yet placed; callers tap "支付" themselves. The amount
 * button exists on the page and again in the dialog, so the second click is limited to the dialog.
 */
async function bookWithDeposit(app: App, page: Page) {
  await app.open('pages/meetingPackage/video_meeting/meeting_apply')
  await app.top.getByRole('button', { name: '预约', exact: true }).first().click()
  await app.top.getByRole('button', { name: '张美华' }).click()
  await app.tap('下一步')
  await app.isAnswered()
  await app.tap('提交')
  await page.getByRole('button', { name: '确认提交' }).click()
  await app.tap('立即支付￥20.00')
  await page.getByRole('dialog').getByRole('button', { name: '立即支付￥20.00' }).click()
  await app.isAt('pages/aiphone/deposit/pay')
}

test('pay, cancel, pay again: one order, paid once, and the booking goes to review', async ({
  app,
  page,
  server,
}) => {
  await bookWithDeposit(app, page)
  // A double tap must not place two orders. Together with the cancelled try and the second
  // payment, the list below still has to hold one order.
  await app.top.getByRole('button', { name: '支付', exact: true }).dblclick()
  await inSheet(page, '支付宝', '取消支付')
  await app.isAt('pages/aiphone/deposit/pay_detail')
  await app.pass(4)
  await expect(app.top.getByText('失败原因:取消支付')).toBeVisible()
  await app.tap('重新支付')
  await app.tap('支付')
  await inSheet(page, '支付宝', '支付')
  await expect(app.top.getByText('支付成功')).toBeVisible()
  await app.back()
  await app.isAt('pages/aiphone/deposit/pay_detail')

  expect([await orders(server), await paidIn(server)]).toEqual([['alipay paid'], [2000]])
  expect((await server.look('bookings'))[0]).toMatchObject({ status: 'W', depositPayStatus: 'Y' })
})

test('a deposit that comes after its booking has lapsed is not called a success', async ({
  app,
  page,
  server,
}) => {
  await bookWithDeposit(app, page)
  await app.tap('支付')
  // The sheet must be open before the time runs out, so that the money arrives for a booking that
  // was still valid when payment began.
  await expect(page.getByRole('dialog', { name: '模拟支付宝支付' })).toBeVisible()
  await server.act('支付时间已过')
  await inSheet(page, '支付宝', '支付')
  const told = app.top.getByText('押金已支付，但张伟的预约已取消')
  await expect(told).toBeVisible()
  // The message has to survive a reload, so it cannot rest on what the page kept in memory.
  await page.reload()
  await expect(told).toBeVisible()
  await expect(app.top.getByText('支付成功')).toHaveCount(0)
})

// Each row gives a name, what happens to the booking after the cancelled payment, and what people
// are told. Both events take the arguments (page, server), so the test can call either.
for (const [what, end, told] of [
  ['has been paid on another phone', payDepositElsewhere, '押金已支付，不用再付'],
  ['has lapsed', (_: Page, server: Server) => server.act('支付时间已过'), '该预约已取消或超时，请重新预约'],
] as const)
  test(`Alipay does not open again for a booking that ${what}`, async ({ app, page, server }) => {
    await bookWithDeposit(app, page)
    await app.tap('支付')
    await inSheet(page, '支付宝', '取消支付')
    await app.pass(4)
    await end(page, server)
    await app.tap('重新支付')
    await app.tap('支付')
    await expect(page.getByText(told)).toBeVisible()
  })

test('people whose second booking has lapsed pay for the first alone, also on a slow line', async ({
  app,
  page,
  server,
}) => {
  for (let count = 0; count < 2; count++) await bookWithDeposit(app, page)
  await app.open('pages/index/jianyu')
  await app.tap('立即支付￥40.00')
  await app.tap('支付')
  await inSheet(page, '支付宝', '取消支付')
  await app.pass(4)
  // Two bookings at 20 make the 40 on the button. With the second lapsed, only 20 is still due.
  await server.act('支付时间已过')
  await app.tap('重新支付')
  await app.isAnswered()
  // Must be in place before the tap that asks for the amounts. The function it returns lets the
  // held reply through.
  const tellAccount = await app.holdBack(/getAppointmentAmount/)
  await app.tap('支付')
  await expect(page.getByText('要付的押金变了，请核对后重新支付')).toBeVisible()
  // Four seconds go by on the page's clock before the new amount arrives. The page must still end
  // up with 20.00, and the next tap must pay that.
  await page.clock.fastForward(4000)
  tellAccount()
  await expect(app.top).toContainText('20.00')
  await app.tap('支付')
  await inSheet(page, '支付宝', '支付')
  await expect(app.top.getByText('支付成功')).toBeVisible()
  expect(await paidIn(server)).toEqual([2000])
})

/** It tells so by a no with a good code. */
const closeCancelledOrders = (page: Page) =>
  page.route(/getOrderStatus/, async (route) => {
    // The real reply is fetched first, and only one with status 0 is replaced; others go through
    // as they came.
    const response = await route.fetch()
    const reply = await response.json()
    await route.fulfill({ response, json: reply.status === 0 ? { status: 0, code: 200 } : reply })
  })

/** Of the newest booking and the one before it. */
async function depositsPaid(server: Server) {
  const all: { depositPayStatus: string }[] = await server.look('bookings')
  // The server lists the newest booking first, so ['Y', 'N'] means that the newer one is paid and
  // the older one is not.
  return all.slice(0, 2).map(({ depositPayStatus }) => depositPayStatus)
}

test('of two bookings whose payments were cancelled, people pay the one that they have chosen, also after a reload', async ({
  app,
  page,
  server,
}) => {
  await closeCancelledOrders(page)
  // Both rounds leave a cancelled payment behind. The page then open belongs to the second
  // booking, which is the one that must be paid.
  for (let count = 0; count < 2; count++) {
    await bookWithDeposit(app, page)
    await app.tap('支付')
    await inSheet(page, '支付宝', '取消支付')
    await app.pass(4)
  }
  await app.tap('重新支付')
  await page.reload()
  await app.tap('支付')
  await inSheet(page, '支付宝', '支付')
  await expect(app.top.getByText('支付成功')).toBeVisible()
  expect(await depositsPaid(server)).toEqual(['Y', 'N'])
})

/** While Alipay is open the phone ends the app, and is started anew. "isLate": the server hears of the money after that. */
async function payBookingWithoutApp(app: App, page: Page, server: Server, isLate = false) {
  await bookWithDeposit(app, page)
  await app.tap('支付')
  await expect(page.getByRole('dialog', { name: '模拟支付宝支付' })).toBeVisible()
  await payWithoutApp(page, server, 'alipay', isLate)
  // Loading the start page anew drops all that the app held in memory; what it still knows of the
  // payment must come from storage or the server.
  await page.goto('/')
}

/** People hear of that payment first. */
async function hearOfEarlier(app: App, page: Page) {
  // The first tap only brings the news of the earlier payment and opens no sheet. Paying for the
  // present one takes a second tap, whose result is left to the caller.
  await app.tap('支付')
  await expect(page.getByRole('dialog')).toContainText('上一笔订单（￥20.00）已支付成功，本次尚未支付')
  await app.answer('我知道了')
  await app.tap('支付')
}

async function payNext(app: App, page: Page) {
  await hearOfEarlier(app, page)
  await inSheet(page, '支付宝', '支付')
  await expect(app.top.getByText('支付成功')).toBeVisible()
}

test('once people have heard that one of two deposits is paid, they are not asked for both', async ({
  app,
  page,
  server,
}) => {
  await bookWithDeposit(app, page)
  // The server does not know of this money yet, so the portal still asks for both deposits, 40 in
  // all.
  await payBookingWithoutApp(app, page, server, true)
  await app.tap('立即支付￥40.00')
  await app.isAt('pages/aiphone/deposit/paytotal')
  // Time for the late money to reach the server, so that the next tap learns of it.
  await app.pass(30)
  await hearOfEarlier(app, page)
  const changed = page.getByText('要付的押金变了，请核对后重新支付')
  await expect(changed).toBeVisible()
  // A reload must not be a way around the notice: the next tap has to show it again instead of
  // opening Alipay for the old 40.
  await page.reload()
  await app.tap('支付')
  await expect(changed).toBeVisible()
  await expect(app.top).toContainText('20.00')
  await app.tap('支付')
  await inSheet(page, '支付宝', '支付')
  await expect(app.top.getByText('支付成功')).toBeVisible()
  // The first 2000 is the late payment and the second is the one made here. A single 4000 would
  // mean that people were charged for both.
  expect([await depositsPaid(server), await paidIn(server)]).toEqual([
    ['Y', 'Y'],
    [2000, 2000],
  ])
})

test('a deposit that has outlived the app is not taken for that of the next booking', async ({
  app,
  page,
  server,
}) => {
  await payBookingWithoutApp(app, page, server)
  await bookWithDeposit(app, page)
  await app.isAnswered()
  await app.isAt('pages/aiphone/deposit/pay')
  await payNext(app, page)
  expect(await depositsPaid(server)).toEqual(['Y', 'Y'])
})

test('a deposit that has outlived the app is not taken for the bill of a call', async ({
  app,
  page,
  server,
}) => {
  await app.open('pages/aiphone/aiphone')
  await fillOpening(app, '北湖监狱')
  await app.tap('提交')
  await app.tap('取消')
  await ring(app, server)
  await talk(app, page, 5)
  await payBookingWithoutApp(app, page, server)
  await app.open('pages/record/record', { type: 3 })
  await app.top.getByRole('listitem').filter({ hasText: '5.00' }).click()
  await app.tap('立即支付¥5.00')
  // The earlier payment was a deposit of 20, the bill is 5. The app has to report the first and
  // still collect the second, which gives two paid orders.
  await payNext(app, page)
  expect(await orders(server)).toEqual(['alipay paid', 'alipay paid'])
})

test('a booking whose deposit has come in meanwhile costs nothing, and says so', async ({
  app,
  page,
  server,
}) => {
  await bookWithDeposit(app, page)
  // The money comes in without naming this booking, yet it covers the deposit. The tap therefore
  // ends in success over ￥0.00, with no sheet.
  await payInElsewhere(page, server)
  await app.tap('支付')
  await expect(app.top).toContainText(/支付成功.*￥0\.00/)
})

// The same event is met in two places. Each has its own button and its own words for having
// nothing left to pay.
for (const [place, button, answer] of [
  ['portal', '立即支付￥20.00', '您的预约押金充足'],
  ['pay page', '支付', '没有需要支付的订单'],
] as const)
  test(`a ${place} that lay open asks for nothing that another phone has paid`, async ({
    app,
    page,
    server,
  }) => {
    await openShortfall(app)
    if (place === 'portal') await app.back()
    // The old amount must have arrived before the other phone pays, or the page would load the new
    // state and never be out of date.
    await app.isAnswered()
    await payInElsewhere(page, server)
    await app.tap(button)
    await expect(app.top).toContainText(answer)
    expect(await orders(server)).toEqual(['alipay paid'])
  })

test('a portal that is being read anew asks only for what another phone has not paid', async ({
  app,
  page,
  server,
}) => {
  for (let count = 0; count < 2; count++) await bookWithDeposit(app, page)
  await app.open('pages/index/jianyu')
  await app.isAnswered()
  await payDepositElsewhere(page, server)
  // Slow replies keep the old 40 on the portal while it reads its amounts again. The tap falls
  // into that gap, and the pay page must still ask for 20 alone.
  await server.weather('slow')
  await app.goAway()
  await app.comeBack()
  await app.tap('立即支付￥40.00')
  await app.isAt('pages/aiphone/deposit/paytotal')
  await expect(app.top).toContainText('20.00')
})

test('a payment outlives the app, and money that is late is waited for', async ({ app, page, server }) => {
  await openShortfall(app)
  await app.top.getByRole('radio', { name: '微信' }).click()
  await app.tap('支付')
  await expect(page.getByRole('dialog', { name: '模拟微信支付' })).toContainText('¥ 20.00')
  await payWithoutApp(page, server, 'wechat', true)

  await page.goto('/')
  await app.open('pages/index/jianyu')
  await app.tap('立即支付￥20.00')
  // The portal still shows 20 as missing, but its button must lead to the pending payment and not
  // to a new pay page.
  await app.isAt('pages/aiphone/deposit/paytotal_detail')
  await app.pass(4)
  await expect(app.top.getByText('支付中')).toBeVisible()
  // One odd answer tells of no failure.
  await app.editReplies<{ payStatus?: number }>('getOrderStatus', (paid) => delete paid.payStatus, 1)
  await app.pass(10)
  await expect(app.top.getByText('支付成功')).toBeVisible()
  await expect(app.top.getByText('￥20.00')).toBeVisible()
  expect(await paidIn(server)).toEqual([2000])
})

test('a payment that the server is silent on is not called a failure, and not taken again', async ({
  app,
  page,
  server,
}) => {
  await openShortfall(app)
  await app.tap('支付')
  // Set only after the first tap, so that the order is placed and the sheet opens; the question
  // about the result is what hangs. It is set again before the second tap because it works once.
  await server.weatherOnce('hanging', 'billDetail_Deposit')
  await inSheet(page, '支付宝', '支付')
  await expect(app.top.getByText('正在确认支付结果')).toBeVisible()
  await app.tap('重新支付')
  await server.weatherOnce('hanging', 'billDetail_Deposit')
  await app.tap('支付')
  // Just over two minutes make the app give up waiting. It must then say that it cannot tell,
  // neither failure nor success.
  await app.pass(2 * minute + 1)
  await expect(page.getByRole('dialog')).toContainText('还不能确定是否已支付')
  await app.answer('我知道了')
  await app.tap('支付')
  await expect(app.top.getByText('支付成功')).toBeVisible()
  // Three taps on "支付" led to one order and one credit, so the third found the first payment
  // instead of starting another.
  expect([await orders(server), await paidIn(server)]).toEqual([['alipay paid'], [2000]])
})

test('without Alipay people are told so, and pay by WeChat', async ({ app, page, server }) => {
  await openShortfall(app)
  await app.tap('支付')
  await inSheet(page, '支付宝', '手机未安装支付宝')
  await app.tap('重新支付')
  await app.tap('支付')
  await expect(page.getByText('您还未安装支付宝!')).toBeVisible()
  // Alipay is still the chosen way here, so the button stays off. Further down, choosing WeChat
  // makes it usable again.
  await expect(app.top.getByRole('button', { name: '支付', exact: true })).toBeDisabled()

  await app.back()
  await app.tap('立即支付￥20.00')
  // The portal leads back to the failed payment, so people must ask to pay again before they can
  // choose another way.
  await app.tap('重新支付')
  await app.top.getByRole('radio', { name: '微信' }).click()
  await app.tap('支付')
  await inSheet(page, '微信', '支付')
  await app.tap('返回')
  await app.isAt('pages/index/jianyu')
  await app.isAnswered()
  await expect(app.top.getByText('您的预约押金已不足')).toBeHidden()
  // Orders come newest first: WeChat paid, and the earlier Alipay one left unpaid.
  expect(await orders(server)).toEqual(['wechat paid', 'alipay unpaid'])
})

test.describe('while the service calls every order being paid', () => {
  // Set before each test, so that even an order whose sheet was closed looks as if money might be
  // on its way. That is why the app has to ask people before it opens another payment app.
  test.beforeEach(({ server }) => server.act('下单后即为支付中'))

  const sheet = (page: Page, name: string) => page.getByRole('dialog', { name: `模拟${name}支付` })
  const isAsked = (page: Page) =>
    expect(page.getByRole('dialog').getByText('上一笔支付宝付款（￥20.00）还没有结果')).toBeVisible()

  async function payIn(app: App, name: string) {
    await app.top.getByRole('radio', { name }).click()
    await app.tap('支付')
  }

  /** People close the payment app, and are back on the pay page. */
  async function closeSheet(app: App, page: Page, name: string) {
    await inSheet(page, name, '取消支付')
    await app.pass(4)
    // Closing the sheet proves nothing under this service, so the page must warn against paying
    // twice instead of reporting a failure.
    await expect(app.top).toContainText('已经付款的，请稍候，不要重复支付')
    await app.tap('重新支付')
  }

  /** They are asked first, since nobody knows whether Alipay has taken the money. */
  async function closeAlipayForWeChat(app: App, page: Page) {
    // Leaves the question open on the page; the caller has to answer it before going on.
    await app.tap('支付')
    await closeSheet(app, page, '支付宝')
    await payIn(app, '微信')
    await isAsked(page)
  }

  async function payNewestBooking(app: App, page: Page) {
    await app.open('pages/meetingPackage/video_meeting/video_record')
    await app.tapRow('张伟')
    await app.tap('立即支付')
    await page.getByRole('dialog').getByRole('button', { name: '立即支付￥20.00' }).click()
  }

  /** The money of this family's first deposit comes. */
  async function payFirst(page: Page, server: Server) {
    const all: { kind: string; code: string }[] = await server.look('orders')
    // Orders are listed newest first, so pop() takes the oldest deposit order, even when later
    // ones exist.
    const { code: order } = all.filter(({ kind }) => kind === 'deposit').pop()!
    await page.request.post('/server/panel/paid', { data: { by: 'alipay', order } })
  }

  test('people who have closed Alipay pay the same deposit at once, also after a restart', async ({
    app,
    page,
    server,
  }) => {
    await bookWithDeposit(app, page)
    await app.tap('支付')
    await closeSheet(app, page, '支付宝')
    await app.tap('支付')
    await inSheet(page, '支付宝', '取消支付')
    await app.tap('返回首页')

    await openShortfall(app)
    await app.tap('支付')
    await expect(sheet(page, '支付宝')).toBeVisible()
    // Leaving for a blank page ends the app while its sheet is open, and the next line starts it
    // anew.
    await page.goto('about:blank')
    await page.goto('/')
    await payNewestBooking(app, page)
    await app.isAt('pages/aiphone/deposit/paytotal_detail')
    await app.pass(4)
    await app.tap('重新支付')
    await app.tap('支付')
    await inSheet(page, '支付宝', '支付')
    await expect(app.top.getByText('支付成功')).toBeVisible()
    // The deposit was begun from the booking, from the portal and again after the restart. All of
    // these must share one Alipay order.
    expect([await orders(server), await paidIn(server)]).toEqual([['alipay paid'], [2000]])
  })

  test('another app opens for people who say so, and money that still comes for the first order is told of', async ({
    app,
    page,
    server,
  }) => {
    await bookWithDeposit(app, page)
    await closeAlipayForWeChat(app, page)
    // Declining must not count as consent, so the same question comes again at the next try. The
    // reload below checks that it is not lost either.
    await app.answer('先不支付')
    await payIn(app, '微信')
    await isAsked(page)
    await page.reload()
    await payIn(app, '微信')
    await app.answer('继续支付')
    await closeSheet(app, page, '微信')
    // Consent was given once, so WeChat now opens without a question.
    await payIn(app, '微信')
    await inSheet(page, '微信', '支付')
    await expect(app.top.getByText('支付成功')).toBeVisible()
    expect(await orders(server)).toEqual(['wechat paid', 'alipay unpaid'])

    await bookWithDeposit(app, page)
    await payFirst(page, server)
    await app.tap('支付')
    await expect(page.getByRole('dialog')).toContainText('上一笔订单（￥20.00）已支付成功')
    await app.answer('我知道了')
    // The tap for the new booking reported the old Alipay money and placed no third order.
    expect(await orders(server)).toEqual(['wechat paid', 'alipay paid'])
  })

  test('people pay the booking that they have chosen, also after a reload beside an earlier payment without a result', async ({
    app,
    page,
    server,
  }) => {
    await bookWithDeposit(app, page)
    await app.tap('支付')
    await closeSheet(app, page, '支付宝')
    await bookWithDeposit(app, page)
    await app.tap('支付')
    await app.answer('继续支付')
    await server.act('下单后即为支付中')
    await closeCancelledOrders(page)
    await inSheet(page, '支付宝', '取消支付')
    await app.pass(4)
    await app.tap('重新支付')
    await page.reload()
    await app.tap('支付')
    await app.answer('继续支付')
    await inSheet(page, '支付宝', '支付')
    await expect(app.top.getByText('支付成功')).toBeVisible()
    // The newer booking was the chosen one. The older one, whose payment never got a result, must
    // not be paid in its place.
    expect(await depositsPaid(server)).toEqual(['Y', 'N'])
  })

  test('nobody has to decide about another app for a booking that has lapsed', async ({
    app,
    page,
    server,
  }) => {
    await bookWithDeposit(app, page)
    await app.tap('支付')
    await closeSheet(app, page, '支付宝')
    await server.act('支付时间已过')
    // Changing to WeChat would normally bring the question about Alipay. A lapsed booking has
    // nothing left to pay, so the lapse is told at once.
    await payIn(app, '微信')
    await expect(page.getByText('该预约已取消或超时，请重新预约')).toBeVisible()
  })

  // The money may come while the question is still open, or after WeChat was opened and closed. In
  // both cases the next step must find it and end with a single credit.
  for (const moment of ['before', 'after'] as const)
    test(`nothing opens when the first order is paid ${moment} people go on`, async ({
      app,
      page,
      server,
    }) => {
      await openShortfall(app)
      await closeAlipayForWeChat(app, page)
      if (moment === 'before') await payFirst(page, server)
      await app.answer('继续支付')
      if (moment === 'after') {
        await closeSheet(app, page, '微信')
        await payFirst(page, server)
        await payIn(app, '微信')
      }
      await expect(app.top.getByText('支付成功')).toBeVisible()
      expect(await paidIn(server)).toEqual([2000])
    })

  test('nothing opens while the server cannot be asked, and the next family on the phone is asked nothing', async ({
    app,
    page,
    server,
  }) => {
    await openShortfall(app)
    await closeAlipayForWeChat(app, page)
    for (const weather of ['lost', 'refusing', 'hanging'] as const) {
      await server.weatherOnce(weather, 'billDetail_Deposit')
      // Only the first round still has the question on the page. Consent given there holds for the
      // later rounds, which start with a plain tap.
      if (weather === 'lost') await app.answer('继续支付')
      else await app.tap('支付')
      // A hanging reply gives no error by itself, so the clock has to run past the two minutes
      // that the app waits.
      if (weather === 'hanging') await app.pass(2 * minute + 1)
      await expect(page.getByRole('dialog').getByText('还不能确定是否已支付')).toBeVisible()
      await app.answer('我知道了')
    }
    // None of the three failures may have placed a WeChat order; the Alipay one from the start is
    // still alone.
    expect(await orders(server)).toEqual(['alipay unpaid'])
    // Nobody is asked the same again.
    await app.tap('支付')
    await inSheet(page, '微信', '取消支付')

    await app.signInAs('王秀兰')
    // A balance of -5 makes this family owe 5 yuan. The reply must be changed before the page asks
    // for it.
    await app.editReplies<object>('getBalance', (sums) => Object.assign(sums, { videoDepositBalance: -5 }))
    await app.open('pages/meetingPackage/video_meeting/meeting_know')
    await app.tap('立即支付')
    await payIn(app, '微信')
    // The sheet opens straight away with this family's own amount. A question about the other
    // family's Alipay payment would stand in its place.
    await expect(sheet(page, '微信')).toContainText('¥ 5.00')
  })
})

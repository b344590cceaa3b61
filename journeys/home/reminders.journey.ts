import type { Page } from '@playwright/test'
import { inSheet, orders, payDepositElsewhere } from '../money/paymentSteps'
import { expect, minute, test } from '../support'
import type { App } from '../support/app'
import { at, madeOf, submitBooking, walkQuickWay } from '../visits/bookingSteps'
import { ring, shows, talk } from '../visits/callSteps'

const dialogs = (page: Page) => page.getByRole('dialog')

/** Exactly one thing lies over home, and it says this. */
async function isAsked(app: App, page: Page, text: string) {
  await expect(dialogs(page)).toHaveText([new RegExp(text)])
  await shows(app, text)
}

async function isQuiet(app: App, page: Page) {
  await app.isAt('pages/index/home')
  await app.pass(10)
  await app.isAnswered()
  await expect(dialogs(page)).toHaveCount(0)
}

/** The app is opened anew, on a phone that has seen today's advert. */
async function startAnew(app: App, page: Page) {
  await app.open('pages/index/home', { noloadExecution: 'yes' })
  await page.reload()
  await app.top.getByRole('heading', { name: '您好' }).waitFor()
}

const goHome = (app: App) => app.open('pages/index/home')

test.describe('by deposit', () => {
  test.use({ signedInAs: '张美华' })
  test.beforeEach(async ({ app }) => {
    await walkQuickWay(app, '张美华')
    await submitBooking(app)
    await app.isAt(at('success-non-payment'))
  })

  async function payShortfall(app: App, page: Page, button: string) {
    await app.answer(button)
    await app.isAt('pages/aiphone/deposit/paytotal')
    await app.tap('支付')
    await inSheet(page, '支付宝', '支付')
    await app.pass(4)
    await shows(app, '支付成功')
    await goHome(app)
  }

  test('a booking that waits for its deposit is reminded of, paid, and not asked for again', async ({
    app,
    page,
    server,
  }) => {
    await goHome(app)
    await isAsked(app, page, '您预约张伟的视讯电话已预约成功')
    await payShortfall(app, page, '立即支付￥20.00')
    await isQuiet(app, page)
    await startAnew(app, page)
    await isQuiet(app, page)
    expect(await orders(server)).toEqual(['alipay paid'])
  })

  test('a deposit that is paid on another phone meanwhile is not asked for any more', async ({
    app,
    page,
    server,
  }) => {
    await goHome(app)
    await isAsked(app, page, '您预约张伟的视讯电话已预约成功')
    await payDepositElsewhere(page, server)
    await app.answer('立即支付￥20.00')
    await expect(page.getByText('已经付清，不用再付了')).toBeVisible()
    await app.isAt('pages/index/home')
  })

  test('a booking is paid for by the deposit that a cancelled one has set free', async ({
    app,
    page,
    server,
  }) => {
    await payDepositElsewhere(page, server)
    const [{ id, creuser }] = await server.look('bookings')
    await walkQuickWay(app, '张美华')
    await submitBooking(app)
    await app.isAt(at('success-non-payment'))
    const cancelled = { creuser, ids: [id] }
    await server.askElsewhere(creuser, 'tamsel-warden-call/app/aiPhone/cancelAppointment', cancelled)

    await goHome(app)
    await app.answer('立即支付￥0.00')
    await app.tap('支付')
    await expect(app.top).toContainText(/支付成功.*￥0\.00/)
    expect(await madeOf(server)).toMatchObject([{ status: 'W', depositPayStatus: 'Y' }, { status: 'Q' }])
  })

  test('of two reminders one is shown, and the other not once its money is paid', async ({
    app,
    page,
    server,
  }) => {
    await server.act('通话欠费')
    await startAnew(app, page)
    await isAsked(app, page, '确认付款￥3.50')
    await app.pass(5)
    await app.answer('立即付款')
    await isAsked(app, page, '存在待付款的订单￥3.50')
    await payShortfall(app, page, '立即支付')
    // Before that payment it would have asked for 23.50.
    await isAsked(app, page, '立即支付￥20.00')
    await app.answer('取消')
    await app.open('pages/my/my')
    await goHome(app)
    await isQuiet(app, page)
  })
})

test.describe('in advance', () => {
  test.use({ signedInAs: '王秀兰' })

  test('an unpaid call gives way to another page, and is gone once it is paid', async ({
    app,
    page,
    server,
  }) => {
    await server.act('通话欠费')
    await startAnew(app, page)
    await isAsked(app, page, '1.将无法再接听家属来电')
    await app.answer('立即付款')
    await shows(app, '还需支付(含语音费用)3.50元')

    await startAnew(app, page)
    await isAsked(app, page, '确认付款')
    await app.open('pages/aiphone/balance')
    await expect(dialogs(page)).toHaveCount(0)
    await server.act('已充值')
    await app.back()
    await isQuiet(app, page)
  })

  test('everything that is due has its turn, the most urgent first', async ({ app, page, server }) => {
    for (const one of ['余额不足', '三条通知', '赠券', '公众号']) await server.act(`首页：${one}`)
    await startAnew(app, page)
    await isAsked(app, page, '您的账户余额不足')
    await app.pass(5)
    await app.answer('立即充值')
    await app.isAt('pages/aiphone/balance')
    await app.back()

    const seen = []
    for (const _ of Array(7)) {
      await app.pass(1)
      await expect(dialogs(page)).toHaveCount(1)
      seen.push(`${await dialogs(page).getAttribute('aria-label')}`)
      await shows(app, '您好')
      await dialogs(page)
        .getByRole('button', { name: /取消|我已知悉|关闭/ })
        .click()
    }
    expect(seen.slice(0, 3).sort()).toEqual(['充值提醒', '温馨提示', '温馨提示'])
    expect(seen.slice(3).sort()).toEqual(['公众号', '写信有礼', '发家书有礼', '购书有礼'])

    await server.act('已充值')
    await server.act('首页：公众号')
    await startAnew(app, page)
    await isQuiet(app, page)
  })

  test('a top-up that was asked for does not open over a call that rings', async ({ app, page, server }) => {
    await server.act('首页：余额不足')
    await startAnew(app, page)
    await isAsked(app, page, '您的账户余额不足')
    await server.weatherOnce('hanging', 'syCodeList')
    await app.answer('立即充值')
    await app.pass(110)
    await ring(app, server)
    await app.isAt('pages/video/index/index')
    await app.pass(15)
    await app.isAnswered()
    await app.isAt('pages/video/index/index')
  })

  test('the bar of unread notices leads to a page, and then shows the next', async ({
    app,
    page,
    server,
  }) => {
    await server.act('首页：消息提醒')
    await startAnew(app, page)
    await shows(app, '春节期间的会见安排已公布')
    await app.pass(1)
    await app.tapRow('消息提醒')
    await shows(app, '祝您和家人平安团圆')
    await app.back()
    await shows(app, '天气转凉')
    await app.pass(1)
    await app.tapRow('消息提醒')
    await expect(app.top.getByText('消息提醒')).toBeHidden()
  })

  test('promotions follow a booking, and their clicks are counted in one visit', async ({
    app,
    page,
    server,
  }) => {
    await server.act('首页：预约后的推荐')
    await walkQuickWay(app, '李国华')
    await submitBooking(app)
    await app.tap('返回首页')
    await expect(page.getByRole('dialog', { name: '为您推荐' })).toBeVisible()
    await shows(app, '您好')
    await app.answer('领一张写信优惠券')
    await app.isAt('pages/myProperty/couponCenter')
    await app.back()
    await isQuiet(app, page)
    expect(await server.look('bannerClicks')).toMatchObject([
      { bannerId: 'promotion-coupons', by: 'visit-2-0' },
    ])
  })

  test('pop-ups keep their periods, and an envelope is claimed once', async ({ app, page, server }) => {
    const held = async () => (await server.look('coupons')).length
    const before = await held()
    async function close(name: string) {
      await expect(page.getByRole('dialog', { name })).toBeVisible()
      await shows(app, '您好')
      await app.answer('关闭')
    }
    await server.act('首页：活动和红包')
    await startAnew(app, page)
    await close('写信有优惠')
    await close('周末也能预约')

    await isAsked(app, page, '送您一个红包')
    const claims = app.countRequests(`${server.address}server/9053//tamsel-general/app/tmRedpacket/receive`)
    await server.weatherOnce('replyHanging', 'receiveRedpacket')
    await app.answer('打开红包')
    await page.getByRole('button', { name: '打开红包' }).click({ force: true })
    await app.pass(2 * minute + 1)
    await app.answer('打开红包')
    await expect(page.getByText('您已领取过该红包')).toBeVisible()
    expect([claims.length, await held()]).toEqual([2, before + 1])
    await close('红包')

    await startAnew(app, page)
    await close('写信有优惠')
    await app.answer('打开红包')
    await isAsked(app, page, '新人通用券3元满0元可用')
    await app.answer('立即使用')
    await app.isAt('pages/myProperty/coupon')
    expect(await held()).toBe(before + 2)
  })

  test('an update can be put off; a forced one comes first, and holds', async ({ app, page, server }) => {
    await server.act('新版本')
    await startAnew(app, page)
    await isAsked(app, page, '发现新版本')
    await app.answer('下次再说')
    await isQuiet(app, page)

    await server.act('新版本')
    await server.act('通话欠费')
    await startAnew(app, page)
    await isAsked(app, page, '退出立即更新')
    await page.mouse.click(20, 830)
    await app.back()
    await app.pass(5)
    await isAsked(app, page, '退出立即更新')
    await ring(app, server)
    await app.isAt('pages/video/index/index')
    await expect(dialogs(page)).toHaveCount(0)
    await app.tap('拒绝')
    await app.answer('立即更新')
    await expect(page.getByText('模拟安装程序')).toBeVisible()
  })

  test('a forced update that is still loading holds people after a call, too, and is then installed', async ({
    app,
    page,
    server,
  }) => {
    await server.act('新版本')
    await server.act('新版本')
    const arrive = await app.holdBack(/pictures\/.*%E5%AE%89%E8%A3%85%E5%8C%85/)
    await startAnew(app, page)
    await app.answer('立即更新')
    await isAsked(app, page, '正在更新中')
    await ring(app, server)
    await talk(app, page, 0.5)
    await shows(app, '消费金额')
    await server.weather('refusing')
    await app.tap('完成')
    await isAsked(app, page, '正在更新中')
    await server.weather('fine')
    arrive()
    await expect(page.getByText('模拟安装程序')).toBeVisible()
  })

  test('an update that arrives while people are away is not installed over the call that brings them back', async ({
    app,
    page,
    server,
  }) => {
    await server.act('新版本')
    const arrive = await app.holdBack(/pictures\/.*%E5%AE%89%E8%A3%85%E5%8C%85/)
    await startAnew(app, page)
    await app.answer('立即更新')
    await isAsked(app, page, '正在更新中')
    await app.goAway()
    arrive()
    await expect(dialogs(page)).toHaveCount(0)
    await ring(app, server)
    await app.comeBack()
    await app.pass(10)
    await app.isAt('pages/video/index/index')
    await expect(dialogs(page)).toHaveCount(0)
    await app.tap('拒绝')
    await expect(page.getByText('模拟安装程序')).toBeVisible()
  })

  test('a forced update holds people until the server has withdrawn it', async ({ app, page, server }) => {
    const comeBackLater = async () => {
      await app.goAway()
      await app.comeBack()
      await app.isAnswered()
    }
    await server.act('新版本')
    await server.act('新版本')
    await startAnew(app, page)
    await isAsked(app, page, '退出立即更新')
    await server.weather('refusing')
    await comeBackLater()
    await isAsked(app, page, '退出立即更新')

    await server.weather('fine')
    await server.act('新版本')
    await comeBackLater()
    await isQuiet(app, page)
  })
})

test('signed out nothing is asked again and again, and a sign-in that leads back brings the tips', async ({
  app,
  page,
}) => {
  const tips = app.countRequests('popConfig/getPopInfo')
  await isQuiet(app, page)
  expect(tips).toEqual([])
  await app.open('pages/login/login', { type: 'back' })
  await app.finishSignIn()
  await isQuiet(app, page)
  expect(tips).toHaveLength(1)
})

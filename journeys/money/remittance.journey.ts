/*
 * Follows money sent to an inmate from the choice of a unit to the result page, through payments
 * that are cancelled, late, unanswered or cut off with the app. The steps build on each other: a
 * unit is chosen first, which picks a person, then confirmRemittance opens the simulated Alipay
 * and inSheet answers there. Time is moved by app.pass, in seconds. What the page claims is
 * compared with the server through sent, which leaves out the two oldest remittances, and through
 * orders, both with the newest first.
 */
import type { Page } from '@playwright/test'
import { expect, minute, test } from '../support'
import type { App } from '../support/app'
import type { Server } from '../support/server'
import { chooseRemitUnit, confirmRemittance } from './moneySteps'
import { inSheet, orders, payWithoutApp } from './paymentSteps'

test.use({ signedInAs: '孙玉珍' })

/**
 * The first belongs to the person the page picks by itself once the unit is chosen, the second to
 * the one the tests pick with choosePerson.
 */
const [elder, younger] = ['4401000701', '4401000702']

/** What has been paid since the first day, as "inmate yuan". */
const sent = async (server: Server) =>
  ((await server.look('remittances')) as { inmate: string; money: number; state: string }[])
    .slice(0, -2)
    .filter(({ state }) => state === 'paid')
    .map(({ inmate, money }) => `${inmate} ${money}`)

async function openRemittance(app: App) {
  await app.open('pages/remit-money/remit-money')
  await chooseRemitUnit(app)
}

async function choosePerson(app: App, name: string) {
  await app.tapRow('选择预存对象')
  await app.tapRow(name)
  await app.tap('确定')
}

/**
 * Success, failure and waiting share one page, so the heading has to tell them apart.
 */
async function hasResult(app: App, title: string) {
  await app.isAt('pages/remit-money/success')
  await expect(app.top.getByRole('heading', { name: title })).toBeVisible()
}

const alipay = (page: Page) => page.getByRole('dialog', { name: '模拟支付宝支付' })

test('from the portal to the record: within the limit, with the fee, and the new balance afterwards', async ({
  app,
  page,
  server,
}) => {
  await app.open('pages/index/jianyu')
  await app.tapRow('在线预存')
  await app.tap('同意并继续')
  // Agreeing only closes the agreement and leaves people on the portal, so the entry is tapped a
  // second time.
  await app.tapRow('在线预存')
  await app.tap('立即预存')
  await expect(app.top.getByRole('button', { name: '下一步' })).toBeDisabled()
  await chooseRemitUnit(app)
  await expect(app.top.getByText('预存额度：300.00')).toBeVisible()

  await app.tap('450元')
  await app.tap('下一步')
  await expect(page.getByText('超出汇款限额')).toBeVisible()
  await app.tap('手动输入')
  await app.fill({ 请输入金额: '500' })
  // The limit of 300 is kept in two ways: a preset amount above it is refused at the next step,
  // while a typed one cannot even be confirmed.
  await expect(app.top.getByRole('button', { name: '确定' })).toBeDisabled()
  await app.back()
  await expect(app.top.getByRole('button', { name: '300元', pressed: true })).toBeVisible()
  // A tap on the amount that is already pressed opens the field for typing again.
  await app.top.getByRole('button', { name: '300元', pressed: true }).click()
  await app.fill({ 请输入金额: '212.5' })
  await app.tap('确定')

  await confirmRemittance(app, page, '何大勇')
  // The fee of 1.28 comes on top of 212.50. It counts neither towards the limit, of which 300 -
  // 212.50 = 87.50 remains, nor in the remittance the server records.
  await expect(alipay(page)).toContainText('¥ 213.78')
  await inSheet(page, '支付宝', '支付')
  await hasResult(app, '已成功汇款')
  await app.tap('返回')
  await expect(app.top.getByText('912.50')).toBeVisible()
  await expect(app.top.getByText('预存额度：87.50')).toBeVisible()
  expect(await sent(server)).toEqual([`${elder} 212.5`])

  // Two remittances are there from the start, so the one just made is the third.
  await app.open('pages/aiphone/payfor_detail', { id: 'remittance-3' })
  await expect(app.top).toContainText(/已付款.*青山监狱.*212\.50元/s)
})

test('cancel in Alipay, choose another person, pay: the second one has it', async ({ app, page, server }) => {
  await openRemittance(app)
  await app.tap('手动输入')
  // A trailing point is accepted and read as 12, and Enter takes the place of the button.
  await app.fill({ 请输入金额: '12.' })
  await page.keyboard.press('Enter')
  await confirmRemittance(app, page, '何大勇')
  await inSheet(page, '支付宝', '取消支付')
  await app.pass(4)
  await hasResult(app, '汇款失败')
  await app.tap('返回')

  await choosePerson(app, '何小军')
  await confirmRemittance(app, page, '何小军')
  await inSheet(page, '支付宝', '支付')
  await hasResult(app, '已成功汇款')
  // The amount of 12 outlasts the cancelled payment. Another person needs an order of their own,
  // so the cancelled one stays behind unpaid.
  expect([await sent(server), await orders(server)]).toEqual([
    [`${younger} 12`],
    ['alipay paid', 'alipay unpaid'],
  ])
})

for (const [weather, told] of [
  ['lost', '连接超时'],
  ['denying', '系统维护中'],
] as const)
  test(`the chosen person outlasts a list after "${told}", and "确定" does not turn to another`, async ({
    app,
    page,
    server,
  }) => {
    await openRemittance(app)
    await app.tapRow('选择预存对象')
    await app.tapRow('何小军')
    await server.weatherOnce(weather, 'reqFamilyinfopayrecordSelectperson')
    await app.tap('确定')
    await expect(app.top.getByRole('button', { name: '下一步' })).toBeDisabled()
    await expect(app.top.getByText(told)).toBeVisible()
    // The list is opened and confirmed without a tap on a name. If the failed load had reset the
    // choice, the confirmation would name the person picked by default.
    await app.tapRow('选择预存对象')
    await app.tap('确定')
    await confirmRemittance(app, page, '何小军')
    await expect(alipay(page)).toBeVisible()
  })

test('the list of a unit that was left is not taken for that of the next', async ({ app, page }) => {
  // Set before the unit is chosen, so that the list of the first unit is the one held back.
  const release = await app.holdBack(/selectPerson/)
  await openRemittance(app)
  await page.clock.fastForward(4000)
  // The second tap does not choose what lay beneath the box.
  await page.getByRole('button', { name: '不再等待' }).dblclick()
  await chooseRemitUnit(app, '临江监狱')
  await expect(app.top.getByText('此单位无关联人员')).toBeVisible()
  // The first unit's list arrives when the second unit is already shown as empty. Taken by
  // mistake, it would bring a person and enable the button, which is why the check waits until the
  // answers are in.
  release()
  await app.isAnswered()
  await expect(app.top.getByRole('button', { name: '下一步' })).toBeDisabled()
  await app.tapRow('选择预存对象')
  await expect(app.top.getByText('无关联人员')).toBeVisible()
})

test('money that is late, or a silent server, is no failure and is not paid again', async ({
  app,
  page,
  server,
}) => {
  await openRemittance(app)
  await confirmRemittance(app, page, '何大勇')
  await inSheet(page, '支付宝', '支付，但稍后才到账')
  await app.pass(4)
  await hasResult(app, '汇款正在确认中')
  await app.tap('返回')
  await app.pass(4)
  await app.tap('100元')
  await confirmRemittance(app, page, '何大勇')
  await expect(page.getByText('上一笔订单还在支付中')).toBeVisible()
  // Until the money has arrived a new payment is refused. Once it has, the next try first reports
  // the earlier 50 yuan and opens no payment; only the try after that leads into Alipay.
  await app.pass(15)
  await confirmRemittance(app, page, '何大勇')
  await expect(page.getByText('上一笔给何大勇的50.00元已成功汇款')).toBeVisible()
  await app.answer('我知道了')

  await confirmRemittance(app, page, '何大勇')
  await expect(alipay(page)).toBeVisible()
  // The server falls silent only when the order exists and Alipay is open, so what is missing is
  // just the news of the payment.
  await server.weather('hanging')
  await inSheet(page, '支付宝', '支付')
  await app.pass(5 * minute)
  await hasResult(app, '汇款正在确认中')
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await server.weather('fine')
  await app.tap('查询结果')
  await hasResult(app, '已成功汇款')
  // Four confirmations led to two payments: 50 by default and then 100. A repeated one would add
  // an entry here.
  expect(await sent(server)).toEqual([`${elder} 100`, `${elder} 50`])
})

/**
 * Expects the remittance page to be open and leaves Alipay open and unanswered, so that the caller
 * decides how it ends.
 */
async function beginPayment(app: App, page: Page) {
  await chooseRemitUnit(app)
  await confirmRemittance(app, page, '何大勇')
  await expect(alipay(page)).toBeVisible()
}

/** After the phone has ended the app, people look for what has become of their remittance. */
async function startAnew(app: App, page: Page) {
  // Leaving for a blank page discards all that the app held in memory. After the fresh start it
  // can know of the payment only from what was stored or from the server.
  await page.goto('about:blank')
  await page.goto('/')
  await app.open('pages/remit-money/has-know')
  await app.tap('立即预存')
}

test('the phone ends the app while Alipay is open, and the family hears what became of it', async ({
  app,
  page,
  server,
}) => {
  await app.open('pages/remit-money/remit-money')
  await beginPayment(app, page)
  await payWithoutApp(page, server, 'alipay')
  await startAnew(app, page)
  await hasResult(app, '已成功汇款')
  await expect(app.top).toContainText(/何大勇.*50\.00元/s)
})

test('after that, money that is late is no failure, and what was not paid can be paid a minute later', async ({
  app,
  page,
  server,
}) => {
  await app.open('pages/remit-money/remit-money')
  await beginPayment(app, page)
  await payWithoutApp(page, server, 'alipay', true)
  await startAnew(app, page)
  await app.pass(5)
  await hasResult(app, '汇款正在确认中')
  // Together with the 5 seconds before, this makes 15, by which time the late money has arrived.
  await app.pass(10)
  await hasResult(app, '已成功汇款')

  await app.tap('返回')
  await beginPayment(app, page)
  await startAnew(app, page)
  await app.pass(5)
  await hasResult(app, '汇款正在确认中')
  // Nothing was paid this time. The page keeps saying that it is checking and calls it a failure
  // only after the further minute, since money might still come until then.
  await app.pass(60)
  await hasResult(app, '汇款失败')
  await app.tap('返回')
  await beginPayment(app, page)
  await inSheet(page, '支付宝', '支付')
  await hasResult(app, '已成功汇款')
  // Payment was begun three times, yet there are two orders: the last attempt paid the one that
  // had been left unpaid.
  expect([await sent(server), await orders(server)]).toEqual([
    [`${elder} 50`, `${elder} 50`],
    ['alipay paid', 'alipay paid'],
  ])
})

test('without Alipay people are told so, and the next try holds the same order', async ({
  app,
  page,
  server,
}) => {
  await openRemittance(app)
  await confirmRemittance(app, page, '何大勇')
  await inSheet(page, '支付宝', '手机未安装支付宝')
  await expect(page.getByText('您还未安装支付宝!')).toBeVisible()
  // Time passes to show that no result page follows, as there was no payment to wait for.
  await app.pass(5)
  await app.isAt('pages/remit-money/remit-money')
  await confirmRemittance(app, page, '何大勇')
  await expect(page.getByText('您还未安装支付宝!')).toBeVisible()
  expect(await orders(server)).toEqual(['alipay unpaid'])
})

test('an order that the service accepts and does not make is not called done', async ({ app, page }) => {
  await openRemittance(app)
  // The outer code and status report success and only the inner errCode tells of the failure.
  // Without a limit on the route, repeated requests get the same answer.
  await page.route(/familyinfoPayrecord\/createOrder/, (route) =>
    route.fulfill({
      json: { code: 200, status: 1, message: '操作成功', result: { backdata: { errCode: 'FAIL' } } },
    }),
  )
  await confirmRemittance(app, page, '何大勇')
  await expect(page.locator('.van-toast')).toHaveText('操作失败，请稍后重试')
})

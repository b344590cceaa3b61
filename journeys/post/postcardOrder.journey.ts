/*
 * Orders and pays for postcards, and checks against the server that one card makes one order and
 * one payment, whatever happens to the replies. arrive makes a card and ends at the checkout; from
 * there the tests pay, break off, change the card or meet new prices. Results are counted in two
 * ways: by the orders added since the test began, and by the money that is left of 15.00. Both are
 * needed, since a card could be ordered once and still be paid twice.
 */
import { sendCropped } from '../family/photoSteps'
import { inSheet, payWithoutApp } from '../money/paymentSteps'
import { expect, minute, test } from '../support'
import type { App } from '../support/app'
import type { Server } from '../support/server'
import { choosePayment, letterMoney, payButton, payInWeather } from './checkoutSteps'
import { inLetters } from './letterSteps'
import { beginCard, cardPages, cardPhoto, chooseCardTemplate } from './postcardSteps'

test.use({ signedInAs: '王秀兰' })

const checkout = 'pages/postcard/postcard_topay/postcard_topay'
const detail = 'pages/postcard/postcard_detail/postcard_detail'

/** Orders of the demo's past. */
let earlier = 0
// Counts the orders before each test, so that ordered can cut them off the end of the list: with 5
// earlier ones and 7 now, the first 2 are new. There must be at least one earlier order, because
// slice(0, -0) gives an empty list.
test.beforeEach(async ({ server }) => {
  earlier = (await server.look('postOrders')).length
})

interface Ordered {
  id: string
  orderStatus: number
  postcard: {
    emailContent: string
    emailAllContent: string
    front: string
    back: string
    postcardImg: string
  }
}
/** What has been ordered since, the newest first. */
const ordered = async (server: Server): Promise<Ordered[]> =>
  (await server.look('postOrders')).slice(0, -earlier)

/** From the front to the checkout. */
async function finishCard(app: App) {
  // Expects the front to be open with photo and template chosen, as "下一步" is refused otherwise.
  await app.tap('下一步')
  await app.isAt(cardPages.back)
  await app.tap('提交订单')
  await app.isAt(checkout)
}

/** With a card that costs 2.00 and 1.50 for its way, less a coupon of 3.00. */
async function arrive(app: App, template = '牵挂') {
  await beginCard(app)
  await app.tap('选择模板')
  await chooseCardTemplate(app, template)
  await sendCropped(app, '请添加一张图片')
  await expect(cardPhoto(app)).toBeVisible()
  await finishCard(app)
  // The amount appears on the button when the bill is there. A test that pays sooner would not
  // know the price it pays.
  await expect(payButton(app)).toContainText('￥')
  await app.isAnswered()
}

test('a card is ordered with both sides, also after a reload, and paid for what its bill says', async ({
  app,
  page,
  server,
}) => {
  await arrive(app)
  await page.reload()
  await expect(app.top.getByText('明信片背面')).toBeVisible()
  await expect(app.top.getByRole('button', { name: '平邮' })).toContainText('1.50元')
  await app.tapRow('挂号')
  // 2.00 for the card and 3.80 for this way, less the coupon of 3.00, make 2.80.
  await expect(payButton(app)).toHaveText('立即支付 ￥2.80')
  // Two quick clicks must still make one order and one payment: 15.00 less 2.80 leaves 12.20.
  await payButton(app).dblclick()
  await app.isAt(inLetters('order_suc'))
  await expect(app.top.getByText('支付成功')).toBeVisible()
  const [order, ...others] = await ordered(server)
  expect([others, await letterMoney(server)]).toEqual([[], 12.2])
  const { postcard } = order!
  expect(postcard.emailContent).toContain('每天都在想你')
  // Three different addresses show that no picture has been sent in the place of another.
  expect(new Set([postcard.front, postcard.back, postcard.postcardImg]).size).toBe(3)

  await app.tap('查看订单')
  await app.isAt(detail)
  for (const fact of ['已付款(制作中)', '邮寄费用￥4.50￥3.80', '优惠券-￥3.00', '实付款￥2.80'])
    await expect(app.top).toContainText(fact)
  await app.tap('返回')
  await app.isAt(inLetters('mail_order'))
  await app.tap('返回')
  await app.isAt(cardPages.notice)

  // The card is used up by its order, so its checkout can't be opened again and leads to the
  // notice.
  await page.goto(`/#/${checkout}`)
  await app.isAt(cardPages.notice)
})

// Pairs of a fault and the request it strikes: the upload, the order or the payment. The outcome
// is the same for all of them, one order and 15.00 less 0.50; a second payment would leave 14.00.
for (const [weather, request] of [
  ['replyLost', 'uploadFilePhoto'],
  ['replyLost', 'mailorder_save'],
  ['replyHanging', 'mailorder_save'],
  ['deniedLate', 'mailorder_save'],
  ['replyLost', 'payLetterOrder'],
  ['hanging', 'payLetterOrder'],
] as const)
  test(`one card is ordered and paid with the weather "${weather}" for ${request}`, async ({
    app,
    server,
  }) => {
    await arrive(app)
    await payInWeather(app, server, weather, request)
    expect([(await ordered(server)).length, await letterMoney(server)]).toEqual([1, 14.5])
  })

test('a card that is changed after an order without an answer leaves no order behind that nobody wants', async ({
  app,
  page,
  server,
}) => {
  await arrive(app)
  // The order reaches the server, but the phone never hears of it. The poll below makes sure of
  // that before the network fails altogether.
  await server.weatherOnce('replyHanging', 'mailorder_save')
  await payButton(app).click()
  await expect.poll(async () => (await ordered(server)).length).toBe(1)
  await server.weather('lost')
  await app.pass(3 * minute)
  // The button must come free again after the long wait, or people could neither retry nor go back
  // to change the card.
  await expect(payButton(app)).toBeEnabled()
  await server.weather('fine')

  await app.back()
  await app.top.getByLabel('祝福').fill('平安就好')
  await app.tap('提交订单')
  await app.isAt(checkout)
  await payButton(app).click()
  await app.isAt(inLetters('order_suc'))
  // After the payment the app asks about the first order, which it recognises by its greeting, and
  // cancels it when told to.
  await expect(page.getByRole('dialog')).toContainText('“每天都在想你')
  await app.answer('取消这一笔')
  await expect(page.getByRole('dialog')).toContainText('取消成功')
  const states = (await ordered(server)).map(({ postcard, orderStatus }) => [
    postcard.emailContent.slice(0, 4),
    orderStatus,
  ])
  // The newest comes first: the changed card with the status it has after its payment, then the
  // first card with the one it has after its cancelling.
  expect(states).toEqual([
    ['平安就好', 2],
    ['每天都在', 0],
  ])
})

test('a card whose payment ended the app is found paid where the next one is begun', async ({
  app,
  page,
  server,
}) => {
  await arrive(app)
  await choosePayment(app, '微信')
  await payButton(app).click()
  await expect(page.getByRole('dialog', { name: '模拟微信支付' })).toContainText('¥ 0.50')
  await payWithoutApp(page, server, 'wechat')
  // Starting the next card has to notice the payment made meanwhile, and show its success instead
  // of the notice. The front is empty afterwards, so the paid card can't be ordered again.
  await page.goto(`/#/${cardPages.notice}`)
  await app.isAt(inLetters('order_suc'))
  await app.open(cardPages.front)
  await expect(app.top.getByRole('button', { name: '请添加一张图片' })).toBeVisible()
})

test('another price, and a template that is gone, are told of before anything is ordered', async ({
  app,
  page,
  server,
}) => {
  await arrive(app, '家的灯光')
  await app.tapRow('挂号')
  // 3.80 for the way less 3.00 gives 0.80, so this template itself adds nothing. After the rise of
  // 1.00 it is 1.80, and people are told before they pay.
  await expect(payButton(app)).toHaveText('立即支付 ￥0.80')
  await server.act('明信片涨价')
  await payButton(app).click()
  await expect(page.getByRole('dialog', { name: '提示' })).toContainText('刚刚有变化（原需付款￥0.80）')
  await app.answer('我知道了')
  await expect(payButton(app)).toHaveText('立即支付 ￥1.80')

  await server.act('停售一种明信片')
  await payButton(app).click()
  await expect(app.top.getByText('您选的明信片模板已停售')).toBeVisible()
  expect(await ordered(server)).toEqual([])
  await app.tap('重新选择')
  await chooseCardTemplate(app, '牵挂')
  await finishCard(app)
  // The other template has risen by 1.00 as well: 3.00 and 1.50 for the plain way, less 3.00, make
  // 1.50.
  await expect(payButton(app)).toHaveText('立即支付 ￥1.50')
  await payButton(app).click()
  await app.isAt(inLetters('order_suc'))
  expect(await letterMoney(server)).toBe(13.5)
})

for (const weather of ['fine', 'replyLost'] as const)
  test(`a card that costs nothing is ordered once, without a payment app, with the weather "${weather}"`, async ({
    app,
    server,
  }) => {
    await arrive(app, '家的灯光')
    await expect(payButton(app)).toHaveText('立即支付 ￥0.00')
    // Nothing is to be paid, yet the order still goes through the payment request. The 15.00 stay
    // untouched, even when the reply is lost.
    await payInWeather(app, server, weather, 'payLetterOrder')
    await expect(app.top.getByText('支付成功')).toBeVisible()
    expect([(await ordered(server)).length, await letterMoney(server)]).toEqual([1, 15])
  })

test('a card that was not paid at once is paid from its detail, also without all that stands there, and followed', async ({
  app,
  page,
  server,
}) => {
  await arrive(app)
  await choosePayment(app, '微信')
  await payButton(app).click()
  await inSheet(page, '微信', '取消支付')
  await app.pass(4)
  await app.isAt(inLetters('mail_order'))
  // Without this answer the detail shows dashes for the coupon, but the amount to pay is known all
  // the same. The coupon's 3.00 appear after the address has been changed.
  await server.weatherOnce('hanging', 'discOrder')
  await app.top.getByRole('button', { name: '付款', exact: true }).first().click()
  await app.isAt(detail)
  await expect(app.top).toContainText('优惠券--需付款￥0.50')
  await app.tap('修改')
  await server.weatherOnce('lost', 'previewPostcard')
  await app.top.getByRole('listitem').filter({ hasText: '208信箱' }).getByText('李明').click()
  await app.tap('确认')
  await app.isAt(detail)
  await expect(app.top.getByText('208信箱')).toBeVisible()
  await expect(app.top).toContainText('优惠券-￥3.00')
  await app.tap('立即支付 ￥0.50')
  await page.getByRole('dialog', { name: '支付中心' }).getByRole('button', { name: '支付宝' }).click()
  await inSheet(page, '支付宝', '支付')
  await expect(app.top.getByText('已付款(制作中)')).toBeVisible()
  // Breaking off, changing the address and paying from the detail all concern the same order.
  expect(await ordered(server)).toHaveLength(1)

  // Lets enough time pass for the card to be sent; the page shows it after being pulled down.
  await app.pass(31 * minute)
  await app.pullDown()
  await app.tapRow('物流公司')
  await app.isAt(inLetters('logistics'))
  await expect(app.top.getByText('已收寄')).toBeVisible()
})

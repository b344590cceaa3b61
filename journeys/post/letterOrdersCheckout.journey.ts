/*
 * Journeys through the checkout of a letter in the mailbox app, driven in a browser against a
 * simulated server whose failures the tests choose. Most begin with `arrive`, which writes a
 * letter and waits at the checkout for its price; then an answer is lost, delayed or refused, or
 * another phone steps in. The result is read from the server as well as from the page: `ordered`
 * gives the orders made since the test began, and `letterMoney` what is left of the balance.
 * `orderRefused`, `orderUnanswered` and `payElsewhere` build on each other to leave an order the
 * app is unsure of. The rule behind them is one letter, one order, one payment.
 */
import type { Page } from '@playwright/test'
import { addCropped, photosThere } from '../family/photoSteps'
import { inSheet, payWithoutApp } from '../money/paymentSteps'
import { day, expect, minute, test } from '../support'
import type { App } from '../support/app'
import type { Server } from '../support/server'
import { detail, fillAddress, isTicked, nothingIsTicked } from './addressSteps'
import { choosePayment, letterMoney, payButton, payInWeather, pricedOrders } from './checkoutSteps'
import { beginLetter, chooseWay, goToCheckout, inLetters, sheet, writeLetter } from './letterSteps'
import { fillCart, openShop } from './shopSteps'

// The amounts below rest on this account: its letter balance starts at 15.00, so 11.8 means that
// 3.20 was taken once, and a second charge would show as 8.6.
test.use({ signedInAs: '王秀兰' })

/** Orders of the demo's past. */
let earlier = 0
// Counted anew for each test and before its first step, so that `ordered` can leave these orders
// out.
test.beforeEach(async ({ server }) => {
  earlier = (await pricedOrders(server)).length
})
/**
 * The newest order comes first, so the earlier ones are cut off at the end: with 5 before and 7
 * now, `slice(0, -5)` keeps the first 2. The count has to be above zero, as `slice(0, -0)` is an
 * empty list whatever was ordered.
 */
const ordered = async (server: Server) => (await pricedOrders(server)).slice(0, -earlier)

/** With a letter that costs 3.20 after the coupon. */
async function arrive(app: App, letter?: Parameters<typeof writeLetter>[1]) {
  await writeLetter(app, letter)
  await goToCheckout(app)
  // The button shows an amount once the bill is known. Tests change the server's weather right
  // after this, so the page must have loaded under the old weather first.
  await expect(payButton(app)).toContainText('￥')
  await app.isAnswered()
}

test('a letter is paid from the balance once, for what its bill says, and is then no draft any more', async ({
  app,
  page,
  server,
}) => {
  await arrive(app, { photos: 1, template: '家的方向' })
  await expect(payButton(app)).toHaveText('立即支付 ￥7.20')
  // Two quick clicks have to end in a single order. The check below would show a second one twice
  // over: as another entry in the list, and as a balance other than 15.00 - 7.20 = 7.80.
  await payButton(app).dblclick()
  await app.isAt(inLetters('order_suc'))
  await expect(app.top.getByText('支付成功')).toBeVisible()
  await expect(app.top.getByText('￥7.20')).toBeVisible()
  expect([await ordered(server), await letterMoney(server)]).toEqual([['letter 7.2 paid'], 7.8])

  // Going back must not lead into the checkout of a letter that is paid, and neither must its
  // address: with no draft left, that one ends at the instructions.
  await app.back()
  await app.isAt(inLetters('order_suc'))
  await page.goto('/#/pages/e_mailbox/topay')
  await app.isAt(inLetters('instructions'))
})

test('without WeChat the same order is paid in another way, and an unpaid one does not hold up the next letter', async ({
  app,
  page,
  server,
}) => {
  await arrive(app)
  await choosePayment(app, '微信')
  await payButton(app).click()
  await inSheet(page, '微信', '手机未安装微信')
  await app.pass(4)
  await app.isAt(inLetters('mail_order'))

  // Another text makes this a different letter, so the unpaid order is not simply taken up again.
  // It also keeps its coupon, which is why this letter has another price, 1.20.
  await arrive(app, { text: '第二封信。' })
  await choosePayment(app, '微信')
  await payButton(app).click()
  // This time the app says so itself, without opening the payment sheet, and people can change to
  // another way of paying on the same page.
  await expect(page.getByText('您还未安装微信!')).toBeVisible()
  await choosePayment(app, '支付宝')
  await payButton(app).click()
  await inSheet(page, '支付宝', '支付')
  await app.isAt(inLetters('order_suc'))
  expect(await ordered(server)).toEqual(['letter 1.2 paid', 'letter 3.2 unpaid'])
})

test('without an answer about a payment, the warning not to pay twice stays until it is read', async ({
  app,
  page,
  server,
}) => {
  await arrive(app)
  await choosePayment(app, '微信')
  await payButton(app).click()
  await expect(page.getByRole('dialog', { name: '模拟微信支付' })).toContainText('¥ 3.20')
  // Set only after the dialog has opened with its amount: the order had to get through, and just
  // the question about the payment is to stay without an answer.
  await server.weather('lost')
  await inSheet(page, '微信', '支付')
  await app.isAt(inLetters('mail_order'))
  await app.isAnswered()
  await expect(page.getByRole('dialog', { name: '提示' })).toContainText('不要重复支付')
  await app.answer('我知道了')
  await app.isAt(inLetters('mail_order'))
})

// Two ways back in, the checkout itself and the home page. Both have to lead to the page of
// success first, before the old letter can be ordered again or a new one begun.
for (const entry of ['pages/e_mailbox/topay', 'pages/home/home'] as const)
  test(`a payment that ended the app is found out before anything else is written or ordered: ${entry}`, async ({
    app,
    page,
    server,
  }) => {
    await arrive(app)
    await choosePayment(app, '微信')
    await payButton(app).click()
    await expect(page.getByRole('dialog', { name: '模拟微信支付' })).toContainText('¥ 3.20')
    await payWithoutApp(page, server, 'wechat')
    await page.goto(`/#/${entry}`)
    await app.isAt(inLetters('order_suc'))
    expect(await ordered(server)).toEqual(['letter 3.2 paid'])
    // An empty sheet proves that the paid letter was dropped as a draft, not merely that its
    // success was shown.
    await beginLetter(app)
    await chooseWay(app, '直接线上写信')
    await expect(sheet(app)).toHaveValue('')
  })

// `mailorder_save` makes the order and `payLetterOrder` pays for it, so the answer goes missing or
// comes late at either step. `as const` keeps the names as exact values instead of plain strings,
// and both go into the title, which must differ from test to test.
for (const [weather, request] of [
  ['replyLost', 'mailorder_save'],
  ['late', 'mailorder_save'],
  ['deniedLate', 'mailorder_save'],
  ['replyLost', 'payLetterOrder'],
  ['hanging', 'payLetterOrder'],
  ['late', 'payLetterOrder'],
] as const)
  test(`one letter is ordered and paid with the weather "${weather}" for ${request}`, async ({
    app,
    server,
  }) => {
    await arrive(app)
    await payInWeather(app, server, weather, request)
    expect([await ordered(server), await letterMoney(server)]).toEqual([['letter 3.2 paid'], 11.8])
  })

test('one letter is ordered when the list of orders is down for a moment and then the reply is lost', async ({
  app,
  page,
  server,
}) => {
  await arrive(app)
  // Fails the first request for the list and lets later ones through. The trouble with the saving
  // itself comes from the server's weather in the next step, so the two failures fall into one
  // payment.
  await page.route(/allOrder-page/, (route) => route.abort(), { times: 1 })
  await payInWeather(app, server, 'replyLost', 'mailorder_save')
  expect([await ordered(server), await letterMoney(server)]).toEqual([['letter 3.2 paid'], 11.8])
})

for (const weather of ['refusing', 'hanging'] as const)
  test(`a letter is paid for while the list of orders is down (${weather})`, async ({ app, server }) => {
    await arrive(app)
    // The list is a help in finding an order, not a condition for paying: whether it fails at once
    // or gives no answer, the payment has to go through.
    await server.weatherOnce(weather, 'mail_record_list2')
    await payButton(app).click()
    await app.pass(4)
    await app.isAt(inLetters('order_suc'))
    expect(await ordered(server)).toEqual(['letter 3.2 paid'])
  })

test('a letter whose order is still on its way when the app is started anew is not ordered again', async ({
  app,
  page,
  server,
}) => {
  await arrive(app)
  await server.weatherOnce('hangingLate', 'mailorder_save')
  // Waiting begins before the click, as a request sent in between would be missed. Awaiting it
  // before the reload makes sure that the order has left the app.
  const order = page.waitForRequest(/emailOrder-save/)
  await payButton(app).click()
  await order
  await page.reload()
  await expect(payButton(app)).toHaveText('立即支付 ￥3.20')
  await payButton(app).click()
  await app.pass(minute)
  await app.isAt(inLetters('order_suc'))
  // Time passes once more after the success, so that the first order, still on its way, could turn
  // up. If it had been made as well, the list would have two entries.
  await app.pass(minute)
  expect(await ordered(server)).toEqual(['letter 3.2 paid'])
})

/** By a `code` alone: the service makes the order all the same, a little later. */
async function orderRefused(app: App, server: Server, letter?: Parameters<typeof writeLetter>[1]) {
  await arrive(app, letter)
  await server.weatherOnce('deniedLate', 'mailorder_save')
  await payButton(app).click()
  // Attached is enough here, since a short message may be gone from sight by the time it is looked
  // for.
  await expect(app.top.page().getByText('系统繁忙')).toBeAttached()
  // The order turns up only after the refusal. Checking that it is there and unpaid gives the
  // tests that build on this a known start: the service has an order that the app was told had
  // failed.
  await app.pass(16)
  expect(await ordered(server)).toEqual(['letter 3.2 unpaid'])
}

test('people who write another letter after a refusal hear that the first was ordered, too, and get its coupon back', async ({
  app,
  page,
  server,
}) => {
  // The second character takes two UTF-16 units, and the dialog quotes the letter's first ten
  // characters. Counted as characters the quote ends in “不要”; counted in units it would end one
  // character sooner, at “不”.
  await orderRefused(app, server, { text: '李𬎆，家里都好，不要挂念。' })
  await arrive(app, { text: '第二封信。' })
  await payButton(app).click()
  await app.isAt(inLetters('order_suc'))
  await expect(page.getByRole('dialog')).toContainText('“李𬎆，家里都好，不要…”，￥3.20')
  await app.answer('取消这一笔')
  await expect(page.getByRole('dialog')).toContainText('取消成功')
  expect(await ordered(server)).toEqual(['letter 1.2 paid', 'letter 3.2 closed'])
  const coupons: { couponId: string; order?: string }[] = await server.look('coupons')
  // A coupon that is in use carries its order. Once the cancelled one is closed the field has to
  // be empty, so the coupon can be used again.
  expect(coupons.find(({ couponId }) => couponId === 'welcome-3')?.order).toBeUndefined()
})

/** The service has the order, and the app has given up waiting to hear of it. */
async function orderUnanswered(app: App, server: Server) {
  await arrive(app)
  await server.weatherOnce('replyHanging', 'mailorder_save')
  await payButton(app).click()
  // Asks the server until it has the order, because the page shows nothing of it. The weather may
  // turn only then: lost any sooner, the order itself might not arrive.
  await expect.poll(() => ordered(server)).toEqual(['letter 3.2 unpaid'])
  await server.weather('lost')
  await app.pass(3 * minute)
  // The button can be pressed again once the app has given up. Fine weather returns after that, so
  // whatever the test does next is answered.
  await expect(payButton(app)).toBeEnabled()
  await server.weather('fine')
}

// Two ways to the same state, an unpaid order of 3.20 at the service that the app has no
// confirmation of. Each function leaves the page at the checkout, with the pay button ready.
for (const [what, begin] of [
  ['was not answered', orderUnanswered],
  ['a code has refused', orderRefused],
] as const)
  test(`an order that ${what} is the one to pay, also when the coupon has been changed since`, async ({
    app,
    page,
    server,
  }) => {
    await begin(app, server)
    // Without the coupon the letter would cost 6.20, yet the order was made at 3.20. The app has
    // to name the amount of the existing order and put it back on the button, rather than order
    // again at the new price.
    await app.top.getByRole('button', { name: '不使用优惠券' }).click()
    await expect(payButton(app)).toHaveText('立即支付 ￥6.20')
    await payButton(app).click()
    await expect(page.getByRole('dialog')).toContainText('已经生成，需付款￥3.20')
    await app.answer('我知道了')
    await expect(payButton(app)).toHaveText('立即支付 ￥3.20')
    await payButton(app).click()
    await app.isAt(inLetters('order_suc'))
    expect(await ordered(server)).toEqual(['letter 3.2 paid'])
  })

/** On another phone, while the order is not answered here. */
async function payElsewhere(app: App, server: Server, begin = orderUnanswered) {
  await begin(app, server)
  // The newest order stands first, and `begin` has just made it, so this is the one that the other
  // phone pays for.
  const [{ id: orderId }] = await server.look('postOrders')
  await server.askElsewhere('family-1', 'tamsel-general/app/mobile/shopOrder/pay', { orderId, payMode: 7 })
}

test('an order that was not answered and has been paid for on another phone is not made again', async ({
  app,
  server,
}) => {
  await payElsewhere(app, server)
  await payButton(app).click()
  await app.isAt(inLetters('order_suc'))
  // The money left shows that pressing the button here found the payment and did not add another:
  // 15.00 - 3.20 = 11.80.
  expect([await ordered(server), await letterMoney(server)]).toEqual([['letter 3.2 paid'], 11.8])
})

/** Another phone signs in meanwhile, and this one is signed out before it hears of the payment. */
const unheard: Record<string, (app: App, page: Page, server: Server) => Promise<unknown>> = {
  // The names of these methods go into the titles of the tests below, so they are worded to fit
  // that sentence. This one holds the payment back until the app is signed out and then lets it
  // go: the server takes the money, but the answer finds nobody signed in.
  async 'from the balance'(app, page, server) {
    await arrive(app)
    const pay = await app.holdBack(/emailOrder.pay/)
    const isPaying = page.waitForRequest(/emailOrder.pay/)
    await payButton(app).click()
    await isPaying
    await app.tell('sandbox:elsewhere', {})
    await app.isAt('pages/index/home')
    pay()
    await expect.poll(() => ordered(server)).toEqual(['letter 3.2 paid'])
  },
  async 'by WeChat'(app, page) {
    await arrive(app)
    await choosePayment(app, '微信')
    await payButton(app).click()
    await expect(page.getByRole('dialog', { name: '模拟微信支付' })).toContainText('¥ 3.20')
    // The sign-out comes while the payment dialog is open, so the payment is completed after the
    // app has lost its session.
    await app.tell('sandbox:elsewhere', {})
    await inSheet(page, '微信', '支付')
  },
  async 'on the other phone, without an answer to the order here'(app, _, server) {
    await payElsewhere(app, server)
    await app.tell('sandbox:elsewhere', {})
  },
  async 'on the other phone, after a refusal here and a day before,'(app, _, server) {
    await payElsewhere(app, server, orderRefused)
    await app.tell('sandbox:elsewhere', {})
    // The day passes while signed out, so the app has to recognise the order as this letter's even
    // much later.
    await app.pass(day)
  },
}
for (const [how, pay] of Object.entries(unheard))
  test(`a letter that was paid ${how} as people were signed out is no draft any more when they are back, but the next like it is`, async ({
    app,
    page,
    server,
  }) => {
    await pay(app, page, server)
    await app.isAt('pages/index/home')
    await app.isAnswered()
    await app.signIn()
    await page.goto('/#/pages/home/home')
    await app.isAt(inLetters('order_suc'))
    expect(await ordered(server)).toEqual(['letter 3.2 paid'])
    await beginLetter(app)
    await chooseWay(app, '直接线上写信')
    await expect(sheet(app)).toHaveValue('')

    // The same text again, to the same address. The old paid order must not be matched with this
    // new draft, or opening the home page would lead to the page of success a second time.
    await writeLetter(app)
    await app.open('pages/home/home')
    await app.isAnswered()
    await app.isAt('pages/home/home')
  })

test('a handwritten letter stays a draft when a relative pays for hers on another phone', async ({
  app,
  page,
  server,
}) => {
  // Done step by step because `arrive` writes a text, and this letter consists of a photo.
  await beginLetter(app)
  await chooseWay(app, '上传手写信照片')
  await addCropped(app)
  await goToCheckout(app)
  await expect(payButton(app)).toContainText('￥')
  await app.isAnswered()
  await server.weatherOnce('denying', 'mailorder_save')
  // Keeps the request that was denied. Sent again below, it becomes the relative's order, while
  // the app here has made none.
  const sending = page.waitForRequest(/emailOrder-save/)
  await payButton(app).click()
  await expect(page.getByText('系统维护中')).toBeVisible()
  expect(await ordered(server)).toEqual([])

  await app.pass(5 * minute)
  // To the service hers looks the same, but for the picture.
  await page.request.fetch(await sending)
  const [{ id: orderId }] = await server.look('postOrders')
  await server.askElsewhere('family-1', 'tamsel-general/app/mobile/shopOrder/pay', { orderId, payMode: 7 })
  await app.open('pages/home/home')
  await app.isAnswered()
  // Staying at home means that the relative's payment was not taken for this draft. The one photo
  // still there confirms it.
  await app.isAt('pages/home/home')
  await beginLetter(app)
  await chooseWay(app, '上传手写信照片')
  await expect(photosThere(app)).toHaveCount(1)
})

test('the same letter to somebody else is not taken for one that was not answered and has been paid for since', async ({
  app,
  page,
  server,
}) => {
  await payElsewhere(app, server)
  await app.tapRow('邮寄地址')
  // Looked up within the row of its address, since the name alone need not tell the rows apart.
  await app.top.getByRole('listitem').filter({ hasText: '208信箱' }).getByText('李明').click()
  await app.tap('确认')
  await expect(app.top.getByText('208信箱')).toBeVisible()
  await payButton(app).click()
  // The earlier payment belongs to the other address. It has to be told of, but must not count for
  // this letter, which is then paid separately and gives two paid orders.
  await expect(page.getByRole('dialog')).toContainText('上一笔订单（￥3.20）已支付成功，本次尚未支付')
  await app.answer('我知道了')
  await expect(payButton(app)).toHaveText('立即支付 ￥1.20')
  await payButton(app).click()
  await app.isAt(inLetters('order_suc'))
  expect(await ordered(server)).toEqual(['letter 1.2 paid', 'letter 3.2 paid'])
})

test('a letter whose order was cancelled on another phone during its payment is still there, and is ordered again', async ({
  app,
  page,
  server,
}) => {
  await arrive(app)
  await choosePayment(app, '微信')
  await payButton(app).click()
  await expect(page.getByRole('dialog', { name: '模拟微信支付' })).toContainText('¥ 3.20')
  // Read while the payment dialog is open, when the order exists but is unpaid, so the other phone
  // can still cancel it.
  const [{ id }] = await server.look('postOrders')
  const wish = { id, orderType: 1, cancleReason: '暂时不需要了' }
  await server.askElsewhere('family-1', 'tamsel-general/app/cancelAllOrder/', wish)
  await inSheet(page, '微信', '取消支付')
  await app.pass(4)
  await expect(page.getByText('订单已取消，可以重新支付')).toBeAttached()
  await payButton(app).click()
  await app.isAt(inLetters('order_suc'))
  // The new order costs 3.20 like the first, so the coupon of the cancelled one has come back.
  expect(await ordered(server)).toEqual(['letter 3.2 paid', 'letter 3.2 closed'])
})

test('an order that was cancelled and deleted in the list does not hold up the same letter', async ({
  app,
  page,
  server,
}) => {
  await arrive(app)
  // The order is made and just its payment is denied, which leaves an unpaid order to cancel.
  await server.weatherOnce('denying', 'payLetterOrder')
  await payButton(app).click()
  await expect(page.getByText('系统维护中')).toBeVisible()
  await app.open(inLetters('mail_order'), { source: 'my' })
  // Cancelling comes before deleting, and each has its own confirmation. The first row is the
  // newest order, so both steps meet the same one.
  for (const [button, answer] of [
    ['取消订单', '确认取消'],
    ['删除订单', '确定'],
  ] as const) {
    await app.top.getByRole('listitem').first().getByRole('button', { name: button }).click()
    await app.answer(answer)
  }
  await expect(page.getByText('删除成功')).toBeVisible()
  await app.back()
  await app.isAt(inLetters('topay'))
  await app.isAnswered()
  await payButton(app).click()
  await app.isAt(inLetters('order_suc'))
  // Deleting takes the order out of the list in the app; the server still keeps it as closed,
  // beside the new one.
  expect(await ordered(server)).toEqual(['letter 3.2 paid', 'letter 3.2 closed'])
})

test('people who stop waiting hear of the payment, and find the steps of that letter closed', async ({
  app,
  page,
  server,
}) => {
  await arrive(app)
  await server.weatherOnce('replyHanging', 'payLetterOrder')
  // Holds back the news about the payment until people have left the checkout, so that it reaches
  // them on another page.
  const tellState = await app.holdBack(/queryStatus/)
  await payButton(app).click()
  await app.stopWaiting()
  await app.back()
  await app.isAt(inLetters('instructions'))
  tellState()
  await expect(page.getByRole('dialog')).toContainText('您的订单已支付成功')
  await page.goto('/#/pages/e_mailbox/topay')
  await app.isAt(inLetters('instructions'))
  expect([await ordered(server), await letterMoney(server)]).toEqual([['letter 3.2 paid'], 11.8])
})

test('what has not arrived is told of, and fetched with one tap once the line is back', async ({
  app,
  page,
  server,
}) => {
  await writeLetter(app)
  // The line fails after writing and before the checkout, so the page opens without price, address
  // or balance. `arrive` would not do here, as it waits for the price.
  await server.weather('refusing')
  await goToCheckout(app)
  await payButton(app).click()
  await expect(page.getByText('连接超时，请稍后重试')).toBeVisible()
  await server.weather('fine')
  // With nothing loaded, this press fetches what is missing and does not pay. The amount, address
  // and balance appear, and it takes another press to order.
  await payButton(app).click()
  await expect(payButton(app)).toHaveText('立即支付 ￥3.20')
  await expect(app.top.getByText('李明')).toBeVisible()
  await expect(app.top.getByText('信件账户余额 ￥15.00')).toBeVisible()
  await payButton(app).click()
  await app.isAt(inLetters('order_suc'))
  expect(await ordered(server)).toEqual(['letter 3.2 paid'])
})

test('a letter goes to the address as it is corrected on the way', async ({ app, server }) => {
  // A locator is looked up at each use, so it can be defined before the page with the addresses is
  // open.
  const card = app.top.getByRole('listitem').filter({ hasText: '208信箱' })
  await arrive(app)
  await app.tapRow('邮寄地址')
  await card.getByText('李明').click()
  await app.tap('确认')
  await expect(app.top.getByText('208信箱')).toBeVisible()
  await app.tapRow('邮寄地址')
  await card.getByRole('button', { name: '修改' }).click()
  await app.fill({ [detail]: '青山监狱209信箱' })
  await app.tap('保存')
  await app.answer('确定')
  await app.isAt(inLetters('address'))
  await app.isAnswered()
  await app.back()
  await app.isAt(inLetters('topay'))
  await expect(app.top.getByText('209信箱')).toBeVisible()
  await app.isAnswered()
  await payButton(app).click()
  await app.isAt(inLetters('order_suc'))
  // Compares what the service has stored with the order, since the page could show the new address
  // and still send the old one.
  expect((await server.look('postOrders'))[0].address.inDetAddress).toBe('青山监狱209信箱')
})

test('a letter goes to a whole long name and address, also when only the postcode beside it was corrected', async ({
  app,
  server,
}) => {
  const inName = '买买提·吐尔逊江·阿卜杜热合曼'
  // Four characters thirteen times and five more make 57. Saved from elsewhere, the long values
  // get in without the app's form; correcting the postcode there must then send them back uncut.
  const inDetAddress = `${'青山监狱'.repeat(13)}208信箱`
  const [{ id, owner, ...address }] = await server.look('addresses')
  await server.askElsewhere(owner, 'tamsel-general/tmEmailAddress/saveOrUpdate', {
    ...address,
    id,
    inName,
    inDetAddress,
  })
  await arrive(app)
  await app.tapRow('邮寄地址')
  const card = app.top.getByRole('listitem').filter({ hasText: inName })
  await card.getByRole('button', { name: '修改' }).click()
  await app.fill({ 请输入收件人单位邮编: '510441' })
  await app.tap('保存')
  await app.answer('确定')
  await card.getByText(inName).click()
  await app.tap('确认')
  await payButton(app).click()
  await app.isAt(inLetters('order_suc'))
  expect((await server.look('postOrders'))[0].address).toMatchObject({
    inName,
    inDetAddress,
    inZipCode: '510441',
  })
})

test('the address page ticks where the letter goes, then who was just added, and nobody once another was corrected', async ({
  app,
  page,
  server,
}) => {
  const changeElsewhere = (way: 'defaulted' | 'deleted', id: string) =>
    server.askElsewhere('family-1', `tamsel-general/tmEmailAddress/${way}/${id}`, {})
  await changeElsewhere('defaulted', 'address-2')
  await arrive(app)
  // The default changes after the letter has taken its address. The tick has to follow the letter,
  // so it stays with the address that was the default on arrival.
  await changeElsewhere('defaulted', 'address-1')
  await app.tapRow('邮寄地址')
  await isTicked(app, '208信箱')

  await app.top
    .getByRole('listitem')
    .filter({ hasText: '三监区' })
    .getByRole('button', { name: '修改' })
    .click()
  await app.fill({ [detail]: '青山监狱四监区' })
  await app.tap('保存')
  await app.answer('确定')
  await app.isAt(inLetters('address'))
  // Correcting another address drops the choice, and confirming without one asks for it instead of
  // falling back on some address.
  await nothingIsTicked(app)
  await app.tap('确认')
  await expect(page.getByText('请选择地址')).toBeVisible()

  await app.tap('＋添加收件地址')
  await fillAddress(app, page, '青山监狱五监区')
  await app.tap('保存')
  // The list is held back while people confirm. The address just added must already count as
  // chosen, without waiting for the list to show it.
  const showList = await app.holdBack(/tmEmailAddress.pageList/)
  await app.answer('确定')
  await app.isAt(inLetters('address'))
  await app.tap('确认')
  showList()
  await app.isAt(inLetters('topay'))
  await expect(app.top.getByText('五监区')).toBeVisible()

  const [{ id }] = await server.look('addresses')
  // The address the letter goes to is gone now, and the tick must not move on to another one.
  await changeElsewhere('deleted', id)
  await app.tapRow('邮寄地址')
  await nothingIsTicked(app)
})

test('a coupon that has gone into another order is told of, and the bill follows', async ({
  app,
  page,
  server,
}) => {
  await arrive(app)
  await expect(payButton(app)).toHaveText('立即支付 ￥3.20')
  const coupons: { id: string; couponId: string }[] = await server.look('coupons')
  // The order takes the id of this one coupon record, while `couponId` is the name by which it is
  // found.
  const couponRecId = coupons.find(({ couponId }) => couponId === 'welcome-3')?.id
  await server.askElsewhere('family-1', 'tamsel-general/app/addShopOrder', {
    orderSource: 1,
    addressId: 'address-1',
    payType: 7,
    tmShopCart: [{ goodsId: 'goods-5', amount: 1 }],
    couponRecId,
  })
  await payButton(app).click()
  await expect(page.getByText('该优惠券已不能使用')).toBeVisible()
  await expect(payButton(app)).toHaveText('立即支付 ￥1.20')
  // The press that met the used coupon ordered nothing: the goods from the other phone are the one
  // new entry, and the letter waits with its new bill of 1.20.
  expect(await ordered(server)).toEqual(['goods 9 unpaid'])
})

test('a coupon that people keep for later stays off, also while the page is still being loaded anew', async ({
  app,
  server,
}) => {
  await arrive(app)
  // Both requests are caught before the page reloads. The coupon is then switched off while they
  // are open, and their late answers must not switch it on again: the bill stays at 6.20.
  const held = await Promise.all([/myCouponList/, /pageListByGoods/].map((address) => app.holdBack(address)))
  await app.pullDown()
  await app.top.getByRole('button', { name: '不使用优惠券' }).click()
  await expect(payButton(app)).toHaveText('立即支付 ￥6.20')
  for (const release of held) release()
  await app.isAnswered()
  await payButton(app).click()
  await app.isAt(inLetters('order_suc'))
  expect(await ordered(server)).toEqual(['letter 6.2 paid'])
})

test('other prices, and a paper that is gone, are told of before anything is ordered', async ({
  app,
  page,
  server,
}) => {
  await arrive(app)
  // While the address is still being checked, which comes first.
  await server.weatherOnce('slow', 'mail_address_isExist')
  // Makes sure that payment has begun before the price rises from 3.20 to 4.20. The change
  // therefore falls between the press and the order, where the app has to notice it and ask again.
  const check = page.waitForRequest(/isExist/)
  await payButton(app).click()
  await check
  await server.act('信件涨价')
  await expect(page.getByRole('dialog')).toContainText('刚刚有变化（原需付款￥3.20）')
  await app.answer('我知道了')
  await expect(payButton(app)).toHaveText('立即支付 ￥4.20')
  expect(await ordered(server)).toEqual([])

  await server.act('停售一种信纸')
  await payButton(app).click()
  await expect(app.top.getByText('您选的信纸模板已停售')).toBeVisible()
  await app.tap('重新选择')
  await app.isAt(inLetters('write_model'))
  await expect(app.top.getByText('素白信纸')).toBeHidden()
  // The other paper brings the bill from 4.20 to 5.20, and the balance confirms that just this
  // last amount was paid: 15.00 - 5.20 = 9.80.
  await app.top.getByRole('button', { name: '横线信纸' }).click()
  await goToCheckout(app)
  await expect(payButton(app)).toHaveText('立即支付 ￥5.20')
  await payButton(app).click()
  await app.isAt(inLetters('order_suc'))
  expect([await ordered(server), await letterMoney(server)]).toEqual([['letter 5.2 paid'], 9.8])
})

test('a first letter is paid for with its gift, also when that was not heard of before the checkout', async ({
  app,
  server,
}) => {
  await server.act('首单礼金')
  await server.weatherOnce('lost', 'newUserActivity')
  await arrive(app, { photos: 1, template: '家的方向' })
  // The same letter costs 7.20 in the first test, so 5.00 has come off, although the first news of
  // the gift was lost.
  await expect(payButton(app)).toHaveText('立即支付 ￥2.20')
  await payButton(app).click()
  await app.isAt(inLetters('order_suc'))
  expect(await ordered(server)).toEqual(['letter 2.2 paid'])
})

test('goods alone are paid for with the gift for a first order, which is used once, and the draft stays', async ({
  app,
  server,
}) => {
  await server.act('首单礼金')
  await writeLetter(app)
  await fillCart(server, { 2: 2 })
  await openShop(app)
  await app.tap('去结算')
  await expect(payButton(app)).toHaveText('立即支付 ￥8.30')
  await payButton(app).click()
  await app.isAt(inLetters('order_suc'))
  // Paid from the same balance as letters: 15.00 - 8.30 = 6.70.
  expect([await ordered(server), await letterMoney(server)]).toEqual([['goods 8.3 paid'], 6.7])

  // The letter that was being written is still there.
  await app.open(inLetters('topay'))
  await app.isAnswered()
  await expect(payButton(app)).toHaveText('立即支付 ￥1.20')
  // The goods were the first order, so the gift is used up and the letter's bill no longer lists
  // it.
  await expect(app.top.getByText('首单礼金')).toBeHidden()
})

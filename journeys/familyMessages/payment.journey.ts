/*
 * Checks that a message is charged once, whatever happens between the tap on pay and the answer.
 * Journeys write a letter or hand in photos, then disturb the payment with server weather, a
 * reload, a closed app or an Alipay sheet that ends in different ways. Afterwards they compare the
 * charges on the server with the count taken before each test, and look at what people are told
 * when they begin another letter. Time is moved on by hand, because many results come from later
 * queries or from an order that lapses.
 */
import type { Page } from '@playwright/test'
import { purses } from '../money/moneySteps'
import { inSheet, payWithoutApp } from '../money/paymentSteps'
import { expect, minute, test } from '../support'
import type { App } from '../support/app'
import { fillOpening } from '../visits/callSteps'
import {
  addPhotos,
  chargesOfSent,
  choosePeople,
  messagePages,
  refuseMessages,
  writeMessage,
} from './messageSteps'

test.use({ signedInAs: '王秀兰' })

/**
 * Charges are listed newest first, so cutting this many from the end leaves those of the current
 * journey. With 2 earlier ones, three entries shrink to the first. It must not be 0, because
 * slice(0, -0) is empty, so the sample family needs at least one charge.
 */
let earlier = 0
test.beforeEach(async ({ server }) => {
  earlier = (await chargesOfSent(server)).length
})

for (const [title, weather] of [
  ['', undefined],
  [', also when the reply to it is lost', 'replyLost'],
] as const) {
  test(`a letter is sent and paid once, then checked and read${title}`, async ({ app, server }) => {
    await writeMessage(app)
    await app.tap('发送')
    await app.isAt(messagePages.payment)
    await expect(app.top.getByText('3.00')).toBeVisible()
    await app.isAnswered()
    if (weather) await server.weatherOnce(weather, 'send_essage')
    // Two quick taps must still produce a single charge, even in the run where the reply is lost.
    await app.top.getByRole('button', { name: '立即支付' }).dblclick()
    await app.isAt(messagePages.paid)
    expect((await chargesOfSent(server)).slice(0, -earlier)).toEqual(['3 paid'])
    // The balance for letters starts at 15 and the letter costs 3.
    expect((await purses(server, 'family-1')).letter).toBe(12)

    await app.tap('查看订单详情')
    await expect(app.top.getByText('支付成功')).toBeVisible()
    await server.decide('通过')
    await app.pass(6 * minute)
    await app.tap('详情')
    await expect(app.top.getByText('已浏览')).toBeVisible()

    await app.signInAs('王秀兰')
    await app.tap('发家书')
    await app.tap('立即发家书')
    // The text that was sent must not come back as a draft, not even after signing in anew.
    await expect(app.top.getByRole('textbox')).toHaveValue('')
  })
}

test('a letter that is paid later waits among the orders, where it is paid with its coupon', async ({
  app,
  page,
  server,
}) => {
  await writeMessage(app)
  await app.tap('发送')
  await app.tap('稍后支付')
  // The countdown may already have moved, so both 30:00 and any second of minute 29 are accepted.
  await expect(page.getByRole('dialog')).toContainText(/您的订单在(30分钟00|29分钟\d\d)秒内未支付将被取消/)
  await app.answer('确定')
  await app.isAt(messagePages.home)
  await app.top.getByRole('button', { name: '去支付' }).first().click()
  await expect(app.top.getByText('3.00')).toBeVisible()
  await app.tap('立即支付')
  await app.isAt(messagePages.paid)
  expect((await chargesOfSent(server)).slice(0, -earlier)).toEqual(['3 paid'])
})

/**
 * Separate from the sending, because an order can be paid again from the list without being
 * written anew.
 */
async function openAlipay(app: App) {
  await app.top.getByRole('radio', { name: '支付宝' }).click()
  await app.tap('立即支付')
}

/**
 * Ends with the tap on pay. The caller decides how the payment sheet goes on.
 */
async function sendByAlipay(app: App) {
  await writeMessage(app)
  await app.tap('发送')
  await openAlipay(app)
}

/** Whoever begins another letter. */
async function hearsNothing(app: App, page: Page) {
  await app.open(messagePages.letter)
  // What looks unpaid is asked about twice.
  await app.pass(12)
  // Zero dialogs means something only after the wait, since none could have appeared right at the
  // opening.
  await expect(page.getByRole('dialog')).toHaveCount(0)
}

test('a letter that was not paid in Alipay is told so, and can be paid there again', async ({
  app,
  page,
  server,
}) => {
  await sendByAlipay(app)
  await inSheet(page, '支付宝', '取消支付')
  await app.pass(12)
  // Asks that the message is in the page, not that it can still be seen after the time that has
  // passed.
  await expect(page.getByText('支付失败，请检查订单状态后尝试重新支付')).toBeAttached()
  await app.isAt(messagePages.home)

  await hearsNothing(app, page)
  await app.back()
  await app.isAt(messagePages.home)
  await app.top.getByRole('button', { name: '去支付' }).first().click()
  await openAlipay(app)
  await inSheet(page, '支付宝', '支付')
  await app.isAt(messagePages.paid)
  expect((await chargesOfSent(server)).slice(0, -earlier)).toEqual(['3 paid'])
})

// In the late case the balance payment goes through after all, so 15 - 3 = 12 remain and 20
// seconds suffice. In the lost case it never takes effect, the balance stays at 15, and Alipay may
// take over after 2 minutes and 20 seconds.
for (const [title, weather, seconds, left] of [
  ['has paid after all', 'late', 20, 12],
  ['will not pay any more', 'lost', 2 * minute + 20, 15],
] as const)
  test(`after a restart a letter is not paid by Alipay until it is sure that the balance ${title}`, async ({
    app,
    page,
    server,
  }) => {
    await writeMessage(app)
    await app.tap('发送')
    await app.isAnswered()
    await server.weatherOnce(weather, 'familyMessagePay')
    await app.tap('立即支付')
    // The reload must not overtake the payment request, so the journey first waits until the
    // server has used up the weather.
    await expect.poll(async () => (await server.look('weather')).next).toBe('')
    await page.reload()
    await openAlipay(app)
    await expect(page.getByRole('dialog')).toContainText('还不能确定是否已支付，请稍后查询，不要重复支付')
    await app.answer('我知道了')
    await app.pass(seconds)
    await openAlipay(app)
    // In the late case no sheet opens, because the same tap finds the letter paid.
    if (weather === 'lost') await inSheet(page, '支付宝', '支付')
    await app.isAt(messagePages.paid)
    expect((await purses(server, 'family-1')).letter).toBe(left)
  })

// Either the payment is completed without the app, or the page is left while the sheet is still
// open and nobody knows the outcome.
for (const [title, pay, told] of [
  ['has been paid', payWithoutApp, '“明儿，家里都好，勿念…”已支付成功，不用再发'],
  ['may have been paid', (page: Page) => page.goto('about:blank'), '还不能确定是否已付款'],
] as const)
  test(`whoever writes anew after the phone has ended the app hears that a letter ${title}`, async ({
    app,
    page,
    server,
  }) => {
    await sendByAlipay(app)
    // Leaving earlier could end the app before the payment has begun, and there would be nothing
    // to tell.
    await expect(page.getByRole('dialog', { name: '模拟支付宝支付' })).toBeVisible()
    await pay(page, server, 'alipay')
    await page.goto('/')
    await app.tap('发家书')
    await app.tap('立即发家书')
    await app.isAt(messagePages.letter)
    await expect(page.getByRole('dialog')).toContainText(told)
    // A letter known to be paid leaves nothing more to do. The rest concerns the uncertain one.
    if (pay === payWithoutApp) return

    await app.answer('查看订单')
    await app.isAt(messagePages.home)
    // After this minute the order can be paid from the list, and the warning does not come back.
    await app.pass(minute)
    await app.top.getByRole('button', { name: '去支付' }).first().click()
    await app.tap('立即支付')
    await app.isAt(messagePages.paid)
    expect((await chargesOfSent(server)).slice(0, -earlier)).toEqual(['3 paid'])
    await hearsNothing(app, page)
  })

test('people hear the end of a letter of which nobody could tell, also when they have sent another since', async ({
  app,
  page,
}) => {
  await sendByAlipay(app)
  await expect(page.getByRole('dialog', { name: '模拟支付宝支付' })).toBeVisible()
  await page.goto('about:blank')
  await app.open(messagePages.letter)
  await expect(page.getByRole('dialog')).toContainText('还不能确定是否已付款')
  // Closing the notice does not settle the first letter, which must still be reported after the
  // second one is paid.
  await app.answer('我知道了')
  await choosePeople(app)
  await app.top.getByRole('textbox').fill('明儿，生日快乐。')
  await app.tap('发送')
  await app.tap('立即支付')
  await app.isAt(messagePages.paid)
  // An unpaid order is kept for 30 minutes, so 31 are enough for it to be cancelled.
  await app.pass(31 * minute)
  await app.open(messagePages.letter)
  // The quoted text is cut after ten characters, which drops the full stop of the letter. The date
  // varies with the run and is matched by its shape.
  await expect(page.getByRole('dialog')).toContainText(
    /“明儿，家里都好，勿念…”（\d+月\d+日\d+:\d\d）没有付款，已经取消/,
  )
  await app.answer('我知道了')
  // The end is told once, and another opening stays silent.
  await hearsNothing(app, page)
})

test('a payment that is begun anew is told of anew, but no order that people have cancelled', async ({
  app,
  page,
}) => {
  await sendByAlipay(app)
  await inSheet(page, '支付宝', '取消支付')
  await app.pass(12)
  await app.isAt(messagePages.home)
  // The first attempt is settled as unpaid by now, so any later question must stem from this
  // second one.
  await app.top.getByRole('button', { name: '去支付' }).first().click()
  await openAlipay(app)
  await expect(page.getByRole('dialog', { name: '模拟支付宝支付' })).toBeVisible()
  await page.goto('about:blank')
  await app.open(messagePages.letter)
  await expect(page.getByRole('dialog')).toContainText('还不能确定是否已付款')
  await app.answer('查看订单')
  await app.top.getByRole('button', { name: '取消订单' }).first().click()
  await app.answer('确定')
  await expect(page.getByText('取消成功')).toBeAttached()
  // People cancelled the order themselves, so its end is no news to them.
  await hearsNothing(app, page)
})

test('whoever writes to another unit by now is led to the order itself', async ({ app, page }) => {
  await sendByAlipay(app)
  await expect(page.getByRole('dialog', { name: '模拟支付宝支付' })).toBeVisible()
  await page.goto('about:blank')
  await app.open('pages/familyMessage/remarks/aiphone/aiphone', { meetingType: '1' })
  await fillOpening(app, '北湖监狱')
  await app.tap('提交')
  await app.isAt(messagePages.home)
  // Makes the newly opened unit the default, while the unpaid letter still belongs to the former
  // one.
  await app.tap('切换')
  await app.tap('选这个')
  await expect(app.top.getByText('默认单位：北湖监狱')).toBeVisible()
  await app.open(messagePages.letter)
  await expect(page.getByRole('dialog')).toContainText('还不能确定是否已付款')
  await app.answer('查看订单')
  // With an unchanged unit the same answer leads to the list. Here it opens the single order.
  await app.isAt(messagePages.order)
  await expect(app.top.getByText('给李明发送的信件')).toBeVisible()
})

test('whoever has paid and does not wait for the result hears of it before writing anew', async ({
  app,
  page,
}) => {
  await sendByAlipay(app)
  await inSheet(page, '支付宝', '支付，但稍后才到账')
  // Stops waiting while the money is still on its way, so the result has not been shown yet.
  await app.stopWaiting()
  await app.back()
  await app.tap('发家书')
  await app.tap('立即发家书')
  await expect(page.getByRole('dialog')).toContainText('还不能确定是否已付款')
  await app.answer('我知道了')
  await app.pass(minute)
  // The news arrives on the open letter page without another tap.
  await expect(page.getByRole('dialog')).toContainText('已支付成功')
  await app.answer('我知道了')
  await app.back()
  await hearsNothing(app, page)
})

/** It then waits on the phone to be paid. */
async function handInPhoto(app: App, page: Page) {
  await app.open(messagePages.photos)
  await addPhotos(app, page, 1)
  await choosePeople(app)
  await app.tap('发送')
}

test('photos that arrive after people have gone back are told to be sent, and are not offered again', async ({
  app,
  page,
  server,
}) => {
  await handInPhoto(app, page)
  // Set before the tap, since it applies to the next matching request. The server takes the photos
  // but its reply hangs.
  await server.weatherOnce('replyHanging', 'send_essage')
  await app.tap('立即支付')
  // Going back is only of interest once the server has the photos, so the journey waits for the
  // additional charge.
  await expect.poll(async () => (await chargesOfSent(server)).length).toBe(earlier + 1)
  await app.back()
  await app.pass(12)
  await expect(page.getByRole('dialog')).toContainText('已经提交，还没有付款')
  await app.answer('我知道了')
  // The form is empty again, so the same photos cannot be sent a second time by mistake.
  await expect(app.top.getByText('上传照片（0/9）')).toBeVisible()
  await expect(app.top.getByRole('button', { name: /删除/ })).toHaveCount(0)
})

test('photos that a code has refused are sent, also when a relative has sent hers on another phone since', async ({
  app,
  page,
  server,
}) => {
  await handInPhoto(app, page)
  await app.isAnswered()
  await server.weatherOnce('denying', 'send_essage')
  // Begins listening before the tap, because the request could otherwise be missed. It is awaited
  // later, to send a copy of it as the relative's message.
  const sending = page.waitForRequest(/sendMessageOrVideo/)
  await app.tap('立即支付')
  await expect(page.getByText('系统维护中')).toBeVisible()
  await app.pass(5 * minute)
  // To the service hers looks the same, but for the picture.
  await page.request.fetch(await sending)
  await app.tap('立即支付')
  await app.isAt(messagePages.paid)
  // The newest comes first: the family's own photos are paid, and the relative's remain unpaid.
  // Taking hers for the refused ones would have left one entry.
  expect((await chargesOfSent(server)).slice(0, -earlier)).toEqual(['2 paid', '2 unpaid'])
})

test('without Alipay on the phone nobody reads that money may be on its way, and people hear of a letter that waits', async ({
  app,
  page,
}) => {
  await app.open(messagePages.home, { url: '4-1' })
  const toPayment = () => app.top.getByRole('button', { name: '去支付' }).first().click()
  await toPayment()
  await openAlipay(app)
  await inSheet(page, '支付宝', '手机未安装支付宝')
  // Gives the first attempt time to settle before the same order is paid again.
  await app.pass(12)
  await toPayment()
  await openAlipay(app)
  const missing = page.getByText('您还未安装支付宝!')
  await expect(missing).toBeVisible()
  // A check for hidden text would pass at once, so the answers have to be in first.
  await app.isAnswered()
  await expect(app.top.getByText('不要重复支付')).toBeHidden()

  await app.back()
  await app.isAt(messagePages.home)
  // The next letter is written from the app's home, so both pages are left first.
  await app.back()
  await sendByAlipay(app)
  await app.isAnswered()
  await expect(missing).toBeAttached()
  // The phone ends the app while people install it.
  await page.goto('about:blank')
  await app.open(messagePages.letter)
  await expect(page.getByRole('dialog')).toContainText('还没有查到付款')
})

test('a letter that arrives while people are about to pay it anew is sent once', async ({ app, server }) => {
  await writeMessage(app)
  await app.tap('发送')
  // The letter reaches the server while the app hears nothing, which is how people come to send it
  // again.
  await server.weatherOnce('replyHanging', 'send_essage')
  await app.tap('立即支付')
  await app.stopWaiting()
  await app.back()
  await app.tap('发送')
  await app.isAt(messagePages.payment)
  await app.pass(12)
  await app.answer('我知道了')
  // This tap leads to the order that already exists, and the one after the price pays it. Two
  // charges would show that the letter had been sent anew.
  await app.tap('立即支付')
  await expect(app.top.getByText('￥ 3.00')).toBeVisible()
  await app.tap('立即支付')
  await app.isAt(messagePages.paid)
  expect((await chargesOfSent(server)).slice(0, -earlier)).toEqual(['3 paid'])
})

test('a letter whose order has expired before anybody heard of it is still there, and goes with a new one', async ({
  app,
  page,
  server,
}) => {
  await writeMessage(app)
  await app.tap('发送')
  await server.weatherOnce('replyHanging', 'send_essage')
  await app.tap('立即支付')
  // The reload waits until the server has the letter. Otherwise it might cut the request off, and
  // no order would expire.
  await expect.poll(async () => (await chargesOfSent(server)).length).toBe(earlier + 1)
  await page.reload()
  await app.pass(31 * minute)

  await app.open(messagePages.letter)
  // The text survives both the reload and the lapse of its order.
  await expect(app.top.getByRole('textbox')).toHaveValue('明儿，家里都好，勿念。')
  await app.tap('发送')
  await app.tap('立即支付')
  await app.isAt(messagePages.paid)
  // The new order stands first, and the expired one stays closed and uncharged.
  expect((await chargesOfSent(server)).slice(0, -earlier)).toEqual(['3 paid', '3 closed'])
})

test('a letter is sent and paid while the list of messages is refused, also after a try that got lost', async ({
  app,
  page,
  server,
}) => {
  await writeMessage(app)
  await app.tap('发送')
  await app.isAnswered()
  // From here on the list gives no hint whether a lost letter has arrived, so the app must manage
  // without it. Earlier requests are answered first and stay untouched.
  await refuseMessages(page)
  await server.weatherOnce('lost', 'send_essage')
  await app.tap('立即支付')
  await expect(page.getByText('刚才的提交还在处理')).toBeAttached()
  // The lost try counts as pending at first, and after 21 seconds paying is possible again.
  await app.pass(21)
  await app.tap('立即支付')
  await app.isAt(messagePages.paid)
  expect((await chargesOfSent(server)).slice(0, -earlier)).toEqual(['3 paid'])
})

/** As if the phone had lost a part of it. */
const damageOnePhoto = () =>
  new Promise<void>((done) => {
    // Runs inside the browser, so it may use nothing from the surrounding file.
    const opening = indexedDB.open('kept-files')
    opening.onsuccess = () => {
      const photos = opening.result.transaction('files', 'readwrite').objectStore('files').openCursor()
      photos.onsuccess = () => {
        // The cursor stands on the first stored file, which is overwritten with a single
        // character. The promise resolves after the write has succeeded, and an empty store would
        // leave it pending.
        photos.result!.update(new Blob(['?'])).onsuccess = () => done()
      }
    }
  })

test('a damaged photo keeps no others back, and each of them is paid', async ({ app, page, server }) => {
  await app.open(messagePages.photos)
  await addPhotos(app, page, 3)
  // All three must be in place before one is damaged.
  await expect(app.top.getByText('上传照片（3/9）')).toBeVisible()
  await page.evaluate(damageOnePhoto)
  await page.reload()
  await expect(page.getByRole('dialog')).toContainText('有1张照片无法读取')
  await app.answer('我知道了')
  await choosePeople(app)
  await app.tap('发送')
  await app.tap('立即支付')
  await app.isAt(messagePages.paid)
  const [sent] = await server.look('familyMessages')
  // One of the three could not be read, so two remain.
  expect(sent.photos).toHaveLength(2)
})

/*
 * Buys plans for letters and videos the way a family does, and checks that no mishap makes them
 * pay twice or leaves them without the plan they paid for. Tests set up trouble on the server
 * first (`weatherOnce` for a named request, `buyElsewhere` for a purchase by another phone), then
 * act through `app`. The order matters, as the weather has to be there before the tap whose
 * request it should meet. At the end the page is held against the server: `validity` finds the day
 * shown for a plan, and `bought` the amounts paid, where a double payment would appear as one
 * entry too many.
 */
import type { Page } from '@playwright/test'
import { inSheet } from '../money/paymentSteps'
import { expect, test } from '../support'
import type { App } from '../support/app'
import type { Server } from '../support/server'
import { choosePeople, messagePages, pickSampleVideo } from './messageSteps'

test.use({ signedInAs: '张美华' })

/** What has been bought since the first day and is paid, the newest first. */
async function bought(server: Server) {
  const orders: { kind: string; amount: number; state: string }[] = await server.look('orders')
  // The oldest plan order is the one from the first day. It is cut off before the paid ones are
  // picked, so that it goes whatever its state: with a paid 12, an unpaid 12 and the old one, the
  // result is [12]. Cut afterwards, an unpaid old order would cost the list a purchase of the
  // test. In a world without an old order this would drop the test's own first one.
  const plans = orders.filter(({ kind }) => kind === 'messagePlan').slice(0, -1)
  return plans.filter(({ state }) => state === 'paid').map(({ amount }) => amount)
}

/**
 * Goes to the server directly for the same family, so the open page learns nothing of it and still
 * shows the old state. Each call adds a paid 12 to what `bought` gives.
 */
const buyElsewhere = (server: Server) =>
  server.askElsewhere('family-5', 'tamsel-general/app/familyMessageOpen/openFamilyMessage', {
    payMode: 4,
    chargeId: 'letters-1',
  })

/**
 * The same words stand on two buttons: the first tap opens the question, the second confirms it in
 * the dialog. It returns when the dialog has gone, which says nothing about the payment, so
 * callers wait for their own result.
 */
async function payFromBalance(app: App) {
  await app.tap('立即支付')
  await app.answer('立即支付')
  // While it fades, its button is there beside the page's own.
  await expect(app.top.getByRole('dialog', { name: '支付确认' })).toBeHidden()
}

/** "未开通", or the day on which it ends. */
const validity = (app: App, word: string) => app.top.getByText(`${word}服务有效期至：`).locator('..')

test('from the card on home to a plan from the balance, and a letter goes at once', async ({
  app,
  page,
  server,
}) => {
  await app.tap('发家书')
  await app.answer('前往开通')
  await app.isAt(messagePages.home)
  await expect(validity(app, '家书')).toContainText('未开通')
  await app.tapRow('3个月')
  await app.tap('立即支付')
  // The `s` flag lets the dots run across line breaks, since a pattern is matched against the text
  // of the dialog as it is laid out.
  await expect(page.getByRole('dialog', { name: '支付确认' })).toContainText(/信件服务.*3个月.*￥30/s)
  await app.answer('立即支付')
  await expect(page.getByText('支付成功')).toBeVisible()
  await expect(validity(app, '家书')).toContainText(/\d{4}-\d\d-\d\d/)

  await app.top.getByRole('button', { name: '首页' }).click()
  // The same tap that brought up the offer to buy at the start now leads to the notice without a
  // question, because the plan is open.
  await app.tap('发家书')
  await app.tap('立即发家书')
  await choosePeople(app)
  await app.fill({ 请输入家书内容: '伟伟，家里都好，勿念。' })
  await app.tap('发送')
  await app.isAt(messagePages.home)
  const [letter] = await server.look('familyMessages')
  // The letter itself costs 0 and the 30 for the plan is the one amount paid, so nothing was
  // charged a second time for sending.
  expect([letter.content, letter.price, await bought(server)]).toEqual(['伟伟，家里都好，勿念。', 0, [30]])
})

test('the notice before a video leads to a new plan before anybody records one in vain', async ({
  app,
  page,
}) => {
  // Used before and after the renewal. Both times the notice opens, but the first time a question
  // about the ended plan lies on it, and the second time the way to the recorder is free.
  const begin = async () => {
    await app.tap('发微视频')
    await app.isAt(messagePages.notice)
  }
  await app.open(messagePages.home)
  await begin()
  await app.answer('前往续费')
  await app.isAt(messagePages.home)
  await payFromBalance(app)
  await expect(page.getByText('支付成功')).toBeVisible()
  await app.top.getByRole('button', { name: '首页' }).click()
  await begin()
  await app.tap('立即发视频')
  await app.isAt('pages/familyMessage/remarks/record')
})

/**
 * Gives back a check instead of making it now, so that the test can run it after the server has
 * refused. `pickVideo` has the same shape, which lets one loop drive both.
 */
async function writeLetter(app: App) {
  const text = '伟伟，家里都好，勿念。'
  await choosePeople(app)
  await app.fill({ 请输入家书内容: text })
  return () => expect(app.top.getByRole('textbox')).toHaveValue(text)
}
async function pickVideo(app: App, page: Page) {
  // Two steps in one line: the inner call picks the video and resolves to a function, and calling
  // that one uses the video.
  await (await pickSampleVideo(app, page))()
  await choosePeople(app)
  return () => expect(app.top.getByRole('button', { name: '播放视频' })).toContainText('00 : 08')
}

// Letters start on the plan page and videos on their own form, so `button` is what brings up the
// news in each case. The word also builds the names of the later button and of the refusal.
for (const [word, start, button, write] of [
  ['家书', messagePages.home, '发家书', writeLetter],
  ['视频', 'pages/familyMessage/remarks/remarks-video', '发送', pickVideo],
] as const)
  test(`people whose plan has ended may still try to send ${word}, and keep what the server refuses`, async ({
    app,
    page,
  }) => {
    // Beside the one for videos, which has really ended.
    await app.editReplies<{ data: object[] }>('getOpenStatus', ({ data }) =>
      data.push({ chargeMode: 1, status: '0', quitTime: '2026-01-01 00:00' }),
    )
    await app.open(start)
    await app.isAnswered()
    await app.tap(button)
    const news = page.getByRole('dialog').filter({ hasText: '服务已过期' })
    await news.getByRole('button', { name: '暂不续费' }).click()
    await expect(news).toBeHidden()
    // Declining to renew must not leave the button looking disabled, since people may go on and
    // the server has the last word.
    await expect(app.top.getByRole('button', { name: `立即发${word}` })).not.toHaveClass(/opacity/)
    await app.tap(`立即发${word}`)
    const isKept = await write(app, page)
    await app.tap('发送')
    await expect(page.getByText(`请先开通${word}服务`)).toBeVisible()
    await isKept()
  })

test('whoever reads in the notice that a plan is missing writes once another phone has bought one', async ({
  app,
  page,
  server,
}) => {
  await app.open(messagePages.notice, { info: '1' })
  const question = page.getByRole('dialog').filter({ hasText: '您暂未开通Sorvenda(Lumakett)发家书服务' })
  await question.getByRole('button', { name: '取消' }).click()
  await expect(question).toBeHidden()
  await app.isAt(messagePages.notice)
  await buyElsewhere(server)
  // The page knows from its opening that there is no plan. With the new question to the server
  // lost, it may not repeat that old no: it tells of the timeout, and the next tap asks again and
  // gets through.
  await server.weatherOnce('lost', 'queryOpenSyou')
  await app.tap('立即发家书')
  await expect(page.getByText('连接超时，请稍后重试')).toBeVisible()
  await expect(question).toBeHidden()
  await app.tap('立即发家书')
  await app.isAt(messagePages.letter)

  // What was known before is good for a yes.
  await server.weatherOnce('lost', 'queryOpenSyou')
  await app.open(messagePages.notice, { info: '1' })
  await app.tap('立即发家书')
  await app.isAt(messagePages.letter)
})

test('people hear that their plan has ended although a request was lost while they read, and wait for none in vain', async ({
  app,
  page,
  server,
}) => {
  const news = page.getByRole('dialog').filter({ hasText: '微视频服务已过期' })
  // Opens the notice while the request for the plan is lost. A failed request proves nothing about
  // the plan, so no news of an ended one may show yet.
  const read = async () => {
    await server.weatherOnce('lost', 'queryOpenSyou')
    await app.open(messagePages.notice, { info: '2' })
    await app.isAnswered()
    await expect(news).toBeHidden()
  }
  await read()
  // The tap asks the server again, and now people hear of the end. Once they have declined to
  // renew, the second tap goes on to the recorder.
  await app.tap('立即发视频')
  await news.getByRole('button', { name: '暂不续费' }).click()
  await expect(news).toBeHidden()
  await app.tap('立即发视频')
  await app.isAt('pages/familyMessage/remarks/record')

  await read()
  // This time the repeated request gets no answer at all. After 12 seconds people are let through
  // to the recorder rather than kept waiting.
  await server.weatherOnce('hanging', 'queryOpenSyou')
  await app.tap('立即发视频')
  await app.pass(12)
  await app.isAt('pages/familyMessage/remarks/record')
})

test('a purchase whose answer is lost is found, and made once', async ({ app, server }) => {
  // `3-0` opens the plans for letters, `3-1` further down those for videos. Without a tap on a row
  // the month for 12 is bought.
  await app.open(messagePages.home, { url: '3-0' })
  await server.weatherOnce('replyLost', 'open_family_message')
  await app.tap('立即支付')
  await app.answer('立即支付')
  await expect(validity(app, '家书')).toContainText(/\d{4}-/)
  expect(await bought(server)).toEqual([12])
})

test('a plan that only a code refused is paid by nothing else meanwhile, and is not taken for another month of it', async ({
  app,
  page,
  server,
}) => {
  await app.open(messagePages.home, { url: '3-0' })
  // The page is told no, yet the purchase takes effect some time later. Until that is settled, a
  // second payment by whatever method could buy the plan twice.
  await server.weatherOnce('deniedLate', 'open_family_message')
  await payFromBalance(app)
  await expect(page.getByText('系统繁忙')).toBeAttached()
  // A reload clears the memory of the page, so the knowledge of the open payment has to come from
  // somewhere that outlasts it.
  await page.reload()
  for (const method of ['支付宝', '余额（推荐）']) {
    await app.top.getByText(method).click()
    await app.tap('立即支付')
    await expect(page.getByText('刚才的付款还在处理')).toBeVisible()
    await app.pass(4)
  }
  // With the two waits of 4 seconds, 23 have passed and the late purchase has arrived. The tap
  // therefore finds a changed date and reports it instead of asking for money.
  await app.pass(15)
  await app.tap('立即支付')
  await expect(page.getByText('家书服务的有效期刚刚有变化')).toBeVisible()
  await app.answer('我知道了')
  await payFromBalance(app)
  await expect(page.getByText('这次的支付还没有提交')).toBeVisible()
  await app.answer('我知道了')
  expect(await bought(server)).toEqual([12])
  // Now that people have been told twice, another month is really wanted. The result is polled
  // because `payFromBalance` returns before the payment is known.
  await payFromBalance(app)
  await expect.poll(() => bought(server)).toEqual([12, 12])
})

test('a plan is open for people who have left before its payment was known', async ({
  app,
  page,
  server,
}) => {
  await app.tap('发家书')
  await app.answer('前往开通')
  await server.weatherOnce('late', 'open_family_message')
  await app.tap('立即支付')
  await app.answer('立即支付')
  // People give up waiting and go home while the payment is still open. Its success has to reach
  // them there, away from the page that began it.
  await app.stopWaiting()
  await app.back()
  await app.isAt('pages/index/home')
  await app.pass(25)
  await expect(page.getByText('支付成功，家书服务已开通1个月')).toBeVisible()
  await app.answer('我知道了')
  await app.tap('发家书')
  await app.isAt(messagePages.notice)
})

test('a plan is open for people who are home before their money has arrived', async ({ app, page }) => {
  await app.tap('发家书')
  await app.answer('前往开通')
  await app.top.getByText('支付宝').click()
  await app.tap('立即支付')
  await inSheet(page, '支付宝', '支付，但稍后才到账')
  await expect(app.top.getByText('还没有查到￥12.00的付款结果')).toBeVisible()
  await app.back()
  await app.isAt('pages/index/home')
  // No message is awaited here, unlike after the late payment from the balance. What counts is
  // that the tap on home leads to the notice and no longer to the offer to buy.
  await app.pass(60)
  await app.tap('发家书')
  await app.isAt(messagePages.notice)
})

test('people who have closed Alipay buy another plan, or the same one, which is paid once', async ({
  app,
  page,
  server,
}) => {
  await app.open(messagePages.home, { url: '3-0' })
  await app.top.getByText('支付宝').click()
  async function openAlipay(plan: string, button: string) {
    await app.tapRow(plan)
    await app.tap('立即支付')
    await inSheet(page, '支付宝', button)
  }
  await openAlipay('1个月', '取消支付')
  await app.pass(4)
  await expect(page.getByText('支付失败')).toBeAttached()
  // Cancelling the same plan a second time must take up its first order again instead of placing
  // another one.
  await openAlipay('1个月', '取消支付')
  await app.pass(4)
  await openAlipay('3个月', '支付')
  await expect(validity(app, '家书')).toContainText(/\d{4}-/)
  expect(await bought(server)).toEqual([30])
  const orders: { kind: string; amount: number }[] = await server.look('orders')
  // Counts orders in whatever state, where `bought` sees paid ones. After two cancelled attempts
  // there must still be a single order for 12, beside the 30 that was paid.
  expect(orders.filter(({ kind, amount }) => kind === 'messagePlan' && amount === 12)).toHaveLength(1)
})

test('no answer to the order of a plan is no payment without a result', async ({ app, page, server }) => {
  await app.open(messagePages.home, { url: '3-0' })
  await app.top.getByText('支付宝').click()
  // With Alipay this request places the order, and the money moves later in the sheet. A lost
  // answer therefore leaves no payment to look for, and the next tap may simply go on to the
  // sheet.
  await server.weatherOnce('replyLost', 'open_family_message')
  await app.tap('立即支付')
  await expect(page.getByText('连接超时，请稍后重试')).toBeVisible()
  await app.tap('立即支付')
  await inSheet(page, '支付宝', '支付')
  await expect(validity(app, '家书')).toContainText(/\d{4}-/)
  expect(await bought(server)).toEqual([12])
})

test('a plan whose order the service has closed is ordered anew', async ({ app, page, server }) => {
  await app.open(messagePages.home, { url: '3-0' })
  await app.top.getByText('支付宝').click()
  await app.tap('立即支付')
  await inSheet(page, '支付宝', '取消支付')
  await app.pass(4)
  // The order is closed between the two attempts. Taking it up again, as after a plain
  // cancellation, would lead to an order that can no longer be paid.
  await server.decide('现在', '家书套餐逾期未支付')
  await app.tap('立即支付')
  await inSheet(page, '支付宝', '支付')
  await expect(validity(app, '家书')).toContainText(/\d{4}-/)
  expect(await bought(server)).toEqual([12])
})

test('a plan is open once its payment is found after a restart', async ({ app, page, server }) => {
  await app.open(messagePages.home, { url: '3-0' })
  await server.weatherOnce('late', 'open_family_message')
  await app.tap('立即支付')
  await app.answer('立即支付')
  await app.isAnswered()
  await page.reload()
  // Right after the restart the plan is still shown as not open, so the date further down can come
  // from nothing but the payment found later.
  await expect(validity(app, '家书')).toContainText('未开通')
  await app.pass(150)
  await expect(page.getByText('支付成功，家书服务已开通1个月')).toBeVisible()
  await expect(validity(app, '家书')).toContainText(/\d{4}-/)
})

test('money from WeChat that is late is no failure, and nothing else is paid meanwhile', async ({
  app,
  page,
  server,
}) => {
  await app.open(messagePages.home, { url: '3-1' })
  await app.top.getByText('微信').click()
  await app.tap('立即支付')
  // The wait is set up before the sheet is used, because a request that has already gone out would
  // not be caught.
  const paid = page.waitForRequest(/panel\/paid/)
  await inSheet(page, '微信', '支付，但稍后才到账')
  // The mini program knows the family by its address alone.
  expect((await paid).postDataJSON().order).toMatch(
    /totalAmount=30&type=qqdh&authorization=family-5&merOrderId=order-/,
  )
  await app.pass(4)
  const awaited = app.top.getByText('还没有查到￥30.00的付款结果')
  await expect(awaited).toBeVisible()
  await app.top.getByText('余额').click()
  await app.tap('立即支付')
  // A count of 0 is met at once, also when a dialog is just about to open. This step comes first
  // to give a wrong one time to appear.
  await app.isAnswered()
  await expect(page.getByRole('dialog', { name: '支付确认' })).toHaveCount(0)
  await app.pass(15)
  await app.tap('查询结果')
  await expect(page.getByText('支付成功')).toBeVisible()
  await expect(awaited).toBeHidden()
  await expect(validity(app, '视频')).toContainText(/\d{4}-/)
  expect(await bought(server)).toEqual([30])
})

test('what another phone of the family has bought is seen before it is paid again', async ({
  app,
  page,
  server,
}) => {
  await app.open(messagePages.home, { url: '3-0' })
  // Makes sure that the page has loaded before the other phone buys, so that it really holds an
  // outdated state.
  await expect(app.top.getByText('余额（推荐）')).toBeVisible()
  const news = page.getByText(/家书服务的有效期刚刚有变化，现在到\d{4}-/)
  await buyElsewhere(server)
  await app.tap('立即支付')
  await expect(news).toBeVisible()
  await app.answer('我知道了')
  await app.tap('立即支付')
  await expect(page.getByRole('dialog', { name: '支付确认' })).toBeVisible()
  // The second purchase happens while the dialog is open. The date therefore has to be compared
  // again on confirming, and not just before the dialog. Both amounts of 12 at the end come from
  // the other phone, none from this one.
  await buyElsewhere(server)
  await app.answer('立即支付')
  await expect(news).toBeVisible()
  expect(await bought(server)).toEqual([12, 12])
})

for (const [way, hanging] of [
  ['发家书', 'queryOpenSyou'],
  ['家书', 'queryOpenSyou'],
  ['我的服务', 'query_page'],
] as const)
  test(`"${way}" leads to the plan that another phone has bought, also while ${hanging} hangs`, async ({
    app,
    page,
    server,
  }) => {
    await app.open(messagePages.home)
    await expect(app.top.getByText('开通可享发家书服务')).toBeVisible()
    await app.isAnswered()
    await buyElsewhere(server)
    await server.weatherOnce('hanging', hanging)
    // `exact` is needed because 家书 is also part of 发家书 and would match both buttons.
    await app.top.getByRole('button', { name: way, exact: true }).first().click()
    await expect(validity(app, '家书')).toContainText(/\d{4}-/)
    if (hanging === 'query_page') return
    await app.tap('立即支付')
    // The dialog names the day until which the plan runs already, so people see that they would
    // extend it. It is not confirmed, and the 12 counted next is the purchase made elsewhere.
    await expect(page.getByRole('dialog', { name: '支付确认' })).toContainText(/目前已开通至：\s*\d{4}-/)
    expect(await bought(server)).toEqual([12])
  })

test('a price that has risen since people saw it is told before anything is paid', async ({
  app,
  page,
  server,
}) => {
  await app.open(messagePages.home, { url: '3-0' })
  await expect(app.top.getByText('￥12', { exact: true })).toBeVisible()
  // Set up after the page has shown 12, so the tap meets the higher price first. The `\b` keeps a
  // longer number such as 120 from being changed.
  await page.route('**/messageCharge/**', async (route) => {
    const reply = await route.fetch()
    await route.fulfill({ body: (await reply.text()).replace(/"chargeValue":12\b/, '"chargeValue":15') })
  })
  await app.tap('立即支付')
  await expect(page.getByText('套餐刚刚有变化（原需付款￥12.00）')).toBeVisible()
  expect(await bought(server)).toEqual([])
})

test('what has been sent is kept back when money for a plan is asked back', async ({ app, server }) => {
  await buyElsewhere(server)
  await server.askElsewhere('family-5', 'tamsel-general/app/familyMessage/sendMessageOrVideo', {
    type: '1',
    messageMode: '1',
    familyUser: 'family-5',
    syoufk: 'jy-linjiang',
    perinfoCode: '4406000789',
    perinfoName: '张伟',
    contactId: 'relative-4406000789-1',
    theSenderName: '张美华',
    content: '伟伟，家里都好。',
  })
  await server.decide('通过', '给张伟的家书')

  const [plan] = await server.look('messagePlans')
  await app.tell('sandbox:plan-refund', {
    bookId: plan.id,
    userId: 'family-5',
    phone: '13800138004',
    syoufk: 'jy-linjiang',
    chargeMode: 1,
  })
  await app.fill({ 请输入退款说明: '不再需要' })
  await app.tap('提交申请')
  await app.isAt('pages/index/home')
  const [{ amount }] = await server.look('messageRefunds')
  // The plan cost 12 and 10 come back, so 2 are kept for the one letter that was sent and
  // approved.
  expect(amount).toBe(10)
})

test.describe('with the largest letters of a phone', () => {
  test.use({ letters: 2 })

  test('people see the whole button that pays', async ({ app }) => {
    await app.open(messagePages.home, { url: '3-0' })
    await app.isAnswered()
    const button = await app.top.getByRole('button', { name: '立即支付' }).boundingBox()
    const tabs = await app.top.getByRole('navigation', { name: '家信服务' }).boundingBox()
    // Compares the lower edge of the button with the upper edge of the tabs: a button at 600 with
    // a height of 48 ends at 648 and needs tabs that begin below that. An element that is not
    // visible has no box, and the test then fails here.
    expect(button!.y + button!.height).toBeLessThan(tabs!.y)
  })
})

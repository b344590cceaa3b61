/*
 * Follows daily gold from signing in to spending it, comparing the balance on the page with the
 * movements on the server. Coming to the page signs the day by itself and brings up a dialog, so
 * tests that go on from there answer 知道了 first. In the usual data this is the seventh day in a
 * row: it brings 40 and makes the balance 110, from which the other amounts follow. Lost replies,
 * held answers and a ringing call then check that nothing is booked or told twice.
 */
import { day, expect, test } from '../support'
import type { App } from '../support/app'
import { ring } from '../visits/callSteps'

test.use({ signedInAs: '王秀兰' })

const signInPage = 'pages/countdownDay/signIn/signIn'
const goods = (app: App, name: string) => app.top.getByRole('listitem').filter({ hasText: name })
/**
 * The name must match exactly, since by default a button whose name merely contains 兑换 would be
 * found as well.
 */
const exchange = (app: App, name: string) =>
  goods(app, name).getByRole('button', { name: '兑换', exact: true }).click()

test('sign in by coming, exchange gold for a coupon, and find both in the records', async ({ app, page }) => {
  await app.open('pages/countdownDay/countdown')
  await app.tap('每日签到')
  const dialog = page.getByRole('dialog')
  // The s flag lets the dot run across line breaks, as the heading and the amount may stand on
  // separate lines of the dialog.
  await expect(dialog).toContainText(/连续签到7天.*\+40/s)
  await app.answer('知道了')
  await expect(app.top.getByText('当前金币 110')).toBeVisible()

  await app.tapRow('5元写信券')
  await app.tap('立即兑换')
  await expect(dialog).toContainText(/兑换成功.*-100/s)
  await app.answer('去使用')
  await app.isAt('pages/home/home')

  await app.open(signInPage)
  // The coupon cost 100, so 110 - 100 = 10 is left. No dialog has to be answered this time,
  // because the day is already signed.
  await expect(app.top.getByText('当前金币 10')).toBeVisible()

  await app.tap('我的金币')
  await expect(app.top.getByRole('listitem').first()).toContainText(/兑换5元写信券.*-100/s)
  await app.open('pages/myProperty/coupon')
  await expect(app.top.getByRole('listitem').first()).toContainText('写信券')
})

test('gold is neither taken twice nor for nothing, whatever becomes of the answer', async ({
  app,
  page,
  server,
}) => {
  const dialog = page.getByRole('dialog')
  // Only what was taken counts here; gold that came in is left out. One entry of -40 thus means
  // one exchange that was really booked.
  const spent = async () => {
    const movements: { gold: number }[] = await server.look('goldMovements')
    return movements.filter(({ gold }) => gold < 0).map(({ gold }) => gold)
  }
  await app.open(signInPage)
  await app.answer('知道了')
  // The exchange is booked and only its answer is lost. People must still hear of the success, and
  // the gold must be taken once.
  await server.weatherOnce('replyLost', 'coinproduct')
  await exchange(app, '2元写信券')
  await expect(dialog).toContainText(/兑换成功.*-40/s)
  await app.answer('知道了')
  expect(await spent()).toEqual([-40])

  // Two of these may be taken, so a second request would be carried out.
  await server.weatherOnce('lost', 'coinproduct')
  await exchange(app, '2元写信券')
  await app.pass(30)
  await expect(page.getByText('兑换没有提交成功')).toBeVisible()
  await page.getByRole('button', { name: '我知道了' }).click()
  expect(await spent()).toEqual([-40])

  // The button for sold-out goods can still be pressed and gives the reason.
  await goods(app, '2元家信券').getByRole('button', { name: '已兑完', exact: true }).click()
  await expect(page.getByText('该商品已经兑换完')).toBeVisible()
  // After the first exchange 110 - 40 = 70 gold is left, too little for this coupon.
  await exchange(app, '10元写信券')
  await expect(dialog).toContainText('您的金币不足')
  await app.answer('知道了')
  // On its own page only the server knows, and calls it a success.
  await app.tapRow('10元写信券')
  await app.tap('立即兑换')
  await expect(dialog).toContainText('您的金币不足')
  await app.answer('知道了')
  expect(await spent()).toEqual([-40])
})

// One price is below the real 40 and one above it. Both can be paid from 110, so it is the
// difference in price that stops the exchange and not a lack of gold.
for (const seen of [30, 60])
  test(`a coupon for 40 gold is not exchanged by those who have seen it for ${seen}`, async ({
    app,
    page,
  }) => {
    await page.route(/page-activityProduct/, async (route) => {
      const reply = await route.fetch()
      const body = (await reply.text()).replace(/"gold":40/g, `"gold":${seen}`)
      await route.fulfill({ response: reply, body })
    })
    await app.open(signInPage)
    await app.answer('知道了')
    await expect(goods(app, '2元写信券')).toContainText(`${seen} 金币`)
    // From here on the goods come with their real price, so the page can correct itself. The
    // second press is then made by someone who has seen 40, and it goes through.
    await page.unrouteAll()
    await exchange(app, '2元写信券')
    await expect(page.getByText('价格有变，现在需要40金币')).toBeVisible()
    await expect(goods(app, '2元写信券')).toContainText('40 金币')
    await expect(app.top.getByText('当前金币 110')).toBeVisible()
    await exchange(app, '2元写信券')
    await expect(page.getByRole('dialog')).toContainText(/兑换成功.*-40/s)
  })

test('an exchange that is answered while a call rings is told once, after the call', async ({
  app,
  page,
  server,
}) => {
  await app.open(signInPage)
  await app.answer('知道了')
  // The answer is kept back until the call page is on top, and isAnswered lets it arrive while the
  // call still rings. The result has to wait for the way back.
  const release = await app.holdBack(/coin-product/)
  await exchange(app, '2元写信券')
  await ring(app, server)
  await app.isAt('pages/video/index/index')
  release()
  await app.isAnswered()
  await app.tap('拒绝')
  await app.isAt(signInPage)
  // Given a list with one pattern, the check demands exactly one dialog. After it is closed none
  // may follow, and the balance is 110 - 40 = 70.
  await expect(page.getByRole('dialog')).toHaveText([/2元写信券兑换成功/])
  await page.getByRole('button', { name: '我知道了' }).click()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await expect(app.top.getByText('当前金币 70')).toBeVisible()
})

test('a day is signed once, and so is what many days in a row bring', async ({ app, page, server }) => {
  const dialog = page.getByRole('dialog')
  await app.open(signInPage)
  await app.answer('知道了')
  // Coming back on the same day must not sign again: the button says so in a toast and no dialog
  // opens.
  await app.back()
  await app.open(signInPage)
  await app.tap('已签，明天再来')
  await expect(page.locator('.van-toast')).toHaveText('已签，明天再来')
  await expect(dialog).toHaveCount(0)
  await app.tapRow('七日内连续签到')
  await expect(dialog.getByLabel('已签')).toHaveCount(7)
  await expect(dialog.getByRole('button', { name: /^今/ })).toBeVisible()
  await app.answer('关闭')

  const reward = (days: number) =>
    app.top
      .getByRole('listitem')
      .filter({ hasText: `累计签到${days}天` })
      .getByRole('button')
  await reward(30).click()
  await expect(page.getByText('连续签到天数不足')).toBeVisible()
  // The reward is booked although its reply is lost. Pressing once more is refused, and the
  // balance of 160 = 110 + 50 shows that it came once.
  await server.weatherOnce('replyLost', 'longSign')
  await reward(7).click()
  await expect(dialog).toContainText(/领取成功.*\+50/s)
  await app.answer('知道了')
  await reward(7).click()
  await expect(page.getByText('该奖励已领取')).toBeVisible()
  await expect(app.top.getByText('当前金币 160')).toBeVisible()

  // The page has stayed open until the next day.
  await app.tap('我的金币')
  await app.pass(day)
  // Coming back to the page signs the new day. After the seventh day the count starts over at 1,
  // with 5 gold.
  await app.back()
  await expect(dialog).toContainText(/连续签到1天.*\+5/s)
  await app.answer('知道了')
  await app.pass(day)
  // The page has stayed open past midnight and its button still speaks of yesterday. Pressing it
  // signs the second day instead of repeating the toast.
  await app.tap('已签，明天再来')
  await expect(dialog).toContainText(/连续签到2天.*\+5/s)
})

test('gold that did not come is told of, and comes when the days are loaded anew', async ({ app, page }) => {
  await app.open(signInPage)
  await app.answer('知道了')
  await app.back()
  // The day was signed on the first visit, so this one only has to load. The first two matching
  // requests are cut off, and from the third on they get through, which lets 重新加载 succeed.
  await page.route(/get-userGold|get-signList/, (route) => route.abort(), { times: 2 })
  await app.open(signInPage)
  await expect(page.getByRole('alert')).toHaveText('请求失败')
  await app.tap('重新加载')
  await expect(app.top.getByText('七日内连续签到 7 天')).toBeVisible()
  await expect(app.top.getByText('当前金币 110')).toBeVisible()
})

test('days that fail as people come back, while the first answer is late, can be loaded anew', async ({
  app,
  page,
}) => {
  await app.open(signInPage)
  await app.answer('知道了')
  await app.back()
  const release = await app.holdBack(/get-signList/)
  const isAsked = page.waitForRequest(/get-signList/)
  await app.open(signInPage)
  // The first request must be on its way before the page is left. Only then is it the late answer,
  // while the one sent on the way back is the one that fails.
  await isAsked
  await app.tap('我的金币')
  let isDown = true
  await page.route(/get-signList/, (route) => (isDown ? route.abort() : route.continue()))
  await app.back()
  await expect(app.top.getByText('加载失败')).toBeVisible()
  // The way is cleared before the late answer is let go. That answer must not take 重新加载 away or
  // leave it without effect.
  isDown = false
  release()
  await app.isAnswered()
  await app.tap('重新加载')
  await expect(app.top.getByText('七日内连续签到 7 天')).toBeVisible()
})

test('the page of daily gold opens also before anything is listed there', async ({ app, page }) => {
  // The lists come as null, not as empty lists. The page has to count them as 0 days and still
  // show the balance, which is asked for separately.
  await page.route(/get-signList|page-activityProduct/, (route) => {
    const lists = { activitySigns: null, activityLongSigns: null, data: null }
    return route.fulfill({ json: { code: 200, result: lists } })
  })
  await app.open(signInPage)
  await expect(app.top.getByText('七日内连续签到 0 天')).toBeVisible()
  await expect(app.top.getByText('当前金币 110')).toBeVisible()
})

test('the names of goods for gold can be read, however long they are', async ({ app }) => {
  const name = '10元家信和明信片通用券（新用户）'
  await app.editReplies<{ data: { productName: string }[] }>('page-activityProduct', ({ data }) => {
    data[0]!.productName = name
  })
  await app.open(signInPage)
  await app.answer('知道了')
  const shown = goods(app, name).getByText(name)
  await expect(shown).toBeVisible()
  // A text that is cut off is wider inside than its box. A difference of 0 means that the whole
  // name fits, if need be on several lines.
  expect(await shown.evaluate((box) => box.scrollWidth - box.clientWidth)).toBe(0)
})

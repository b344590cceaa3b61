/*
 * Walks through the my tab and the portals as different families: where entries lead, what is
 * shown signed out, without a unit or without a network, and how the tabs and app updates behave.
 * Many of the tests share followEntries, which taps an entry, reads the page it asked for and goes
 * back, so that one test can check a whole menu. It also accepts pages that are not built yet, by
 * the console message the app writes for them. Other tests hold back answers or scripts to fix the
 * order in which things arrive.
 */
import type { Page } from '@playwright/test'
import type { Route } from '../src/core/pages'
import { expect, minute, test } from './support'
import type { App } from './support/app'

/** Taps entries and tells which page each asked for, whether that page is there yet or not. */
function followEntries(page: Page, app: App) {
  // The route of the last page the app reported as not attached, or empty. The listener and the
  // returned function share it.
  let missing = ''
  page.on('console', (message) => {
    // Other console messages do not match and leave the value as it is.
    missing = /^No page is attached to (\S+)/.exec(message.text())?.[1] ?? missing
  })
  return async (entry: string, route: Route) => {
    // Cleared before the tap, or the route of an earlier entry would be taken for the answer to
    // this one.
    missing = ''
    // Some entries carry a badge in front of their name, most a line of text behind it.
    await app.top.getByRole('button', { name: new RegExp(`^(\\d+ ?)?${entry}`) }).click()
    // A missing page leaves the app where it was, so its route can be known only from the message.
    // Otherwise the attribute of the page on top tells it.
    const reached = async () => missing || app.top.getAttribute('data-route')
    await expect.poll(reached, { message: entry, intervals: [50] }).toBe(route)
    // Returns to the menu so that calls can follow one another. After a missing page nothing was
    // opened, and going back would leave the menu itself.
    if (!missing) await app.back()
  }
}

test.use({ signedInAs: '王秀兰' })

test.describe('signed out', () => {
  test.use({ signedInAs: '' })

  test('the my tab signs people in and then shows whose it is', async ({ app, page, server }) => {
    await app.open('pages/my/my')
    for (const entry of ['账号安全', '视频电话余额', '押金']) {
      await app.top.getByText(entry).click()
      const toast = page.getByText('此功能需要进行登录')
      await expect(toast).toBeVisible()
      // The three entries bring up the same message. It has to be gone before the next tap, or the
      // old one would pass for the new.
      await app.pass(3)
      await expect(toast).toBeHidden()
    }

    await app.top.getByText('登录/注册').click()
    await app.isAt('pages/login/login')
    await app.top.getByRole('button', { name: '账号密码登录' }).click()
    await app.top.getByPlaceholder('请输入手机号码').fill('13800138000')
    await app.top.getByPlaceholder('请输入密码').fill('family2026')
    await app.top.getByRole('checkbox').click()
    // Set before signing in, so that the first question for the balance gets no answer. The tab
    // must still appear, with -- in place of the amount, and shows 50.00 after the return from
    // another page.
    await server.weatherOnce('hanging', 'getBalance')
    await app.top.getByRole('button', { name: '登录', exact: true }).click()

    await app.isAt('pages/my/my')
    await expect(app.top.getByText('阿兰')).toBeVisible()
    await expect(app.top.getByRole('button', { name: '视频电话余额' })).toContainText('--')
    await app.top.getByText('个人信息', { exact: true }).click()
    await expect(app.top.getByText('440106196803120028')).toBeVisible()
    await app.back()
    await expect(app.top.getByRole('button', { name: '视频电话余额' })).toContainText('50.00')
    await expect(page.getByRole('navigation', { name: '主菜单' }).getByText('3')).toBeVisible()

    await app.top.getByText('检查更新').click()
    await expect(page.getByText('已是最新版本')).toBeVisible()
    await server.weatherOnce('refusing', 'getForceUpdate')
    await app.top.getByText('检查更新').click()
    await expect(page.getByText('网络连接失败，请稍后重试')).toBeVisible()
  })
})

test('the entries of the my tab lead where they say', async ({ app, page }) => {
  await app.open('pages/my/my')
  const leads = followEntries(page, app)
  await leads('消息', 'pages/notice/index')
  await leads('阿兰', 'pages/user/userCenter/userCenter')
  await leads('账号安全', 'pages/myPackage/user_safe/user_safe')
  await leads('办事记录', 'pages/record/record')
  await leads('我的订单', 'pages/e_mailbox/mail_order')
  await leads('视频电话余额', 'pages/myProperty/remain')
  await leads('优惠券', 'pages/myProperty/coupon')
  await leads('其它服务', 'pages/myPackage/otherService/index')
  await leads('操作指南', 'pages/operationGuide/operationGuide')
  await leads('联系客服', 'pages/robot/robotserver')
  await leads('意见反馈', 'pages/myPackage/feedback/feedlist')
  await leads('APP备案信息', 'pages/myPackage/beian/index')
  await leads('个人信息收集清单', 'pages/myPackage/userInfoConnect/list')
  await leads('第三方信息共享清单', 'pages/myPackage/thirdSdkList/index')
  await leads('权限设置', 'pages/shejiao/direct')
  await leads('关于Tamsel', 'pages/myPackage/about_tamsel/about_tamsel')

  // This entry opens no page, only a message, so it cannot be checked with leads.
  await app.top.getByText('押金').click()
  await expect(page.getByText('您无需预缴押金')).toBeVisible()
})

test('a tap goes through a message to the row beneath it', async ({ app, page }) => {
  await app.open('pages/my/my')
  const update = app.top.getByText('检查更新')
  // A trial waits until the entry could be clicked but does not click. This is done while the
  // clock still runs, as it is stopped next.
  await update.click({ trial: true })
  // The message stays, however slow the machine is.
  await page.clock.pauseAt(await page.evaluate(() => Date.now() + 10_000))
  await update.click()
  const { x, y, width, height } = (await page.getByText('已是最新版本').boundingBox())!
  const row = (await app.top.getByText('押金').boundingBox())!
  // Scrolls the list by the distance between the two, so that the row comes to lie under the
  // message. With the row at 500 and the message at 300, the list moves by 200.
  await app.top.evaluate((list, distance) => list.scrollBy(0, distance), row.y - y)
  // A tap at a point on the screen goes to whatever takes it there. A click on the row's locator
  // would instead complain if something covered it.
  await page.touchscreen.tap(x + width / 2, y + height / 2)
  await expect(page.getByText('您无需预缴押金')).toBeVisible()
})

test('the prison portal leads a linked family on', async ({ app, page }) => {
  await app.open('pages/index/jianyu')
  const leads = followEntries(page, app)
  await leads('亲情电话', 'pages/aiphone/open_aiphone')
  await leads('视讯电话预约', 'pages/meetingPackage/video_meeting/video_menu')
  await leads('现场会见预约', 'pages/meetingPackage/location_meeting/loaction_home')
  await leads('身份登记审批', 'pages/addFamilies/list')
  await leads('Sorvenda', 'pages/familyMessage/remarks/remarks/remarks')
  await leads('去充值', 'pages/aiphone/balance')
})

test('a portal that found no network says so at a tap, and leads on at the next', async ({
  app,
  page,
  server,
}) => {
  // The network has to be down before the portal opens, so that what it loads at the start fails
  // too. The later tap must then ask again and not rely on that failure.
  await server.weather('refusing')
  await app.open('pages/index/jianyu')
  await app.top.getByText('视讯电话预约').click()
  await expect(page.getByText('网络连接失败')).toBeVisible()
  await server.weather('fine')
  await app.top.getByText('视讯电话预约').click()
  await app.isAt('pages/meetingPackage/video_meeting/video_menu')
})

test('the book shop has a tab while it is open, which WeChat serves where the server says so', async ({
  app,
  page,
  server,
}) => {
  const tabs = page.getByRole('navigation', { name: '主菜单' })
  const shop = tabs.getByText('图书顾送')
  await expect(shop).toBeVisible()
  // Gives the shop a tip that sends people to WeChat, whatever the server itself would say. The
  // other answers still come from the server.
  await page.route('**/serviceTips/getTips', (route) =>
    route.fulfill({
      json: { status: 1, result: { id: '6', title: '图书顾送', content: '<p>在微信中选书</p>' } },
    }),
  )
  await tabs.getByText('我的').click()
  await expect(app.top.getByText('账号安全')).toBeVisible()
  await shop.click()
  const tip = page.getByRole('dialog').filter({ hasText: '在微信中选书' })
  await expect(tip).toBeVisible()
  await page.getByRole('button', { name: '进入小程序' }).click()
  await page.getByRole('button', { name: '返回应用' }).click()
  // After the way into the mini program and back, the tip must not be waiting there again.
  await expect(tip).toBeHidden()

  await server.act('商城：图书顾送')
  // The tab disappears only after a move to another tab, at which the app learns that the shop has
  // closed.
  await tabs.getByText('首页').click()
  await expect(shop).toBeHidden()
})

test('a tap on the book shop’s tab counts while the my tab is still loading', async ({ app, page }) => {
  const tabs = page.getByRole('navigation', { name: '主菜单' })
  // Holds back the script of the my page, which is loaded when its tab is first tapped. When it
  // arrives late, it must not draw people away from the shop they chose meanwhile.
  const arrive = await app.holdBack(/\/MyPage-[^/]*\.js/)
  await tabs.getByText('我的').click()
  await expect(app.top.getByText('正在打开…')).toBeVisible()
  await tabs.getByText('图书顾送').click()
  arrive()
  await app.isAt('pages/shop/books')
})

test('the prison portal leads to remittances once the family has agreed', async ({ app, page }) => {
  await app.open('pages/index/jianyu')
  await app.top.getByText('在线预存').click()
  await app.top.getByRole('button', { name: '《在线预存使用协议》' }).click()
  await app.isAt('pages/xieyi/remit/remit')
  await app.back()
  await app.top.getByRole('button', { name: '同意并继续' }).click()
  // Consent closes the dialog but opens nothing. The entry leads on from the next tap.
  await expect(page.getByText('协议确认')).toBeHidden()
  await app.isAt('pages/index/jianyu')
  await followEntries(page, app)('在线预存', 'pages/remit-money/has-know')
})

test.describe('without a unit', () => {
  test.use({ signedInAs: '13800138001' })

  test('families are led to open one, and asked for their identity first', async ({ app, page }) => {
    const leads = followEntries(page, app)
    // Each portal has its own page for opening the phone. Without a unit the entry for visits
    // leads to that same page, though its name differs in the last two portals.
    for (const [portal, opening] of [
      ['pages/index/jianyu', 'pages/aiphone/aiphone'],
      ['pages/index/jiedusuo', 'pages/drugPackage/drug_aiphone/aiphone'],
      ['pages/index/kansousuo', 'pages/detention/aiphone/aiphone'],
    ] as const) {
      await app.open(portal)
      await leads('亲情电话', opening)
      await leads(portal === 'pages/index/jianyu' ? '视讯电话预约' : '视讯探视预约', opening)
      await leads('身份登记审批', 'pages/addFamilies/addBaseInfo')
    }
    await app.open('pages/index/jianyu')
    await app.top.getByText('Sorvenda').click()
    await page.getByRole('button', { name: '开始认证' }).click()
    await app.isAt('pages/first_used/new_real_name')
  })

  test('families open the phone without their applications, which only visits depend on', async ({
    app,
    page,
  }) => {
    // The handler does nothing, so this request stays open for the whole test. A tap on the phone
    // entry that waited for it would never lead anywhere.
    await page.route('**/myFamilyVerifyList', () => {})
    await app.open('pages/index/jianyu')
    await followEntries(page, app)('亲情电话', 'pages/aiphone/aiphone')
  })
})

test.describe('where units want a deposit', () => {
  test.use({ signedInAs: '张美华', viewport: { width: 320, height: 568 } })

  test('the portal shows what is missing, also on a short phone', async ({ app, page }) => {
    await app.open('pages/index/jianyu')
    // Practically the whole line has to be in view without scrolling, which is hardest on the
    // small screen set above.
    await expect(app.top.getByText('您的预约押金已不足20.00元')).toBeInViewport({ ratio: 0.99 })
    await followEntries(page, app)('立即支付￥20.00', 'pages/aiphone/deposit/paytotal')
  })

  // Each row names what is awaited, the operation that hangs, and the words on the card once that
  // has failed: without the units it speaks of the balance, without the deposit of the deposit.
  for (const [awaited, operation, afterFailure] of [
    ['units', 'reqAiphoneGetverifysyoubyphone', '可用余额'],
    ['deposit', 'appointmentAmount', '可用押金'],
  ] as const) {
    test(`the money card waits for the ${awaited}, until that has failed`, async ({ app, server }) => {
      await server.weatherOnce('replyHanging', operation)
      await app.open('pages/index/jianyu')
      await expect(app.top.getByText('亲情电话', { exact: true })).toBeVisible()
      // With the other answers in, a hidden card shows that it is waiting for this one and not
      // just that the page is slow.
      await app.isAnswered()
      const card = app.top.getByRole('complementary')
      await expect(card).toBeHidden()
      // Long enough for the app to give up on the hanging answer and show the card without it.
      await app.pass(2 * minute)
      await expect(card).toContainText(afterFailure)
    })
  }
})

test('the judicial office leads to its meetings, and back to home from wherever it was opened', async ({
  app,
  page,
}) => {
  // The portal opened first must not become the target of back, which has to lead to home.
  await app.open('pages/index/jianyu')
  await app.open('pages/index/shejiao')
  const leads = followEntries(page, app)
  await leads('家属远程会见预约', 'pages/meetingPackage/longMeeting/select_menu')
  await leads('律师远程会见预约', 'pages/meetingPackage/long_meeting_ls/select_menu')
  await app.back()
  await app.isAt('pages/index/home')
})

test('an update that stands still ends after a minute, and only a forced one holds people meanwhile', async ({
  app,
  page,
  server,
}) => {
  const progress = page.getByRole('dialog', { name: '正在更新中' })
  async function update() {
    await app.top.getByText('检查更新').click()
    // Set after the check for updates and before the download begins, so that it is the download
    // that hangs.
    await server.weatherOnce('hanging', 'download')
    await app.tap('立即更新')
    await expect(progress).toBeVisible()
  }
  await app.open('pages/my/my')
  await server.act('新版本')
  await update()
  await app.tap('后台下载')
  await app.top.getByText('关于Tamsel').click()
  // One second more than the minute after which a standing download is given up.
  await app.pass(61)
  // People have gone to another page, so the failure is kept back until they return to the my tab.
  await expect(page.getByText('更新失败')).toHaveCount(0)
  await app.back()
  await expect(page.getByText('更新失败')).toBeVisible()

  await server.act('新版本')
  await update()
  // This second version is a forced one: its dialog has no button to leave it, and back does not
  // close it either.
  await expect(progress.getByRole('button')).toHaveCount(0)
  await app.back()
  await app.pass(40)
  await expect(progress).toBeVisible()
  // 40 + 21 = 61 seconds. The dialog still stands after 40, and even a forced update lets go after
  // the minute.
  await app.pass(21)
  await expect(progress).toBeHidden()

  // The hanging held for one download only, so this try gets through to the installer.
  await app.top.getByText('检查更新').click()
  await app.tap('立即更新')
  await expect(page.getByText('模拟安装程序')).toBeVisible()
})

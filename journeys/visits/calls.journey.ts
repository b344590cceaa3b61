/*
 * Follows simulated calls from the ring to what comes after them: refusal, a missed call, the fee,
 * payment, a rating or the result of a roll call. `ring` makes the app ring, `talk` answers and
 * hangs up after the given minutes, and the page after the call then asks the server for its
 * outcome. Payments go through a simulated sheet, and the server's orders show what was really
 * paid. Much of the checking concerns the stack of pages: a call lies on top of what people were
 * doing and has to leave it as it was.
 */
import { photograph } from '../family/photoSteps'
import { inSheet, orders } from '../money/paymentSteps'
import { expect, minute, test } from '../support'
import { fillOpening, ring, shows, talk } from './callSteps'

const home = 'pages/index/home'
const ringing = 'pages/video/index/index'
const hangup = 'pages/video/pay/hangup'
const waitingRoom = 'pages/meetingPackage/waitForVideo/waitForVideo'

// Holds for the whole file, except where the two groups at the end sign in someone else.
test.use({ signedInAs: '王秀兰' })

test('a call costs more than there is; a top-up settles it', async ({ app, page, server }) => {
  await ring(app, server)
  await app.isAt(ringing)
  await shows(app, '李明', '邀请你进行视频通话...')
  // A minute costs ￥1.00 in these tests, so this hour comes to the ￥60.00 that is shown at the
  // end.
  await talk(app, page, 60, '对方挂断')
  await shows(app, '余额不足', /￥10\.\d\d/, '本次视频通话时长01时00分')

  await app.tap('立即付款')
  await app.isAt('pages/aiphone/balance')
  await shows(app, '1、40元存入视讯账户')
  await app.tap('立即充值')
  // The double click must not start two payments; the single order at the end proves it. The exact
  // name keeps longer names that contain 支付 from matching.
  await app.top.getByRole('button', { name: '支付', exact: true }).dblclick()
  // The sheet is first closed without paying, so the app has to look for the money, say that it
  // has not come, and let people try again.
  await inSheet(page, '支付宝', '取消支付')
  await app.pass(4)
  await shows(app, '还没有查到￥50.00的充值')
  await app.tap('支付')
  await inSheet(page, '支付宝', '支付')

  await app.isAt(hangup)
  // Back on this page the button must be gone before the fee has been read anew, or people could
  // pay again.
  await expect(app.top.getByRole('button', { name: '立即付款' })).toBeHidden()
  await app.pass(4)
  await shows(app, '消费金额', '￥60.00')
  await app.tap('完成')
  await app.isAt(home)
  expect(await orders(server)).toEqual(['alipay paid'])
})

test('a refused call costs nothing, and the next one rings', async ({ app, page, server }) => {
  // Compared at the end, so neither the refused nor the missed call may leave a trace among the
  // server's calls.
  const before = await server.look('calls')
  await ring(app, server)
  await app.isAt(ringing)
  // Going back does not end the ringing: the button to refuse is still there for the next line.
  await app.back()
  await app.tap('拒绝')
  await app.isAt(home)
  await app.isAnswered()
  await expect(page.getByText('未连接')).toBeHidden()

  // The refused call would give up after a minute, and close what is on top by then.
  await app.open('pages/index/jianyu')
  await app.pass(2 * minute)
  await app.isAt('pages/index/jianyu')
  await ring(app, server)
  await app.isAt(ringing)
  // Nobody answers the second ring. Just over a minute later its page has closed itself and shows
  // what lay beneath.
  await app.pass(minute + 1)
  await app.isAt('pages/index/jianyu')
  expect(await server.look('calls')).toEqual(before)
})

test('a call rings over a half-filled form', async ({ app, page, server }) => {
  const form = 'pages/addFamilies/addBaseInfo'
  await app.open(form, { again_num: 'first' })
  const number = app.top.getByPlaceholder('请输入服刑人员编号')
  await number.fill('4401000')
  await photograph(app, '身份证国徽面')
  const photo = app.top.getByRole('button', { name: '查看照片' })
  // The ways run one after another over the same form, so its number and photo have to outlast all
  // four calls. The key also picks the kind of ring: one that contains 'roll call' rings as
  // 'shejiao'.
  const ways: Record<string, () => Promise<unknown>> = {
    refused: () => app.tap('拒绝'),
    missed: () => app.pass(minute + 1),
    'ended by the other side': async () => {
      await talk(app, page, 2, '对方挂断')
      await app.tap('完成')
    },
    'a roll call that is over': async () => {
      await talk(app, page, 1)
      await app.tap('返回')
    },
  }
  for (const [way, end] of Object.entries(ways))
    await test.step(way, async () => {
      // Also while a photo is looked at.
      await photo.click()
      await expect(page.locator('.van-image-preview')).toBeVisible()
      await ring(app, server, way.includes('roll call') ? 'shejiao' : '')
      await end()
      await app.isAt(form)
      await expect(number).toHaveValue('4401000')
      // Exactly one photo: neither lost nor added a second time.
      await expect(photo).toHaveCount(1)
    })
})

test('a path from outside does not pretend that a call rings', async ({ app, page }) => {
  const portal = 'pages/index/jianyu'
  await app.open(portal)
  const call = `/#/${ringing}?home=1&name=${encodeURIComponent('李明')}`
  // Only the part after the # differs, so the running app gets this as a change of route and not
  // as a new start.
  await page.goto(call)
  await app.tell('sandbox:push', {
    text: '',
    type: 'information',
    page: `${waitingRoom}?meetingId=1`,
    id: '',
    msgstatus: '',
  })
  await app.isAnswered()
  await app.isAt(portal)
  // Leaving the app first makes the next goto load it from nothing. With no page to return to, it
  // has to end at home.
  await page.goto('about:blank')
  await page.goto(call)
  await app.isAt(home)
})

test('the second of two quick taps on the last button after a call touches no tab', async ({
  app,
  page,
  server,
}) => {
  await ring(app, server)
  await talk(app, page, 2)
  // Measured before the tap, since the button is gone afterwards. boundingBox gives null for a
  // button that is not visible, and the test then fails here.
  const { x, y, width, height } = (await app.top.getByRole('button', { name: '完成' }).boundingBox())!
  await app.whileTimeStands(async () => {
    await app.tap('完成')
    await app.isAt(home)
    // Hits the screen where the button was, whatever lies there now. A button at x 20, y 600, 300
    // wide and 40 high is tapped at 260, 620.
    await page.touchscreen.tap(x + width * 0.8, y + height / 2)
  })
  await app.hasArrived()
  await app.isAt(home)
})

test('no screen of a dead call is left: after a second ring, beneath another page, after a reload', async ({
  app,
  page,
  server,
}) => {
  await app.open('pages/myPackage/feedback/feedback')
  await app.top.getByRole('textbox').first().fill('写到一半')
  await ring(app, server, 'hotline')
  await app.isAt('pages/video/index/index_hotline')
  // The second ring takes the place of the first, which nobody has answered.
  await ring(app, server)
  await app.isAt(ringing)
  await app.tap('接听')
  await app.open('pages/index/jianyu')
  await page.getByRole('button', { name: '挂断', exact: true }).click()
  await app.isAt(hangup)
  // The prefix covers the plain ringing page and the hotline one, also where they lie hidden
  // beneath others.
  await expect(page.locator('[data-route^="pages/video/index/"]')).toHaveCount(0)
  await app.back()
  // Two steps lead from the page after the call over the portal to the form. Its text is still
  // there, so the form was kept and not built anew.
  await app.back()
  await expect(app.top.getByRole('textbox').first()).toHaveValue('写到一半')

  await ring(app, server)
  await app.isAt(ringing)
  await page.reload()
  await app.isAt('pages/myPackage/feedback/feedback')
})

test('a fee that does not arrive is asked for three times, then by hand, and again after a reload', async ({
  app,
  page,
  server,
}) => {
  await ring(app, server)
  const asked = app.countRequests('/getCallRecord')
  // Set after the ring, so that the call itself comes through and the questions about its fee are
  // refused.
  await server.weather('refusing')
  await talk(app, page, 2)
  await shows(app, '查询失败')
  // The list grows with each request, so it is read after `talk` has let the time for the repeats
  // pass.
  expect(asked).toHaveLength(3)

  await server.weather('fine')
  await app.tap('重试')
  await app.pass(4)
  await shows(app, '￥2.00')
  // The wait has to start before the reload and is not awaited yet; started later, it could miss
  // the request.
  const asking = page.waitForRequest(/appGetBannerList/)
  await page.reload()
  expect((await asking).postDataJSON()).toEqual({ paramToken: 'advertisingNew', show: 1 })
  await shows(app, '查询费用中')
  await app.pass(4)
  await app.top.getByRole('button', { name: '预约下一次见面' }).click()
  await app.isAt('pages/meetingPackage/video_meeting/video_menu')
  await app.isAnswered()
  expect(await server.look('bannerClicks')).toHaveLength(2)
})

test('a warden’s call is rated once it is finished', async ({ app, page, server }) => {
  await ring(app, server, 'hotline')
  await talk(app, page, 3)
  await shows(app, '通话结束', '￥3.00')
  // nth counts from zero, so this is the second choice, which arrives as star 2.
  await app.top.getByRole('radio').nth(1).click()
  await app.tap('完成')
  await app.isAt(home)
  // Polled, because the rating may reach the server after the app is already back at home.
  await expect.poll(() => server.look('ratings')).toEqual([{ recordsId: 'ring-1', star: 2, content: '差' }])
})

test('a roll call fails without the position, and passes once that is switched on', async ({
  app,
  page,
  server,
}) => {
  // Turns the position off, as a switch is flipped from its present state. Declining the offer to
  // turn it on still lets the call take place, but the roll call fails.
  await app.turnSwitches('位置')
  await ring(app, server, 'shejiao')
  await app.tap('取消')
  await talk(app, page, 1)
  await shows(app, '点名异常', '未获取到定位信息')
  await app.tap('完成')

  await ring(app, server, 'shejiao')
  await app.tap('去开启')
  await page.getByLabel('允许位置').check()
  await page.getByRole('button', { name: '返回应用' }).click()
  await talk(app, page, 1)
  await shows(app, '点名成功')
})

test('a roll call can be answered before the phone has found out where it is', async ({
  app,
  page,
  server,
}) => {
  // Holds back the script that finds the position until `find` is called, so the call has to be
  // answered without it.
  const find = await app.holdBack(/\/place-[^/]*\.js/)
  await ring(app, server, 'shejiao')
  await expect(page.getByText('正在获取定位，请稍等...')).toBeVisible()
  await page.clock.fastForward(4000)
  await app.tap('接听')
  await expect(page.getByRole('dialog', { name: '模拟视频通话中' })).toBeVisible()
  find()
})

test('a remote visit waits in its room, which a second ring does not cancel', async ({ app, page }) => {
  await app.open('pages/index/jianyu')
  await app.tell('sandbox:visitor', {})
  const ringVisit = (meetingId: string) =>
    app.tell('sandbox:call', { type: 'visit', meetingId, meetingPwd: 'p' })
  await ringVisit('1')
  await app.tap('取消')
  await app.isAt('pages/index/jianyu')

  await ringVisit('2')
  await app.isAt(waitingRoom)
  // Rings while the room of the second visit is open. The room must stay, and 进入 must still lead
  // into a call.
  await ringVisit('3')
  await app.tap('进入')
  await page.getByRole('button', { name: '对方挂断' }).click()
  await app.isAt('pages/index/jianyu')
})

test('a call that cannot be entered can be tried again', async ({ app, page, server }) => {
  await app.tell('sandbox:visitor', {})
  await ring(app, server)
  // The simulated phone carries one call at a time, and the newer one ends the first.
  await app.tell('sandbox:call', { type: 'visit', meetingId: '1', meetingPwd: 'p' })
  // Closes the page of the visit, so the older call's page is on top again although the phone has
  // already ended that call.
  await app.tap('取消')
  await app.tap('接听')
  await expect(page.getByText('视频加载失败')).toBeVisible()
  await expect(app.top.getByRole('button', { name: '接听' })).toBeEnabled()
})

test('a meeting module that refuses keeps nobody out for good', async ({ app, page, server }) => {
  const call = page.getByRole('dialog', { name: '模拟视频通话中' })
  await app.tell('sandbox:visitor', {})
  // Each door holds how it is opened, the button that enters, and what people are told when that
  // fails.
  const doors: [() => Promise<unknown>, string, string][] = [
    [() => ring(app, server), '接听', '视频加载失败'],
    [() => ring(app, server, 'hotline'), '接听', '视频加载失败'],
    [() => app.tell('sandbox:call', { type: 'visit', meetingId: '1' }), '进入', '进入视频探视失败'],
  ]
  for (const [begin, button, news] of doors) {
    await app.turnSwitches('相机')
    await begin()
    await app.tap(button)
    await expect(page.getByText(news)).toBeVisible()
    // Flips the camera back on, so the same button works without a new ring and the next door
    // starts from the same state.
    await app.turnSwitches('相机')
    await app.tap(button)
    await call.getByRole('button', { name: '挂断', exact: true }).click()
    await expect(app.top.getByRole('button', { name: button })).toBeHidden()
  }
})

test.describe('at a unit that bills afterwards', () => {
  test.use({ signedInAs: '陈桂芳' })

  test('the phone is opened, and a call is paid on its bill, once', async ({ app, page, server }) => {
    await app.open('pages/index/jianyu')
    await app.top.getByText('亲情电话', { exact: true }).click()
    await fillOpening(app, '北湖监狱')
    await app.tap('提交')
    await app.tap('取消')
    await shows(app, '北湖监狱已验证')

    await ring(app, server)
    await talk(app, page, 5)
    await app.tap('立即付款')
    // The sign here is ¥, while the result page writes ￥. They are different characters, and the
    // name has to match the button's own.
    await app.tap('立即支付¥5.00')
    await app.tap('支付')
    await inSheet(page, '支付宝', '取消支付')
    await app.isAt('pages/aiphone/postPayment/pay_detail')
    await app.pass(4)
    await app.tap('重新购买')
    await app.tap('支付')
    // The sheet reports a payment whose money comes later, so the page first says 支付中 and turns to
    // success after more time.
    await inSheet(page, '支付宝', '支付，但稍后才到账')
    await app.isAt('pages/aiphone/postPayment/pay_detail')
    await app.pass(4)
    await shows(app, '支付中')
    await app.pass(10)
    await shows(app, '支付成功', '￥5.00')
    // Two visits to the sheet leave one paid order.
    expect(await orders(server)).toEqual(['alipay paid'])

    // Opened again from outside the call, the bill must offer nothing more to pay.
    await app.open('pages/video/pay/pay_detail')
    await shows(app, '没有需要支付的通话费用')
  })
})

test.describe('at a unit that takes a deposit', () => {
  test.use({ signedInAs: '张美华' })

  test('what a call has overdrawn is made up', async ({ app, page, server }) => {
    await ring(app, server)
    await talk(app, page, 4)
    await app.tap('立即付款')
    await app.isAt('pages/aiphone/deposit/paytotal')
    await app.tap('支付')
    await inSheet(page, '支付宝', '支付')
    await shows(app, '支付成功', '￥4.00')
    await app.tap('返回')
    await app.isAt(hangup)
    // The page asks for the fee again on return, and its answer needs this time before 完成 is
    // tapped.
    await app.pass(4)
    await app.tap('完成')
    await app.isAt(home)
  })
})

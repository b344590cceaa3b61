/*
 * Checks the settings that can lock a family out or change its account: password, phone number,
 * face photo, letter size and log-off. The journeys set a kind of failure for one named request,
 * tap, and then compare the message with what the server holds, since a lost reply and a lost
 * request look alike to the app. Requests are counted from before the tap, to show that nothing
 * was sent twice or too early. After a change of password or number, the sign-in and the ringing
 * of visits are checked as well.
 */
import type { Page } from '@playwright/test'
import { day, expect, minute, test } from './support'
import type { App } from './support/app'

const phone = '13800138000'
const newPhone = '13900139000'
const withoutMoney = '13800138001'
const code = '123456'

const oldPhonePage = 'pages/myPackage/modify-info/mod-phone1'
const safety = 'pages/myPackage/user_safe/user_safe'

/**
 * Only the whole text counts, so a longer text that contains the name is not tapped.
 */
const tapRow = (app: App, name: string) => app.top.getByText(name, { exact: true }).click()
const isAsked = (page: Page, text: string) =>
  expect(page.getByRole('dialog').filter({ hasText: text })).toBeVisible()

/** Only a phone whose meeting module is signed in hears the call. */
const isCalled = (app: App) =>
  app.tell('sandbox:call', { type: '', meetingId: 'm', meetingPwd: 'p', recordId: 'r' })

/**
 * Reads the password from the server's accounts. A number without an account gives undefined,
 * which the journeys also use to show that a change has not happened.
 */
const passwordOf = async (server: { look: (part: string) => Promise<unknown> }, own: string) => {
  const accounts = (await server.look('accounts')) as { phone: string; password: string }[]
  return accounts.find((account) => account.phone === own)?.password
}

/** No call rings, and also after a new start the phone knows nobody. */
async function isSignedOut(app: App, page: Page) {
  // The call has to go unheard before the reload, so the running app has dropped its sign-in, too.
  // The reload then shows that nothing stored brings it back.
  const call = { type: '', meetingId: '1', meetingPwd: '2026', recordId: 'call-1' }
  expect(await app.hears('sandbox:call', call), 'A call rings').toBe(false)
  await page.reload()
  await app.open('pages/index/home')
  await page.getByRole('navigation').getByText('我的').click()
  await app.isAt('pages/login/login')
}

test.use({ signedInAs: '王秀兰' })

test('a new password signs the family out, and signs it in again', async ({ app, page, server }) => {
  await app.open(safety)
  await tapRow(app, '修改密码')
  await app.tap('获取验证码')
  // The old password is the right one but equals the new one. The app refuses that by itself,
  // without a request.
  await app.fill({ 请输入短信验证码: code, 请输入旧密码: 'family2026', '请输入8-20位密码': 'family2026' })
  const sent = app.countRequests('/modifyPwd')
  await app.tap('确认')
  await expect(page.getByText('新旧密码一致,请重新输入')).toBeVisible()
  expect(sent).toHaveLength(0)

  await app.fill({ 请输入旧密码: 'family2025', '请输入8-20位密码': 'sunshine88' })
  await app.tap('确认')
  await expect(page.getByText('旧密码错误')).toBeVisible()

  // Only the old password is filled in again; the code and the new password are still in the form.
  await app.fill({ 请输入旧密码: 'family2026' })
  // A refused request must leave the password as it was, and a second tap with the same entries
  // must go through.
  await server.weatherOnce('refusing', 'mod_user_pwd')
  await app.tap('确认')
  await expect(page.getByText('网络连接失败')).toBeVisible()
  expect(await passwordOf(server, phone)).toBe('family2026')

  await app.tap('确认')
  await expect(page.getByText('修改成功')).toBeVisible()
  await app.isAt('pages/login/login')
  // Going back from the sign-in leads to the page before the form, so the used form does not come
  // up again.
  await app.back()
  await app.isAt(safety)
  await isSignedOut(app, page)
  await app.signIn({ password: 'sunshine88' })
})

/**
 * Ends with the tap and waits for no outcome, so that each caller can expect its own.
 */
async function changePassword(app: App) {
  await app.open('pages/myPackage/reset-psd/reset-psd')
  await app.tap('获取验证码')
  await app.fill({ 请输入短信验证码: code, 请输入旧密码: 'family2026', '请输入8-20位密码': 'sunshine88' })
  await app.tap('确认')
}

test('a new password whose reply is lost is tried out, and not sent again', async ({ app, page, server }) => {
  const sent = app.countRequests('/modifyPwd')
  await server.weatherOnce('replyLost', 'mod_user_pwd')
  await changePassword(app)
  await expect(page.getByText('修改成功')).toBeVisible()
  await app.isAt('pages/login/login')
  // The reply was lost after the server had made the change. Success must be found without a
  // second change, which would name an old password that no longer holds.
  expect(sent).toHaveLength(1)
})

test('whoever leaves a hanging change stays where they are, and visits still ring', async ({
  app,
  page,
  server,
}) => {
  await server.weatherOnce('replyHanging', 'mod_user_pwd')
  await changePassword(app)
  // The password has changed on the server while the reply hangs. The family leaves the form, and
  // what the app learns later must neither move them to the sign-in nor cost them their calls.
  await app.tap('返回')
  await app.pass(130)
  await app.isAnswered()
  await app.pass(2)
  await app.isAt('pages/index/home')
  await page.reload()
  await isCalled(app)
})

test('an old stored password is told, and after signing in again visits ring', async ({
  app,
  page,
  server,
}) => {
  // The server makes the change only after the app has reported a failure, so the phone is left
  // with the old password.
  await server.weatherOnce('late', 'mod_user_pwd')
  await changePassword(app)
  await expect(page.getByText('网络连接失败')).toBeVisible()
  await app.back()
  await app.pass(16)
  // Counted over two new starts: the first tries the stored password and is refused, the second
  // must not try it again but still offer the sign-in. That makes one request.
  const tries = app.countRequests('/appLogin')
  await page.reload()
  await isAsked(page, '登录已失效')
  await app.answer('稍后')
  await app.pass(3 * minute)
  await expect(app.top.getByText('登录已失效')).toBeVisible()
  await page.reload()
  await app.answer('重新登录')
  expect(tries).toHaveLength(1)

  await app.finishSignIn({ password: 'sunshine88' })
  await app.isAt('pages/index/home')
  await expect(app.top.getByText('登录已失效')).toBeHidden()
  await isCalled(app)
})

test('the reading size makes texts grow, by tap and by drag, and outlives a sign-out', async ({
  app,
  page,
}) => {
  const notice = app.top.getByText('我们重视您和家人的隐私')
  // Opens the page anew for each measurement, so the size is read as a fresh view applies it.
  const height = async () => {
    await app.open('pages/xieyi/privacy/privacy')
    return (await notice.evaluate((text) => Number.parseFloat(getComputedStyle(text).fontSize))) as number
  }
  const standard = await height()

  await app.open(safety)
  await tapRow(app, '字体设置')
  await app.tap('超大')
  // The largest size makes 28 into 36, a factor of about 1.29. Comparing the ratio keeps the check
  // free of the screen's own scale; one decimal allows a difference of less than 0.05.
  expect((await height()) / standard).toBeCloseTo(36 / 28, 1)

  await app.open('pages/myPackage/setting-font/setting-font')
  const knob = app.top.getByRole('slider')
  // Waits until the knob stands still without tapping it, so the finger is put down where it
  // really is.
  await knob.click({ trial: true })
  const box = (await knob.boundingBox())!
  const [x, y] = [box.x + box.width / 2, box.y + box.height / 2]
  // Playwright's touchscreen can tap but not drag, so the touches are sent through the browser's
  // own protocol, which makes this part need Chromium.
  const touch = await page.context().newCDPSession(page)
  const at = (left: number) => [{ x: left, y }]
  await touch.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: at(x) })
  await touch.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: at(x - 60) })
  // Pulls to the very edge of the screen, left of the scale, where the smallest size must hold. It
  // is checked before the finger is lifted.
  await touch.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: at(0) })
  await expect(app.top.getByRole('button', { name: '小', pressed: true })).toBeVisible()
  await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })

  await app.open(safety)
  await app.tap('退出登录')
  await expect(page.getByText('退出成功')).toBeVisible()
  await app.isAt('pages/index/home')
  await isSignedOut(app, page)
  // 24 against 28 is about 0.86: the size chosen by the drag is still there after the sign-out and
  // a new start.
  expect((await height()) / standard).toBeCloseTo(24 / 28, 1)
})

test('an answer that comes after the family has gone back opens nothing', async ({ app, page, server }) => {
  await app.open(safety)
  await server.weatherOnce('slow', 'reqSelectStatus')
  // The waiting starts before the tap, since an answer that came earlier would be missed. Awaiting
  // it after going back makes sure that the late answer has really arrived.
  const answered = page.waitForResponse(/selectStatus/)
  await tapRow(app, '注销账号')
  await app.back()
  await answered
  await expect(page.getByText('加载中')).toBeHidden()
  await app.isAt('pages/index/home')
})

test('the face photo is changed as often as the server allows', async ({ app, page, server }) => {
  const identity = 'pages/user/register/family-identity'
  await app.open(identity)
  await app.tap('更换')
  await isAsked(page, '是否确认更改人像照片')
  await app.answer('取消')
  await expect(page.getByRole('dialog')).toBeHidden()
  await app.isAt(identity)

  await app.signInAs('李桂英')
  // With a slow answer the page does not yet know that the changes are used up. A tap made in that
  // time must wait for the answer and not open the change.
  await server.weatherOnce('slow', 'reqAppRealNamehas')
  await app.open(identity)
  await expect(app.top.getByText('更换次数已用完')).toBeHidden()
  await app.tap('更换')
  await expect(page.getByText('您的更换次数已用完')).toBeVisible()
})

test('without a network nobody is told that their photo changes are used up', async ({
  app,
  page,
  server,
}) => {
  await server.weatherOnce('lost', 'reqAppRealNamehas')
  await app.open('pages/user/register/family-identity')
  await expect(page.getByText('查询实名认证信息失败')).toBeVisible()
  await expect(app.top.getByText('更换次数已用完')).toBeHidden()
  // The question hangs this time. Once the family stops waiting, the next tap must ask anew and go
  // on as usual.
  await server.weatherOnce('hanging', 'reqAppRealNamehas')
  await app.tap('更换')
  await app.stopWaiting()
  await app.tap('更换')
  await isAsked(page, '是否确认更改人像照片')
})

test('money, visits and calls stand in the way of a log-off, one after the other', async ({
  app,
  page,
  server,
}) => {
  await app.open(safety)
  await tapRow(app, '注销账号')
  const applications = app.countRequests('/accountCancel/apply')

  await app.tap('申请注销')
  await isAsked(page, '您的账户存在账户余额')
  // Going back closes the question and leaves the page open, as the next tap on the same button
  // shows.
  await app.back()
  await expect(page.getByRole('dialog')).toHaveCount(0)

  await server.act('提现全部余额')
  await app.tap('申请注销')
  await isAsked(page, '您的账户余额正在提现中')
  await app.answer('取消')

  // The booking that waits for its review is decided by then, and the approved ones lie ahead.
  await app.pass(3 * minute)
  await app.tap('申请注销')
  await isAsked(page, '待审批的“视讯电话预约”')
  await app.answer('前往取消')
  await app.isAt('pages/meetingPackage/video_meeting/video_record')
  await app.back()

  // After these days an approved booking is no longer in the way of being cancelled as one under
  // review; it is named as approved, and the application still must not be sent.
  await app.pass(4 * day)
  await app.tap('申请注销')
  await isAsked(page, '审核通过的“视讯电话预约”')
  await app.answer('取消')
  expect(applications).toHaveLength(0)

  await app.pass(2 * day)
  await app.tap('申请注销')
  await isAsked(page, '您确认提交申请注销Tamsel账户吗')
  await app.answer('确定')
  await expect(app.top.getByText('工作人员将在 10 个工作日内给您答复')).toBeVisible()
  await app.tap('我知道了')
  await tapRow(app, '注销账号')
  await expect(app.top.getByText('工作人员将在 10 个工作日内给您答复')).toBeVisible()
  // Opening the row again shows the application that is waiting and does not send another.
  expect(applications).toHaveLength(1)

  await app.open('pages/myPackage/user_safe/logoffAccount')
  await expect(app.top.getByText('工作人员将在 10 个工作日内给您答复')).toBeVisible()
})

test.describe('without money or visits', () => {
  test.use({ signedInAs: withoutMoney })

  test('a log-off that gets no answer is neither a success nor a failure', async ({ app, page, server }) => {
    await app.open(safety)
    await server.weatherOnce('refusing', 'reqSelectStatus')
    await tapRow(app, '注销账号')
    await expect(page.getByText('网络连接错误')).toBeVisible()
    await tapRow(app, '注销账号')

    await server.weatherOnce('refusing', 'reqAccountcancelConfirm')
    await app.tap('申请注销')
    await expect(page.getByText('查询注销状态失败')).toBeVisible()

    const sent = app.countRequests('/accountCancel/apply')
    await app.tap('申请注销')
    await isAsked(page, '您确认提交申请注销Tamsel账户吗')
    // With everything lost, the app can neither send the application nor ask whether it arrived,
    // so its message leaves both open.
    await server.weather('lost')
    await app.answer('确定')
    await expect(page.getByText('请稍后查看是否已申请注销')).toBeVisible()

    await server.weather('fine')
    await app.tap('申请注销')
    await server.weatherOnce('replyLost', 'reqAccountcancelApply')
    await app.answer('确定')
    await expect(app.top.getByText('工作人员将在 10 个工作日内给您答复')).toBeVisible()
    // The first application never arrived; the second did, without its reply. The app shows it as
    // made and sends no third.
    expect(sent).toHaveLength(2)

    // After ten days the log-off has been carried out, and the number counts as not registered.
    await app.pass(10 * day)
    await app.open('pages/login/loginPwd')
    await app.fill({ 请输入手机号码: withoutMoney, 请输入密码: 'family2026' })
    await app.tap('登录')
    await expect(page.getByText('该手机号码未注册')).toBeVisible()
  })
})

test('a new phone number is proved by two codes, also when the answer hangs', async ({
  app,
  page,
  server,
}) => {
  await app.open(oldPhonePage)
  await app.tap('获取验证码')
  await expect(page.getByText('发送验证码成功')).toBeVisible()
  await app.fill({ 请输入短信验证码: '999999' })
  await app.tap('下一步')
  await expect(page.getByText('验证码有误，请重新输入')).toBeVisible()
  await app.fill({ 请输入短信验证码: code })
  await app.tap('下一步')
  await app.isAt('pages/myPackage/modify-info/mod-phone2')

  await app.fill({ 请输入新手机号: phone })
  // The old number is refused while it is typed, before a code can be asked for.
  await expect(app.top.getByText('* 新手机号码不能与旧手机号码相同')).toBeVisible()
  await expect(app.top.getByRole('button', { name: '获取验证码' })).toBeDisabled()

  await app.fill({ 请输入新手机号: newPhone })
  await app.tap('获取验证码')
  await app.fill({ 请输入短信验证码: '123' })
  await expect(app.top.getByRole('button', { name: '提交' })).toBeDisabled()
  await app.fill({ 请输入短信验证码: code })

  const failure = page.getByText('连接超时，请稍后重试')
  await server.weatherOnce('refusing', 'update_phone')
  await app.tap('提交')
  await expect(failure).toBeVisible()
  expect(await passwordOf(server, newPhone)).toBeUndefined()

  // The reload must not undo the proof of the old number: the form for the new one is still there.
  await page.reload()
  await app.top.getByRole('button', { name: '手机号归属地' }).click()
  await page.getByRole('button', { name: '+852' }).click()
  await app.fill({ 请输入新手机号: '51234567' })
  await app.tap('获取验证码')
  await app.fill({ 请输入短信验证码: code })
  // Now the check of the code is lost, one step before the change itself, and the family reads the
  // same message.
  await server.weatherOnce('lost', 'checkSmsCode')
  await app.tap('提交')
  await expect(failure).toBeVisible()

  // Listens from before the change, because the app signs in to the meetings again under the new
  // number and that request could otherwise slip by.
  const meetingSignIn = page.waitForRequest(/getCloudroomInfor/)
  // The server changes the number while its reply hangs. The second tap, after the waiting was
  // stopped, must end in success although the number is already taken by the family itself.
  await server.weatherOnce('replyHanging', 'update_phone')
  await app.tap('提交')
  await app.stopWaiting()
  await app.tap('提交')
  await expect(page.getByText('手机号码修改成功')).toBeVisible()
  await app.isAt('pages/myPackage/my-info/my-info')
  await expect(app.top.getByText('85251234567')).toBeVisible()
  await meetingSignIn
  // The account is kept under the area code without its plus and the number, 852 and 51234567, and
  // its password has not changed.
  expect(await passwordOf(server, '85251234567')).toBe('family2026')
})

test('a change of number that the server makes late is noticed', async ({ app, page, server }) => {
  await app.open(oldPhonePage)
  await app.tap('获取验证码')
  await app.fill({ 请输入短信验证码: code })
  await app.tap('下一步')
  await app.fill({ 请输入新手机号: newPhone })
  await app.tap('获取验证码')
  await app.fill({ 请输入短信验证码: code })
  await server.weatherOnce('late', 'update_phone')
  await app.tap('提交')
  await expect(page.getByText('连接超时，请稍后重试')).toBeVisible()
  // By now the server has made the change that the app reported as failed, so the stored sign-in
  // with the old number no longer holds.
  await app.pass(70)
  await isAsked(page, '登录已失效')
})

test('no link passes over the proof of the old number, or names another one', async ({ app, page }) => {
  // A link straight to the second step carries no proof, so it ends at the first step.
  await page.goto(`/#/pages/myPackage/modify-info/mod-phone2?phone=${phone}`)
  await app.isAt(oldPhonePage)
  // A number in the link is ignored; the field shows the one that is signed in.
  await app.open(oldPhonePage, { phone: newPhone })
  await expect(app.top.getByPlaceholder('旧手机号码')).toHaveValue(phone)
})

test.describe('signed out', () => {
  test.use({ signedInAs: '' })

  test('the change of number offers the sign-in, and goes on after it', async ({ app, page }) => {
    await app.open(oldPhonePage)
    await app.tap('去登录')
    await app.finishSignIn()
    await app.isAt(oldPhonePage)
    await app.tap('获取验证码')
    await expect(page.getByText('发送验证码成功')).toBeVisible()
  })
})

test.describe('on the narrowest phone', () => {
  test.use({ viewport: { width: 320, height: 568 } })

  test('no letters are smaller than 12 pixels, whatever size is chosen', async ({ app, page }) => {
    await app.open('pages/myPackage/setting-font/setting-font')
    await app.tap('小')
    for (const route of [
      'pages/index/home',
      'pages/my/my',
      'pages/xieyi/privacy/privacy',
      'pages/addFamilies/addBaseInfo',
      'pages/aiphone/balance',
    ] as const) {
      await app.open(route)
      await app.isAnswered()
      // Takes the elements whose text has at least one character, leaves out those that are not
      // rendered, and reads the size that the browser has worked out.
      const sizes = await page
        .getByText(/./)
        .evaluateAll((texts) =>
          texts
            .filter((text) => text.checkVisibility())
            .map((text) => Number.parseFloat(getComputedStyle(text).fontSize)),
        )
      // The smallest text decides; the route is given as the message, so a failure tells which
      // page it was.
      expect(Math.min(...sizes), route).toBeGreaterThanOrEqual(12)
    }
  })
})

test('a check of the unit without a verdict is no word about the person', async ({ app, page, server }) => {
  await server.weatherOnce('lost', 'phoneVerifyAllSyou')
  await app.open('pages/user/register/family-confirm')
  await expect(app.top.getByText('连接超时，请稍后重试')).toBeVisible()
  await server.weatherOnce('denying', 'phoneVerifyAllSyou')
  await app.tap('重新加载')
  await expect(app.top.getByText('系统维护中')).toBeVisible()
  // One answer reports success by its code but holds no verdict. It must be treated like a lost
  // connection, not as a failed check of the person; the next try reaches the server again.
  await page.route(/phoneVerifyAllSyou/, (route) => route.fulfill({ json: { code: 200 } }), { times: 1 })
  await app.tap('重新加载')
  await expect(app.top.getByText('连接超时，请稍后重试')).toBeVisible()
  await app.tap('重新加载')
  await expect(app.top.getByText('验证成功！')).toBeVisible()

  await app.signInAs('13800138001')
  await app.open('pages/user/register/family-confirm')
  // Here the server has answered with a verdict, so the failure may be told as one.
  await expect(app.top.getByText('验证失败！')).toBeVisible()
})

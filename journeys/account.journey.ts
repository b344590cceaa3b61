/*
 * Walks through the ways into the app, by password, by code, by registration and by WeChat, up to
 * the page on which each should end. The helpers at the top fill in the forms, and many tests
 * combine them with a spoilt answer from the server. `weatherOnce` names the request to spoil and
 * has to come before the tap that sends it; a counter from `countRequests` likewise has to start
 * before the tap whose requests it counts. The tests then check what people see and, where a
 * repeated tap could do harm, how often something reached the server.
 */
import type { Page } from '@playwright/test'
import { expect, minute, test } from './support'
import type { App } from './support/app'
import { ring } from './visits/callSteps'

/**
 * The account that `signInBy` takes by default; its password is 'family2026' until a test sets
 * another.
 */
const phone = '13800138000'
/**
 * Has no password at first, so the password form turns it away while a code lets it in.
 */
const codeOnly = '13800138002'
/**
 * No account has this number at the start: registrations use it, and other forms must refuse it.
 */
const newPhone = '13900139000'
/**
 * What `getCode` fills in for whichever number; the WeChat test uses '000000' as a wrong one.
 */
const code = '123456'

/**
 * Taps once and does not wait for the outcome, so that a test can look for a message, a lock or a
 * wait that hangs. The password form must be open already.
 */
async function signInBy(app: App, password: string, own = phone) {
  await app.fill({ 请输入手机号码: own, 请输入密码: password })
  await app.tap('登录')
}

/**
 * Leaves the code filled in but not sent. It waits for the message that the code went out, in
 * either of two wordings, and so fails where a number is refused; tests of a refusal tap the
 * button themselves.
 */
async function getCode(app: App, page: Page, own: string) {
  await app.fill({ 请输入手机号码: own })
  await app.tap('获取验证码')
  await expect(page.getByText(/验证码(发送成功|已发送)/)).toBeVisible()
  await app.fill({ 请输入验证码: code })
}

/**
 * Stops short of 立即注册, so that the caller can first decide how the server will answer. The
 * password mixes letters and digits, since digits alone are refused.
 */
async function fillRegistration(app: App, page: Page, own: string) {
  await getCode(app, page, own)
  await app.fill({ '请输入密码 (8-20位)': 'sunshine88', 请确认密码: 'sunshine88' })
  await app.top.getByText('我已同意').click()
}

/** A link that starts the app. */
async function startAt(page: Page, path: string) {
  // Addresses that differ only behind the # belong to one document, which the browser would not
  // load again. The blank page in between makes the app start anew.
  await page.goto('about:blank')
  await page.goto(`/#/${path}`)
}

/** Gives the texts of all short messages from now on, also of those that are gone again. */
async function watchToasts(page: Page) {
  // The set stays in the page and the handle points to it, so the returned function reads what has
  // gathered up to its call. A reload would end the watching.
  const seen = await page.evaluateHandle(() => {
    const texts = new Set<string | null>()
    const look = () => {
      for (const toast of document.querySelectorAll('.van-toast')) texts.add(toast.textContent)
    }
    // A toast may come and go between two checks of a test, so every node that is added or removed
    // below the body triggers a look. The set keeps a text once, however often it is seen.
    new MutationObserver(look).observe(document.body, { childList: true, subtree: true })
    return texts
  })
  return () => seen.evaluate((texts) => [...texts])
}

test('signed out, a tab leads to the sign-in page, and signing in leads home', async ({ app, page }) => {
  await page.getByRole('navigation').getByText('我的').click()
  await app.tap('账号密码登录')
  // Without the consent this try must be held up. The form keeps what was filled in, so the next
  // one needs only a tap.
  await signInBy(app, 'family2026')
  await expect(page.getByText('请同意用户协议和隐私协议')).toBeVisible()
  await app.top.getByText('我已阅读并同意').click()
  // Started before the tap and read after everything is answered, so a second request from home
  // would be noticed.
  const divisions = app.countRequests('/divideAccounts')
  await app.tap('登录')
  await app.isAt('pages/index/home')
  await app.isAnswered()
  expect(divisions).toHaveLength(1)
})

test('the page that asked for the sign-in gets its user back, by password and by code', async ({
  app,
  page,
}) => {
  const asking = 'pages/login/find-pwd'
  await app.open(asking)
  // With `back` the sign-in ends on the page beneath it, where it would otherwise end at home.
  await app.open('pages/login/loginPwd', { type: 'back' })
  await signInBy(app, 'family2026')
  await app.isAt(asking)

  await app.open('pages/login/loginPwd', { type: 'back' })
  await app.tap('验证码登录')
  await getCode(app, page, phone)
  await app.tap('登录')
  await app.isAt(asking)

  // It may be half filled in, which is nothing for another family.
  await app.open('pages/login/loginPwd', { type: 'back' })
  // Another number than in the two sign-ins before, so the same `back` now ends at home.
  await signInBy(app, 'family2026', '13800138009')
  await app.isAt('pages/index/home')
})

// Each case has one thing wrong and a message of its own. The blank at the end counts as part of
// the password, so 'family2026 ' fails although 'family2026' is right; 1386123456 has ten digits
// instead of eleven.
for (const { name, own, password, says } of [
  { name: 'a wrong password', own: phone, password: 'family2025', says: '密码错误，还可以再试2次' },
  { name: 'a password with a blank too many', own: phone, password: 'family2026 ', says: '密码错误' },
  {
    name: 'a number without an account',
    own: newPhone,
    password: 'family2026',
    says: '该手机号码未注册，请先注册',
  },
  {
    name: 'a number that lacks a digit',
    own: '1386123456',
    password: 'family2026',
    says: '手机号码格式不正确',
  },
  {
    name: 'an account without a password',
    own: codeOnly,
    password: 'family2026',
    says: '请使用验证码登录，该账号未设置登录密码！',
  },
]) {
  test(`${name} is told, and the way stays open`, async ({ app, page }) => {
    await app.open('pages/login/loginPwd')
    await signInBy(app, password, own)
    await expect(page.getByText(says)).toBeVisible()
    // A single wrong password leaves two more tries, so the account is not locked yet and the same
    // form must let it in.
    await signInBy(app, 'family2026')
    await app.isAt('pages/index/home')
  })
}

test('Enter signs in as the button does, and once', async ({ app, page }) => {
  await app.open('pages/login/loginPwd')
  const sent = app.countRequests('/appLogin')
  await app.fill({ 请输入手机号码: phone, 请输入密码: 'family2026' })
  // There is no wait between the presses, so the later ones must not send a second request while
  // the first is on its way.
  for (const _ of [1, 2, 3]) await page.keyboard.press('Enter')
  await app.isAt('pages/index/home')
  expect(sent).toHaveLength(1)
})

test('Enter that is held tries a password once', async ({ app, page }) => {
  await app.open('pages/login/loginPwd')
  const sent = app.countRequests('/appLogin')
  await app.fill({ 请输入手机号码: phone, 请输入密码: 'family2025' })
  await page.keyboard.down('Enter')
  await expect(page.getByText('密码错误，还可以再试2次')).toBeVisible()
  // Only once the button is ready again could a repeated key send another request; pressing
  // earlier would prove less.
  await expect(app.top.getByRole('button', { name: '登录', exact: true })).toBeEnabled()
  // A second `down` without an `up` arrives in the page as a key repeat, as from a key that is
  // held.
  await page.keyboard.down('Enter')
  await app.isAnswered()
  expect(sent).toHaveLength(1)

  // After the release the next press is a new one, and it must sign in.
  await page.keyboard.up('Enter')
  await app.fill({ 请输入密码: 'family2026' })
  await page.keyboard.press('Enter')
  await app.isAt('pages/index/home')
})

test('too many wrong passwords lock the sign-in until the countdown has ended', async ({ app, page }) => {
  await app.open('pages/login/loginPwd')
  const sent = app.countRequests('/appLogin')
  for (const wrong of ['wrong-1', 'wrong-2', 'wrong-3']) {
    await signInBy(app, wrong)
    // The next try waits until this one is answered, so that all three reach the server and count.
    await expect(app.top.getByRole('button', { name: '登录', exact: true })).toBeEnabled()
  }
  const notice = page.getByRole('dialog', { name: '提示' })
  await expect(notice).toContainText('密码输入错误超过 3 次')
  // Some seconds may have run off before the check, so the pattern takes 60 down to 50.
  await expect(notice).toContainText(/请等待 (60|5\d) 秒后重新登录!/)
  await notice.getByRole('button', { name: '确定' }).click()
  await expect(notice).toBeHidden()

  // After 20 of the 60 seconds at most 40 are left; the pattern below leaves room down to 20.
  await app.pass(20)
  await signInBy(app, 'family2026')
  await expect(notice).toContainText(/请等待 (40|[23]\d) 秒后重新登录!/)
  // Still the three wrong tries: the right password was not even sent while the lock ran.
  expect(sent).toHaveLength(3)

  // 20 and 40 make up the 60 seconds. The notice then has to go by itself, and the fields still
  // hold the right password, so a tap is enough.
  await app.pass(40)
  await expect(notice).toBeHidden()
  await app.tap('登录')
  await app.isAt('pages/index/home')
})

test('a frozen community account is explained, and the family is signed in all the same', async ({
  app,
  page,
}) => {
  await app.open('pages/login/loginPwd')
  await signInBy(app, 'family2026', '13800138005')
  // Turning down what the notice offers must not undo the family's sign-in.
  await page.getByRole('dialog').filter({ hasText: '已被冻结' }).getByRole('button', { name: '取消' }).click()
  await app.isAt('pages/index/home')
})

test('what opens by itself after a sign-in, as a call does, stays open; home comes after it', async ({
  app,
  page,
}) => {
  await app.open('pages/login/loginPwd')
  await signInBy(app, 'family2026', '13800138005')
  const notice = page.getByRole('dialog').filter({ hasText: '已被冻结' })
  await expect(notice).toBeVisible()
  // Opened while the notice still waits for an answer. The notice must give way, and the pending
  // step to home must not replace this page.
  await app.open('pages/login/find-pwd')
  await expect(notice).toBeHidden()
  await app.isAt('pages/login/find-pwd')
  // Back leads to home and not to the sign-in page, which has done its work.
  await app.back()
  await app.isAt('pages/index/home')
})

test('without a network nobody is signed in, and a slow one is asked once', async ({ app, page, server }) => {
  await app.open('pages/login/loginPwd')
  // One tap signs in twice, to the family's account and to the community. Here the first fails,
  // further down the second, and neither failure may leave the page.
  await server.weatherOnce('refusing', 'newAppLogin')
  await signInBy(app, 'family2026')
  await expect(page.getByText('连接超时，请稍后重试')).toBeVisible()

  await server.weatherOnce('lost', 'communityLogin')
  await app.tap('登录')
  // This text has a narrow comma where the one above has a wide one, so the two failures cannot be
  // mistaken for each other.
  await expect(page.getByText('连接超时,请稍后重试')).toBeVisible()
  await app.isAt('pages/login/loginPwd')

  await server.weatherOnce('slow', 'newAppLogin')
  const sent = app.countRequests('/appLogin')
  await app.top.getByRole('button', { name: '登录', exact: true }).dblclick()
  await expect(page.getByText('正在登录')).toBeVisible()
  await app.isAt('pages/index/home')
  expect(sent).toHaveLength(1)
})

test('sign in on a hanging network', async ({ app, page, server }) => {
  const waiting = page.getByText('正在登录')
  // What the app asks at its start is answered first, so that it does not get caught in the
  // hanging network.
  await app.isAnswered()
  await server.weather('hanging')
  // Both ways out, closing the page and going back, must end at home and take the waiting sign
  // with them.
  for (const leave of [() => app.tap('关闭'), () => app.back()]) {
    await app.open('pages/login/loginPwd')
    await signInBy(app, 'family2026')
    await expect(waiting).toBeVisible()
    await leave()
    await app.isAt('pages/index/home')
    await expect(waiting).toBeHidden()
  }

  await app.open('pages/login/loginPwd')
  await signInBy(app, 'family2026')
  await app.stopWaiting()
  await server.weather('fine')
  // Now the request arrives and only its answer hangs; giving up the wait must leave the button
  // usable for another try.
  await server.weatherOnce('replyHanging', 'communityLogin')
  await app.tap('登录')
  await app.stopWaiting()
  await app.tap('登录')
  await app.isAt('pages/index/home')

  // All that was left runs into its time-out, and nobody hears of it.
  await app.open('pages/myPackage/user_safe/user_safe')
  // Has to watch before the time passes, since a toast may be gone again by the time one looks for
  // it.
  const toasts = await watchToasts(page)
  await app.pass(130)
  // 13800138000 is shown as 138****8000: the late failures must not sign the user out either.
  await expect(app.top.getByText('138****8000')).toBeVisible()
  expect(await toasts()).toEqual([])
})

test('a sign-in by code goes on from the step that was reached', async ({ app, page, server }) => {
  await app.open('pages/login/loginPwd')
  await app.tap('验证码登录')
  await app.fill({ 请输入手机号码: phone })
  // No code was sent, so after the wait is given up another one can be asked for at once, without
  // a countdown.
  await server.weatherOnce('hanging', 'sendLoginCode')
  await app.tap('获取验证码')
  await app.stopWaiting()
  await getCode(app, page, phone)

  // The server has used up the code although its answer never came, so the same code is refused
  // with a hint at just that.
  await server.weatherOnce('replyHanging', 'verifyLogin')
  await app.tap('登录')
  await app.stopWaiting()
  await app.tap('登录')
  await expect(page.getByText('该验证码可能已被使用，请重新获取验证码')).toBeVisible()

  // A code did go out this time, so a minute has to pass before the next.
  await app.pass(60)
  await getCode(app, page, phone)
  await server.weatherOnce('lost', 'communityLogin')
  await app.tap('登录')
  await expect(page.getByText('连接超时,请稍后重试')).toBeVisible()
  // The code was accepted before the community's sign-in failed, so this tap must not need a new
  // one.
  await app.tap('登录')
  await app.isAt('pages/index/home')
})

test('a registration whose answer hangs is found out by the next tap', async ({ app, page, server }) => {
  await app.open('pages/user/simple_reg/simple_reg')
  await fillRegistration(app, page, newPhone)
  await server.weatherOnce('replyHanging', 'family_register')
  await app.tap('立即注册')
  await app.stopWaiting()
  // The first tap has made the account. The second must recognise it as a success instead of
  // reporting a number that is taken.
  await app.tap('立即注册')
  await page.getByRole('dialog', { name: '注册成功!' }).getByRole('button', { name: '取消' }).click()
  await app.isAt('pages/index/home')
})

test('a registration that was left ends without a question on another page', async ({
  app,
  page,
  server,
}) => {
  await app.open('pages/user/simple_reg/simple_reg')
  await fillRegistration(app, page, newPhone)
  await server.weatherOnce('replyHanging', 'family_register')
  await app.tap('立即注册')
  await app.tap('返回')
  // Long enough for the hanging answer to run out; a question that still came up would now stand
  // on a page it has nothing to do with.
  await app.pass(130)
  await app.isAnswered()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await expect(app.top.getByText('注册/登录有惊喜哦！')).toBeVisible()
})

test('a newcomer registers and arrives home signed in', async ({ app, page, server }) => {
  await app.open('pages/login/login')
  await app.tap('注册')
  // A number that is taken is refused as soon as a code is asked for, before the rest of the form
  // matters.
  await app.fill({ 请输入手机号码: phone })
  await app.tap('获取验证码')
  await expect(page.getByText('该手机号码已注册')).toBeVisible()

  await getCode(app, page, newPhone)
  // Eight digits are long enough but of one kind, where two are asked for.
  await app.fill({ '请输入密码 (8-20位)': '12345678', 请确认密码: '12345678' })
  await app.tap('立即注册')
  await expect(page.getByText('密码必须是8-20位字母数字或特殊字符且至少两种')).toBeVisible()
  await app.fill({ '请输入密码 (8-20位)': 'sunshine88', 请确认密码: 'sunshine88' })
  await app.top.getByText('我已同意').click()

  // The account exists, but signing in with it fails at first: the next tap goes on from there.
  await server.weatherOnce('refusing', 'newAppLogin')
  await app.tap('立即注册')
  await page.getByRole('dialog').getByRole('button', { name: '取消' }).click()
  // The success is told first and the sign-in follows the answer to it, so its failure shows only
  // here.
  await expect(page.getByText('网络连接失败')).toBeVisible()
  await app.tap('立即注册')
  await page.getByRole('dialog').getByRole('button', { name: '取消' }).click()
  await expect(page.getByText('登录成功')).toBeVisible()
  await app.isAt('pages/index/home')
  // 立即注册 went through twice, and still there must be one account for the number.
  const accounts: { phone: string }[] = await server.look('accounts')
  expect(accounts.filter((account) => account.phone === newPhone)).toHaveLength(1)
})

test('an account without a password signs in by code and sets its first one', async ({
  app,
  page,
  server,
}) => {
  await app.open('pages/login/loginPwd')
  await app.tap('验证码登录')
  await app.fill({ 请输入手机号码: newPhone })
  await app.tap('获取验证码')
  await expect(page.getByText('该手机号未注册，请先注册')).toBeVisible()
  await getCode(app, page, codeOnly)
  await app.tap('登录')
  // Without a password the way home leads over the page that sets one.
  await app.isAt('pages/login/initPwd')

  await server.weatherOnce('lost', '9053/tamsel-general/app/tmRegFamilyinfo/updateInfo')
  await app.fill({ '请输入8-20位密码': 'sunshine88' })
  await app.tap('提交')
  await expect(page.getByText('设置失败，请稍后重试')).toBeVisible()
  // Before, the request itself was lost, so 设置失败 was true. Now the password is set and only the
  // reply is missing, which the page must find out and call a success.
  await server.weatherOnce('replyLost', '9053/tamsel-general/app/tmRegFamilyinfo/updateInfo')
  await app.tap('提交')
  await expect(page.getByText('设置成功')).toBeVisible()
  await app.isAt('pages/index/home')
  // Setting the first password must not cost the sign-in: it outlives a reload, and a call still
  // gets through.
  await page.reload()
  await ring(app, server)
  await app.tap('拒绝')

  await app.open('pages/login/loginPwd')
  await signInBy(app, 'sunshine88', codeOnly)
  await app.isAt('pages/index/home')
})

test('whoever signed in without a password is told once a relative has set the first one', async ({
  app,
  page,
  server,
}) => {
  await app.signInAs(codeOnly)
  const family = 'family-3'
  const wish = { id: family, password: 'sunshine88' }
  // Goes to the server past this page, so the app here learns of the new password only after the
  // reload.
  await server.askElsewhere(family, 'tamsel-general/app/tmRegFamilyinfo/updateInfo', wish)
  await page.reload()
  await expect(page.getByRole('dialog')).toContainText('登录已失效')
  await app.answer('重新登录')
  await app.finishSignIn({ phone: codeOnly, password: 'sunshine88' })
  await app.isAt('pages/index/home')
  // A call must reach the family again under the new sign-in.
  await ring(app, server)
})

test('WeChat signs in once a phone number is bound to it', async ({ app, page }) => {
  await app.open('pages/login/loginPwd')
  await app.tap('微信登录')
  // A refusal comes first and must leave the page ready for another try.
  await page.getByRole('button', { name: '拒绝' }).click()
  await expect(page.getByText('用户取消授权')).toBeVisible()

  await app.tap('微信登录')
  await page.getByRole('button', { name: '允许' }).click()
  await app.isAt('pages/login/verifyPhone')
  await getCode(app, page, phone)
  // Overwrites the right code that `getCode` filled in. A wrong one must not use up the right one,
  // which is accepted afterwards.
  await app.fill({ 请输入验证码: '000000' })
  await app.tap('确定')
  await expect(page.getByText('验证码错误或已过期')).toBeVisible()
  await app.fill({ 请输入验证码: code })
  await app.tap('确定')
  await app.isAt('pages/index/home')

  // The number is bound by now, so this time no page for it comes between WeChat and home.
  await app.open('pages/login/login')
  await app.top.getByText('我已阅读并同意').click()
  await app.tap('微信一键登录')
  await page.getByRole('button', { name: '允许' }).click()
  await app.isAt('pages/index/home')
})

test('a newcomer from WeChat registers on the way, and binds although answers are lost', async ({
  app,
  page,
  server,
}) => {
  await app.open('pages/login/loginPwd')
  await app.tap('微信登录')
  await page.getByRole('button', { name: '允许' }).click()
  await app.isAt('pages/login/verifyPhone')
  // This number has no account either, and it differs from `newPhone`, so the fields show which
  // one is carried along: this one to the registration, the other back to the binding.
  await getCode(app, page, '13900139001')
  await app.tap('确定')
  await app.isAt('pages/user/simple_reg/simple_reg')
  const number = app.top.getByPlaceholder('请输入手机号码')
  await expect(number).toHaveValue('13900139001')

  await fillRegistration(app, page, newPhone)
  await server.weatherOnce('replyLost', 'family_register')
  await app.tap('立即注册')
  await app.isAt('pages/login/verifyPhone')
  await expect(number).toHaveValue(newPhone)
  // The code belonged to the first number and must not stay beside the new one.
  await expect(app.top.getByPlaceholder('请输入验证码')).toBeEmpty()
  // The countdown of the first number must not hold up the new one; a single second leaves it no
  // room to run out.
  await expect(app.top.getByRole('button', { name: '获取验证码' })).toBeEnabled({ timeout: 1000 })

  await getCode(app, page, newPhone)
  await server.weatherOnce('replyLost', 'reqUserWxloginbind')
  await app.tap('确定')
  await app.isAt('pages/index/home')
})

test('no link brings what a page must have proved, and a reload keeps it', async ({ app, page }) => {
  await app.signInAs('王秀兰')
  // The address claims facts that only a sign-in through WeChat can establish, so the page must
  // show nothing.
  await startAt(page, 'pages/login/verifyPhone?openId=stranger&vouched=true')
  await expect(app.top.getByText('这里没有可以显示的内容')).toBeVisible()

  await app.open('pages/login/loginPwd')
  await app.tap('微信登录')
  await page.getByRole('button', { name: '允许' }).click()
  await app.isAt('pages/login/verifyPhone')
  // What WeChat brought must outlive the reload, or the number could no longer be bound.
  await page.reload()
  await getCode(app, page, phone)
  await app.tap('确定')
  await expect(page.getByText('绑定成功')).toBeVisible()
})

test('on an iPhone WeChat is offered beside the code, and leaves an existing password alone', async ({
  app,
  page,
}) => {
  await page.evaluate(() => localStorage.setItem('simulated-platform', 'ios'))
  await page.reload()
  await app.open('pages/login/login')
  await expect(app.top.getByRole('button', { name: '微信登录' })).toBeVisible()
  await app.tap('更多登录方式')
  await app.tap('微信登录')
  await page.getByRole('button', { name: '允许' }).click()
  await app.isAt('pages/login/verifyPhone')
  await getCode(app, page, phone)
  // Home has to follow from a single sign-in, without the page that sets a password, since this
  // account has one.
  const signIns = app.countRequests('/checkInfo')
  await app.tap('确定')
  await app.isAt('pages/index/home')
  expect(signIns).toHaveLength(1)
})

test('a forgotten password is replaced by code, also by a server that is late, and the new one signs in', async ({
  app,
  page,
  server,
}) => {
  await app.open('pages/login/loginPwd')
  await app.tap('忘记密码')
  await app.fill({ 请输入手机号码: newPhone })
  await app.tap('获取验证码')
  await expect(page.getByText('该手机号码未注册')).toBeVisible()
  await getCode(app, page, phone)
  // A code was just sent, so the button counts down a minute before it offers another.
  await expect(app.top.getByRole('button', { name: /^重新获取/ })).toBeDisabled()
  await app.pass(minute)
  await expect(app.top.getByRole('button', { name: '获取验证码' })).toBeEnabled()
  await app.fill({ '设置新密码 (8-20位)': 'sunshine88' })

  await server.weatherOnce('late', '9053/tamsel-general/app/user/forgetPwd')
  await app.tap('提交')
  await expect(page.getByText('连接超时，请稍后重试')).toBeVisible()
  // Gives the late server time to finish. The second tap must then end in success, even if the
  // first has already changed the password.
  await app.pass(20)
  await app.tap('提交')
  await app.isAt('pages/login/find-success')
  await app.tap('登录')
  await app.tap('账号密码登录')
  await app.top.getByText('我已阅读并同意').click()
  await signInBy(app, 'sunshine88')
  await app.isAt('pages/index/home')
})

/*
 * Drives the running app in a browser through starts, reloads, addresses, back steps and
 * sign-outs, and checks which page ends up on top. Taps and route checks mostly go through `app`,
 * while `page` does what belongs to the browser, such as reloading or holding files back. `server`
 * is asked for what no screen shows: whose pushes reach this phone. The route checks also wait, so
 * they keep a step from running before the page it needs is there.
 */
import { expect, test } from './support'
import type { Server } from './support/server'

const portal = 'pages/index/jianyu'
const menu = 'pages/meetingPackage/video_meeting/video_menu'

// The push tests below count on this account having the number 13800138000.
test.use({ signedInAs: '王秀兰' })

test('the app comes up at home, and again after a reload', async ({ app, page }) => {
  await app.isAt('pages/index/home')
  await page.reload()
  await app.isAt('pages/index/home')
  await expect(page.getByRole('navigation', { name: '主菜单' })).toBeVisible()
})

test('a reload brings back all pages with what they were opened with, none of which stands in the address', async ({
  app,
  page,
}) => {
  await app.top.getByRole('button', { name: '监狱', exact: true }).click()
  await app.top.getByRole('button', { name: '视讯电话预约' }).click()
  await app.top.getByText('预约记录').click()
  await app.top.getByText('李明').click()
  await app.isAt('pages/meetingPackage/video_meeting/video_detail')
  // Compares the whole hash, so even a query such as `?id=1` behind the route would fail.
  expect(new URL(page.url()).hash).toBe('#/pages/meetingPackage/video_meeting/video_detail')

  await page.reload()
  await expect(app.top.getByText('预约时间')).toBeVisible()
  // The reverse of the order in which the taps above opened them.
  for (const route of [
    'pages/meetingPackage/video_meeting/video_record',
    menu,
    portal,
    'pages/index/home',
  ] as const) {
    await app.back()
    await app.isAt(route)
  }
})

test('an address opens its page with home beneath it, and one that nobody knows changes nothing', async ({
  app,
  page,
}) => {
  await app.open(portal)
  await page.goto('/#/pages/nowhere')
  await app.isAt(portal)
  // Leaves the app's document. Without this the next address would differ only in its hash, and
  // the browser would load nothing anew.
  await page.goto('about:blank')
  await page.goto(`/#/${portal}`)
  await app.isAt(portal)
  await app.top.getByRole('button', { name: '返回' }).click()
  await app.isAt('pages/index/home')
})

test('home needs only the files that its page names, and taps work before the others have arrived', async ({
  app,
  page,
}) => {
  await app.signIn()
  const named = await (await page.request.get('/')).text()
  let letThrough = () => {}
  // The promise runs its function at once, so `letThrough` already releases the files when the
  // first request is held.
  const held = new Promise<void>((end) => {
    letThrough = end
  })
  await page.route(
    ({ pathname }) => pathname.startsWith('/assets/') && !named.includes(pathname),
    (file) => held.then(() => file.continue()),
  )
  await page.reload()
  await app.tap('监狱')
  await expect(app.top.getByText('正在打开…')).toBeVisible()
  // Not `app.back()`, which first waits for the page's content, and that cannot come while its
  // files are held.
  await page.goBack()
  await app.tap('监狱')
  await app.isAt(portal)
  letThrough()
  await app.top.getByRole('button', { name: '视讯电话预约' }).click()
  // Menu, portal, then home: a portal left over from the first, abandoned tap would show up as one
  // page too many.
  for (const route of [menu, portal] as const) {
    await app.isAt(route)
    await app.back()
  }
  await app.isAt('pages/index/home')
})

// Without `app`, which takes the failure's line in the console for a fault.
test('a start at an address says so when the lists of pages do not arrive, and can try again', async ({
  page,
}) => {
  await page.route('**/pageLists-*', (file) => file.abort())
  await page.goto('/#/pages/login/loginPwd')
  await expect(page.getByText('页面打开失败，请检查网络')).toBeVisible()
  // Must precede the retry, which would otherwise be aborted too.
  await page.unroute('**/pageLists-*')
  await page.getByRole('button', { name: '重新加载' }).click()
  await expect(page.getByPlaceholder('请输入密码')).toBeVisible()
})

test('two quick taps open one page and touch nothing on it', async ({ app, page }) => {
  await app.open(portal)
  const entry = app.top.getByRole('button', { name: '视讯电话预约' })
  // Waits until the button can be tapped, without tapping it, so that the box measured next is
  // final.
  await entry.click({ trial: true })
  const { x, y, width, height } = (await entry.boundingBox())!
  const tap = () => page.touchscreen.tap(x + width / 2, y + height / 2)
  await app.whileTimeStands(async () => {
    await Promise.all([tap(), tap()])
    await app.isAt(menu)
    // Forced, because an ordinary tap would wait for the page to take touches, which it does not
    // while time stands.
    await app.top.getByText('预约记录').tap({ force: true })
  })
  await app.hasArrived()
  await app.isAt(menu)
  // One step back must reach the portal; a second menu would still be on top here.
  await app.back()
  await app.isAt(portal)
})

test('on an iPhone a swipe from the left edge goes back one page, and no other drag does', async ({
  app,
}) => {
  await app.changePhone({ platform: 'ios' })
  await app.open(portal)
  const entry = app.top.getByRole('button', { name: '视讯电话预约' })
  await entry.click()
  await app.isAt(menu)
  await app.hasArrived()
  // About as long as the swipe below, 200 against 245, but it begins at 150 instead of 5, so the
  // starting place decides.
  await app.drag(400, [150, 250, 350])
  await app.isAt(menu)
  await app.drag(400, [5, 100, 250])
  await app.isAt(portal)
  // A browser that swipes back as well does so a moment later.
  await entry.click()
  await app.isAt(menu)
})

/** The numbers of the accounts whose pushes go to this phone. */
const pushedTo = async (server: Server) =>
  (await server.look('accounts')).flatMap(({ regid, phone }: Record<string, string>) => (regid ? phone : []))

test('pushes end with a sign-out, also when the network fails and the app is closed', async ({
  app,
  page,
  server,
}) => {
  await app.pass(10)
  await expect.poll(() => pushedTo(server)).toEqual(['13800138000'])
  await app.signInAs('13800138001')
  await app.pass(10)
  // Compares the full list: the first account must be gone, not merely joined by the second.
  await expect.poll(() => pushedTo(server)).toEqual(['13800138001'])

  await app.open('pages/myPackage/user_safe/user_safe')
  await server.weather('lost')
  await app.tap('退出登录')
  await app.isAnswered()
  await server.weather('fine')
  // The lost request left the server unchanged, so the empty list after the reload can only come
  // from the app trying again.
  expect(await pushedTo(server)).toEqual(['13800138001'])
  await page.reload()
  await expect.poll(() => pushedTo(server)).toEqual([])
})

test('whoever signs in on another phone is signed out here, and told so', async ({ app, page, server }) => {
  await app.pass(10)
  await app.open('pages/my/my')
  await app.tell('sandbox:elsewhere', {})
  await expect(page.getByText('账号在其他移动设备登录').first()).toBeVisible()
  await app.isAt('pages/index/home')
  await page.getByRole('navigation').getByText('我的').click()
  await app.isAt('pages/login/login')

  // The other phone is given time to register; here none does.
  await app.isAnswered()
  expect(await pushedTo(server)).toEqual(['13800138000'])
  // Passes in strides of 3 seconds, as 31 / 12 is rounded up, with a last one of 1.
  await app.pass(31)
  await expect.poll(() => pushedTo(server)).toEqual([])
})

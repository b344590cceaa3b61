import type { Page } from '@playwright/test'
import { expect, minute, test } from '../support'
import type { App } from '../support/app'

const skip = (page: Page) => page.getByRole('button', { name: '跳过' })
const card = (app: App) => app.top.getByRole('status')
/** As from the phone's home screen, after the app was closed. */
const startAnew = async (page: Page) => {
  await page.goto('about:blank')
  await page.goto('/')
}
/** Home waits only so long for its pictures, and the advert is over after four seconds. */
const startToAdvert = (app: App, page: Page, there: () => Promise<unknown>) =>
  app.whileTimeStands(async () => {
    await startAnew(page)
    await app.isAt('pages/index/home')
    // Nothing is asked before the first frame.
    await page.clock.runFor(500)
    await expect(skip(page)).toHaveText(/4s/)
    await there()
  })
const pictures = (app: App) => app.top.locator('.van-swipe')
async function passPictures(app: App, page: Page, turn: () => Promise<void>) {
  await startToAdvert(app, page, async () => {
    await skip(page).click()
    await expect(pictures(app)).toBeVisible()
  })
  const goOn = page.getByRole('button', { name: '立即体验' })
  await expect.poll(() => turn().then(() => goOn.isVisible())).toBe(true)
  const { x, y, width, height } = (await goOn.boundingBox())!
  await app.whileTimeStands(async () => {
    await goOn.click()
    await expect(goOn).toBeHidden()
    // The second of two quick taps, on what has come to lie there.
    await page.touchscreen.tap(x + width * 0.9, y + height / 2)
  })
  await app.isAt('pages/index/home')
}
const answer = async (page: Page, question: string, name: string) => {
  const dialog = page.getByRole('dialog').filter({ hasText: question })
  await dialog.getByRole('button', { name }).click()
  await expect(dialog).toBeHidden()
}

/** Grows with every message from now on, however briefly it is shown. */
async function noteMessages(page: Page) {
  const messages: string[] = []
  await page.exposeFunction('noteMessage', (text: string) => messages.push(text))
  await page.evaluate(`new MutationObserver(() => {
    for (const toast of document.querySelectorAll('.van-toast')) noteMessage(toast.textContent)
  }).observe(document.body, { childList: true, subtree: true })`)
  return messages
}

test.use({ signedInAs: '王秀兰' })

test.describe('on a new phone', () => {
  test.use({ isNewPhone: true, signedInAs: '' })

  test('a first start: advert, pictures, home, and after the sign-in the questions', async ({
    app,
    page,
  }) => {
    await passPictures(app, page, () => app.drag(400, [340, 250, 150, 50]))

    await expect(card(app)).toHaveText(/注册\/登录有惊喜哦！/)
    await app.top.getByRole('button', { name: '监狱' }).click()
    await app.isAt('pages/login/login')

    await app.signIn({ phone: '13800138003' })
    await answer(page, '请开启悬浮窗权限', '取消')
    await answer(page, '建议设置电源优化权限', '取消')
    await answer(page, '请认真阅读', '同意并继续')

    await startToAdvert(app, page, () => skip(page).click())
    await expect(app.top.getByRole('heading', { name: '您好，李桂英' })).toBeVisible()
    await expect(page.getByRole('dialog')).toHaveCount(0)
  })

  test('a first start without a network leads home, and the next one shows the pictures', async ({
    app,
    page,
    server,
  }) => {
    await server.weather('refusing')
    await startAnew(page)
    await expect(card(app)).toHaveText(/注册\/登录有惊喜哦！/)
    await server.weather('fine')
    await passPictures(app, page, () => pictures(app).click())
    await expect(card(app)).toBeVisible()
  })

  test('whoever has come for another page sees the pictures at the next start', async ({ app, page }) => {
    const isAtHomeWithoutPictures = async () => {
      await app.isAt('pages/index/home')
      await app.isAnswered()
      await expect(app.top.getByRole('button', { name: '监狱' })).toBeVisible()
    }
    await page.goto('about:blank')
    await page.goto('/#/pages/xieyi/privacy/privacy')
    await app.tap('返回')
    await isAtHomeWithoutPictures()

    await page.goto('about:blank')
    await app.signIn({ phone: '13800138003' })
    await isAtHomeWithoutPictures()
    await app.open('pages/myPackage/my-info/my-info')
    await app.tap('返回')
    await app.isAt('pages/my/my')
    await page.getByRole('navigation', { name: '主菜单' }).getByText('首页').click()
    await isAtHomeWithoutPictures()
    await passPictures(app, page, () => pictures(app).click())
  })

  test('pictures that never come are waited for once, and not at all after a tap', async ({
    app,
    page,
    server,
  }) => {
    await server.weather('hanging')
    await page.clock.pauseAt(await page.evaluate(() => Date.now() + 10_000))
    const enter = page.getByRole('button', { name: '进入首页' })
    for (const leave of [() => enter.click(), () => page.clock.runFor(2500)]) {
      await startAnew(page)
      await expect(enter).toBeVisible()
      await leave()
      await expect(card(app)).toHaveText(/注册\/登录有惊喜哦！/)
    }
  })
})

test('a later start shows the advert and closes it by itself', async ({ app, page }) => {
  await startToAdvert(app, page, async () => {
    await app.pass(3)
    await expect(skip(page)).toHaveText(/1s/)
    await app.pass(1)
    await expect(skip(page)).toBeHidden()
  })
  await expect(app.top.getByRole('button', { name: /视讯电话预约/ })).toBeVisible()
})

test('the advert opens its article once, and home waits behind it', async ({ app, page, server }) => {
  const advert = page.getByRole('button', { name: '视讯电话，这样准备更安心' })
  await startToAdvert(app, page, () => advert.dblclick())
  await app.isAt('pages/index/banner_detail')
  await expect(app.top.getByText('请选择安静、明亮的地方')).toBeVisible()
  await app.back()
  await app.pass(4)
  await expect(app.top.getByRole('button', { name: /视讯电话预约/ })).toBeVisible()
  expect(await server.look('bannerClicks')).toHaveLength(1)
})

test.describe('without a checked identity', () => {
  test.use({ signedInAs: '13800138001' })

  test('a family is led to the check', async ({ app, page }) => {
    await expect(card(app)).toHaveText(/此账号未进行实人认证/)
    await app.top.getByRole('button', { name: '看守所' }).click()
    await answer(page, '使用该服务需要进行实人认证', '取消')
    await app.isAt('pages/index/home')
    await app.top.getByRole('button', { name: /视讯电话预约/ }).click()
    await app.isAt('pages/meetingPackage/video_meeting/meeting_apply')
  })
})

test('a tap opens the banner that was in sight, not the one that slides in, and they rest for a while', async ({
  app,
  page,
}) => {
  const dots = pictures(app).locator('.dots i')
  const shown = () => dots.evaluateAll((all) => all.findIndex((dot) => dot.matches('.on')))
  async function untilItTurns() {
    const from = await shown()
    let seconds = 0
    for (; (await shown()) === from && seconds < 30; seconds += 0.1) await page.clock.runFor(100)
    return { from, seconds }
  }
  await app.whileTimeStands(async () => {
    // The first alone opens an article.
    await expect.poll(async () => (await untilItTurns()).from).toBe(0)
    await expect(pictures(app).getByRole('button').nth(1)).toBeInViewport({ ratio: 0.7 })
    const { x, y, width, height } = (await pictures(app).boundingBox())!
    await page.touchscreen.tap(x + width / 2, y + height / 2)
    await app.isAt('pages/index/banner_detail')
    await app.back()
    await app.isAt('pages/index/home')
    expect((await untilItTurns()).seconds).toBeGreaterThan(10)
  })
})

test('without a network home can be used, and comes right by itself', async ({ app, page, server }) => {
  await server.weather('refusing')
  await startAnew(page)
  // The units and the place fail together, and the later message stays.
  await expect(page.getByText(/未获取到关联的单位信息|网络连接错误/)).toBeVisible()
  await app.top.getByRole('button', { name: '监狱' }).click()
  await app.isAt('pages/index/jianyu')
  await server.weather('fine')
  await app.back()
  await expect(card(app)).toHaveText('Tamsel(未连接)')
  await expect(app.top.locator('.van-swipe')).toBeVisible()
})

for (const weather of ['hanging', 'replyHanging'] as const) {
  test(`nobody is held or followed by a wait: ${weather}`, async ({ app, page, server }) => {
    const tab = (name: string) => page.getByRole('navigation', { name: '主菜单' }).getByText(name).click()
    const tap = (text: string) => app.top.getByText(text, { exact: true }).click()
    const box = page.locator('.wait-box')
    await server.weather(weather)
    await startAnew(page)

    await tap('给亲人写信')
    await expect(box).toBeVisible()
    await tab('我的')
    await expect(box).toBeHidden()
    await tap('押金')
    await expect(box).toBeVisible()
    await tab('首页')
    await expect(box).toBeHidden()

    for (const leave of [() => app.tap('返回'), () => app.back()]) {
      await tap('监狱')
      await tap('视讯电话预约')
      await expect(box).toBeVisible()
      await leave()
      await app.isAt('pages/index/home')
      await expect(box).toBeHidden()
    }

    await tap('监狱')
    await tap('在线预存')
    await app.tap('同意并继续')
    await app.pass(5)
    await box.getByRole('button', { name: '不再等待' }).click()
    await app.tap('不同意')

    // All that was left runs into its time-out, on a page that has asked for none of it.
    await server.weather('fine')
    await app.open('pages/xieyi/useragr/useragr')
    const messages = await noteMessages(page)
    await app.pass(2 * minute)
    await app.isAnswered()
    expect(messages).toEqual([])
    await app.isAt('pages/xieyi/useragr/useragr')
  })
}

test('a look-up that was left for another tab is repeated by the next tap', async ({ app, page, server }) => {
  const tabs = page.getByRole('navigation', { name: '主菜单' })
  await tabs.getByText('我的').click()
  await server.weatherOnce('hanging', 'reqAiphoneGetverifysyoubyphone')
  await app.top.getByText('押金').click()
  await app.isAnswered()
  await tabs.getByText('首页').click()
  await tabs.getByText('我的').click()
  await app.top.getByText('押金').click()
  await expect(page.getByText('您无需预缴押金')).toBeVisible()
})

test('the back key leaves the app in the background, and it comes back at home', async ({ app, page }) => {
  await app.top.getByRole('heading', { name: '您好' }).click()
  await app.back()
  await expect(page.getByText('退出应用')).toBeVisible()
  await page.getByRole('button', { name: '返回应用' }).click()
  await app.isAt('pages/index/home')
})

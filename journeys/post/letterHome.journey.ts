import { expect, test } from '../support'
import type { App } from '../support/app'

const tabs = (app: App) => app.top.getByRole('navigation', { name: '写信服务' })
const isOn = (app: App, name: string) =>
  expect(tabs(app).getByRole('button', { name, exact: true })).toHaveAttribute('aria-current', 'page')

test.describe('signed in', () => {
  test.use({ signedInAs: '孙玉珍' })

  test('home leads to the letter service, which is a home of its own', async ({ app, page, server }) => {
    await app.top.getByRole('button', { name: /给亲人写信/ }).click()
    await app.isAt('pages/home/home')
    await expect(app.top.getByRole('button', { name: /^在线寄信.*首单立减5元/ })).toBeVisible()

    await tabs(app).getByText('更多').click()
    await isOn(app, '更多')
    await app.back()
    await isOn(app, '写信')
    await tabs(app).getByText('更多').click()
    await page.getByRole('dialog', { name: '更多' }).getByText('优惠券').click()
    await app.isAt('pages/myProperty/coupon')
    await app.back()
    await isOn(app, '写信')

    await app.top.getByRole('button', { name: '代收信介绍' }).click()
    await app.isAt('pages/home/agency')
    await expect(app.top.getByText('代收亲人的回信')).toBeVisible()
    expect(await server.look('bannerClicks')).toMatchObject([{ bannerId: 'letter-collecting' }])

    // The way here was no letter's: back from the service leads home all the same.
    await app.open('pages/my/my')
    await app.open('pages/home/home')
    await app.back()
    await app.isAt('pages/index/home')
  })

  test('the customer service can be pushed aside, and still opens', async ({ app, page }) => {
    await app.open('pages/home/home')
    await app.hasArrived()
    const bubble = app.top.getByRole('button', { name: '联系客服' })
    const placeOf = async () => (await bubble.boundingBox())!
    const { x, y } = await placeOf()
    await app.drag(y + 20, [x + 20, 200, 60])
    expect((await placeOf()).x).toBeLessThan(x - 200)
    await app.isAt('pages/home/home')
    await bubble.tap()
    await expect(page.frameLocator('iframe').getByText('Posvi客服')).toBeVisible()
  })

  test('without a network the ways in are there, and the rest comes later', async ({ app, server }) => {
    await server.weather('lost')
    await app.open('pages/home/home')
    await expect(app.top.getByRole('button', { name: /^在线寄信/ })).toBeVisible()
    await expect(tabs(app).getByRole('button')).toHaveText(['写信', '订单', '更多'])
    await app.isAnswered()
    await server.weather('fine')
    await app.open('pages/home/agency')
    await app.back()
    await expect(tabs(app).getByRole('button')).toHaveText(['写信', '商城', '订单', '更多'])
    await expect(app.top.getByRole('button', { name: '代收信介绍' })).toBeVisible()
  })
})

test.describe('with unpaid orders', () => {
  test.use({ signedInAs: '王秀兰' })

  test('a pull counts them, and the orders then begin with those', async ({ app }) => {
    const list = (title: string) => app.top.getByRole('tab', { name: title, selected: true })
    const ordersTab = tabs(app).getByRole('button', { name: /订单/ })
    await app.open('pages/home/home')
    await ordersTab.click()
    await expect(list('全部')).toBeVisible()
    await expect(app.top.getByRole('heading', { name: '我的订单' })).toBeVisible()
    await tabs(app).getByText('写信').click()
    await app.pullDown()
    await expect(ordersTab).toHaveText(/3/)
    await ordersTab.click()
    await expect(list('待付款')).toBeVisible()
    await expect(app.top.getByRole('button', { name: '付款', exact: true })).toHaveCount(3)

    // Nobody has counted since the page was shown again.
    await app.open('pages/home/agency')
    await app.back()
    await expect(ordersTab).toHaveText('订单')
    await expect(list('待付款')).toBeVisible()
  })
})

test('who is not signed in is asked to, and comes back to a full letter home', async ({ app, page }) => {
  await app.open('pages/home/home')
  await expect(tabs(app)).toBeHidden()
  await app.top.getByRole('button', { name: /^在线寄信/ }).click()
  await expect(page.getByText('请先登录')).toBeVisible()
  await app.isAt('pages/login/login')
  await app.finishSignIn()
  await app.isAt('pages/home/home')
  await isOn(app, '写信')
  await expect(app.top.getByRole('button', { name: '代收信介绍' })).toBeVisible()
})

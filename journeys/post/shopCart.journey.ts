/*
 * Checks that goods are ordered once and at the price the family has seen, while goods, prices and
 * the network change under the app. A journey fills the cart on the server, opens the shop,
 * disturbs one request or the stock, and then reads both the screen and the server's orders, cart
 * and balance. The weather has to be set before the tap whose request it should hit. Where orders
 * are counted, the count from before is the measure, so earlier orders do no harm.
 */
import type { Locator } from '@playwright/test'
import { expect, minute, test } from '../support'
import type { App } from '../support/app'
import type { Server } from '../support/server'
import { choosePayment, letterMoney, payButton, pricedOrders } from './checkoutSteps'
import { inLetters } from './letterSteps'
import { fillCart, openShop } from './shopSteps'

test.use({ signedInAs: '王秀兰' })

/**
 * These numbers serve twice: as keys for fillCart, and within the ids that the server uses, such
 * as goods-28.
 */
const stamps = 28
const card = 30
const paper = 24

const inCart = async (server: Server) =>
  (await server.look('cartLines')).map(({ goodsId }: { goodsId: string }) => goodsId)
const count = async (server: Server) => (await pricedOrders(server)).length

test('only what is ticked and still sold is paid for, and the rest stays in the cart', async ({
  app,
  page,
  server,
}) => {
  // Number keys of an object are walked in ascending order, so the paper (24) is put in first,
  // then the stamps (28) and the card (30), whatever the order written here.
  await fillCart(server, { [stamps]: 1, [card]: 1, [paper]: 1 })
  await openShop(app)
  await app.top.getByRole('button', { name: '已选3件' }).click()
  const sheet = page.getByRole('dialog', { name: '购物车' })
  await expect(sheet.getByText('合计：￥16.30')).toBeVisible()
  // Takes the tick from the card: 16.30 less its 5.00 leaves 11.30. The card itself stays in the
  // cart.
  await sheet.getByRole('button', { name: '选择生日贺卡' }).click()
  await expect(sheet.getByText('合计：￥11.30')).toBeVisible()
  await app.isAnswered()
  await server.act('商城：购物车商品下架')

  // Clearing out the goods no longer sold fails once, so the first tap must stay in the sheet and
  // the second one tries again.
  await server.weatherOnce('lost', 'shopDelGoods')
  await sheet.getByRole('button', { name: '去结算' }).click()
  await expect(page.getByText('请求失败，请重试')).toBeVisible()
  await expect(sheet.getByText('商品已下架，请选购其他商品')).toBeVisible()
  await sheet.getByRole('button', { name: '去结算' }).click()
  await expect(page.getByText('已剔除失效商品')).toBeVisible()
  await expect(payButton(app)).toHaveText('立即支付 ￥6.00')
  await payButton(app).click()
  await app.isAt(inLetters('order_suc'))
  // The card was not ticked and is still there. The balance went from 15.00 to 9.00 by the 6.00
  // paid.
  expect([await inCart(server), await letterMoney(server)]).toEqual([[`goods-${card}`], 9])
})

test('the second of two quick taps takes out no other goods, and opens no other coupons', async ({
  app,
  page,
  server,
}) => {
  await fillCart(server, { [stamps]: 1, [card]: 1, [paper]: 1 })
  await openShop(app)
  await app.top.getByRole('button', { name: '已选3件' }).click()
  const tapTwice = async (button: Locator) => {
    // A trial click waits until the button is visible and has stopped moving but does not press
    // it, so the box measured next is its final place.
    await button.click({ trial: true })
    const { x, y, width, height } = (await button.boundingBox())!
    await app.whileTimeStands(async () => {
      await button.click()
      await app.isAnswered()
      // Taps the point and not the button, because a locator would follow the button or look for
      // another one. From a box at x 100 that is 40 wide, the tap lands at 120, on whatever lies
      // there by now.
      await page.mouse.click(x + width / 2, y + height / 2)
      await app.isAnswered()
    })
  }
  await tapTwice(page.getByRole('dialog').getByRole('button', { name: '删除' }).last())
  // One of three goods is gone; two gone would mean that the second tap had hit the row that moved
  // up.
  expect(await inCart(server)).toHaveLength(2)
  await page.getByRole('dialog').getByRole('button', { name: '去结算' }).click()
  await expect(payButton(app)).toContainText('￥')
  await app.isAnswered()
  await tapTwice(app.top.getByRole('button', { name: '不使用优惠券' }))
  await app.isAt(inLetters('topay'))
})

test('another price is told of before goods are ordered, and so is what is not sold any more', async ({
  app,
  page,
  server,
}) => {
  const before = await count(server)
  await fillCart(server, { [stamps]: 1, [card]: 1 })
  await openShop(app)
  await app.tap('去结算')
  await expect(payButton(app)).toHaveText('立即支付 ￥11.00')
  await server.act('商城：购物车商品涨价')
  await payButton(app).click()
  // The tap that meets a new price must not order: it names the old sum, 11.00, and the button
  // turns to 13.00 after the answer.
  await expect(page.getByRole('dialog')).toContainText('刚刚有变化（原需付款￥11.00）')
  await expect(page.getByRole('dialog')).toBeFocused()
  await app.answer('我知道了')
  await expect(payButton(app)).toHaveText('立即支付 ￥13.00')

  await server.act('商城：购物车商品下架')
  await payButton(app).click()
  await expect(app.top.getByText('您选的生肖邮票 4枚已下架')).toBeVisible()
  // Neither the changed price nor the goods taken off sale has left an order behind.
  expect(await count(server)).toBe(before)
  await app.tap('重新选择')
  await app.isAt('pages/home/home')
  await app.tap('去结算')
  // The card alone costs 4.20 in a later journey; with the 2.00 that the price rose by, it is
  // 6.20, which leaves 8.80 of 15.00.
  await expect(payButton(app)).toHaveText('立即支付 ￥6.20')
  await payButton(app).click()
  await app.isAt(inLetters('order_suc'))
  expect(await letterMoney(server)).toBe(8.8)
})

/** With goods that cost 6.00 after the coupon. */
async function arrive(app: App, server: Server) {
  await fillCart(server, { [stamps]: 1 })
  await openShop(app)
  await app.tap('去结算')
  // Waiting for the sum makes sure that the form is ready before a caller disturbs the order
  // request.
  await expect(payButton(app)).toHaveText('立即支付 ￥6.00')
}

for (const isReloaded of [false, true])
  test(`goods whose order was not answered are ordered once${isReloaded ? ', also after a reload' : ''}`, async ({
    app,
    page,
    server,
  }) => {
    const before = await count(server)
    await arrive(app, server)
    await server.weatherOnce('replyHanging', 'addShopOrder')
    await payButton(app).click()
    // The server has made the order although its reply hangs, so the app cannot know of it. The
    // tap does not wait for the server, hence the polling.
    await expect.poll(() => count(server)).toBe(before + 1)
    expect(await inCart(server)).toEqual([])
    // With the whole network lost while the time passes, the app cannot find out about the order
    // by asking.
    await server.weather('lost')
    await app.pass(3 * minute)
    await expect(payButton(app)).toBeEnabled()
    await server.weather('fine')
    if (isReloaded) {
      // Its coupon has gone into the order that nobody knows of yet.
      await page.reload()
      await expect(payButton(app)).toHaveText('立即支付 ￥4.00')
      await payButton(app).click()
      await expect(page.getByRole('dialog')).toContainText('已经生成，需付款￥6.00')
      await app.answer('我知道了')
    }
    await expect(payButton(app)).toHaveText('立即支付 ￥6.00')
    // This tap pays the order that already exists; a second order would make the count before + 2.
    await payButton(app).click()
    await app.isAt(inLetters('order_suc'))
    expect((await pricedOrders(server))[0]).toBe('goods 6 paid')
    expect([await count(server), await letterMoney(server)]).toEqual([before + 1, 9])
  })

test('people who choose other goods after a refusal hear that the first were ordered, too, and can cancel them', async ({
  app,
  page,
  server,
}) => {
  await arrive(app, server)
  await server.weatherOnce('deniedLate', 'addShopOrder')
  await payButton(app).click()
  // Asks for the message in the page, not for its being visible.
  await expect(page.getByText('系统繁忙')).toBeAttached()
  await app.pass(16)
  await fillCart(server, { [card]: 1 })
  await app.back()
  await app.tap('去结算')
  await expect(payButton(app)).toContainText('￥')
  await payButton(app).click()
  await app.isAt(inLetters('order_suc'))
  await expect(page.getByRole('dialog')).toContainText('“商品”，￥6.00')
  await app.answer('取消这一笔')
  await expect(page.getByRole('dialog')).toContainText('取消成功')
  // The newest order comes first: the card that was paid, then the first order, which the family
  // has cancelled.
  expect((await pricedOrders(server)).slice(0, 2)).toEqual(['goods 4.2 paid', 'goods 6 closed'])
})

test('what another phone has ordered meanwhile is not paid for in place of goods whose order was lost', async ({
  app,
  server,
}) => {
  await arrive(app, server)
  await app.isAnswered()
  // Here the request itself is lost, unlike a hanging reply, so the server has no order of these
  // stamps.
  await server.weatherOnce('lost', 'addShopOrder')
  await payButton(app).click()
  await app.pass(1 * minute)
  // Two cards at 5.00 make an unpaid order of 10.00 for the same family, which the app could
  // mistake for its own.
  await server.askElsewhere('family-1', 'tamsel-general/app/addShopOrder', {
    orderSource: 1,
    addressId: 'address-1',
    payType: 1,
    tmShopCart: [{ goodsId: `goods-${card}`, amount: 2 }],
  })
  await payButton(app).click()
  await app.isAt(inLetters('order_suc'))
  expect((await pricedOrders(server)).slice(0, 2)).toEqual(['goods 6 paid', 'goods 10 unpaid'])
})

test('who buys again after the phone has ended the app in WeChat reads of the order that may be paid', async ({
  app,
  page,
  server,
}) => {
  const buy = async () => {
    await fillCart(server, { [stamps]: 1 })
    await openShop(app)
    await app.tap('去结算')
  }
  await buy()
  await choosePayment(app, '微信')
  await payButton(app).click()
  await expect(page.getByRole('dialog', { name: '模拟微信支付' })).toBeVisible()
  // Leaving for an empty page ends the app in the middle of the payment, with the order's outcome
  // unknown to it.
  await page.goto('about:blank')
  await buy()
  await app.pass(10)
  await expect(app.top.getByText('上一笔订单（￥6.00）可能已经付款')).toBeVisible()
})

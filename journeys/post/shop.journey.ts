/*
 * Walks one family through buying goods, alone or along with a letter, and compares what the
 * screen shows with what the server holds afterwards. Goods sent alone come from the shop tab or
 * from the letter home's shop; another way in leads through a letter that is being written. The
 * journeys go from picking goods to the order form, and there pay, cancel or turn elsewhere. The
 * counts beside the goods tell whether a cart was kept, kept apart or emptied by an order.
 */
import { addCropped } from '../family/photoSteps'
import { inSheet, payWithoutApp } from '../money/paymentSteps'
import { expect, test } from '../support'
import type { App } from '../support/app'
import { choosePayment, letterMoney, payButton, pricedOrders } from './checkoutSteps'
import {
  agreeToLetter,
  beginLetter,
  chooseTemplate,
  chooseWay,
  inLetters,
  sheet,
  typeLetter,
  writeLetter,
} from './letterSteps'
import { addOne, countOf, fillCart, openShop } from './shopSteps'

test.use({ signedInAs: '王秀兰' })

/**
 * Goes from app.top back to its page, so that the main menu is found even where it lies outside
 * app.top.
 */
const appTab = (app: App, name: string) =>
  app.top.page().getByRole('navigation', { name: '主菜单' }).getByText(name).click()
const notice = (app: App) => app.top.getByRole('dialog').filter({ hasText: '下单须知' })
const stamps = '生肖邮票 4枚'

test('books go alone from their tab, for what the bill says, and have then left the cart', async ({
  app,
  page,
  server,
}) => {
  await appTab(app, '我的')
  await app.isAnswered()
  await appTab(app, '图书顾送')
  await app.answer('仅邮寄商品')
  await app.top.getByText('《平凡的世界》').click()
  await app.isAt('pages/shop/shopDetail/shopDetail')
  await app.tap('返回继续选购')
  // The notice was answered before the detail was opened, so coming back must not bring it up
  // again. toBeHidden also passes while nothing has appeared yet, hence the step before it.
  await app.isAnswered()
  await expect(notice(app)).toBeHidden()

  // Nothing has been added so far, so the way to the order form must stay shut.
  await app.tap('去结算')
  await expect(page.getByText('请至少选择一件商品')).toBeVisible()
  await app.tap('价格')
  await addOne(app, '《社区矫正法》')
  await expect(countOf(app, '《社区矫正法》')).toHaveText('1')
  await app.tap('去结算')
  await expect(payButton(app)).toHaveText('立即支付 ￥13.70')
  await payButton(app).click()
  await app.isAt(inLetters('order_suc'))
  await app.tap('查看订单')
  await app.isAt(inLetters('mail_detail'))
  await expect(app.top.getByText('￥13.70')).toBeVisible()
  // Screen and server must agree: 13.70 for the goods and 1.30 left make 15.00, the same total as
  // in the cart journeys.
  expect([(await pricedOrders(server))[0], await letterMoney(server)]).toEqual(['goods 13.7 paid', 1.3])

  await app.open('pages/shop/books')
  await app.answer('仅邮寄商品')
  // A count of none is an empty text, not 0.
  await expect(countOf(app, '《社区矫正法》')).toHaveText('')
})

test('the tab and the letter home have a cart each, and an order that is not paid waits in the list', async ({
  app,
  page,
  server,
}) => {
  const book = '《活着》'
  await openShop(app)
  await addOne(app, book)
  await expect(countOf(app, book)).toHaveText('1')

  await app.open('pages/shop/books')
  await app.answer('仅邮寄商品')
  await expect(countOf(app, book)).toHaveText('')
  await addOne(app, book)
  await expect(countOf(app, book)).toHaveText('1')
  // Two here against one in the other shop: with equal counts, a shared cart could not be told
  // from separate ones.
  await addOne(app, book)
  await expect(countOf(app, book)).toHaveText('2')

  await openShop(app)
  await expect(countOf(app, book)).toHaveText('1')
  await app.tap('去结算')
  await choosePayment(app, '微信')
  await payButton(app).click()
  await inSheet(page, '微信', '取消支付')
  await app.isAt(inLetters('mail_order'))
  await expect(app.top.getByRole('listitem').first()).toContainText('待付款')
  // Fixes the kind and the state of the newest order and leaves its price open.
  expect((await pricedOrders(server))[0]).toMatch(/^goods .* unpaid$/)
  await app.back()
  await app.isAt('pages/home/home')
  // The order has taken the book out of the cart, although its payment was cancelled.
  await expect(countOf(app, book)).toHaveText('')
})

test('whoever wants to send goods with a letter is led to one, and finds text and cart again after a reload', async ({
  app,
  page,
  server,
}) => {
  await appTab(app, '图书顾送')
  await app.answer('随信寄出')
  await agreeToLetter(app)
  await chooseWay(app, '直接线上写信')
  await typeLetter(app, '妈妈，书收到了吗？')
  await chooseTemplate(app, '素白信纸')
  await app.tap('下一步')
  await app.answer('去选购')
  await app.isAt(inLetters('shop'))
  await app.answer('我知道了')
  await app.tap('信纸信封')
  await addOne(app, stamps)
  await expect(countOf(app, stamps)).toHaveText('1')

  // A reload drops what the page holds in memory. The cart is checked right after it, the letter's
  // text in the order at the end.
  await page.reload()
  await app.answer('我知道了')
  await app.tap('信纸信封')
  await expect(countOf(app, stamps)).toHaveText('1')
  await app.tap('去结算')
  await app.isAt(inLetters('topay'))
  await expect(app.top.getByRole('list', { name: '写信步骤' })).toContainText('选择商品')
  await expect(payButton(app)).toHaveText('立即支付 ￥8.00')
  await payButton(app).click()
  await app.isAt(inLetters('order_suc'))
  const [order] = await server.look('postOrders')
  expect(order.letter.emailContent).toBe('妈妈，书收到了吗？')
  expect((await pricedOrders(server))[0]).toBe('letter 8 paid')
})

test('a letter that was paid with its goods is no draft any more, whatever goods have been chosen since', async ({
  app,
  page,
  server,
}) => {
  await fillCart(server, { 28: 1, 30: 1 })
  await writeLetter(app)
  await app.tap('下一步')
  await app.answer('去选购')
  await app.answer('我知道了')
  await app.tap('去结算')
  await expect(payButton(app)).toContainText('￥')
  await choosePayment(app, '微信')
  await payButton(app).click()
  await expect(page.getByRole('dialog', { name: '模拟微信支付' })).toContainText('¥')
  await payWithoutApp(page, server, 'wechat')

  await page.goto('/#/pages/shop/books')
  await app.answer('仅邮寄商品')
  await app.tap('价格')
  await addOne(app, '《社区矫正法》')
  await app.tap('去结算')
  await expect(payButton(app)).toContainText('￥')
  // The app leads on to the paid order.
  await page.goto(`/#/${inLetters('instructions')}`)
  await app.isAt(inLetters('order_suc'))
  await beginLetter(app)
  await chooseWay(app, '直接线上写信')
  // An empty sheet shows that the paid text does not come back as a draft.
  await expect(sheet(app)).toHaveValue('')
})

test('a photographed letter is sent without goods by those who think again', async ({ app }) => {
  await beginLetter(app)
  await chooseWay(app, '上传手写信照片')
  await addCropped(app)
  await app.tap('下一步')
  await app.answer('去选购')
  await app.answer('我知道了')
  await expect(app.top.getByRole('list', { name: '写信步骤' }).getByRole('listitem')).toHaveCount(4)
  await app.tap('信纸信封')
  await addOne(app, stamps)
  // Declines goods although stamps were added just before, so the bill must hold the letter alone.
  await app.tap('不用了')
  await app.isAt(inLetters('topay'))
  // A sum in the button means that the form is filled; before that, a missing row for goods would
  // prove nothing.
  await expect(payButton(app)).toContainText('￥')
  await expect(app.top.getByText('商品费用')).toBeHidden()
  await expect(app.top.getByText('信件费用')).toBeVisible()
})

/*
 * Checks the shop's menu: finding goods, changing their counts, and reading it with large letters.
 * Taps on the count buttons go to the server's cart, and the journeys compare the number on the
 * screen with the cart lines there, also when a request or its reply is lost. The last part
 * measures boxes and text in the browser itself, since words that are cut off or sums that are
 * broken can still be found by their text.
 */
import type { Locator } from '@playwright/test'
import { expect, test } from '../support'
import type { App } from '../support/app'
import { payButton } from './checkoutSteps'
import { addOne, countOf, fillCart, openShop, removeOne } from './shopSteps'

test.use({ signedInAs: '王秀兰' })

const stamps = '纪念邮票小全张'

const category = (app: App, name: string) =>
  app.top.getByRole('navigation', { name: '商品分类' }).getByRole('button', { name })

test('goods are found by category or in order of price, and counted up to the stock', async ({
  app,
  page,
  server,
}) => {
  // One below the stock of 8, so the first tap still counts and the second is refused.
  await fillCart(server, { 29: 7 })
  await openShop(app)

  await category(app, '生活用品').click()
  await expect(app.top.getByText('纯棉短袜 3双')).toBeInViewport()
  await expect(category(app, '生活用品')).toHaveAttribute('aria-current', 'true')
  // The wheel turns what lies under the mouse, so the mouse has to be over the goods before the
  // list can scroll back.
  await app.top.getByText('纯棉短袜 3双').hover()
  await page.mouse.wheel(0, -300)
  await expect(category(app, '信纸信封')).toHaveAttribute('aria-current', 'true')

  const first = app.top.getByRole('list', { name: '商品' }).getByRole('listitem').first()
  await app.tap('价格')
  await expect(first).toContainText('普通信封 10个')
  await expect(countOf(app, stamps)).toHaveText('7')
  await addOne(app, stamps)
  await expect(countOf(app, stamps)).toHaveText('8')
  await addOne(app, stamps)
  await expect(page.getByText('已超过最大添加数量')).toBeVisible()
  // The first tap on the price sorts from the cheapest, the second from the dearest.
  await app.tap('价格')
  await expect(first).toContainText('保暖内衣')
  // The refused ninth has not reached the cart. The array must also match in length, so there is
  // no second line for the same goods.
  expect(await server.look('cartLines')).toMatchObject([{ goodsId: 'goods-29', amount: 8 }])
})

test('the count is what the cart holds, also when an answer is lost', async ({ app, page, server }) => {
  await app.open('pages/e_mailbox/shop')
  await app.answer('我知道了')
  const book = '《平凡的世界》'
  // A lost request changes nothing, so the count stays empty. With a lost reply the server has
  // already added the book, and the count must show 1 although the app got no answer.
  await server.weatherOnce('lost', 'shopSaveGoods')
  await addOne(app, book)
  await expect(page.getByText('请求失败，请重试')).toBeVisible()
  await expect(countOf(app, book)).toHaveText('')
  await server.weatherOnce('replyLost', 'shopSaveGoods')
  await addOne(app, book)
  await expect(countOf(app, book)).toHaveText('1')

  await app.top.getByText(book).click()
  await app.isAt('pages/shop/shopDetail/shopDetail')
  await page.reload()
  await app.tap('加入购物车')
  await expect(page.getByText('添加成功')).toBeVisible()
  // Adding from the detail raises the line that is there, from 1 to 2, and makes no new one.
  expect(await server.look('cartLines')).toMatchObject([{ goodsId: 'goods-3', amount: 2 }])
  await app.tap('返回继续选购')
  await expect(countOf(app, book)).toHaveText('2')
  await removeOne(app, book)
  await expect(countOf(app, book)).toHaveText('1')
  await removeOne(app, book)
  await expect(countOf(app, book)).toHaveText('')
  // Taking out the last one removes the line; none with the amount 0 is left.
  expect(await server.look('cartLines')).toEqual([])
})

test('goods that could not be loaded can be tried again', async ({ app, server }) => {
  await server.weatherOnce('lost', 'shopProductDetail')
  await app.open('pages/shop/shopDetail/shopDetail', { productId: 'goods-29' })
  await app.tap('重新加载')
  await expect(app.top.getByRole('heading', { name: stamps, level: 1 })).toBeVisible()
})

test.describe('with the largest letters of a phone', () => {
  test.use({ letters: 2 })

  /** The words of all that does not fit into its box. */
  const cut = (list: Locator) =>
    list.evaluate((list) =>
      [...list.querySelectorAll('li, strong, button')]
        .filter((box) => box.scrollHeight > box.clientHeight + 1 || box.scrollWidth > box.clientWidth + 1)
        .map((box) => box.textContent),
    )

  test('goods and categories can be read, and still move together', async ({ app, page }) => {
    await app.open('pages/e_mailbox/shop')
    await page.reload()
    await app.answer('我知道了')
    const goods = app.top.getByRole('list', { name: '商品' })
    await expect(goods.getByText('《平凡的世界》')).toBeInViewport({ ratio: 1 })
    // An empty list means that in no item, strong text or button the content is more than one
    // pixel larger than its box. Otherwise the failure shows the words that were cut.
    expect(await cut(app.top.getByRole('group', { name: '排序' }))).toEqual([])
    expect(await cut(app.top.getByRole('navigation', { name: '商品分类' }))).toEqual([])
    expect(await cut(goods)).toEqual([])

    await category(app, '生活用品').click()
    await expect(goods.getByText('纯棉短袜 3双')).toBeInViewport({ ratio: 1 })
    await expect(category(app, '生活用品')).toHaveAttribute('aria-current', 'true')
    // These goods need not be in view, but they must be in the page for the next check to measure
    // them.
    await expect(goods.getByText('老花镜 塑料框 轻便防滑 200度')).toBeAttached()
    expect(await cut(goods)).toEqual([])
    await goods.getByText('纯棉短袜 3双').hover()
    await page.mouse.wheel(0, -300)
    await expect(category(app, '信纸信封')).toHaveAttribute('aria-current', 'true')
  })

  test('sums are whole in the cart and the order form', async ({ app, server }) => {
    await fillCart(server, { 3: 2 })
    await openShop(app)
    const total = app.top.getByRole('button', { name: /^合计：￥113/ })
    // Any width beyond the box would be text that runs out of the button.
    expect(await total.evaluate((box) => box.scrollWidth - box.clientWidth)).toBe(0)

    await app.tap('去结算')
    await expect(payButton(app)).toContainText('￥')
    const broken = await app.top.evaluate((top) => {
      const texts = document.createTreeWalker(top, NodeFilter.SHOW_TEXT)
      const sum = document.createRange()
      const broken = []
      while (texts.nextNode()) {
        const text = texts.currentNode as Text
        // Marks just the sum within its text: in "合计：￥13.70" it starts at 3, is 6 long and ends at
        // 9. More than one rectangle for that range means that the sum was broken over lines.
        for (const { index, 0: found } of text.data.matchAll(/￥[\d.]+/g)) {
          sum.setStart(text, index)
          sum.setEnd(text, index + found.length)
          if (sum.getClientRects().length > 1) broken.push(found)
        }
      }
      return broken
    })
    expect(broken).toEqual([])
  })
})

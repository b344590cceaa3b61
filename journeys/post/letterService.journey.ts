/*
 * One long journey of a family without any order or address yet, from the home page to the list of
 * its orders. It stumbles on purpose at the consent, the missing address and the short balance,
 * and the letter has to outlast each detour as well as a reload. In the end the page, the stored
 * order and the balance are compared.
 */
import { addCropped } from '../family/photoSteps'
import { purses } from '../money/moneySteps'
import { inSheet } from '../money/paymentSteps'
import { expect, test } from '../support'
import { fillAddress } from './addressSteps'
import { choosePayment } from './checkoutSteps'
import { chooseTemplate, chooseWay, goToCheckout, inLetters, sheet, typeLetter } from './letterSteps'

test.use({ signedInAs: '孙玉珍' })

test('a family writes its first letter, from home to the list of its orders, with every wrong turn', async ({
  app,
  page,
  server,
}) => {
  await app.top.getByRole('button', { name: /给亲人写信/ }).click()
  await app.top.getByRole('button', { name: /^在线寄信/ }).click()
  await app.isAt(inLetters('instructions'))
  await app.tap('开始制作')
  await expect(page.getByText('请同意Posvi信件须知')).toBeVisible()
  await app.top.getByText('我已同意').click()
  await app.tap('开始制作')
  await addCropped(app)
  await chooseWay(app, '直接线上写信')
  await typeLetter(app, '孩子：\n  家里都好。')

  await page.reload()
  // The line break and the two spaces of the indent have to survive the reload, too.
  await expect(sheet(app)).toHaveValue('孩子：\n  家里都好。')
  await chooseTemplate(app, '家的方向')
  await goToCheckout(app)

  // Found anew at each use and by its amount, so every later press also checks that the bill is
  // still 5.20.
  const pay = app.top.getByRole('button', { name: '立即支付 ￥5.20' })
  await pay.click()
  await expect(page.getByText('请添加邮寄地址').last()).toBeVisible()
  await app.top.getByRole('button', { name: /^邮寄地址/ }).click()
  await app.tap('＋添加收件地址')
  await fillAddress(app, page, '青山监狱五监区')
  await app.tap('保存')
  await app.answer('确定')
  await app.tap('确认')
  await expect(app.top.getByText('青山监狱五监区')).toBeVisible()

  await app.top.getByRole('radio', { name: /信件账户余额/ }).click()
  await pay.click()
  await expect(page.getByText('您的信件账户余额不足，是否立即充值？')).toBeVisible()
  await app.answer('确定')
  await app.top.getByRole('button', { name: '充值金额20元' }).click()
  await app.tap('立即充值')
  await app.tap('支付')
  await inSheet(page, '支付宝', '支付')
  // The letter still waits.
  await expect(page.getByText('充值成功')).toBeVisible()
  await expect(pay).toBeVisible()
  // Noted after the top-up, as the letter is now paid by WeChat and must leave this balance
  // untouched.
  const saved = (await purses(server, 'family-10')).letter
  await choosePayment(app, '微信')
  await pay.click()
  await expect(page.getByRole('dialog', { name: '模拟微信支付' })).toContainText('¥ 5.20')
  await inSheet(page, '微信', '支付')
  await app.isAt(inLetters('order_suc'))

  await app.tap('完成')
  await expect(app.top.getByRole('listitem').first()).toContainText(/家里都好。.*实付款: ￥5.20/)
  const [order] = await server.look('postOrders')
  // `[{}]` asks for exactly one photo, whatever its fields: the one added before the family
  // changed to writing online.
  expect(order.letter).toMatchObject({ photos: [{}], pages: [], emailContent: '孩子：\n  家里都好。' })
  expect((await purses(server, 'family-10')).letter).toBe(saved)
})

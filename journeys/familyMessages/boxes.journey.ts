/*
 * Covers the inbox and the list of sent letters, from the card to the letter's own page and back.
 * Letters from inside are created through the server, have to be paid before they can be read, and
 * can then be answered. The other journeys check late payments, the states of sent letters and the
 * scroll position after coming back. All of them find their cards in the visible tab panel, so the
 * same helper serves whichever box is open.
 */
import { inSheet } from '../money/paymentSteps'
import { expect, test } from '../support'
import type { App } from '../support/app'
import { choosePeople, messagePages } from './messageSteps'

test.use({ signedInAs: '王秀兰' })

const letterPage = 'pages/familyMessage/familyemail_detail'

/** The cards of the list in sight. */
const cards = (app: App) => app.top.getByRole('tabpanel').filter({ visible: true }).getByRole('listitem')

test('a letter from inside is paid for, read, and answered', async ({ app, server }) => {
  await server.act('亲人来信：附两张相片')
  await app.open(messagePages.home, { url: '1' })
  const newest = cards(app).first()
  await expect(newest).toContainText(/李明 给 王秀兰.*未读.*支付1.00元可查看/)
  await newest.getByRole('button').first().click()
  await app.tap('立即支付')
  await app.tap('立即查看信件')
  await app.isAt(letterPage)
  await expect(app.top).toContainText('收到你们的来信，我很高兴。')
  await expect(app.top.getByRole('button', { name: '查看照片' })).toHaveCount(2)
  await app.isAnswered()
  // The server lists the newest message first, so this is the letter just read. After the answer
  // the same position holds the reply.
  const [letter] = await server.look('familyMessages')
  expect(letter.isRead).toBe(true)
  await app.back()
  await app.isAt(messagePages.home)

  // The locator is resolved again here and finds the same card, which now opens without a payment.
  await newest.getByRole('button').first().click()
  await app.tap('立即回信')
  await choosePeople(app)
  await app.fill({ 请输入家书内容: '明儿，照片收到了。' })
  await app.tap('去发送')
  await app.tap('立即支付')
  await app.tap('查看订单详情')
  await expect(app.top).toContainText('李明')
  const [reply] = await server.look('familyMessages')
  expect([reply.type, reply.content, reply.perinfoName]).toEqual(['1', '明儿，照片收到了。', '李明'])
})

test('a letter can be read as soon as late money for it has arrived', async ({ app, page, server }) => {
  await app.open(messagePages.home, { url: '1' })
  await cards(app).first().getByRole('button').first().click()
  await app.top.getByText('支付宝').click()
  await app.tap('立即支付')
  await inSheet(page, '支付宝', '支付，但稍后才到账')
  await expect(app.top.getByText('这笔订单可能正在支付')).toBeVisible()
  await app.isAnswered()
  await server.weatherOnce('lost', 'familyemail_detail')
  // One request for the letter gets lost, so these 20 seconds must leave room for a further one
  // that brings the result.
  await app.pass(20)
  await app.isAt(messagePages.paid)
})

test('sent letters tell how they stand, and why the unit refused one', async ({ app, page }) => {
  await app.open(messagePages.home, { url: '1-1' })
  // An array demands exactly these six cards in this order, not merely that each text occurs.
  await expect(cards(app)).toHaveText([
    /待付款.*修改内容.*去支付/,
    /待审核/,
    /交易关闭/,
    /不通过/,
    /拒绝退款/,
    /已浏览/,
  ])
  await app.hasArrived()
  await app.drag(400, [100, 200, 300])
  await expect(cards(app).first()).toContainText('未读')
  // The reversed drag brings the sent letters back, and the helper follows because it takes the
  // visible panel.
  await app.drag(400, [300, 200, 100])
  await cards(app).filter({ hasText: '不通过' }).getByRole('button').click()
  await app.isAt(letterPage)
  await page.reload()
  await expect(app.top).toContainText('原因：信中不能写电话号码')
})

test('people who come back find their place in the inbox, and a new letter at once', async ({
  app,
  server,
}) => {
  // Makes the list long enough for the oldest card to lie out of sight of the first one.
  for (let letters = 0; letters < 3; letters++) await server.act('亲人来信：只有文字')
  await app.open(messagePages.home, { url: '1-0' })
  const oldest = cards(app).last()
  const readOldest = async () => {
    await oldest.getByRole('button').first().click()
    await app.isAt(letterPage)
  }
  await readOldest()
  await app.back()
  await app.isAnswered()
  await expect(oldest).toBeInViewport()
  await expect(cards(app).first()).not.toBeInViewport()
  await readOldest()
  await server.act('亲人来信：只有文字')
  await app.back()
  // Three letters were there before, three came from the loop and one arrived during the reading:
  // 3 + 3 + 1 = 7. That new one moves the view to the top, whereas without news the old place was
  // kept.
  await expect(cards(app)).toHaveCount(7)
  await expect(cards(app).first()).toBeInViewport()
})

/*
 * Looks after orders once they exist: cancelling, deleting, lapsing and refunds. Each journey
 * opens the list at its unpaid or paid tab and works on the sample orders of the signed-in family.
 * Where another phone or the staff would act, the server is addressed directly, so that the app
 * has to catch up with a state it did not cause.
 */
import { expect, minute, test } from '../support'
import type { App } from '../support/app'
import type { Server } from '../support/server'
import { messagePages } from './messageSteps'

test.use({ signedInAs: '王秀兰' })

const { home, order, payment } = messagePages

/**
 * These go into the page's address and open the orders at the unpaid or the paid tab.
 */
const [unpaid, paid] = ['4-1', '4-2']
const openOrders = (app: App, url: string) => app.open(home, { url })
const cards = (app: App, text: string) => app.top.getByRole('listitem').filter({ hasText: text })
const letter = '给李明发送的信件'

/**
 * Just the fields that these journeys read.
 */
interface Message {
  id: string
  account: string
  type: string
  mode: number
}
/**
 * Takes the first match, which is the newest because the server lists messages in that order. The
 * cast assumes that there is one, so the sample data must hold a sent message of the wanted mode.
 */
const newest = async (server: Server, mode: number) =>
  (await server.look('familyMessages')).find(
    (one: Message) => one.type === '1' && one.mode === mode,
  ) as Message

test('an order can be cancelled although the reply gets lost, and is deleted', async ({ app, server }) => {
  await openOrders(app, unpaid)
  // The server carries out the cancellation but its reply is lost, and the app must still end at
  // the closed orders.
  await server.weatherOnce('replyLost', 'reqCancelOrDel')
  await app.tap('取消订单')
  await app.answer('确定')
  await expect(app.top.getByRole('tab', { name: '交易关闭' })).toHaveAttribute('aria-selected', 'true')
  await expect(cards(app, letter)).toHaveCount(2)
  await cards(app, letter).first().getByRole('button', { name: '删除订单' }).click()
  await app.answer('确定')
  await expect(cards(app, letter)).toHaveCount(1)
})

test('an order that another phone has paid meanwhile is not cancelled', async ({ app, page, server }) => {
  await openOrders(app, unpaid)
  await expect(cards(app, letter)).toHaveCount(1)
  const { id: messageId, account } = await newest(server, 1)
  // Pays behind the app's back, so the card in sight still offers to cancel.
  await server.askElsewhere(account, 'tamsel-general/app/familyMessage/order/pay', { messageId, payMode: 4 })
  await app.tap('取消订单')
  await app.answer('确定')
  await expect(page.locator('.van-toast')).toContainText('不能取消')
  await expect(cards(app, letter)).toHaveCount(0)
})

for (const isPaying of [false, true])
  test(`an order that lapses closes its own page${isPaying ? ', but not the one on which it is paid' : ''}`, async ({
    app,
  }) => {
    await openOrders(app, unpaid)
    await cards(app, letter).getByRole('button').first().click()
    await expect(app.top.getByText('剩余 11小时59分')).toBeVisible()
    if (isPaying) await app.tap('立即支付')
    await app.isAt(isPaying ? payment : order)
    // The page showed 11 hours 59 minutes left, so 12 hours and 5 seconds are past the end.
    await app.pass(12 * 60 * minute + 5)
    await app.isAt(isPaying ? payment : home)
  })

test('money for photos is asked back once, and comes after it was withdrawn and refused', async ({
  app,
  server,
}) => {
  const says = (text: string) => expect(app.top.getByText(text)).toBeVisible()
  // Expects the order's page and returns to it, so that a further application can follow directly.
  async function apply(reason: string) {
    await app.tap('申请退款')
    await app.fill({ 请输入退款说明: reason })
    await app.tap('提交申请')
    await app.isAt(order)
    await says('退款中')
  }

  await openOrders(app, paid)
  await cards(app, '给李明发送的相片').getByRole('button').first().click()
  await server.weatherOnce('replyLost', 'refundRecordApply')
  await apply('选错了相片')
  // Counts by reason, since a repeated request after the lost reply would leave two records with
  // the same one.
  expect(
    (await server.look('messageRefunds')).filter((one: { reason: string }) => one.reason === '选错了相片'),
  ).toHaveLength(1)

  await app.tap('查看退款')
  await app.tap('撤销退款申请')
  await app.answer('确认提交')
  await app.isAt(order)
  await says('支付成功')

  // Possible again because the first application was withdrawn. The third one likewise follows a
  // refusal.
  await apply('不是这两张')
  await server.decide('拒绝', '退款2元')
  await app.tap('查看退款')
  await says('拒绝原因')
  await app.back()

  await apply('请退款')
  // The order matters: the refund is accepted, approved and then paid out.
  for (const step of ['受理', '通过', '到账']) await server.decide(step, '退款2元')
  await app.tap('查看退款')
  await says('退款成功')
  await app.back()
  await says('退款成功')
})

/*
 * Makes two calls whose bills are 3.00 and 5.00, gives up paying the second, and then pays both
 * from the records. The service keeps calling an abandoned order pending, so the pages must offer
 * a new payment regardless.
 */
import { inSheet, orders } from '../money/paymentSteps'
import { expect, test } from '../support'
import type { App } from '../support/app'
import { fillOpening, ring, shows, talk } from '../visits/callSteps'

test.use({ signedInAs: '陈桂芳' })

async function openBill(app: App, amount: string) {
  await app.open('pages/record/record', { type: 3 })
  await app.top.getByRole('listitem').filter({ hasText: amount }).click()
  await app.tap(`立即支付¥${amount}`)
}

test('whoever has closed Alipay pays the same bill or another one at once, though the service calls it being paid', async ({
  app,
  page,
  server,
}) => {
  await server.act('下单后即为支付中')
  await app.open('pages/aiphone/aiphone')
  await fillOpening(app, '北湖监狱')
  await app.tap('提交')
  await app.tap('取消')
  for (const minutes of [3, 5]) {
    await ring(app, server)
    await talk(app, page, minutes)
  }
  // The page after the call names its kind, and the records do not.
  await app.tap('立即付款')
  await app.tap('立即支付¥5.00')
  await app.tap('支付')
  await inSheet(page, '支付宝', '取消支付')
  await app.pass(4)
  await shows(app, '支付中', '已经付款的，请稍候，不要重复支付')
  await app.tap('重新购买')
  await app.tap('支付')
  await inSheet(page, '支付宝', '取消支付')
  await app.isAt('pages/aiphone/postPayment/pay_detail')

  await openBill(app, '3.00')
  await app.tap('支付')
  await inSheet(page, '支付宝', '支付')
  await shows(app, '支付成功', '￥3.00')

  // Leaving for a blank page and coming back loads the app anew, so the second bill is paid
  // without what was held in memory.
  await page.goto('about:blank')
  await page.goto('/')
  await openBill(app, '5.00')
  await app.tap('支付')
  await inSheet(page, '支付宝', '支付')
  await shows(app, '支付成功', '￥5.00')
  // The 5.00 bill was cancelled twice before, yet two paid orders are the whole list.
  expect(await orders(server)).toEqual(['alipay paid', 'alipay paid'])
})

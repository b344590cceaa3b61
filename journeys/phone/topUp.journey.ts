/*
 * Tops up an account and settles call debts while payments come late, are cancelled, end the app
 * or meet a changed price. The steps run from an account or balance page through the order to a
 * simulated payment sheet, and the outcome is read from the page, the server's records or both.
 * Faults and server events are placed between particular steps, because the result depends on what
 * the page knew before them.
 */
import { inSheet, orders, payWithoutApp } from '../money/paymentSteps'
import { expect, test } from '../support'
import { ring, shows, talk } from '../visits/callSteps'

const account = 'pages/aiphone/open_aiphone'

test.use({ signedInAs: '王秀兰' })

test('money that is late is not paid again, and shows in the balance and the records', async ({
  app,
  page,
  server,
}) => {
  await app.open(account)
  // Home asks the same, and its question may still be on the way.
  await app.isAnswered()
  await server.weatherOnce('lost', 'insufficientBalance')
  await app.tap('充值')
  await app.tap('重新加载')
  await app.top.getByRole('button', { name: '充值金额100元' }).click()
  await app.tap('《充值协议》')
  await app.back()
  await app.isAnswered()
  await app.tap('立即充值')
  await shows(app, '总额：¥ 105.00', '实际支付：¥ 100.00')
  await app.tap('支付')
  await inSheet(page, '支付宝', '支付，但稍后才到账')
  // After 4 seconds the money is still out and the page warns against paying twice; 10 more let it
  // arrive, so the query finds it.
  await app.pass(4)
  await shows(app, '不要重复支付')
  await app.pass(10)
  await app.tap('查询结果')

  await app.isAt(account)
  await shows(app, '135.00', '40.00')
  await app.top.getByRole('button', { name: '充值记录' }).click()
  await app.top.getByRole('listitem').first().click()
  await shows(app, '100.00已付款')
  expect(await orders(server)).toEqual(['alipay paid'])
})

test('a top-up whose money comes late: the debt still stands, and no second one goes through without a word', async ({
  app,
  page,
  server,
}) => {
  await server.act('通话欠费')
  await app.open(account)
  await app.tap('立即支付')
  // The first tap leads from the account's notice to the debt, and this one from there to the
  // top-up.
  await app.tap('立即支付')
  await app.top.getByRole('button', { name: '充值金额100元' }).click()
  await app.tap('立即充值')
  await app.tap('支付')
  await inSheet(page, '支付宝', '支付，但稍后才到账')
  await app.pass(4)
  await shows(app, '还没有查到￥100.00的充值')
  await app.back()
  await shows(app, '待支付')

  await app.tap('立即支付')
  await app.isAt('pages/aiphone/balance_video')
  await app.isAnswered()
  await app.tap('立即充值')
  // The new order is for 50 while the warning still speaks of the earlier 100, so the two amounts
  // must be kept apart.
  await shows(app, '实际支付：¥ 50.00', '还没有查到￥100.00的充值')
  await app.tap('支付')
  // Waiting is chosen here, so no second order is paid. Once the 100 has arrived, the next tap
  // reports it and again does not pay, which leaves one order at the end.
  await app.answer('再等等')
  await app.pass(10)
  await app.tap('支付')
  await expect(page.getByText('上一笔订单（￥100.00）已支付成功，本次尚未支付')).toBeVisible()
  await app.answer('我知道了')
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await app.back()
  await shows(app, '没有需要支付的通话费用')
  expect(await orders(server)).toEqual(['alipay paid'])
})

test('a top-up whose payment has ended the app is told of before the next one, which can still be paid', async ({
  app,
  page,
  server,
}) => {
  const order = async () => {
    await app.open('pages/aiphone/balance')
    await shows(app, '售价50元')
    await app.tap('立即充值')
  }
  await order()
  await app.tap('支付')
  // The order has to exist before it is paid without the app, and the open sheet shows that it
  // does.
  await expect(page.getByRole('dialog', { name: '模拟支付宝支付' })).toBeVisible()
  await payWithoutApp(page, server, 'alipay')
  // Loading the root again gives a fresh app, so the earlier order must be known from somewhere
  // other than its memory.
  await page.goto('/')
  await order()
  await expect(page.getByText('上一笔订单（￥50.00）已支付成功，本次尚未支付')).toBeVisible()
  await app.answer('我知道了')
  await app.tap('支付')
  await inSheet(page, '支付宝', '支付')
  await app.isAt('pages/index/home')
  expect(await orders(server)).toEqual(['alipay paid', 'alipay paid'])
})

test('a price that has changed is seen before it is ordered', async ({ app, page }) => {
  await app.open('pages/aiphone/balance')
  await shows(app, '售价50元')
  // The edit comes after the page has shown 50, so the shown price and the newly fetched one
  // differ. The first tap stops at the notice, and the second orders at 55.
  await app.editReplies<object[]>('rechargeQuota/listByApp', (offers) => {
    for (const offer of offers) Object.assign(offer, { practicalValue: 55 })
  })
  await app.tap('立即充值')
  await expect(page.getByRole('dialog')).toContainText('刚刚有变化（原需付款￥50.00）')
  await app.answer('我知道了')
  await shows(app, '售价55元')
  await app.tap('立即充值')
  await shows(app, '实际支付：¥ 55.00')
})

test('a debt that is paid on another phone meanwhile is not asked for any more', async ({
  app,
  page,
  server,
}) => {
  await server.act('通话欠费')
  await app.open('pages/video/pay/pay_detail')
  await shows(app, '待支付')
  await server.act('已充值')
  await app.tap('立即支付')
  await shows(app, '没有需要支付的通话费用')

  await ring(app, server)
  // Sixty minutes use up the balance, which creates the debt that the next event pays off.
  await talk(app, page, 60)
  await shows(app, '余额不足')
  await server.act('已充值')
  await app.tap('立即付款')
  await expect(app.top.getByRole('button', { name: '完成' })).toBeVisible()
})

test('a call that is charged meanwhile is not taken for the top-up', async ({ app, page, server }) => {
  await app.open('pages/aiphone/balance')
  await shows(app, '售价50元')
  await app.tap('立即充值')
  await app.tap('支付')
  await expect(page.getByRole('dialog', { name: '模拟支付宝支付' })).toBeVisible()
  // The debt changes the account while the sheet is open. A page that took such a change for the
  // top-up would report success after a cancelled payment.
  await server.act('通话欠费')
  await inSheet(page, '支付宝', '取消支付')
  await app.pass(4)
  await shows(app, '还没有查到￥50.00的充值')
})

test('an unpaid call is paid from its notice, which is gone then', async ({ app, page, server }) => {
  await server.act('通话欠费')
  await app.open(account)
  await app.tap('立即支付')
  await shows(app, '待支付', '还需支付(含语音费用)3.50元')
  await app.tap('立即支付')
  await app.isAt('pages/aiphone/balance_video')
  await shows(app, '充值说明：')
  await app.tap('立即充值')
  await app.top.getByRole('radio', { name: '微信' }).click()
  await app.tap('支付')
  await inSheet(page, '微信', '支付')
  await app.isAt(account)
  await shows(app, '36.50')
  await app.isAnswered()
  await expect(app.top.getByText('您有一笔订单还未支付')).toBeHidden()
})

test('a pushed offer is paid at its own price', async ({ app, page, server }) => {
  const push = {
    text: '充值优惠',
    type: 'recharge',
    page: '/pages/aiphone/pushbalancen',
    id: '',
    msgstatus: '',
  } as const
  await app.tell('sandbox:push', push)
  await page.getByText('充值优惠').click()
  await shows(app, '售价55元', '充值说明：')
  await app.tap('立即充值')
  await app.tap('支付')
  await inSheet(page, '支付宝', '支付')
  await app.isAt('pages/index/home')
  // The newest record keeps both figures of the offer, an amount of 60 for an actual price of 55.
  expect((await server.look('topUps'))[0]).toMatchObject({ amount: 60, actual: 55, status: 4 })
})

test('without Alipay the button stays disabled', async ({ app, page }) => {
  await app.open('pages/aiphone/balance')
  await expect(app.top.getByRole('button', { pressed: true })).toBeVisible()
  await app.tap('立即充值')
  await app.tap('支付')
  await inSheet(page, '支付宝', '手机未安装支付宝')
  await app.pass(4)
  await app.tap('支付')
  await expect(page.getByText('您还未安装支付宝!')).toBeVisible()
  await expect(app.top.getByRole('button', { name: '支付', exact: true })).toBeDisabled()
})

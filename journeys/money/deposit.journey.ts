/*
 * Follows a deposit of 20 yuan through payment, a call, freezing and refund, as the account page
 * shows it and as the server's purses hold it. Bookings, calls and payments come from shared
 * steps, while the test moves the clock or decides for the prison in between. The purses are
 * compared whole, so money left in a wrong purse fails the test. The last test takes away one
 * reply at a time to see which amounts the page still dares to show.
 */
import { expect, minute, test } from '../support'
import { at, submitBooking, walkQuickWay } from '../visits/bookingSteps'
import { ring, talk } from '../visits/callSteps'
import { purses } from './moneySteps'
import { inSheet, payDepositElsewhere } from './paymentSteps'

test.use({ signedInAs: '张美华' })

/** The deposit leaves it alone. */
const forMessages = { letter: 20, voice: 20 }

const account = 'pages/myProperty/deposit/deposit'

test('pay what is missing, talk, ask the rest back, and follow it down to the call', async ({
  app,
  page,
  server,
}) => {
  await app.open('pages/my/my')
  await app.tapRow('押金')
  await app.tap('立即支付￥20.00')
  await app.tap('支付')
  await inSheet(page, '支付宝', '支付')
  await expect(app.top.getByText('支付成功')).toBeVisible()
  await app.tap('返回')
  await expect(app.top.getByRole('button', { name: '申请退款' })).toBeVisible()
  await expect(app.top.getByRole('button', { name: '立即支付' })).toBeHidden()

  await ring(app, server)
  // The call uses up 5 of the 20 paid. So 5 is missing again, and 15 is left to be refunded.
  await talk(app, page, 5)
  await app.open(account)
  await expect(app.top.getByRole('button', { name: '立即支付￥5.00' })).toBeVisible()
  // The refund is carried out although its reply gets lost. The app must still reach the success
  // page, and the purse must show 15 once.
  await server.weatherOnce('replyLost', 'depositApplyRefund')
  await app.tap('申请退款')
  await app.answer('确认申请')
  await app.isAt('pages/myProperty/deposit/success')
  expect(await purses(server, 'family-5')).toEqual({ ...forMessages, refunding: 15 })
  await app.tap('返回')

  await app.pass(3 * minute)
  await app.tapRow('退款中')
  await app.tapRow('押金退款')
  await expect(app.top).toContainText(/￥15\s*退款成功/)
  await app.tapRow('关联记录')
  // The details fail once, so the row is tapped twice below: the first tap loads them again, the
  // second goes on to the expenses.
  await server.weatherOnce('lost', 'expenseDetails')
  await app.tapRow('预约视讯电话-支付押金')
  await expect(app.top).toContainText(/￥20\s*已退款\(￥15\)/)
  await app.tapRow('支出明细.*点击重试')
  await app.tapRow('支出明细')
  await app.tapRow('视讯电话费用.*¥5')
  await app.isAt('pages/myProperty/deposit/detail_per')
  await expect(app.top).toContainText(/5\.00.*5分0秒/s)
  // toEqual would refuse even a refunding of 0, so the purse has to be gone from the result
  // altogether.
  expect(await purses(server, 'family-5')).toEqual(forMessages)
})

test('a frozen deposit leads to its booking, and a refund that is denied comes back', async ({
  app,
  page,
  server,
}) => {
  await walkQuickWay(app, '张美华')
  await app.isAnswered()
  await submitBooking(app)
  await app.isAt(at('success-non-payment'))
  await payDepositElsewhere(page, server)
  await app.open(account)
  // The deposit is tied up in the booking but still counts as paid, so nothing is due.
  await expect(app.top.getByRole('button', { name: '立即支付￥0.00' })).toBeDisabled()
  await app.tapRow('冻结 ?￥20.00元')
  await expect(app.top).toContainText(/张伟.*未审批.*￥20/s)
  await app.tap('查看预约详情')
  await app.isAt(at('video_detail'))
  await expect(app.top).toContainText('张伟')

  // Denying the booking frees its deposit, which can then be asked back. The second denial below
  // concerns that refund, and puts the 20 back into the deposit purse.
  await server.decide('拒绝')
  await app.open(account)
  await app.tap('申请退款')
  await app.answer('确认申请')
  await app.isAt('pages/myProperty/deposit/success')
  await server.decide('拒绝')
  await app.tap('返回')
  await app.tapRow('退款中')
  await app.tapRow('押金退款')
  await expect(app.top).toContainText(/退款失败.*原因还有通话费用未结算/s)
  expect(await purses(server, 'family-5')).toEqual({ ...forMessages, deposit: 20 })
})

test('amounts that have not arrived offer nothing to pay', async ({ app, server }) => {
  await server.weatherOnce('lost', 'appointmentAmount')
  await app.open(account)
  await expect(app.top.getByRole('button', { name: '重新加载' })).toBeVisible()
  await expect(app.top).toContainText('总押金--')
  // Names match by part, so this rules out a button with an amount as well as one without.
  await expect(app.top.getByRole('button', { name: '立即支付' })).toHaveCount(0)
  await app.tap('重新加载')
  await expect(app.top.getByRole('button', { name: '立即支付￥20.00' })).toBeEnabled()

  await app.open('pages/my/my')
  // Replies to the page before must be in first, or one of its own requests could use up the
  // failure meant for the account page.
  await app.isAnswered()
  await server.weatherOnce('lost', 'getBalance')
  await app.open(account)
  await expect(app.top).toContainText('冻结和退款中的押金没有加载出来')
  // What is due does not depend on the balance, so it can still be paid while the frozen and
  // refunding sums are unknown.
  await expect(app.top.getByRole('button', { name: '立即支付￥20.00' })).toBeEnabled()
  await app.tap('重新加载')
  await expect(app.top).toContainText('￥0.00元退款中')
})

/*
 * Pays for a letter from an account that was emptied meanwhile, then pays for the same letter
 * through Alipay. The steps for letters and checkout come from the post journeys, the payment
 * dialog from paymentSteps.
 */
import { choosePayment, letterMoney, payButton, pricedOrders } from '../post/checkoutSteps'
import { goToCheckout, inLetters, writeLetter } from '../post/letterSteps'
import { expect, test } from '../support'
import { inSheet } from './paymentSteps'

test.use({ signedInAs: '王秀兰' })

test('a payment refused with code 200 and status 0 takes nothing, says why, and can be made in another way', async ({
  app,
  page,
  server,
}) => {
  await writeLetter(app)
  await goToCheckout(app)
  await expect(payButton(app)).toHaveText('立即支付 ￥3.20')
  await expect(app.top.getByText('信件账户余额 ￥15.00')).toBeVisible()
  const wish = { outAccount: 'LETTER', intoAccount: 'VIDEO', balance: '15' }
  // Done behind the page's back: it still shows 15.00 and offers to pay 3.20, so the refusal has
  // to come from the server.
  await server.askElsewhere('family-1', 'tamsel-general/app/userWallet/balanceTransfer', wish)

  // Waiting starts before the click, since a quick answer could otherwise be missed.
  const refused = page.waitForResponse(/emailOrder\/pay/)
  await payButton(app).click()
  expect(await (await refused).json()).toEqual({ status: 0, code: 200, message: '账户余额不足' })
  await expect(page.getByText('账户余额不足', { exact: true })).toBeVisible()
  await app.isAnswered()
  expect([(await pricedOrders(server))[0], await letterMoney(server)]).toEqual([
    'letter 3.2 unpaid',
    undefined,
  ])

  await choosePayment(app, '支付宝')
  await payButton(app).click()
  await inSheet(page, '支付宝', '支付')
  await app.isAt(inLetters('order_suc'))
  // The entry after the paid one is no letter for 3.2, so the second payment took up the unpaid
  // order instead of making another.
  expect((await pricedOrders(server)).slice(0, 2)).toEqual([
    'letter 3.2 paid',
    expect.not.stringContaining('letter 3.2'),
  ])
})

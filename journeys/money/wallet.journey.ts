/*
 * Checks the wallet: the bills of the voice account, and transfers from the video account to the
 * letter account when answers are lost, late or refused. The danger behind most of these tests is
 * that the page judges a transfer by balances, which another transfer, a top-up or another phone
 * can change as well. So a disturbance is set first, transfer fills in the dialog, time is passed,
 * and then both the message and the ledger are checked. The family starts with 50 in video and 15
 * in letter.
 */
import type { Page } from '@playwright/test'
import { expect, test } from '../support'
import type { App } from '../support/app'
import type { Server } from '../support/server'
import { purses } from './moneySteps'

test.use({ signedInAs: '王秀兰' })

test('from the voice account to one of its bills; another year waits for its choice', async ({
  app,
  server,
}) => {
  await app.open('pages/myPackage/otherService/index')
  await app.tapRow('其它语音服务')
  await server.weatherOnce('lost', 'getBalance')
  await app.tap('查看详情')
  await expect(app.top.getByText('--')).toBeVisible()
  await app.tap('重新加载')
  await expect(app.top.getByText('20.00')).toBeVisible()

  await app.tapRow('收支明细')
  await app.tapRow('语音电话费用.*-3.00')
  await expect(app.top).toContainText(/3\.00.*10分0秒/s)
  await app.back()
  await app.tap('其它年度')
  await app.isAnswered()
  // Before a year is picked the bills of this year have to stay in the page. Attached is enough
  // here, because the row need not be visible at this moment.
  await expect(app.top.getByText('信件账户充值')).toBeAttached()
  await app.tapRow('年度')
  await app.tap('2020')
  await expect(app.top.getByText('暂时没有记录')).toBeVisible()
  await app.tap('本年度')
  await expect(app.top.getByText('信件账户充值')).toBeVisible()
})

/**
 * Begins from the transfer page with its dialog closed. After a refusal the dialog stays open with
 * its amount, so later tries only fill in the field and confirm.
 */
async function transfer(app: App, amount: string) {
  await app.tapRow('可视亲情电话账户余额')
  await app.top.getByRole('radio', { name: '信件账户' }).click()
  await app.fill({ 请输入转账金额: amount })
  await app.answer('确定')
}

test('back closes the dialog of a transfer first, which moves the amount that its field shows', async ({
  app,
  page,
  server,
}) => {
  await app.open('pages/myProperty/transfer')
  // The comma turns into a point, so this becomes 1.500 and is refused for its three decimals. It
  // must move neither 1500 nor 1.5. Further down, 1,5 is read as 1.5 and does go through: 50 - 1.5
  // = 48.5 and 15 + 1.5 = 16.5.
  await transfer(app, '1,500')
  await expect(page.getByText('请输入正确的金额')).toBeVisible()
  await expect(app.top.getByPlaceholder('请输入转账金额')).toHaveValue('1.500')
  await app.back()
  await expect(app.top.getByPlaceholder('请输入转账金额')).toBeHidden()
  await transfer(app, '1,5')
  await expect(page.getByText('转账成功')).toBeVisible()
  expect(await purses(server, 'family-1')).toMatchObject({ video: 48.5, letter: 16.5 })
})

test('a transfer is made once, and one that is lost is not taken for the one before', async ({
  app,
  page,
  server,
}) => {
  await app.open('pages/myProperty/transfer')
  await expect(app.top.getByText('50元')).toBeVisible()
  // What the page shows is out of date from here on.
  await server.act('已充值')
  await server.weatherOnce('replyLost', 'balanceTransfer')
  await transfer(app, '10.1')
  await expect(page.getByText('转账成功')).toBeVisible()

  // The top-up had made it 100, of which 10.1 went out. The page last showed 50, so it sees its
  // balance rise although the transfer was made.
  await expect(app.top.getByRole('button', { name: '89.9元' })).toBeVisible()
  await server.weatherOnce('lost', 'balanceTransfer')
  // The same amount again, this time without reaching the server. The page must not take the first
  // transfer as proof of the second, and the ledger stays as it was.
  await transfer(app, '10.1')
  await app.pass(30)
  await expect(page.getByText('转账没有提交成功')).toBeVisible()
  await app.answer('我知道了')
  await expect(app.top.getByPlaceholder('请输入转账金额')).toHaveValue('10.1')
  expect(await purses(server, 'family-1')).toMatchObject({ video: 89.9, letter: 25.1 })
})

test('a lost transfer that arrives after all is not taken for the next one', async ({ app, page }) => {
  await app.open('pages/myProperty/transfer')
  let arrive: (() => Promise<unknown>) | undefined
  await page.route(
    /balanceTransfer/,
    async (route) => {
      const request = route.request()
      // The request is copied before it is aborted, so that the very same one can be sent later by
      // arrive. To the page it looks like a broken connection.
      const [url, headers, data] = [request.url(), await request.allHeaders(), request.postData() ?? '']
      arrive = () => page.request.post(url, { headers, data })
      await route.abort()
    },
    { times: 1 },
  )
  await transfer(app, '5')
  // Until the route has run there is nothing to send later, so time must not be moved on before.
  await expect.poll(() => Boolean(arrive)).toBe(true)
  await app.pass(30)
  await expect(page.getByText('转账没有提交成功')).toBeVisible()
  await app.answer('我知道了')
  await arrive?.()
  await app.fill({ 请输入转账金额: '7' })
  await app.answer('确定')
  // The 5 yuan have gone out meanwhile. The page notices this and holds back the 7 instead of
  // reading the lower balance as their success.
  await expect(page.getByText('这次的转账还没有提交')).toBeVisible()
})

/** A code refuses 5 yuan, which are moved 15 s later. */
async function transferLate(app: App, page: Page, server: Server) {
  await app.open('pages/myProperty/transfer')
  await server.weatherOnce('deniedLate', 'balanceTransfer')
  await transfer(app, '5')
  await expect(page.getByText('系统繁忙')).toBeVisible()
}

test('a transfer that a code has refused is told when it is made beside the next one', async ({
  app,
  page,
  server,
}) => {
  await transferLate(app, page, server)
  await app.answer('确定')
  await expect(page.getByText('转账成功')).toBeVisible()
  // Goes past the 15 seconds after which the refused transfer is made after all. Both have then
  // moved 5 yuan.
  await app.pass(20)
  await expect(
    page.getByText('之前没有成功的5元的转账后来也成功了，多了一次。请核对各账户的余额。'),
  ).toBeVisible()
})

test('a transfer that a code has refused is not said to be made when the next one moves twice as much', async ({
  app,
  page,
  server,
}) => {
  await app.open('pages/myProperty/transfer')
  await server.weatherOnce('denying', 'balanceTransfer')
  await transfer(app, '5')
  await expect(page.getByText('系统维护中')).toBeVisible()
  // The amount is chosen to mislead: 10 yuan leaving the account look just like two transfers of
  // 5. Here the refused one is never made, so 50 - 10 = 40 is right and nothing may be said of it.
  await app.fill({ 请输入转账金额: '10' })
  await app.answer('确定')
  await expect(page.getByText('转账成功')).toBeVisible()
  await app.pass(25)
  // The absence of a message proves something only when no answer is outstanding.
  await app.isAnswered()
  await expect(page.getByText('后来也成功了')).toBeHidden()
  expect(await purses(server, 'family-1')).toMatchObject({ video: 40, letter: 25 })
})

test('a transfer is not called lost when another phone pays from the account that it went to', async ({
  app,
  page,
  server,
}) => {
  await app.open('pages/myProperty/transfer')
  await server.weatherOnce('late', 'balanceTransfer')
  await transfer(app, '5')
  await expect(page.getByText('正在确认转账结果')).toBeVisible()
  // The letter account gains 5 and loses 3, so it rises by 2 and does not show the transfer. Only
  // the video account, at 45, still tells of it, hence the careful wording of the message.
  const spent = { outAccount: 'LETTER', intoAccount: 'VOICE', balance: '3' }
  await server.askElsewhere('family-1', 'tamsel-general/app/userWallet/balanceTransfer', spent)
  await app.pass(22)
  await expect(page.getByText('转账可能已经提交成功。请核对各账户的余额')).toBeVisible()
  await app.answer('我知道了')
  await app.answer('确定')
  await app.answer('先不提交')
  expect(await purses(server, 'family-1')).toMatchObject({ video: 45 })
})

test('people read which transfer may have been made before the next one goes out', async ({
  app,
  page,
  server,
}) => {
  await transferLate(app, page, server)
  await app.fill({ 请输入转账金额: '7' })
  // With the server refusing, the page cannot find out what became of the 5 yuan, so it has to ask
  // people before it sends the 7.
  await server.weather('denying')
  await app.answer('确定')
  await expect(page.getByText('5元的转账可能已经提交成功。请先核对各账户的余额')).toBeVisible()
  await server.weather('fine')
  await app.answer('先不提交')
  await app.pass(16)
  await app.answer('确定')
  await expect(page.getByText('这次的转账还没有提交')).toBeVisible()
  // 50 - 5 and 15 + 5: the late transfer was made, and the 7 yuan never went out.
  expect(await purses(server, 'family-1')).toMatchObject({ video: 45, letter: 20 })
})

/*
 * Takes money out of the wallet to Alipay, once for a family that must first bind an account and
 * prove its identity, and then for one whose account is bound. A withdrawal always takes the whole
 * balance, so the tests change the balance or the server's answers around applyForAll and then
 * compare the message with the ledger and the list of withdrawals. Requests are counted, held or
 * awaited from before the tap, because afterwards they might already be gone.
 */
import { pickInList } from '../family/linkingSteps'
import { expect, minute, test } from '../support'
import type { App } from '../support/app'
import { authoriseAlipay, purses } from './moneySteps'

async function applyForAll(app: App) {
  await app.tap('申请提现')
  await app.answer('继续提现')
}

test.describe('for the first time', () => {
  test.use({ signedInAs: '王秀兰' })

  test('bind Alipay, prove who you are, withdraw; a refusal brings the money back', async ({
    app,
    page,
    server,
  }) => {
    await app.open('pages/my/my')
    await app.tapRow('视频电话余额')
    await app.tapRow('提现')
    await expect(app.top.getByRole('button', { name: '申请提现' })).toBeDisabled()
    await app.tap('去绑定')
    await authoriseAlipay(app, 'wang@example.com')
    await app.isAt('pages/cashOut/success')
    await app.back()
    await expect(app.top).toContainText(/wang@example.com\s*已绑定/)

    await app.tap('申请提现')
    await expect(app.top.getByPlaceholder('请输入姓名')).toBeVisible()
    // Back closes the form only. The page beneath stays, as the next tap shows.
    await app.back()
    await expect(page.getByRole('dialog')).toBeHidden()
    await app.tap('申请提现')
    // The name lacks its last character. The number has spaces and full-width digits, and the
    // telephone number is wrapped in invisible direction marks, as copied text can be. Only the
    // name is corrected afterwards, so the other two must be accepted as they are.
    await app.fill({
      请输入姓名: '王秀',
      请输入身份证号: '440106 19680312 ００２８',
      请输入手机号码: '\u202d138 0013 8000\u202c',
    })
    await app.answer('确定')
    await expect(page.getByText('填写的信息与账户信息不一致')).toBeVisible()
    await app.fill({ 请输入姓名: '王秀兰' })
    await app.answer('确定')
    await app.fill({ 请输入服刑人员姓名: '李明', 请输入服刑人员编号: '4401000123' })
    await expect(app.top.getByRole('button', { name: '确定' })).toBeDisabled()
    // Whose unit takes no proofs can withdraw as well.
    for (const unit of ['云峰监狱', '青山监狱']) {
      // The second choice has to replace the first, which the value of the field shows after each
      // round.
      await app.top.getByPlaceholder('请选择服刑人员单位').click()
      await pickInList(app, unit)
      await expect(app.top.getByPlaceholder('请选择服刑人员单位')).toHaveValue(unit)
    }
    await app.isAt('pages/cashOut/main')
    await app.answer('确定')
    // Two quick taps must make one withdrawal.
    await page.getByRole('button', { name: '继续提现' }).dblclick()
    await expect(page.getByText('申请提现成功')).toBeVisible()
    await app.answer('确定')
    await expect(app.top.getByText('提现中 50.00')).toBeVisible()
    // Compared as a whole: video is missing because purses leaves out what is empty, and its 50
    // are now under withdrawing.
    expect(await purses(server, 'family-1')).toEqual({
      voice: 20,
      letter: 15,
      withdrawing: 50,
      referral: 32.5,
    })

    await server.decide('拒绝')
    await app.open('pages/cashOut/record')
    await app.tapRow('支付宝提现.*不通过')
    await expect(app.top.getByText('原因：支付宝账号的实名信息')).toBeVisible()
    // Only the reload fails. The entries loaded before have to stay beside the message.
    await server.weatherOnce('refusing', 'getWalletRecord')
    await app.pullDown()
    await expect(app.top.getByText('加载失败，点击重试')).toBeVisible()
    await expect(app.top.getByText('支付宝提现')).toBeVisible()
    await app.back()
    await expect(app.top.getByText('50.00')).toBeVisible()
    await expect(app.top.getByText('提现中')).toBeHidden()
  })
})

test.describe('with a bound account', () => {
  test.use({ signedInAs: '李桂英' })

  for (const weather of ['replyLost', 'replyHanging', 'late'] as const) {
    test(`a withdrawal whose answer does not come is found, and made once: ${weather}`, async ({
      app,
      page,
      server,
    }) => {
      const requests = app.countRequests('tmWalletAccount/saveOrUpdate')
      await app.open('pages/cashOut/main')
      await server.weatherOnce(weather, 'addWallet')
      await applyForAll(app)
      // The clock may move only once the request is on its way, or the waiting would pass before
      // there is anything to wait for.
      await expect.poll(() => requests.length).toBeGreaterThan(0)
      await app.pass(30)
      await expect(page.getByText('申请提现成功')).toBeVisible()
      await expect(page.getByText('解绑支付宝账号')).toBeHidden()
      // Leaves time for a repeated request to do harm. The list must still hold exactly one
      // withdrawal of 3.
      await app.pass(3 * minute)
      expect(await purses(server, 'family-4')).toEqual({})
      expect(await server.look('withdrawals')).toMatchObject([{ amount: 3, status: 'A' }])
    })
  }

  for (const [ago, seconds] of [
    ['a moment', 0],
    ['five minutes', 5 * minute],
  ] as const) {
    test(`one that is lost is not taken for the same one of ${ago} ago, nor blamed on Alipay`, async ({
      app,
      page,
      server,
    }) => {
      await app.open('pages/cashOut/main')
      await applyForAll(app)
      await app.answer('确定')
      // Cancelling brings the 3 yuan back, so the next withdrawal has the same amount as one the
      // server already knows. Only the time between them differs in the two runs.
      await server.decide('取消')
      await app.pass(seconds)
      await app.open('pages/cashOut/main')
      // Counting begins here to leave out the request of the first withdrawal.
      const requests = app.countRequests('tmWalletAccount/saveOrUpdate')
      await server.weatherOnce('lost', 'addWallet')
      await applyForAll(app)
      await expect.poll(() => requests.length).toBe(1)
      await app.pass(30)
      // If the page found the earlier withdrawal and took it for this one, it would report
      // success. The 3 yuan are still in the account.
      await expect(page.getByRole('dialog')).toContainText('提现没有提交成功')
      expect(await purses(server, 'family-4')).toEqual({ video: 3 })
    })
  }

  test('a refusal is told with the advice, and the balance is read again', async ({ app, page, server }) => {
    await app.open('pages/cashOut/main')
    await expect(app.top.getByText('3.00')).toBeVisible()
    // The request is held on its way while the balance is withdrawn elsewhere. So the page has
    // sent it in good faith, and the server refuses it once it is released.
    const send = await app.holdBack(/tmWalletAccount\/saveOrUpdate/)
    const sending = page.waitForRequest(/tmWalletAccount\/saveOrUpdate/)
    await applyForAll(app)
    await sending
    await server.act('提现全部余额')
    send()
    await expect(page.getByRole('dialog')).toContainText(/账户余额不足.*解绑支付宝账号/s)
    await app.answer('关闭')
    await expect(app.top.getByText('0.00')).toBeVisible()
    await expect(app.top.getByRole('button', { name: '申请提现' })).toBeDisabled()
  })

  test('a balance that has changed since it was shown is not withdrawn unseen', async ({
    app,
    page,
    server,
  }) => {
    await app.open('pages/cashOut/main')
    await expect(app.top.getByText('3.00')).toBeVisible()
    // Adds 50 to the 3 on display. The first try only reports the change; the second, made with
    // 53.00 in view, withdraws it all.
    await server.act('已充值')
    await applyForAll(app)
    await expect(page.getByText('余额或支付宝账号刚刚有变化')).toBeVisible()
    await app.answer('我知道了')
    await expect(app.top.getByText('53.00')).toBeVisible()
    await applyForAll(app)
    await expect(page.getByText('申请提现成功')).toBeVisible()
    expect(await server.look('withdrawals')).toMatchObject([{ amount: 53 }])
  })

  test('unbind, fail with somebody else’s Alipay, and bind another that a code has refused, or with the reply lost', async ({
    app,
    page,
    server,
  }) => {
    await app.open('pages/myPackage/user_safe/user_safe')
    await app.tapRow('关联账号')
    await server.weatherOnce('replyLost', 'saveOrUpdate')
    await app.tap('解绑')
    await app.answer('确定解绑')
    await expect(page.getByText('解绑成功 !')).toBeVisible()

    await app.tap('去绑定')
    await authoriseAlipay(app, 'li@example.com', '允许，但这是别人的支付宝')
    await app.isAt('pages/cashOut/error')
    await app.tap('返回')
    await app.tap('去绑定')
    // The code says no, yet the binding is made some time later. After 16 seconds the form is sent
    // again as it stands, and that has to end in success although the account may be bound
    // already.
    await server.weatherOnce('deniedLate', 'certVerify')
    await authoriseAlipay(app, 'li@example.com')
    await expect(page.getByText('系统繁忙')).toBeVisible()
    await app.pass(16)
    await app.tap('确认绑定')
    await app.answer('允许')
    await app.isAt('pages/cashOut/success')
    await app.tap('返回')
    await expect(app.top).toContainText(/li@example.com\s*解绑/)

    await app.tap('解绑')
    await app.answer('确定解绑')
    await app.tap('去绑定')
    // Here the binding is made and just its answer is lost, so one attempt has to be enough.
    await server.weatherOnce('replyLost', 'certVerify')
    await authoriseAlipay(app, 'li@example.com')
    await app.isAt('pages/cashOut/success')
    await app.tap('返回')
    await expect(app.top).toContainText(/li@example.com\s*解绑/)
  })
})

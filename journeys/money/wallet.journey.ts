import { expect, test } from '../support'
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
  await expect(app.top.getByText('信件账户充值')).toBeAttached()
  await app.tapRow('年度')
  await app.tap('2020')
  await expect(app.top.getByText('暂时没有记录')).toBeVisible()
  await app.tap('本年度')
  await expect(app.top.getByText('信件账户充值')).toBeVisible()
})

test('a transfer between accounts is made once, and one that is lost is not taken for the one before', async ({
  app,
  page,
  server,
}) => {
  async function transfer(weather: 'replyLost' | 'lost', balance: number) {
    await app.tapRow(`可视亲情电话账户余额: ?${balance}元`)
    await app.top.getByRole('radio', { name: '信件账户' }).click()
    await app.fill({ 请输入转账金额: '10.1' })
    await server.weatherOnce(weather, 'balanceTransfer')
    await app.answer('确定')
  }
  await app.open('pages/myProperty/transfer')
  await expect(app.top.getByText('50元')).toBeVisible()
  // What the page shows is out of date from here on.
  await server.act('已充值')
  await transfer('replyLost', 50)
  await expect(page.getByText('转账成功')).toBeVisible()

  await transfer('lost', 89.9)
  await app.pass(30)
  await expect(page.getByText('转账没有提交成功')).toBeVisible()
  await app.answer('我知道了')
  await expect(app.top.getByPlaceholder('请输入转账金额')).toHaveValue('10.1')
  expect(await purses(server, 'family-1')).toMatchObject({ video: 89.9, letter: 25.1 })
})

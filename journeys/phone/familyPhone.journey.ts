/*
 * Opens the calling account at different kinds of units, through wrong codes, failing replies and
 * an unknown family, and then reads the account's balance, bills and top-ups. Server faults are
 * set shortly before the step they are meant for, and later steps continue on the page where the
 * previous one arrived, so their order matters. Two tables of routes are turned into one test per
 * row.
 */
import { expect, minute, test } from '../support'
import { fillOpening, shows } from '../visits/callSteps'

test.use({ signedInAs: '赵春梅' })

test('a wrong code, a check without an answer and a lost reply do not keep the phone from opening once', async ({
  app,
  page,
  server,
}) => {
  await app.open('pages/aiphone/aiphone', { meetingType: 2, codeType: 2 })
  await expect(app.top.getByRole('button', { name: '获取验证码' })).toBeDisabled()
  await fillOpening(app, '青山监狱')
  await app.fill({ 请输入验证码: '111111' })
  await app.tap('提交')
  await expect(page.getByText('验证码有误，请重新输入')).toBeVisible()

  await app.fill({ 请输入验证码: '123456' })
  // This time the check gets no answer and the page reports a timeout. The code stays filled in,
  // so the next tap simply tries again.
  await server.weatherOnce('lost', 'checkSmsCode')
  await app.tap('提交')
  await expect(page.getByText('连接超时，请稍后重试')).toBeVisible()

  // Counting starts after the two failed attempts. The request below gets through and just its
  // reply is lost, so a count of one shows that the page did not send it again.
  const sent = app.countRequests('/bindUnit')
  await server.weatherOnce('replyLost', 'reqAiphoneBindunit')
  await app.tap('提交')
  await app.tap('确定')
  await app.isAt('pages/meetingPackage/video_meeting/meeting_know')
  expect([sent.length, (await server.look('sms')).length]).toEqual([1, 1])

  await app.back()
  // The unit is refused as already open, which shows that the request with the lost reply took
  // effect.
  await app.tap('提交')
  await expect(page.getByText('开通失败，所选单位已开通')).toBeVisible()
})

test('a new family, of which the server has nothing to list, comes from the portal', async ({ app }) => {
  await app.open('pages/index/jianyu')
  await app.top.getByRole('button', { name: /^亲情电话/ }).click()
  await app.isAt('pages/aiphone/aiphone')
  await fillOpening(app, '青山监狱')
  await app.tap('提交')
  await app.tap('取消')
  await app.isAt('pages/aiphone/open_aiphone')
  await shows(app, '青山监狱已验证', '视讯账户可用余额(元）0.00')
})

for (const [route, unit, button, arrives] of [
  ['pages/aiphone/aiphone', '永安监狱', '提交', 'pages/aiphone/relevance'],
  ['pages/drugPackage/drug_aiphone/aiphone', '春晖', '确定', 'pages/drugPackage/drug_aiphone/open_aiphone'],
  ['pages/detention/aiphone/aiphone', '城东看守所', '确定', 'pages/detention/aiphone/open_aiphone'],
] as const) {
  test(`opened at ${unit}, it leads to ${arrives}`, async ({ app }) => {
    await app.open(route)
    await fillOpening(app, unit)
    await app.tap(button)
    await app.isAt(arrives)
  })
}

for (const [route, unit] of [
  ['pages/drugPackage/drug_visit/aiphone', '春晖'],
  ['pages/detention/visit/aiphone', '城东看守所'],
] as const) {
  test(`video visits are opened at ${unit}, from the centres’ own list`, async ({ app, page }) => {
    await app.open(route)
    await app.top.getByRole('button', { name: /^选择单位/ }).click()
    await app.top.getByRole('button', { name: unit }).click()
    await app.tap('确定')
    await app.tap('获取验证码')
    await expect(page.getByText('验证码发送成功')).toBeVisible()
    await app.fill({ 请输入验证码: '123456' })
    await app.tap('确定')
    await shows(app, '是否立刻视讯探视预约')
  })
}

test('a family that the unit does not know is led to prove who it is', async ({ app }) => {
  await app.open('pages/aiphone/aiphone')
  await fillOpening(app, '西山监狱')
  await app.tap('提交')
  await shows(app, '单位未查询到您的身份信息')
  await app.tap('验证身份')
  await app.isAt('pages/addFamilies/addBaseInfo')
})

test.describe('the account’s page', () => {
  test.use({ signedInAs: '王秀兰' })

  test('saves the service numbers once, and goes back to its portal', async ({ app, page }) => {
    for (const route of ['pages/aiphone/open_aiphone', 'pages/detention/aiphone/open_aiphone'] as const) {
      await app.open(route)
      await shows(app, '青山监狱已验证', '视讯账户可用余额(元）50.00')
      await app.pass(minute)
    }
    const contacts = await page.evaluate(() => JSON.parse(localStorage.getItem('simulated-contacts') ?? '[]'))
    // The expected array has one entry and must match in length, so a second contact saved by the
    // second page would fail here.
    expect(contacts).toMatchObject([{ phones: [{ number: '02087654321' }] }])
    await app.tap('返回')
    await app.isAt('pages/index/kansousuo')
  })

  test('comes back after a failure, and leads to the calls and top-ups of each month', async ({
    app,
    server,
  }) => {
    await server.weather('refusing')
    await app.open('pages/aiphone/open_aiphone')
    await shows(app, '加载失败')
    // The refused requests must be over before the service recovers, or a late one could succeed
    // and take the retry button away.
    await app.isAnswered()
    await server.weather('fine')
    await app.tap('加载失败，点击重试')
    await shows(app, '50.00')
    await app.top.getByRole('button', { name: '账单记录' }).click()
    const rows = app.top.getByRole('listitem')
    await expect(rows).toHaveCount(2)
    await rows.last().click()
    await shows(app, '3分0秒', '用户余额', '交易成功')

    // The first seven characters of the start time are the month, in the form that the query and
    // the button tapped further down use.
    const riqi = (await server.look('calls'))[10].startTm.slice(0, 7)
    await server.weatherOnce('lost', 'billListrq')
    await app.open('pages/detention/visit/pbill', { riqi })
    await app.tap('加载失败，点击重试')
    // The locator is evaluated anew at each use, so it now counts the rows of this page: 20 at
    // first, and 22 after scrolling to the last.
    await expect(rows).toHaveCount(20)
    await rows.last().scrollIntoViewIfNeeded()
    await expect(rows).toHaveCount(22)
    await rows.last().click()
    await shows(app, '消费金额2.00元')

    await app.open('pages/detention/visit/paycheck', { riqi })
    await rows.last().click()
    await shows(app, '付款失败')
    await app.back()
    await app.tap(riqi)
    await app.tap('完成')
    await shows(app, '本月')
    await expect(rows).toHaveCount(3)
  })
})

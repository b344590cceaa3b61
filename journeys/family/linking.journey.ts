/*
 * Links an account to a unit and checks where that ends: on a result page, with a remark, or with
 * the hotline. The helper linkTo walks from the home page to the submitting tap, so a disturbance
 * of the link has to be arranged before it is called. The later tests break the link request or
 * the status request that follows it, and check that the unit ends up linked without a second link
 * request.
 */
import { expect, minute, test } from '../support'
import type { App } from '../support/app'
import { pickUnit } from './linkingSteps'

test.use({ signedInAs: '赵春梅' })

const resultPage = 'pages/first_used/new_about_result'
const bind = 'reqAiphoneBindunit'
const buttons = (app: App) => app.top.locator('nav').getByRole('button')

/**
 * The type comes before the unit, because switching the type drops a unit that was already picked.
 */
async function linkTo(app: App, unit: string, type = '监狱') {
  await app.tap('前往开通')
  await app.top.getByRole('radio', { name: type }).click()
  await pickUnit(app, unit)
  await app.tap('下一步')
}

for (const { unit, type, route, says, offers } of [
  { unit: '燕山监狱', route: resultPage, says: '可进行会见预约', offers: ['立即预约', '返回首页'] },
  { unit: '东岭监狱', route: resultPage, says: '认证成功', offers: ['返回首页'] },
  {
    unit: '永安监狱',
    route: 'pages/aiphone/relevance',
    says: '7个工作日内退回',
    offers: ['立即预约', '联系客服'],
  },
  {
    unit: '新生强制隔离戒毒所',
    type: '戒毒所',
    route: 'pages/drugPackage/drug_aiphone/relevance',
    says: '请联系客服办理退款',
    offers: ['联系客服'],
  },
] as const) {
  test(`the link to ${unit} ends with what that unit has said`, async ({ app }) => {
    await linkTo(app, unit, type)
    await app.isAt(route)
    await expect(app.top.getByText(says)).toBeVisible()
    // An array compares the number and order of the buttons too, so a booking button offered by
    // 东岭监狱 would fail here.
    await expect(buttons(app)).toHaveText([...offers])
  })
}

test('a unit is linked once, and the account knows it at once', async ({ app, page }) => {
  await linkTo(app, '青山监狱')
  await app.isAt(resultPage)
  // The form still holds the unit, so the next tap submits the same one again.
  await app.back()
  await app.tap('下一步')
  await expect(page.getByText('开通失败，所选单位已开通')).toBeVisible()

  await app.tap('跳过')
  await app.isAnswered()
  await expect(app.top.getByText('此账号未开通视讯电话')).toBeHidden()
  await app.open('pages/myPackage/my-info/my-info')
  await expect(app.top.getByText('青山监狱')).toBeVisible()
})

test('a unit that knows nobody and takes no documents leaves the hotline', async ({ app, page }) => {
  await linkTo(app, '云峰监狱')
  await expect(page.getByText('单位未查询到您的身份信息')).toBeVisible()
  await expect(page.getByRole('button', { name: '020-87654320' })).toBeVisible()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(app.top.getByText('云峰监狱')).toBeVisible()
})

test('the unit keeps its type through a reload, and goes for good with it', async ({ app, page }) => {
  // Overwrites the type in the reply for all units, so that the radio checked after the reload
  // cannot owe it to the unit's own record.
  await app.editReplies<{ data: object[] }>('getDistanceList', ({ data }) => {
    for (const unit of data) Object.assign(unit, { syoutype: '' })
  })
  await app.tap('前往开通')
  await app.top.getByRole('radio', { name: '戒毒所' }).click()
  await pickUnit(app, '春晖强制隔离戒毒所')
  await page.reload()
  await expect(app.top.getByRole('radio', { name: '戒毒所' })).toBeChecked()

  await app.top.getByRole('radio', { name: '监狱' }).click()
  await app.top.getByText('选择单位').click()
  await app.isAt('pages/first_used/new_select_syou')
  // Returning from the list without a choice must not bring back the unit of the other type.
  await app.back()
  await app.tap('下一步')
  await expect(page.getByText('请选择单位', { exact: true })).toBeVisible()
})

for (const weather of ['replyLost', 'replyHanging', 'late'] as const) {
  test(`a link whose answer does not come (${weather}) is found, not repeated`, async ({ app, server }) => {
    const binds = app.countRequests('bindUnit')
    await server.weatherOnce(weather, bind)
    await linkTo(app, '青山监狱')
    await app.pass(24)
    await app.isAt(resultPage)
    expect(binds.filter((address) => !address.includes('never'))).toHaveLength(1)
  })
}

test('a link that was lost is said to be, and goes through at the next tap', async ({
  app,
  page,
  server,
}) => {
  await server.weatherOnce('lost', bind)
  await linkTo(app, '青山监狱')
  // Where the link did reach the server, the tests above find it after 24; here two minutes pass
  // before it is declared lost.
  await app.pass(2 * minute)
  await expect(page.getByText('网络中断，关联没有提交成功，请重新提交')).toBeVisible()
  await page.getByRole('button', { name: '我知道了' }).click()
  await app.tap('下一步')
  await app.isAt(resultPage)
})

test('a link that turns up after a reload is no failure at the next tap', async ({ app, page, server }) => {
  await server.weatherOnce('replyHanging', bind)
  await linkTo(app, '青山监狱')
  await app.isAnswered()
  await page.reload()
  await expect(page.getByText('已关联青山监狱')).toBeVisible()
  await page.getByRole('button', { name: '我知道了' }).click()
  // Repeating a finished link ends in 开通失败 elsewhere, but here the user may not have learnt of it,
  // so the tap has to lead to the result.
  await app.tap('下一步')
  await app.isAt(resultPage)
})

test('when the status fails after the link, the next tap asks for the status alone', async ({
  app,
  page,
  server,
}) => {
  const binds = app.countRequests('bindUnit')
  await app.tap('前往开通')
  await pickUnit(app, '青山监狱')
  // Arranged right before the tap, so that the status request made by this tap is the one that
  // gets lost.
  await server.weatherOnce('lost', 'reqAiphoneChecktmsyoustatus')
  await app.tap('下一步')
  await expect(page.getByText('加载失败，请重新选择单位')).toBeVisible()
  await app.tap('下一步')
  await app.isAt(resultPage)
  expect(binds).toHaveLength(1)
})

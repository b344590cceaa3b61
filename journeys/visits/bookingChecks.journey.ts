import type { Route } from '../../src/core/pages'
import { expect, test } from '../support'

const at = (page: string) => `pages/meetingPackage/video_meeting/${page}` as Route

test.use({ signedInAs: '王秀兰' })

test('a call that is not paid is called to mind before a booking', async ({ app, page, server }) => {
  await server.act('通话欠费')
  await app.open(at('meeting_know'))
  const reminder = page.getByRole('dialog', { name: '确认付款' })
  await expect(reminder).toContainText('￥3.50')
  await expect(reminder.getByRole('button', { name: '立即付款' })).toBeVisible()
})

test('the visits of a month are counted down, and after the last one the way is closed', async ({
  app,
  page,
}) => {
  const timesLeft = app.top.getByText('本月剩余可预约次数').locator('b')
  await app.open(at('meeting_apply'))
  for (let left = Number(await timesLeft.innerText()); left > 0; left--) {
    await app.tap('预约')
    await app.tap('下一步')
    await app.tap('提交')
    await page.getByRole('button', { name: '确认提交' }).click()
    await app.tap('返回首页')
    await app.open(at('meeting_apply'))
    await expect(timesLeft).toHaveText(String(left - 1))
  }
  await app.tap('预约')
  await expect(page.getByText('本月剩余预约次数不足')).toBeVisible()
  await app.isAnswered()
  await app.isAt(at('meeting_apply'))
})

const centreRules = (centre: string) => `pages/meetingPackage/${centre}_meeting/meeting_know` as Route

for (const [who, next, page] of [
  ['13800138001', '实人认证', 'pages/first_used/new_real_name'],
  ['赵春梅', '前往开通', 'pages/first_used/new_about_relation'],
  ['李桂英', '戒毒所', centreRules('jiedusuo')],
  ['刘志强', '看守所', centreRules('kansousuo')],
] as const) {
  test(`a family that has nobody to book is shown its way on: ${next}`, async ({ app }) => {
    await app.signInAs(who)
    await app.answer('同意并继续')
    await app.tapRow('视讯电话预约')
    await expect(app.top.getByText('未查询到相关人员信息')).toBeVisible()
    await app.tapRow(next)
    await app.isAt(page)
  })
}

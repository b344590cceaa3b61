/*
 * Follows a family's applications from the list into a single row and back, in a browser driven
 * against a simulated server. The chosen row has to survive a reload of the detail page without
 * leaving its numbers readable, and must not pass to another account. The last test separates a
 * list that failed to load from one that is empty.
 */
import { expect, test } from '../support'
import { choose } from '../visits/bookingSteps'

test.use({ signedInAs: '王秀兰' })

const listPage = 'pages/addFamilies/list'

test('the list grows to its end, and a row opens with its numbers hidden', async ({ app, page }) => {
  await app.open(listPage)
  const rows = app.top.getByRole('listitem')
  await expect(rows).toHaveCount(10)
  await rows.last().scrollIntoViewIfNeeded()
  // Ten rows come first; bringing the last one into view has to load the other two.
  await expect(rows).toHaveCount(12)
  for (const state of ['待审批', '已通过', '未通过', '已取消', '已过期', '被驳回'])
    await expect(rows.filter({ hasText: state }).first()).toBeVisible()

  await choose(app, '被驳回')
  await app.isAt('pages/addFamilies/detail')
  await page.reload()
  await expect(app.top.getByText('请补充结婚证照片')).toBeVisible()
  await expect(app.top.getByText('4****************2')).toBeVisible()
  await expect(app.top.getByText(/^提交时间：\d{4}-\d\d-\d\d\s+\d\d:\d\d:\d\d$/)).toBeVisible()
  // What is masked on screen must not lie readable in storage either. A missing key fails too,
  // since toContain does not accept undefined.
  const kept = Object.entries(await page.evaluate(() => ({ ...localStorage })))
  expect(kept.find(([key]) => key.startsWith('storage_key'))?.[1]).not.toContain('4401')

  await app.back()
  await app.tap('修改资料说明')
  await expect(app.top.getByText('不能直接修改')).toBeVisible()
})

test('a row that was left on the phone is not shown to the next account', async ({ app }) => {
  await app.open(listPage)
  await choose(app, '被驳回')
  await app.isAt('pages/addFamilies/detail')
  await app.signInAs('赵春梅')
  // Opened without choosing a row, so the page has just what the previous account may have left.
  await app.open('pages/addFamilies/detail')
  await expect(app.top.getByText('暂时没有记录')).toBeVisible()
})

test('only a list that is known to be empty says so, and fills in the first applicant', async ({
  app,
  server,
}) => {
  await app.signInAs('黄嘉欣')
  await server.weatherOnce('lost', 'reqAihoneMyfamilyverifylist')
  await app.open(listPage)
  await expect(app.top.getByText('暂时没有记录')).toBeHidden()
  await app.tap('加载失败，点击重试')
  await expect(app.top.getByText('暂时没有记录')).toBeVisible()
  await app.tap('添加家属身份信息')
  await expect(app.top.getByRole('textbox', { name: '证件号码' })).toHaveValue('H12345678')
  await expect(app.top.getByRole('button', { name: '手机号归属地 +86' })).toBeVisible()
})

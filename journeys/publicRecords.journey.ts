/*
 * Checks who gets to see an inmate's records, and how they load. An inmate is set either by the
 * panel's message or by opening the page for choosing one, and the record pages then show the rows
 * of that inmate. Without a choice they stay empty, and without a tie to the family or a sign-in
 * they give no rows.
 */
import { expect, test } from './support'
import type { App } from './support/app'

/** As the panel does it; families choose somebody for a visit in person. */
async function chooseInmate(app: App) {
  await app.tell('sandbox:inmate', { code: '4401000123', name: '李明', syoufk: 'jy-qingshan' })
  await app.isAt('pages/myPackage/public-routine/public-routine')
}

test.use({ signedInAs: '王秀兰' })

test('the records of an inmate arrive page by page, and a lost page can be asked for again', async ({
  app,
  page,
  server,
}) => {
  await app.open('pages/myPackage/public-routine/monthly-examine')
  await expect(app.top.getByText('暂无数据')).toBeVisible()

  const to_url = `${server.address}server/unit/jy-qingshan/`
  await app.open('pages/meetingPackage/faceMeeting/select-criminal', { to_url })
  await expect(app.top.getByText('李明')).toBeVisible()
  await app.open('pages/myPackage/public-routine/public-routine')
  await app.tap('减刑假释')
  await expect(page.getByText('功能开发中')).toBeVisible()
  await app.tap('月度考核')
  const rows = app.top.locator('tbody tr')
  await expect(rows).toHaveCount(20)

  // The first 20 rows are there, so the refusal hits the next page. The retry must add its 4 rows
  // to them, neither repeating nor dropping what was loaded: 24.
  await server.weatherOnce('refusing', 'affairs_do')
  await rows.last().scrollIntoViewIfNeeded()
  await app.tap('加载失败，点击重试')
  await expect(rows).toHaveCount(24)
  await expect(app.top.getByText('已加载全部数据')).toBeVisible()
  await expect(rows.last()).toContainText('100')
})

test.describe('as another family', () => {
  test.use({ signedInAs: '李桂英' })

  test('nobody reads the records of a stranger', async ({ app, page }) => {
    await chooseInmate(app)
    await app.tap('账户')
    await expect(page.getByText('您未关联该服刑人员')).toBeVisible()
    // The message comes first; only after it does the absence of rows mean something.
    await expect(app.top.locator('tbody tr')).toHaveCount(0)
  })
})

test.describe('signed out', () => {
  test.use({ signedInAs: '' })

  test('the records offer the sign-in, and arrive after it', async ({ app }) => {
    await chooseInmate(app)
    await app.tap('行政奖惩')
    await app.tap('去登录')
    await app.finishSignIn()
    // The inmate was chosen before the sign-in, and the choice must outlast it for these rows to
    // come.
    await expect(app.top.locator('tbody tr')).toHaveCount(2)
  })
})

/*
 * Drives the assistant page's calendar and its list of entries through gestures, a lost request
 * and a jump in time, with the clock starting on 9 June 2027, the 端午节. The first test is one long
 * walk in which steps build on the day chosen before, while the other two open their pages afresh.
 */
import { expect, test } from '../support'
import { minute } from '../support/app'

test.use({ signedInAs: '王秀兰' })

test('the calendar unfolds, turns, and shows what a day holds', async ({ app, server }) => {
  await app.open('pages/assistant/assistant')
  const days = app.top.locator('.calendar .days button')
  const chosen = app.top.locator('.calendar [aria-pressed=true]')
  await expect(days).toHaveCount(7)
  await expect(chosen).toHaveText(/^今端午节/)
  await expect(app.top.getByText('准备会见要带的东西')).toBeVisible()

  await app.pullDown(150)
  await expect(days).toHaveCount(35)
  // The finger goes left from 330 to 60, which turns June into July and moves the choice to the
  // first day there.
  await app.drag(300, [330, 250, 150, 60])
  await expect(app.top.getByText('2027 年 7 月')).toBeVisible()
  await expect(chosen).toHaveText(/^1建党节/)
  await app.tap('今天')

  await server.weatherOnce('lost', 'articleList')
  await app.tapRow('14')
  await expect(app.top.getByText('服务异常，请稍后重试')).toBeVisible()
  await app.tap('重新加载')
  await expect(app.top.getByText('社区家属座谈会')).toBeVisible()
  await expect(app.top.getByText('准备会见要带的东西')).toHaveCount(0)

  // These 39 hours lead from 初五 to Friday 11 June, 初七. That is day 162 of the year, so 161 / 7 =
  // 23 whole weeks have passed since 1 January, hence week 24.
  await app.pass(39 * 60 * minute)
  await app.tapRow('今')
  await expect(chosen).toHaveText(/^今初七/)
  // A Friday, as New Year's Day was.
  await expect(app.top.getByText('第24周')).toBeVisible()
  await app.tapRow('8')
  await app.tapRow('给律师回电话')
  await app.isAt('pages/assistant/notepadDetail/notepadDetail')
})

test('one press of the back key closes the guide, and the next one leads home', async ({ app, page }) => {
  await app.open('components/c-calendar/calendarTabBar')
  await expect(page.getByRole('button', { name: '知道了' })).toBeVisible()
  await app.back()
  await expect(page.getByRole('button', { name: '知道了' })).toHaveCount(0)
  await app.isAt('components/c-calendar/calendarTabBar')
  await app.back()
  await app.isAt('pages/index/home')
})

test('of many entries those further down are drawn as people come near them', async ({ app }) => {
  const notePadHelperDtos = Array.from({ length: 100 }, (_, at) => ({ id: `${at}`, title: `第${at}件事` }))
  await app.editReplies<object>('selectHelperList', (found) => Object.assign(found, { notePadHelperDtos }))
  await app.open('pages/assistant/assistant')
  await expect(app.top.getByText('第0件事')).toBeVisible()
  const last = app.top.getByText('第99件事')
  await expect(last).toHaveCount(0)
  // Reaching the end makes further entries appear and the page longer, so one jump may stop short.
  // It is repeated until the last entry shows.
  await expect(async () => {
    await app.top.evaluate((screen) => screen.scrollTo({ top: screen.scrollHeight, behavior: 'instant' }))
    await expect(last).toBeVisible({ timeout: 200 })
  }).toPass()
})

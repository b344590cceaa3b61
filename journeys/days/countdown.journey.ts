import type { Page } from '@playwright/test'
import { expect, test } from '../support'
import type { Server } from '../support/server'
import { phoneCalendar } from './phoneCalendar'

test.use({ signedInAs: '王秀兰' })

const daysOf = async (server: Server, title: string) =>
  (await server.look('countdownDays')).filter((day: { title: string }) => day.title === title)

/** Turns the wheels of the open picker to these entries, from the year on. */
async function turnTo(page: Page, ...entries: string[]) {
  for (const entry of entries) await page.getByRole('dialog').getByText(entry, { exact: true }).click()
}

test('a birthday by the lunar calendar gets a cover, and stands in the phone’s calendar', async ({
  app,
  page,
  server,
}) => {
  await app.open('pages/addAnyDays/addDays', { type: 3, isEdit: 1 })
  await app.tap('完成')
  await expect(page.getByText('标题不能为空')).toBeVisible()
  await app.tap('推荐库')
  await page.getByRole('radio', { name: '妈妈生日' }).click()

  await app.tapRow('出生日期')
  await turnTo(page, '2028年')
  await app.answer('确认')
  await app.tap('完成')
  await app.answer('不置顶')
  await expect(page.getByText('暂不支持设置未来生日提醒')).toBeVisible()
  expect(await phoneCalendar(page)).toEqual([])

  await app.tapRow('出生日期')
  await app.answer('农历')
  await turnTo(page, '丙午 2026年', '二月', '初三')
  await app.answer('确认')
  await expect(app.top.getByText('2026年03月21日 二月初三')).toBeVisible()
  await app.tap('完成')
  await app.answer('不置顶')
  await expect(page.getByText('添加成功')).toBeVisible()
  const [day, ...others] = await daysOf(server, '妈妈生日')
  expect(others).toEqual([])
  expect(day).toMatchObject({ isSolar: '0', targetTime: '2026-03-21', repetition: '2' })
  expect(await phoneCalendar(page)).toMatchObject([{ id: day.calendarId, title: '妈妈生日' }])
})

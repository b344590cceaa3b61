import type { Page } from '@playwright/test'
import { day, expect, minute, test } from '../support'
import type { App } from '../support/app'
import { at, choose, emptyListsAsNull, madeOf, readConfirmation } from './bookingSteps'

/** From the choice of a prison to the page with the days. */
async function walkToTime(app: App, page: Page, { unit, inmate, family }: Record<string, string>) {
  await app.open(at('select_unit'))
  await app.tap('广东')
  await choose(app, unit!)
  await app.tap('下一步')
  if (unit === '青山监狱') await page.getByRole('button', { name: '我已了解' }).click()
  await app.isAt(at('select_criminal'))
  await choose(app, inmate!)
  await app.tap('下一步')
  await app.isAt(at('select_peo'))
  await choose(app, family!)
  await app.tap('下一步')
  await app.isAt(at('select_time'))
}
const qingshan = { unit: '青山监狱', inmate: '李明', family: '李国华' }
const linjiang = { unit: '临江监狱', inmate: '张伟', family: '张美华' }

test.use({ signedInAs: '王秀兰' })

test('a family books from the menu to the result, and nothing is booked twice', async ({
  app,
  page,
  server,
}) => {
  await app.open(at('video_menu'))
  await choose(app, '视讯电话预约')
  await app.isAt(at('meeting_know'))
  const begin = app.top.getByRole('button', { name: /^立即预约/ })
  await expect(begin).toBeDisabled()
  await app.pass(4)
  await begin.click()
  await expect(page.getByText('请勾选同意遵守')).toBeVisible()
  await app.top.getByText('本人已知晓以上全部内容').click()
  await begin.click()

  await app.tap('下一步')
  await expect(page.getByText('请选择一个单位')).toBeVisible()
  await app.top.getByPlaceholder('请输入关键字').fill('东岭')
  await choose(app, '东岭监狱')
  await app.tap('下一步')
  await expect(page.getByText('东岭监狱尚未开通视讯电话预约服务,请重新选择')).toBeVisible()
  await app.tap('广东')
  await choose(app, '青山监狱')
  await app.tap('下一步')
  await page.getByRole('button', { name: '我已了解' }).click()

  await choose(app, '李明')
  await app.tap('下一步')
  await expect(app.top.getByRole('button', { name: /王秀兰.*接听人/ })).toBeDisabled()
  for (const name of ['李国华', '周婷', '李静']) await choose(app, name)
  await expect(page.getByText('最多可选3人,请重新选择!')).toBeVisible()
  await app.tap('下一步')
  await app.isAt(at('select_peo'))
  await choose(app, '李静')
  await app.tap('下一步')

  const start = await readConfirmation(app)
  await server.weatherOnce('slow', 'reqAiphoneAddaiphoneappoint')
  await page.getByRole('button', { name: '确认提交' }).dblclick()
  await app.isAt(at('success'))

  const [made, ...others] = await madeOf(server)
  expect(others).toEqual([])
  expect(made).toMatchObject({ perinfoname: '李明', appointdate: start, status: 'W', creuser: 'family-1' })
  expect(made?.familyinfoList.map(({ name }) => name)).toEqual(['王秀兰', '李国华', '周婷'])
  await app.tap('返回首页')
  await app.isAt('pages/index/home')
})

test('back from the result does not lead to the booking that is made', async ({ app, page }) => {
  await walkToTime(app, page, qingshan)
  await readConfirmation(app)
  await page.getByRole('button', { name: '确认提交' }).click()
  await app.isAt(at('success'))
  await app.back()
  await expect(app.top).not.toHaveAttribute('data-route', /success|select_time/)
  await expect(page.getByRole('button', { name: '确认提交' })).toBeHidden()
})

test.describe('at a deposit prison', () => {
  test.use({ signedInAs: '张美华' })

  test('a first booking with empty lists and its state as null waits for its money, and holds up the next one', async ({
    app,
    page,
  }) => {
    await emptyListsAsNull(page)
    await app.editReplies<{ status: unknown }>('addAiphoneAppoint', (made) => {
      made.status = null
    })
    await walkToTime(app, page, linjiang)
    await readConfirmation(app)
    await page.getByRole('button', { name: '确认提交' }).click()
    await app.isAt(at('success-non-payment'))

    await app.open(at('select_criminal'))
    await choose(app, '张伟')
    await app.tap('下一步')
    await expect(page.getByText('您预约张伟的视讯电话已预约成功，押金待支付')).toBeVisible()
    await page.getByRole('button', { name: '立即支付' }).click()
    await app.isAt(at('video_detail'))

    await app.pass(11 * minute)
    await app.back()
    await app.tap('下一步')
    await app.isAt(at('select_peo'))
  })
})

test('the quick way leads from the list of inmates to the result', async ({ app, page, server }) => {
  await app.open(at('meeting_apply'))
  await server.act('监狱暂停或恢复预约')
  await app.tap('预约')
  await expect(page.getByText('青山监狱当前不在预约时间内')).toBeVisible()
  await server.act('监狱暂停或恢复预约')
  await app.tap('预约')
  await app.isAt(at('family_choose'))
  await app.tap('下一步')
  await app.isAt(at('time_choose'))
  const start = await readConfirmation(app)
  // Whether the booking is there already was looked up while people read the question.
  await app.isAnswered()
  const looks = app.countRequests('myAppointment')
  await page.getByRole('button', { name: '确认提交' }).click()
  await app.isAt(at('success'))
  expect(looks).toEqual([])
  expect(await madeOf(server)).toMatchObject([{ perinfoname: '李明', appointdate: start }])
})

test('a list of inmates that is open into the next month knows its bookings', async ({ app, page }) => {
  const useUp = (rows: { perinfo: object }[]) => {
    for (const { perinfo } of rows) Object.assign(perinfo, { available_times: 0 })
  }
  await app.editReplies('getUserBindSyouByPhone', useUp, 1)
  await app.open(at('meeting_apply'))
  await app.tap('预约')
  await expect(page.getByText('本月剩余预约次数不足')).toBeVisible()
  await app.pass(31 * day)
  await app.tap('预约')
  await app.isAt(at('family_choose'))
})

test('the last province can be chosen above the button, on tall and short phones', async ({ app, page }) => {
  await app.open(at('select_unit'))
  const provinces = app.top.getByRole('navigation', { name: '省份' })
  const last = provinces.getByRole('button').last()
  for (const size of [
    { width: 390, height: 844 },
    { width: 320, height: 568 },
  ]) {
    await page.setViewportSize(size)
    await provinces.getByRole('button').first().click()
    // As a finger does, which moves the column and not the page around it.
    await provinces.evaluate((column) => column.scrollTo(0, column.scrollHeight))
    const { x, y, width, height } = (await last.boundingBox())!
    await page.touchscreen.tap(x + width / 2, y + height - 4)
    await expect(last).toHaveAttribute('aria-current', 'true')
  }
})

test('a month without days offers nothing, and the next one with days its first', async ({ app, page }) => {
  // The calendar opens where the days on offer are, even on a phone that has lost its date.
  await page.clock.setSystemTime('2015-01-31')
  await page.reload()
  await walkToTime(app, page, qingshan)
  await app.tap('上个月')
  await expect(app.top.getByText('暂无可选日期')).toBeVisible()
  await app.tap('提交')
  await expect(page.getByText('请选择预约时间段')).toHaveCount(1)
  await app.tap('下个月')
  await expect(app.top.getByRole('button', { pressed: true })).toHaveCount(2)
})

test('a slot that others have taken meanwhile is refused, and another one can be had', async ({
  app,
  page,
  server,
}) => {
  await walkToTime(app, page, qingshan)
  const slot = app.top.getByRole('button', { pressed: true }).last()
  const label = await slot.innerText()
  const places = Number((await app.top.getByText(/^余号：/).innerText()).slice(3))
  const appointdate = await readConfirmation(app)
  for (let taken = 0; taken < places; taken++) {
    await server.askElsewhere('family-3', 'tamsel-warden-call/app/aiPhone/addAiphoneAppoint', {
      syoufk: 'jy-qingshan',
      percode: '4401000456',
      appointdate,
      perinfoname: '陈涛',
      creuser: 'family-3',
      family: [{ id: 'relative-4401000456-1' }],
      followman: [],
      note: '',
    })
  }

  await page.getByRole('button', { name: '确认提交' }).click()
  await expect(page.getByText('该时间段已约满，请选择其他时间段')).toBeVisible()
  await expect(page.getByRole('button', { name: '确认提交' })).toBeHidden()
  const full = app.top.getByRole('button', { name: label, exact: true })
  await expect(full).toBeDisabled()
  // A person taps it all the same.
  await full.dispatchEvent('click')
  await expect(page.getByText('该时间段不可选择')).toBeVisible()
  await app.top.locator('.slots button[aria-disabled=false]').first().click()
  await readConfirmation(app)
  await page.getByRole('button', { name: '确认提交' }).click()
  await app.isAt(at('success'))
})

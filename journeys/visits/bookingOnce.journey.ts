import type { Page } from '@playwright/test'
import { expect, minute, test } from '../support'
import { App } from '../support/app'
import type { Server } from '../support/server'
import { at, dropTimeOf, madeOf, readConfirmation, submitBooking, walkQuickWay } from './bookingSteps'

const booking = 'reqAiphoneAddaiphoneappoint'
const unclear = '还不能确定预约是否成功'
const lost = '网络中断，预约没有提交成功，请重新提交'
/** Seconds in which an unanswered booking has been looked for to the end. */
const search = 40

const answer = (page: Page, name: string) => page.getByRole('dialog').getByRole('button', { name }).click()

/** Nothing can be found out until the answered function is called, however long a busy machine takes. */
async function withholdRecords(page: Page) {
  await page.route(/myAppointment/, (route) => route.abort())
  return () => page.unroute(/myAppointment/)
}

/** The same as soon as the next booking has gone out. */
async function withholdOnceSent(page: Page) {
  const either = /addAiphoneAppoint|myAppointment/
  let isSent = false
  await page.route(either, (route) => {
    const isBooking = route.request().url().includes('addAiphoneAppoint')
    if (isSent && !isBooking) return route.abort()
    isSent ||= isBooking
    return route.fallback()
  })
  return () => page.unroute(either)
}

async function takeSlot(app: App, time: string) {
  const slot = app.top.getByRole('button', { name: time })
  if ((await slot.getAttribute('aria-pressed')) === 'false') await slot.click()
}

/** Chooses a time that several families can book, and tells it. */
async function takeRoomySlot(app: App) {
  const free = app.top.locator('.slots button[aria-disabled=false]')
  await expect(free).not.toHaveCount(0)
  for (const time of await free.allInnerTexts()) {
    await takeSlot(app, time)
    if ((await app.top.getByText('余号').innerText()).endsWith('3')) return time
  }
  throw new Error('No time has three places')
}

/** Sends a booking that does not arrive; `arrive` lets it reach the server after all. */
async function loseBooking(app: App, page: Page, server: Server) {
  await server.weatherOnce('lost', booking)
  const sending = page.waitForRequest(/addAiphoneAppoint/)
  const start = await submitBooking(app)
  const request = await sending
  await app.pass(search)
  await expect(page.getByText(lost)).toBeVisible()
  expect(await madeOf(server)).toEqual([])
  await answer(page, '我知道了')
  return { start, arrive: () => page.request.fetch(request) }
}

/** Sends a booking whose reply is lost, as is every reply after it. */
async function leaveUnclear(
  app: App,
  page: Page,
  server: Server,
  weather: 'lost' | 'replyLost' = 'replyLost',
) {
  const release = await withholdOnceSent(page)
  await server.weatherOnce(weather, booking)
  const start = await submitBooking(app)
  await expect(app.top.getByText(unclear)).toBeVisible()
  await release()
  return start
}

test.use({ signedInAs: '王秀兰' })
test.beforeEach(({ app }) => walkQuickWay(app, '李国华'))

test('book with the reply lost: it is found, also beside a record without a time', async ({
  app,
  page,
  server,
}) => {
  await dropTimeOf(page, 'booking-1')
  await server.weatherOnce('replyLost', booking)
  const start = await submitBooking(app)
  await expect(page.getByText(`李明 ${start}的预约已提交成功`)).toBeVisible()
  await app.isAt(at('success'))
  expect(await madeOf(server)).toMatchObject([{ perinfoname: '李明', appointdate: start }])
})

for (const [before, isCancelled] of [
  ['that is booked for another relative', false],
  ['whose booking was just cancelled', true],
] as const) {
  test(`a lost request for a time ${before} is not taken for made; an unanswered one is found`, async ({
    app,
    page,
    server,
  }) => {
    const time = await takeRoomySlot(app)
    const start = await submitBooking(app)
    await app.isAt(at('success'))
    const [first] = await madeOf(server)
    if (isCancelled) {
      await app.open(at('video_detail'), { recordId: first!.id })
      await app.tap('取消预约')
      await answer(page, '是')
      await expect(page.getByText('取消预约成功!')).toBeVisible()
    }

    await walkQuickWay(app, '周婷')
    await takeSlot(app, time)
    await server.weatherOnce('lost', booking)
    expect(await submitBooking(app)).toBe(start)
    await app.pass(search)
    await expect(page.getByText(lost)).toBeVisible()
    await answer(page, '我知道了')
    expect(await madeOf(server)).toHaveLength(1)

    await server.weatherOnce('replyLost', booking)
    await submitBooking(app)
    await app.isAt(at('success'))
    expect(await madeOf(server)).toMatchObject([
      { appointdate: start, familyinfoList: [{ name: '王秀兰' }, { name: '周婷' }] },
      { id: first!.id },
    ])
  })
}

test('a booking that is carried out after the gateway gave up is waited for', async ({
  app,
  page,
  server,
}) => {
  await server.weatherOnce('late', booking)
  const start = await submitBooking(app)
  await expect(page.getByText('正在确认预约结果')).toBeVisible()
  await app.pass(search)
  await app.isAt(at('success'))
  expect(await madeOf(server)).toMatchObject([{ appointdate: start }])
})

test('one that was said to be lost is not sent again when it has arrived after all', async ({
  app,
  page,
  server,
}) => {
  const { start, arrive } = await loseBooking(app, page, server)
  await arrive()
  await submitBooking(app)
  await app.isAt(at('success'))
  expect(await madeOf(server)).toMatchObject([{ appointdate: start }])
})

test('one that arrives after it was sent again is offered to be cancelled', async ({ app, page, server }) => {
  const { start, arrive } = await loseBooking(app, page, server)
  await app.top.locator('.slots button[aria-disabled=false]').last().click()
  const second = await submitBooking(app)
  await app.isAt(at('success'))
  await arrive()
  await app.pass(6)
  await expect(page.getByText(`之前没有成功的预约（李明 ${start}）后来也提交成功了`)).toBeVisible()
  await answer(page, '取消这一条')
  await expect(page.getByText('取消预约成功!')).toBeVisible()
  expect(await madeOf(server)).toMatchObject([
    { appointdate: start, status: 'Q' },
    { appointdate: second, status: 'W' },
  ])
})

test('the only booking for a time is no extra one, though that time was lost before', async ({
  app,
  page,
  server,
}) => {
  const { start } = await loseBooking(app, page, server)
  const time = start.slice(-5)
  await app.top.locator('.slots button[aria-disabled=false]').last().click()
  const between = await submitBooking(app)
  await app.isAt(at('success'))
  await walkQuickWay(app, '李国华')
  await takeSlot(app, time)
  await submitBooking(app)
  await app.isAt(at('success'))
  await app.pass(search)
  await app.isAnswered()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  expect(await madeOf(server)).toMatchObject([{ appointdate: start }, { appointdate: between }])
})

test('a refusal by code alone is told in its words, and is none when the booking was made', async ({
  app,
  page,
  server,
}) => {
  await server.weatherOnce('denying', booking)
  await submitBooking(app)
  await expect(page.getByText('系统维护中')).toBeVisible()
  expect(await madeOf(server)).toEqual([])

  await page.route(/addAiphoneAppoint/, async (route) => {
    await route.fetch()
    await route.fulfill({ json: { code: 500, message: '系统繁忙' } })
  })
  await submitBooking(app)
  await app.isAt(at('success'))
  expect(await madeOf(server)).toHaveLength(1)
})

test('a booking without an answer while its list is refused by code: people are asked before another', async ({
  app,
  page,
  server,
}) => {
  await page.route(/myAppointment/, (route) => route.fulfill({ json: { code: 500, message: '系统维护中' } }))
  await server.weatherOnce('replyLost', booking)
  const start = await submitBooking(app)
  const mayBeMade = `李明 ${start}的预约可能已经提交成功`
  await expect(page.getByText(mayBeMade)).toBeVisible()
  await answer(page, '我知道了')

  await submitBooking(app)
  await expect(page.getByText('仍然要提交这次的预约吗')).toBeVisible()
  await answer(page, '先不提交')
  await app.isAnswered()
  expect(await madeOf(server)).toHaveLength(1)

  await submitBooking(app)
  await answer(page, '再次提交')
  await app.isAt(at('success'))
  expect(await madeOf(server)).toHaveLength(2)
})

test('another window does not send it as well', async ({ app, page, context, server }) => {
  await readConfirmation(app)
  const other = await context.newPage()
  const otherApp = new App(other, server)
  await other.goto('/')
  await otherApp.open(at('time_choose'))
  await readConfirmation(otherApp)
  await server.weatherOnce('slow', booking)
  for (const window of [page, other]) await answer(window, '确认提交')
  await Promise.all([app.isAt(at('success')), otherApp.isAt(at('success'))])
  expect(await madeOf(server)).toHaveLength(1)
})

test('a booking on a line that is down is unclear until the line is back, and can then be sent again', async ({
  app,
  page,
  server,
}) => {
  await app.isAnswered()
  await server.weather('lost')
  await submitBooking(app)
  await expect(app.top.getByText(unclear)).toBeVisible()
  await server.weather('fine')
  await app.tap('查询结果')
  await app.pass(search)
  await expect(page.getByText(lost)).toBeVisible()
  await answer(page, '我知道了')
  await submitBooking(app)
  await app.isAt(at('success'))
  expect(await madeOf(server)).toHaveLength(1)
})

for (const weather of ['hanging', 'lost', 'denying'] as const) {
  test(`people can book while the list of bookings is down (${weather})`, async ({ app, server }) => {
    await server.weatherOnce(weather, 'reqAiphoneMyappointment')
    const start = await submitBooking(app)
    await app.pass(3)
    await app.isAt(at('success'))
    expect(await madeOf(server)).toMatchObject([{ appointdate: start }])
  })
}

test('a booking that a code has refused and that is carried out later is not sent again', async ({
  app,
  page,
  server,
}) => {
  await server.weatherOnce('deniedLate', booking)
  const start = await submitBooking(app)
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await app.pass(16)
  await app.top.locator('.slots button[aria-disabled=false]').last().click()
  await submitBooking(app)
  await expect(page.getByText(`李明 ${start}的预约已提交成功`)).toBeVisible()
  await expect(page.getByText('这次的预约还没有提交')).toBeVisible()
  expect(await madeOf(server)).toMatchObject([{ appointdate: start }])

  await answer(page, '我知道了')
  await submitBooking(app)
  await app.isAt(at('success'))
  expect(await madeOf(server)).toHaveLength(2)
})

test('one that a code has refused while the list is down, and that is made beside the next one, is offered to be cancelled', async ({
  app,
  page,
  server,
}) => {
  await page.route(/myAppointment/, (route) => route.fulfill({ json: { code: 500, message: '系统维护中' } }))
  await server.weatherOnce('deniedLate', booking)
  const start = await submitBooking(app)
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await app.isAnswered()
  await page.unroute(/myAppointment/)
  await submitBooking(app)
  await app.isAt(at('success'))
  await app.pass(20)
  await expect(page.getByText(`之前没有成功的预约（李明 ${start}）后来也提交成功了`)).toBeVisible()
  await answer(page, '取消这一条')
  await expect(page.getByText('取消预约成功!')).toBeVisible()
  expect(await madeOf(server)).toMatchObject([{ status: 'Q' }, { status: 'W' }])
})

test('a booking on a slow server holds the next one up for 20 s after a new start, and then people are asked', async ({
  app,
  page,
  server,
}) => {
  await server.weatherOnce('hangingLate', booking)
  const start = await submitBooking(app)
  await page.reload()
  await expect(app.top.getByText(unclear)).toBeVisible()
  await app.pass(search)
  await expect(page.getByText(`李明 ${start}的预约可能已经提交成功`)).toBeVisible()
  await answer(page, '我知道了')

  await submitBooking(app)
  await expect(page.getByText('仍然要提交这次的预约吗')).toBeVisible()
  await answer(page, '先不提交')
  await app.pass(30)
  await submitBooking(app)
  await app.isAt(at('success'))
  expect(await madeOf(server)).toMatchObject([{ appointdate: start }])
})

test('two equal bookings are noticed when the first came late and the second hung', async ({
  app,
  page,
  server,
}) => {
  await server.weatherOnce('deniedLate', booking)
  await submitBooking(app)
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await server.weatherOnce('hangingLate', booking)
  const start = await submitBooking(app)
  await app.pass(20)
  await app.isAt(at('success'))
  await app.pass(40)
  await expect(page.getByText(`之前没有成功的预约（李明 ${start}）后来也提交成功了`)).toBeVisible()
  expect(await madeOf(server)).toMatchObject([{ appointdate: start }, { appointdate: start }])
})

test('while nobody can tell, nothing is sent, even after a new start of the app', async ({
  app,
  page,
  server,
}) => {
  const start = await leaveUnclear(app, page, server)
  await expect(app.top.getByRole('button', { name: '提交', exact: true })).toBeHidden()

  await server.weather('refusing')
  await page.reload()
  await expect(app.top.getByText(unclear)).toBeVisible()
  await app.isAnswered()
  await server.weather('fine')
  await app.tap('查询结果')
  await expect(page.getByText(`李明 ${start}的预约已提交成功`)).toBeVisible()
  await answer(page, '查看预约')
  await app.isAt(at('video_detail'))
  expect(await madeOf(server)).toMatchObject([{ appointdate: start }])
})

test('after an unclear sending, the day that the calendar marks is the one that is booked', async ({
  app,
  page,
  server,
}) => {
  await app.tap('下个月')
  const start = await leaveUnclear(app, page, server, 'lost')
  await app.tap('查询结果')
  await app.pass(search)
  await answer(page, '我知道了')
  const [year, month, day] = start.split(/[- ]/)
  await expect(app.top.getByRole('heading', { name: `${year}年${month}月` })).toBeVisible()
  await expect(app.top.getByRole('button', { pressed: true }).first()).toHaveText(String(Number(day)))
  await submitBooking(app)
  await app.isAt(at('success'))
  expect(await madeOf(server)).toMatchObject([{ appointdate: start }])
})

test('the quick way asks about an unclear booking that was the last of the month', async ({
  app,
  page,
  server,
}) => {
  await app.open(at('meeting_apply'))
  const times = Number(await app.top.getByText('本月剩余可预约次数').locator('b').innerText())
  for (let left = times; left > 1; left--) {
    await walkQuickWay(app, '李国华')
    await submitBooking(app)
    await app.tap('返回首页')
  }
  await walkQuickWay(app, '李国华')
  const start = await leaveUnclear(app, page, server)

  const release = await withholdRecords(page)
  await app.open(at('meeting_apply'))
  await expect(app.top.getByText('本月剩余可预约次数：0')).toBeVisible()
  await app.isAnswered()
  await release()
  await app.tap('预约')
  await expect(page.getByText(`李明 ${start}的预约已提交成功`)).toBeVisible()
  await answer(page, '我知道了')
  await app.tap('预约')
  await expect(page.getByText('本月剩余预约次数不足')).toBeVisible()
})

for (const [weather, seconds, news, count] of [
  ['replyHanging', 12, '的预约已提交成功', 1],
  ['hanging', 3 * minute, lost, 0],
] as const) {
  test(`back while a booking is sent (${weather}): people stay where they are, and are told`, async ({
    app,
    page,
    server,
  }) => {
    const release = await withholdOnceSent(page)
    await server.weatherOnce(weather, booking)
    await submitBooking(app)
    // The first closes the confirmation.
    await app.back()
    await expect(page.getByRole('button', { name: '确认提交' })).toBeHidden()
    await app.back()
    await app.isAt(at('family_choose'))
    await expect(page.getByText('加载中')).toBeHidden()

    await release()
    await app.pass(seconds)
    await expect(page.getByRole('dialog').getByText(news)).toBeVisible()
    await answer(page, '我知道了')
    await app.isAt(at('family_choose'))
    expect(await madeOf(server)).toHaveLength(count)
  })
}

test('whoever comes back while it is on its way hears the outcome once, and can go on', async ({
  app,
  page,
  server,
}) => {
  await server.weatherOnce('hanging', booking)
  await submitBooking(app)
  await app.pass(5)
  await page.getByRole('button', { name: '不再等待' }).click()
  await expect(app.top.getByText(unclear, { exact: true })).toBeVisible()
  await app.tap('返回')
  await app.tap('下一步')
  await expect(app.top.getByText(unclear, { exact: true })).toBeVisible()

  await app.pass(3 * minute)
  await answer(page, '我知道了')
  await submitBooking(app)
  await app.isAt(at('success'))
  expect(await madeOf(server)).toHaveLength(1)
})

test("an unanswered booking is not shown to the phone's next account, and is kept for its own", async ({
  app,
  page,
  server,
}) => {
  const release = await withholdOnceSent(page)
  await server.weatherOnce('replyHanging', booking)
  const start = await submitBooking(app)
  await app.signInAs('张美华')
  await release()
  await walkQuickWay(app, '张美华')
  await app.pass(3 * minute)
  await app.isAnswered()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await expect(app.top.getByText('选择预约日期')).toBeVisible()

  await app.signInAs('王秀兰')
  await app.open(at('meeting_apply'))
  await expect(page.getByText(`李明 ${start}的预约已通过`)).toBeVisible()
})

test('the time page books for those it was opened with, whatever was chosen on top of it', async ({
  app,
  server,
}) => {
  await walkQuickWay(app, '周婷')
  for (const below of ['family_choose', 'meeting_apply', 'time_choose']) {
    await app.tap('返回')
    await app.isAt(at(below))
  }
  await submitBooking(app)
  await app.isAt(at('success'))
  expect(await madeOf(server)).toMatchObject([{ familyinfoList: [{ name: '王秀兰' }, { name: '李国华' }] }])
})

test('a lost booking keeps nobody from the next one while its list is down: people are asked first', async ({
  app,
  page,
  server,
}) => {
  const release = await withholdRecords(page)
  await server.weatherOnce('lost', booking)
  const start = await submitBooking(app)
  await expect(app.top.getByText(unclear)).toBeVisible()
  await release()
  await app.pass(search)
  await server.weatherOnce('hanging', 'reqAiphoneMyappointment')
  await app.tap('查询结果')
  await app.pass(21)
  await expect(page.getByText(`李明 ${start}的预约可能已经提交成功`)).toBeVisible()
  await answer(page, '我知道了')

  await withholdRecords(page)
  await submitBooking(app)
  await answer(page, '再次提交')
  await app.isAt(at('success'))
  expect(await madeOf(server)).toHaveLength(1)
})

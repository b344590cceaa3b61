/*
 * Books calls with the head of a ward through the app's pages and checks the outcome twice, on the
 * screen and in what the server has stored. The walk goes from the notice over unit, warden and
 * time to a confirmation, and from there to the page of success and the records. Most tests begin
 * with the shared walk and then disturb a single request, either by the weather of the test server
 * or by a routed reply. A disturbance has to be set up before the tap that sends the request. What
 * was really made is read from the server, since a reply may be lost or late.
 */
import { expect, monthFrom, test } from '../support'
import type { App } from '../support/app'
import type { Server } from '../support/server'
import { sendRefused } from './bookingSteps'

test.use({ signedInAs: '王秀兰' })

/**
 * Must equal the number of reservations that the server holds at the start. New ones stand at the
 * front of its list, so cutting 12 from the end leaves those that the test has made: 13 in the
 * list give 1.
 */
const seeded = 12
/** The reservations that this journey has made. */
const madeOf = async (server: Server) =>
  ((await server.look('wardenReservations')) as { startDate: string; status: string }[]).slice(0, -seeded)

/**
 * The prefix of the days in the routed timetables. It has to be the month that the walk turns to,
 * or the days would not be on the page.
 */
const nextMonth = monthFrom(1)

/** From the notice to the times of the next month: the current one may be over tomorrow. */
async function walkToTime(app: App) {
  await app.open('pages/reception/needKnow')
  await app.tap('立即预约')
  await app.tapRow('青山监狱')
  await app.tap('下一步')
  await app.tapRow('陈国强')
  await app.tap('下一步')
  // The month can only be turned once the page of times is there.
  await app.isAt('pages/reception/selTime')
  await app.tap('下个月')
  // Callers submit at once, so the times of the new month have to be in by now.
  await app.isAnswered()
}

test('a family asks for a talk with the head of a ward, finds it among its records and cancels it', async ({
  app,
  page,
  server,
}) => {
  await app.open('pages/reception/main_page')
  await expect(app.top).toContainText('可用余额(元)85.00')
  await app.tapRow('监区长视讯电话预约')
  await app.tap('立即预约')

  // Nothing is chosen yet, so the step must hold people back and say what is lacking. The next
  // attempt has a unit, but one that is not linked to the family.
  await app.tap('下一步')
  await expect(page.getByText('请选择一个单位')).toBeVisible()
  await app.tap('北京')
  await app.tapRow('燕山监狱')
  await app.tap('下一步')
  await expect(page.getByText('未关联此单位')).toBeVisible()
  await app.tap('广东')
  await app.tapRow('青山监狱')
  await app.tap('下一步')

  // The second tap takes the choice back, which is why the next step asks for a warden again. The
  // third tap chooses him for good.
  await app.tapRow('刘文斌')
  await app.tapRow('刘文斌')
  await app.tap('下一步')
  await expect(page.getByText('请选择监区长')).toBeVisible()
  await app.tapRow('刘文斌')
  await app.tap('下一步')

  await app.tap('下个月')
  await app.isAnswered()
  await app.tap('提交')
  // Whether the talk is there already was looked up while people read the question.
  await app.isAnswered()
  // Counting starts here, after the earlier look has been answered, so an entry in this list would
  // be a look made during the sending.
  const looks = app.countRequests('tmWardenCallAppoint/pageList')
  // The slow reply keeps the first click under way while the second one lands. A double click must
  // still make a single reservation, which the array of one entry below checks.
  await server.weatherOnce('slow', 'submit_warden_reservation')
  await page.getByRole('button', { name: '确认提交' }).dblclick()
  await app.isAt('pages/reception/subSuccess')
  expect(looks).toEqual([])
  expect(await madeOf(server)).toMatchObject([{ wardenName: '刘文斌', prisonersName: '李明', status: '0' }])
  // Back from the success page leads to the choice of a warden, and not into the finished
  // question.
  await app.back()
  await app.isAt('pages/reception/selWarden')

  // The server stores the status as text, such as '0'. The replies are changed to carry numbers,
  // so the records have to cope with both.
  await app.editReplies<{ data: { status: unknown }[] }>('tmWardenCallAppoint/pageList', ({ data }) => {
    for (const talk of data) talk.status = Number(talk.status)
  })
  await app.open('pages/reception/dataRecord')
  const rows = app.top.getByRole('listitem')
  // The records come ten at a time. Scrolling to the last row fetches the rest: 12 seeded and 1
  // new make 13.
  await expect(rows).toHaveCount(10)
  await rows.last().scrollIntoViewIfNeeded()
  await expect(rows).toHaveCount(seeded + 1)
  await rows.first().getByRole('button').click()
  await app.tap('取消预约')
  // A look that fails just then would cover the news.
  await app.isAnswered()
  // Emptied in place, because the counter goes on adding to this same array. A new array would
  // stay empty whatever the app asked.
  looks.length = 0
  await app.answer('确认')
  await app.isAt('pages/reception/dataRecord')
  await expect(rows.first()).toContainText('已取消')
  await app.isAnswered()
  expect(looks).toEqual([])
  // A cancelled reservation stays in the list with another status; it is not removed.
  await expect(rows).toHaveCount(seeded + 1)
  expect(await madeOf(server)).toMatchObject([{ status: '4' }])
})

test('a reservation whose reply is lost is found, not sent twice, and tells why it is refused', async ({
  app,
  page,
  server,
}) => {
  await walkToTime(app)
  await app.tap('提交')
  // Counts from before the confirmation, so that a second sending would show up as 2.
  const sent = app.countRequests('commitReserve')
  // The server makes the reservation, but its reply does not arrive. The app has to find it by
  // looking, and still end on the page of success.
  await server.weatherOnce('replyLost', 'submit_warden_reservation')
  await app.answer('确认提交')
  await app.isAt('pages/reception/subSuccess')
  await expect(page.getByText(/^监区长陈国强 .*的预约已提交成功$/)).toBeVisible()
  expect([sent.length, (await madeOf(server)).length]).toEqual([1, 1])

  // The refusal comes with a reason, which the record has to show. A refused reservation can no
  // longer be cancelled, so its button must be gone.
  await server.decide('拒绝', '监区长陈国强')
  await app.tap('查看记录')
  await app.tapRow('监区长：陈国强.*已拒绝')
  await expect(app.top.getByText('监区长当天外出开会，请改约其他日期。')).toBeVisible()
  await expect(app.top.getByRole('button', { name: '取消预约' })).toBeHidden()
})

test('what the unit has refused while the app was closed is told as refused', async ({
  app,
  page,
  server,
}) => {
  await walkToTime(app)
  await app.tap('提交')
  await server.weatherOnce('replyHanging', 'submit_warden_reservation')
  await app.answer('确认提交')
  // The reply hangs, so the page gives no sign that the reservation exists. The server is polled
  // instead, because leaving earlier could cut the request off before it is made.
  await expect.poll(() => madeOf(server)).toHaveLength(1)
  // The blank page takes the app away while the unit decides. Going back starts it again, and it
  // must then tell the refusal unasked.
  await page.goto('about:blank')
  await server.decide('拒绝', '监区长陈国强')
  await page.goBack()
  await expect(page.getByText(/^监区长陈国强 .*的预约已拒绝$/)).toBeVisible()
})

test('a talk that is refused before an answer has come leaves people where they can ask for another', async ({
  app,
  server,
}) => {
  await walkToTime(app)
  await app.tap('提交')
  // The question has to be open again after this, since the next step confirms it a second time
  // and expects success.
  await sendRefused(app, server, {
    operation: 'submit_warden_reservation',
    news: /^监区长陈国强 .*的预约已拒绝$/,
    made: madeOf,
    about: '监区长陈国强',
  })
  await app.answer('确认提交')
  await app.isAt('pages/reception/subSuccess')
})

test('a talk that a code has refused while the list is down, and that is made beside the next one, is told', async ({
  app,
  page,
  server,
}) => {
  const list = /tmWardenCallAppoint\/pageList/
  await walkToTime(app)
  // Without the list the app cannot find out whether the denied reservation exists after all.
  await page.route(list, (route) => route.abort())
  await app.tap('提交')
  // The answer is a denial, yet the reservation is made some time later. The second confirmation
  // makes another one, which is why two are expected in the end.
  await server.weatherOnce('deniedLate', 'submit_warden_reservation')
  await app.answer('确认提交')
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await page.unroute(list)
  await app.answer('确认提交')
  await app.isAt('pages/reception/subSuccess')
  // Gives the denied reservation the time to be made, and the app the time to notice it.
  await app.pass(20)
  await expect(page.getByText(/^之前没有成功的预约（监区长陈国强 .*）后来也提交成功了/)).toBeVisible()
  expect(await madeOf(server)).toHaveLength(2)
})

test('two sons in one ward are told apart', async ({ app, page }) => {
  // Both rows carry the same warden and differ only in the inmate. A choice kept by the warden's
  // id alone would press both rows; here the second tap must replace the first.
  const head = { jqzid: 'warden-1', jqzname: '陈国强' }
  const rows = ['李明', '李强'].map((pername) => ({ ...head, pername, perinfoid: pername, percode: pername }))
  await page.route(/getWardenList/, (route) =>
    route.fulfill({ json: { code: 200, result: { result: rows } } }),
  )
  await app.open('pages/reception/selSyoufk')
  await app.tapRow('青山监狱')
  await app.tap('下一步')
  await app.tapRow('陈国强.*李明')
  await app.tapRow('陈国强.*李强')
  await expect(app.top.getByRole('button', { pressed: true })).toHaveText(/李强/)
  await app.tap('下一步')
  await app.tap('下个月')
  await app.isAnswered()
  await app.tap('提交')
  await expect(page.getByRole('dialog')).toContainText('关联服刑亲属李强')
})

test('a refusal leaves the confirmation open, and another try is sent', async ({ app, page, server }) => {
  await walkToTime(app)
  await app.tap('提交')
  // The refusal comes with code 200 and is told by status 0 alone. It is given once, so the second
  // try reaches the server and makes the one reservation.
  const refusal = { code: 200, status: 0, message: '监区长当天没有时间' }
  await page.route(/commitReserve/, (route) => route.fulfill({ json: refusal }), { times: 1 })
  await app.answer('确认提交')
  await expect(page.getByText(refusal.message)).toBeVisible()
  await app.answer('确认提交')
  await app.isAt('pages/reception/subSuccess')
  expect(await madeOf(server)).toHaveLength(1)
})

test('a slow line calls no unit unlinked', async ({ app, page, server }) => {
  await server.weather('lost')
  await app.open('pages/reception/selSyoufk')
  await expect(app.top.getByRole('button', { name: '重新加载' })).toBeVisible()
  // The requests still under way have to fail before the weather changes, or the later steps could
  // meet a late failure.
  await app.isAnswered()
  await server.weather('fine')
  await app.tap('重新加载')
  await app.tapRow('青山监狱')
  // The check of the linked units fails once. That must be told as a failed request, not as a unit
  // that is not linked, and the next tap must get through.
  await server.weatherOnce('lost', 'reqAiphoneGetverifysyoubyphone')
  await app.tap('下一步')
  await expect(page.getByText('获取绑定亲情电话单位失败')).toBeVisible()
  await app.tap('下一步')
  await app.isAt('pages/reception/selWarden')
})

test('a prison that has closed its reception to the family says why', async ({ app, page }) => {
  // The outer reply reports success; the refusal is the '0' inside its result, and the reason to
  // show is in info.
  const closed = { status: '0', info: '您的接待预约已被该单位暂停' }
  await page.route(/checkTmsyouStatus/, (route) =>
    route.fulfill({ json: { code: 200, status: 1, result: closed } }),
  )
  await app.open('pages/reception/selSyoufk')
  await app.tapRow('青山监狱')
  await app.tap('下一步')
  await expect(page.getByText(closed.info)).toBeVisible()
  await app.isAt('pages/reception/selSyoufk')
})

test('another day keeps the slot that is free there, and a full one offers none', async ({ app, page }) => {
  // The first row holds the days, each further row a time and the places left on those days. So
  // the 10th is full, the 11th has 3 and 2, the 12th has 0 and 1, and the 13th has 1 and 1.
  const table = [
    ['10', '11', '12', '13'].map((day) => `${nextMonth}-${day}`),
    ['09:00-10:00', 0, 3, 0, 1],
    ['14:00-15:00', 0, 2, 1, 1],
  ]
  await page.route(/getMakeTime/, (route) =>
    route.fulfill({ json: { code: 200, result: { result: table } } }),
  )
  await walkToTime(app)

  const chosen = app.top.getByRole('button', { pressed: true })
  // The 10th is skipped because it is full. The first day with a place is chosen, and its first
  // free time.
  await expect(chosen).toHaveText(['11有', '09:00-10:00'])
  await expect(app.top.getByText('余号：3')).toBeVisible()
  // 09:00 is full on the 12th, so the choice moves to 14:00. On the 13th both are free, and 14:00
  // stays instead of jumping back.
  await app.tap('12 有')
  await expect(chosen).toHaveText(['12有', '14:00-15:00'])
  await app.tap('13 有')
  await expect(chosen).toHaveText(['13有', '14:00-15:00'])

  await app.tap('10 无')
  await expect(chosen).toHaveText(['10无'])
  await app.tap('提交')
  await expect(page.getByText('请选择预约时间段')).toHaveCount(2)
  // The routed table has the same days whatever month is asked for, so the month after next gets
  // none of its own.
  await app.tap('下个月')
  await expect(app.top.getByText('无可选时间段')).toBeVisible()
})

test('a time that was refused as taken is offered no longer', async ({ app, page }) => {
  let left = 1
  await page.route(/getMakeTime/, (route) => {
    const table = [[`${nextMonth}-10`], ['09:00-10:00', left], ['14:00-15:00', 1]]
    return route.fulfill({ json: { code: 200, result: { result: table } } })
  })
  const refusal = { code: 200, status: 0, message: '该时间段已约满' }
  await page.route(/commitReserve/, (route) => route.fulfill({ json: refusal }))
  await walkToTime(app)
  await app.tap('提交')
  // The route reads this at every request, so the times fetched from now on show 09:00 as full. It
  // has to change before the app asks for them again.
  left = 0
  await app.answer('确认提交')
  await expect(page.getByText(refusal.message)).toBeVisible()
  await app.answer('暂不提交')
  // Only the day is still pressed. It has a place at 14:00, but no other time is chosen on
  // people's behalf.
  await expect(app.top.getByRole('button', { pressed: true })).toHaveText(['10有'])
})

test('a question that is open never turns into one about another day', async ({ app, page }) => {
  let days = ['10', '11']
  let renew = () => {}
  const renewal = new Promise<void>((done) => {
    renew = done
  })
  await page.route(/getMakeTime/, async (route) => {
    const table = [days.map((day) => `${nextMonth}-${day}`), ['09:00-10:00', 1, 1]]
    // The first table has two days and is answered at once. The renewed one has a single day and
    // waits until the test lets it go.
    if (days.length === 1) await renewal
    return route.fulfill({ json: { code: 200, result: { result: table } } })
  })
  const refusal = { code: 200, status: 0, message: '该时间段已约满' }
  await page.route(/commitReserve/, (route) => route.fulfill({ json: refusal }))
  await walkToTime(app)
  await app.tap('提交')
  await app.answer('确认提交')
  await expect(page.getByText(refusal.message)).toBeVisible()
  // Takes the 10th away before the question is closed, so the renewed times hold only the 11th.
  days = ['11']
  await app.answer('暂不提交')
  await app.tap('提交')
  // Lets the new times in while the question is open. It must still speak of the 10th, and
  // confirming it must then ask for a time instead of booking the 11th.
  renew()
  await expect(page.getByRole('dialog', { name: '预约确认' })).toContainText(/月10日\s*预约监区长/)
  await app.answer('确认提交')
  await expect(page.getByText('请选择预约时间段').last()).toBeVisible()
})

/*
 * Books remote meetings between a family and an inmate, and follows them through the records of
 * their unit to cancelling and deleting. One helper chooses the prison and the office, another
 * goes on to the times with the choices made in advance, and the tests take over from there.
 * Requests to a unit go below /server/unit/, so counting those addresses shows whether a unit was
 * asked at all. Replies are lost, held or changed to check that the app doesn't book twice by
 * itself, doesn't mix up accounts and doesn't show one state as another.
 */
import type { Route as PageRoute } from '@playwright/test'
import type { Route } from '../../src/core/pages'
import { expect, test } from '../support'
import type { App } from '../support/app'
import { sendRefused } from './bookingSteps'
import { shows } from './callSteps'

/**
 * The cast keeps the compiler from checking the name, so a misspelt page fails only when the test
 * runs.
 */
const at = (page: string) => `pages/meetingPackage/longMeeting/${page}` as Route
/**
 * Serves as the name of the operation for the weather and as a pattern for addresses, so it must
 * fit both.
 */
const list = 'getReservationListByFamilyinfofk'

test.use({ signedInAs: '王秀兰' })

/** From the home of the service to the inmates whom the family can see. */
async function choosePlace(app: App) {
  await app.tapRow('家属远程会见预约 ?帮助')
  await app.tap('立即预约')
  await app.tapRow('青山监狱')
  await app.tap('下一步')
  await app.isAt(at('select-unit'))
  // The search narrows the list to one district. It has to be emptied again, because the office
  // tapped next does not match it.
  await app.fill({ 请输入单位: '朝阳' })
  await app.top.getByPlaceholder('请输入单位').press('Enter')
  await shows(app, '朝阳区司法局')
  await app.fill({ 请输入单位: '' })
  await app.tapRow('五山司法所')
  // The filter hides the office that was just chosen, so another one is chosen from what is left.
  await app.tap('全部')
  await app.answer('司法局')
  await expect(app.top).not.toContainText('五山司法所')
  await app.tapRow('越秀区司法局')
  await app.tap('下一步')
}

/** With whoever is chosen from the start. */
async function walkToTimes(app: App) {
  await app.open(at('select_menu'))
  await choosePlace(app)
  // The first tap accepts the inmate, the second the relatives, both as they are chosen when their
  // pages open.
  await app.tap('下一步')
  await app.tap('下一步')
  await app.isAt(at('select-time'))
}

test('a meeting is booked although the reply is lost, and its unit is then the one of the records', async ({
  app,
  page,
  server,
}) => {
  await app.open('pages/index/shejiao')
  await app.tapRow('家属远程会见预约')
  await choosePlace(app)
  await app.tapRow('李明')
  await app.tap('下一步')
  // Someone is chosen already when the page opens, so three more would make four. The last tap is
  // turned down, and three people go with the booking.
  for (const name of ['李国华', '周婷', '李静']) await app.tapRow(name)
  await expect(page.getByText('最多可选3个')).toBeVisible()
  await app.tap('下一步')
  await app.isAt(at('select-time'))
  // Read before the submission, to be compared with the time that the server has stored.
  const slot = await app.top.locator('.slots [aria-pressed=true]').innerText()

  // Not every unit lists the time, or calls the place as it was chosen.
  type Listed = Record<'reservationdate' | 'famsyouname', string>
  await app.editReplies<{ rows: Listed[] | null }>(list, ({ rows }) => {
    for (const row of rows ?? []) {
      // Cuts everything after the first space, so 2030-05-10 09:30 would become 2030-05-10
      // 00:00:00. With the time gone and the place renamed, the app must still know the meeting as
      // its own.
      row.reservationdate = row.reservationdate.replace(/ .*/, ' 00:00:00')
      row.famsyouname = `广州市${row.famsyouname}`
    }
  })
  await app.tap('提交预约')
  // The booking is stored without a reply, so reaching the page of success depends on finding it
  // in the changed list.
  await server.weatherOnce('replyLost', 'sent_video_meeting')
  await app.answer('确认提交')
  await app.isAt('pages/meetingPackage/handle-success/handle-success')
  await app.tap('预约信息查询')
  await shows(app, '查询单位青山监狱', '会见单位 ：广州市越秀区司法局')
  const made: { id: string; slot: string; party: unknown[] }[] = await server.look('unitBookings')
  expect(made.filter(({ id }) => id.startsWith('meeting-'))).toMatchObject([{ slot, party: [{}, {}, {}] }])

  // Once approved, the meeting moves to another tab, where it can still be cancelled.
  await server.decide('通过')
  await app.top.getByRole('tab', { name: '审批通过' }).click()
  await app.tapRow('李明.*越秀区司法局')
  await shows(app, '待会见', '李国华父母', '取消预约')
})

test('a meeting is asked for although the list of them is refused; not answered, it is only sent again by intent', async ({
  app,
  page,
  server,
}) => {
  await walkToTimes(app)
  const asked = await app.top.locator('.slots [aria-pressed=true]').innerText()
  const refusal = { code: 500, message: '系统维护中' }
  // The list is refused for the whole test, so nothing can prove whether the unanswered booking
  // was made.
  await page.route(/getReservationListByFamilyinfofk/, (route) => route.fulfill({ json: refusal }))
  const sent = app.countRequests('reservationApply')
  await app.tap('提交预约')
  await server.weatherOnce('replyLost', 'sent_video_meeting')
  await app.answer('确认提交')
  await expect(page.getByText(/没有收到回复，李明 .*的预约可能已经提交成功/)).toBeVisible()
  await app.answer('我知道了')

  await app.answer('暂不提交')
  // The time in doubt stays closed, since it may be taken by the family's own booking.
  await expect(app.top.getByRole('button', { name: asked })).toBeDisabled()
  // Even for another time the app asks a second question, because the first booking may exist.
  // Declining it sends nothing, so the count stays at 1 until 再次提交 makes it 2.
  await app.top.locator('.slots [aria-disabled=false]').first().click()
  await app.tap('提交预约')
  await app.answer('确认提交')
  await app.answer('先不提交')
  expect(sent).toHaveLength(1)
  await app.answer('确认提交')
  await app.answer('再次提交')
  await app.isAt('pages/meetingPackage/handle-success/handle-success')
  expect(sent).toHaveLength(2)
})

test('a meeting that its unit refuses before an answer has come is told as refused, and another one can be asked for', async ({
  app,
  server,
}) => {
  await walkToTimes(app)
  await app.tap('提交预约')
  // Matches the first booking alone, so that a second one is not taken for the refused one.
  const isNew = ({ id }: { id: string }) => id === 'meeting-1'
  const made = async () => (await server.look('unitBookings')).filter(isNew)
  const news = /^李明 .*的远程会见预约未通过$/
  await sendRefused(app, server, { operation: 'sent_video_meeting', news, made })
  await app.answer('确认提交')
  await app.isAt('pages/meetingPackage/handle-success/handle-success')
})

test('nobody is held by a notice that never comes', async ({ app, server }) => {
  await server.weatherOnce('hanging', 'reqTerfmccontentPagelist')
  await app.open('pages/meetingPackage/meeting-know/long_meeting')
  // The notice is left hanging, so people have to be able to end the wait and go on without it.
  await app.stopWaiting()
  await app.tap('立即预约')
  await app.isAt(at('selected_syou'))
})

/**
 * Does not say where it ends: a unit with an address leads back to the records, one without keeps
 * people on the search page.
 */
async function lookAt(app: App, unit: string) {
  await app.tapRow('查询单位')
  await app.isAt(at('search_syou'))
  await app.tapRow(unit)
  await app.tap('下一步')
}

test('the records of a unit: each state, while two of them fail or hang', async ({ app, page, server }) => {
  const asked = app.countRequests('/server/unit/')
  await app.open(at('long_record'))
  await expect(page.getByText('请选择查询单位').last()).toBeVisible()
  await shows(app, '暂时没有记录')
  await lookAt(app, '南岭监狱')
  await expect(page.getByText('无可用的远程单位地址')).toBeVisible()
  // Neither the missing choice nor the unit without an address may lead to a request.
  expect(asked).toEqual([])

  // The search page is still open after the failure, so another unit can be tapped directly.
  await app.tapRow('青山监狱')
  await app.tap('下一步')
  await app.isAt(at('long_record'))
  await shows(app, '查询单位青山监狱', '李明未审批')

  // The rows of the former tab must go when the new tab fails, or they would appear under the
  // wrong state.
  await server.weatherOnce('lost', list)
  await app.top.getByRole('tab', { name: '已会见' }).click()
  await shows(app, '重新加载')
  await expect(app.top.getByText('李明')).toBeHidden()

  // The hanging reply is spent on the first of the two tabs. The second must load without waiting
  // for it.
  await server.weatherOnce('hanging', list)
  await app.top.getByRole('tab', { name: '审批通过' }).click()
  await app.top.getByRole('tab', { name: '未通过' }).click()
  await shows(app, '李明未通过')
  await app.tapRow('李明')
  await shows(app, '拒绝原因: 当天已约满', '删除订单')
})

test('a meeting is cancelled and deleted at its unit, each with the reply lost', async ({
  app,
  page,
  server,
}) => {
  // The meeting's own record may have another id than the list has told.
  await app.editReplies<{ rows: { id: string }[] } | undefined>('meetingcheckDetail', (found) => {
    // Cancelling and deleting have to use the id from the list; the unit would not find a booking
    // called 'another'.
    for (const row of found?.rows ?? []) row.id = 'another'
  })
  await app.open(at('long_record'))
  await lookAt(app, '青山监狱')
  await app.tapRow('李明')
  await shows(app, '待审批', '身份证号：440106196803120028')
  // Code 200 alone does not mean that the meeting is cancelled. The message has to be shown, and
  // the meeting must still be waiting for approval.
  const tooLate = { code: 200, message: '该预约已不能取消' }
  await page.route(/cancelReservation/, (route) => route.fulfill({ json: tooLate }), { times: 1 })
  const refusal = { code: 500, message: '系统维护中' }
  const refuse = (route: PageRoute) => route.fulfill({ json: refusal })
  // The detail fails twice, so the state after the refused cancelling has to come from a later
  // reload.
  await page.route(/meetingcheckDetail/, refuse, { times: 2 })
  await app.tap('取消预约')
  await app.answer('确认')
  await expect(page.getByText(tooLate.message)).toBeVisible()
  await app.tap('重新加载')
  await shows(app, '待审批')
  await server.weatherOnce('replyLost', 'video_cancel')
  await app.tap('取消预约')
  await app.answer('确认')
  await expect(page.getByText('取消成功')).toBeVisible()
  await shows(app, '已取消')
  // This weather stays until it is changed, unlike the single disturbances, so it must be set back
  // before the deletion that is to succeed.
  await server.weather('denying')
  await app.tap('删除订单')
  await expect(page.getByText('系统维护中')).toBeVisible()
  await server.weather('fine')
  await server.weatherOnce('replyLost', 'video_del')
  // The list behind it cannot be loaded just then, and must not show what is deleted.
  await page.route(new RegExp(list), refuse, { times: 1 })
  await app.tap('删除订单')
  await expect(page.getByText('删除成功')).toBeVisible()
  await app.isAt(at('long_record'))
  // The one refused load is spent by now, so this one shows the list without the deleted meeting.
  await app.tap('重新加载')
  await shows(app, '暂时没有记录')
  const left: { id: string }[] = await server.look('unitBookings')
  expect(left.map(({ id }) => id)).not.toContain('2-F')
})

test('a link to a meeting asks no server that it names itself, and the next account no unit of the last', async ({
  app,
  server,
}) => {
  const asked = app.countRequests('/server/unit/')
  // The address is that of a real unit of the test server. It still must not be used, and vouched
  // in the link must not help, because both come from the link itself.
  const to_url = `${server.address}server/unit/jy-qingshan/`
  await app.open(at('long_detail'), { id: '2-F', to_url, vouched: true })
  await shows(app, '未查询到该预约')
  // Addresses with a # are left out: the link carries to_url, so it can match the pattern without
  // a unit being asked.
  expect(asked.filter((url) => !url.includes('#'))).toEqual([])

  await app.open(at('long_record'))
  await lookAt(app, '青山监狱')
  await shows(app, '李明未审批')
  // The unit chosen by the former account must be gone, so the records ask for a unit again.
  await app.signInAs('李桂英')
  await app.open(at('long_record'))
  await shows(app, '请选择查询单位', '暂时没有记录')
  await lookAt(app, '春晖强制隔离戒毒所')
  await shows(app, '监管单位 ：春晖强制隔离戒毒所', '未审批')
})

test('nothing is asked for people who have no identity number yet', async ({ app }) => {
  await app.signInAs('13800138001')
  const asked = app.countRequests('/server/unit/')
  await app.open(at('long_record'))
  // A unit with an address is chosen here, so only the missing identity number can be what holds
  // the request back.
  await lookAt(app, '青山监狱')
  await app.isAt(at('long_record'))
  await shows(app, '查询单位青山监狱', '暂时没有记录')
  expect(asked).toEqual([])
})

test('a booking keeps its inmate when another one lies over it and the app is loaded anew', async ({
  app,
  page,
  server,
}) => {
  await walkToTimes(app)
  // Opens a visit in person over the unfinished remote meeting. Each of the two has to keep its
  // own choices, also when the page is loaded again.
  await app.open('pages/meetingPackage/faceMeeting/select-criminal', {
    to_url: `${server.address}server/unit/jy-qingshan/`,
  })
  await app.tap('下一步')
  await app.isAt('pages/meetingPackage/faceMeeting/select-peo')
  await page.reload()
  await app.back()
  await app.isAt('pages/meetingPackage/faceMeeting/select-criminal')
  // Two steps back leave the upper booking, and the remote meeting must go on at its times with
  // the office chosen before.
  await app.back()
  await app.isAt(at('select-time'))
  await app.tap('提交预约')
  await shows(app, '会见单位越秀区司法局')
  await app.answer('确认提交')
  await app.isAt('pages/meetingPackage/handle-success/handle-success')
})

test('no meeting is asked for whose time is taken while people confirm it', async ({ app, page }) => {
  await walkToTimes(app)
  // The real times must be in before the routes below take over, or there would be nothing to
  // submit.
  await app.isAnswered()
  // The outer status is 1; the refusal is the 0 inside the result.
  const refusal = { code: 200, status: 1, result: { status: 0 }, message: '该时间段已被预约' }
  const sent = app.countRequests('reservationApply')
  await page.route(/reservationApply/, (route) => route.fulfill({ json: refusal }))
  let renew = () => {}
  const renewal = new Promise<void>((done) => {
    renew = done
  })
  await page.route(/reservationGetMeetingTime/, async (route) => {
    // Holds the new times until the test calls renew. They are then empty, so the chosen time is
    // gone.
    await renewal
    await route.fulfill({ json: { code: 200, status: 1, result: { result: [] } } })
  })
  await app.tap('提交预约')
  await app.answer('确认提交')
  await expect(page.getByText(refusal.message)).toBeVisible()
  await app.answer('暂不提交')
  await expect(page.locator('.wait-box')).toBeVisible()
  // Moves the page's clock by five seconds, after which the wait can be ended by its button.
  await page.clock.fastForward(5000)
  await page.getByRole('button', { name: '不再等待' }).click()
  // Opens the question again while the new times are still held. When they arrive without its
  // time, it must close by itself, and nothing more is sent.
  await app.tap('提交预约')
  const question = page.getByRole('dialog', { name: '订单确认' })
  await expect(question).toBeVisible()
  renew()
  await expect(question).toBeHidden()
  expect(sent).toHaveLength(1)
})

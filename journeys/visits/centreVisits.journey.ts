/*
 * Walks people through booking and cancelling video visits at two kinds of centre, described by
 * records of one shape so that the same steps serve both. walkToFamily signs in and goes past the
 * notice, the unit and the inmate to the relatives; walkToTime adds one relative and ends where a
 * time slot is chosen. The tests start from one of these two and then disturb the server with lost
 * replies, refusals, a slot filled meanwhile or a list that does not load. Bookings are read back
 * from the server with madeOf, so a page that merely claims success is not enough.
 */
import type { Route } from '../../src/core/pages'
import { expect, minute, test } from '../support'
import type { App } from '../support/app'
import { choose, madeOf, readConfirmation, sendRefused, submitBooking } from './bookingSteps'
import { shows } from './callSteps'

/**
 * The last two fields name the operations that weatherOnce disturbs, and they differ between the
 * centres just as the folders and labels do.
 */
const rehabilitation = {
  tile: '戒毒所',
  folder: 'jiedusuo_meeting',
  who: '李桂英',
  unit: '春晖强制隔离戒毒所',
  person: '学员',
  inmate: '李强',
  booking: 'reqAiphoneAddaiphoneappoint',
  cancel: 'reqAiphoneCancelappointment',
}
const detention = {
  tile: '看守所',
  folder: 'kansousuo_meeting',
  who: '刘志强',
  unit: '城东看守所',
  person: '羁押人员',
  inmate: '刘洋',
  booking: 'addAiphoneAppoint',
  cancel: 'cancelAiphoneAppoint',
}
/**
 * Taken from one record, so a field added to detention must be added to rehabilitation too before
 * that can still be passed as a Centre.
 */
type Centre = typeof detention

/**
 * For detention and 'success' this gives pages/meetingPackage/kansousuo_meeting/success. The cast
 * keeps the compiler from checking the name, so a misspelt page shows up only when a journey runs.
 */
const at = ({ folder }: Centre, page: string) => `pages/meetingPackage/${folder}/${page}` as Route

/**
 * Stops with no relative ticked yet, so that callers can pick one, seven or none.
 */
async function walkToFamily(app: App, centre: Centre) {
  await app.signInAs(centre.who)
  await app.tap(centre.tile)
  await app.tapRow('视讯探视预约')
  await shows(app, `帮助${centre.person}家属`)
  await app.tapRow('视讯探视预约 帮助')
  await shows(app, '视讯探视须知', centre.tile)
  await app.tap('立即预约')
  await app.fill({ 请输入关键字: centre.unit })
  await choose(app, centre.unit)
  await shows(app, '选择单位')
  await app.tap('下一步')
  await choose(app, centre.inmate)
  await shows(app, `请选择${centre.person}`)
  await app.tap('下一步')
  await app.isAt(at(centre, 'select_peo'))
}

async function walkToTime(app: App, centre: Centre) {
  await walkToFamily(app, centre)
  await choose(app, centre.who)
  await app.tap('下一步')
  await shows(app, '选择预约时间段')
}

for (const centre of [rehabilitation, detention]) {
  test(`${centre.folder}: book and cancel, each with the reply lost`, async ({ app, page, server }) => {
    await walkToTime(app, centre)
    await expect(app.top.getByText('余号')).toBeHidden()
    // Armed just before submitting. The reply goes missing, yet the page has to end at success.
    await server.weatherOnce('replyLost', centre.booking)
    const start = await submitBooking(app)
    await app.isAt(at(centre, 'success'))
    await shows(app, '您已经成功提交预约申请，可到预约记录中查询审批状态！')
    // An array given to toMatchObject must also have the same length, so a second booking made by
    // trying again would fail here.
    expect(await madeOf(server)).toMatchObject([{ perinfoname: centre.inmate, appointdate: start }])
    await app.tap('返回首页')
    await app.isAt('pages/index/home')

    // The records of the other kind of video visit must stay empty; the booking belongs under the
    // centre's own menu.
    await app.open('pages/meetingPackage/video_meeting/video_record')
    await shows(app, '暂时没有记录')
    await app.open(at(centre, 'meeting_menu'))
    await app.tapRow('视讯探视预约记录')
    await shows(app, `预约时间：${start}`)
    await app.tapRow(centre.inmate)
    await shows(app, `${centre.person}：${centre.inmate}`, `姓名${centre.who}`)
    await server.weatherOnce('replyLost', centre.cancel)
    await app.tap('取消预约')
    await expect(page.getByText('取消预约成功!')).toBeVisible()
    await shows(app, '已取消')
    await expect(app.top.getByText('取消原因')).toBeHidden()
    await app.back()
    await expect(app.top.getByRole('tab', { selected: true })).toHaveText('已取消')
    await shows(app, `预约时间：${start}`)
  })
}

test('a booking that is refused before an answer has come is shown as refused', async ({ app, server }) => {
  await walkToTime(app, rehabilitation)
  const start = await readConfirmation(app)
  const news = `${rehabilitation.inmate} ${start}的预约未通过`
  await sendRefused(app, server, { operation: rehabilitation.booking, news })
  await app.isAt(at(rehabilitation, 'meeting_detail'))
})

test('a seventh relative is one too many, and every step leads back', async ({ app, page }) => {
  await walkToFamily(app, rehabilitation)
  // Seven names against a limit of six. Choosing 李刚 a second time below unticks him, which leaves
  // six and opens the way on.
  for (const name of ['李桂英', '李德明', '黄丽', '李小雨', '李芳', '李刚', '周秀英']) await choose(app, name)
  await app.tap('下一步')
  await expect(page.getByText('最多可选6人,请重新选择!')).toBeVisible()
  await shows(app, '(最多可选6人)')
  await choose(app, '李刚')
  await app.tap('下一步')
  await app.isAt(at(rehabilitation, 'select_time'))
  // The steps of walkToFamily in reverse; each tap on the arrow must lead to exactly one earlier
  // page.
  for (const step of ['select_peo', 'select_criminal', 'select_unit', 'meeting_know', 'meeting_menu']) {
    await app.tap('返回')
    await app.isAt(at(rehabilitation, step))
  }
})

// The first refusal reads the same at both centres, but a second attempt does not: one asks for a
// time to be chosen, the other repeats that the slot is full.
for (const [centre, again] of [
  [rehabilitation, '请选择预约时间段'],
  [detention, '该时间段已约满'],
] as const) {
  test(`${centre.folder}: a slot that was taken meanwhile leaves the sheet open`, async ({
    app,
    page,
    server,
  }) => {
    await walkToTime(app, centre)
    await readConfirmation(app)
    // The day fills up only after the confirmation is open, so the page still offers a slot that
    // the server will refuse.
    await server.act('首日已约满')
    await app.tap('确认提交')
    await expect(page.getByText('该时间段已约满')).toBeVisible()
    // Time passes before the second attempt. At the detention centre both notices have the same
    // words, and one left over from the first attempt could satisfy the later check.
    await app.pass(3)
    await shows(app, '会见家属')
    await app.tap('确认提交')
    await expect(page.getByText(again)).toBeVisible()
    expect(await madeOf(server)).toEqual([])
  })
}

for (const [centre, list, disturbed] of [
  [rehabilitation, 'reqAiphoneSelectfamilyinfo', '系统维护中'],
  [detention, 'selectFamilyinfo', '操作失败，请稍后重试'],
] as const) {
  test(`${centre.folder}: a list that does not arrive is not taken for an empty one`, async ({
    app,
    server,
  }) => {
    await walkToFamily(app, centre)
    // Each disturbance holds for one call. The first load times out, the second is denied with
    // words that depend on the centre, and the third gets through and shows the inmate.
    await server.weatherOnce('lost', list)
    await app.open(at(centre, 'select_criminal'))
    await shows(app, '加载失败', '连接超时，请稍后重试')
    await server.weatherOnce('denying', list)
    await app.tap('重新加载')
    await shows(app, '加载失败', disturbed)
    await app.tap('重新加载')
    await shows(app, centre.inmate)
  })
}

test('whoever chose a unit where nobody is known goes back to the units', async ({ app }) => {
  await walkToFamily(app, rehabilitation)
  // From the relatives, the first step back leads to the inmates and the second to the units.
  await app.tap('返回')
  await app.tap('返回')
  await app.fill({ 请输入关键字: '新生' })
  await choose(app, '新生强制隔离戒毒所')
  await app.tap('下一步')
  await shows(app, '未查询到相关人员信息')
  await app.tap('重新选择单位')
  await app.isAt(at(rehabilitation, 'select_unit'))
})

// Without a message in the reply the page falls back on its own words; with one, that message is
// shown.
for (const [reply, news] of [
  [{ code: 200, status: 0 }, '预约失败,请稍后重试'],
  [{ status: 500, message: '该时段已约满' }, '该时段已约满'],
] as const)
  test(`a refusal that the form service sends as a success (${reply.status}) is no booking`, async ({
    app,
    page,
  }) => {
    await walkToTime(app, detention)
    // Answered in the browser, so the request never gets to the server and no booking can come of
    // it.
    await page.route(/action=addAiphoneAppoint/, (route) => route.fulfill({ json: reply }))
    await submitBooking(app)
    await app.pass(2 * minute)
    await expect(page.getByText(news)).toBeAttached()
    await app.isAt(at(detention, 'select_time'))
  })

test('a refusal that it sends as a success is no cancellation either', async ({ app, page }) => {
  await walkToTime(app, detention)
  await submitBooking(app)
  await app.isAt(at(detention, 'success'))
  await app.open(at(detention, 'meeting_record'))
  await app.tapRow(detention.inmate)
  // Set up only after a real booking was made, and it matches the cancel action alone.
  await page.route(/action=cancelAiphoneAppoint/, (route) =>
    route.fulfill({ json: { code: 200, status: 0 } }),
  )
  await app.tap('取消预约')
  await expect(page.getByText('取消预约失败')).toBeVisible()
})

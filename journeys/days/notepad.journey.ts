/*
 * Takes a note through the editor, the detail page and the calendar tab, and checks after each
 * outcome that two stores agree: the service's notes, read with `notesOf`, and the phone's own
 * calendar, read with `phoneCalendar`. A note and its event belong together when the note's
 * `calendarId` equals the event's `id`. Many tests set a single bad outcome with `weatherOnce`
 * just before the tap that sends the request, then move time on with `app.pass` until the app
 * reports what became of it. Expectations about the calendar often poll, because the event may be
 * written or removed after the message on the screen.
 */
import type { Page } from '@playwright/test'
import { expect, minute, test } from '../support'
import type { App } from '../support/app'
import type { Server } from '../support/server'
import { turnTo } from './daySteps'
import { allowCalendar, phoneCalendar } from './phoneCalendar'

test.use({ signedInAs: '王秀兰' })

/**
 * Compares the whole title, so a renamed note is found under its new title alone. The result stays
 * a list, so callers can tell a missing note (`[]`) from a doubled one.
 */
const notesOf = async (server: Server, title: string) =>
  (await server.look('notes')).filter((note: { title: string }) => note.title === title)

/** Turns one of the wheels for the beginning or the end. */
async function turn(app: App, page: Page, row: '开始' | '结束', ...entries: string[]) {
  // The picker has to be open before `turnTo` looks for its dialog, and the wheels count for the
  // row once 确定 is answered. Entries are matched as exact texts and clicked in the order given.
  await app.tapRow(row)
  await turnTo(page, ...entries)
  await app.answer('确定')
}

const editor = 'pages/assistant/addNewAss/addNewAss'
const detail = 'pages/assistant/notepadDetail/notepadDetail'

test('a note is written, changed and deleted, and the phone’s calendar follows', async ({
  app,
  page,
  server,
}) => {
  await app.open('components/c-calendar/calendarTabBar', { itemIndex: 1 })
  await app.answer('知道了')
  await app.tap('添加')
  await app.answer('记事本')
  await app.isAt(editor)
  // Content without a title is refused. Going back with unsaved words asks first, and 取消 stays in
  // the editor, so the title can be filled in on the same page.
  await app.fill({ 请输入内容: '带上身份证' })
  await app.tap('完成')
  await expect(page.getByText('请输入标题')).toBeVisible()
  await app.back()
  await app.answer('取消')
  await app.fill({ 记事本标题: '去看明明' })

  await app.tap('展开')
  // The end now lies on a later day than the beginning. That is what makes the weekly repetition
  // chosen below inadmissible, since it is allowed just for events within one day.
  await turn(app, page, '结束', '10日')
  await app.tapRow('提醒')
  await page.getByRole('checkbox', { name: '15分钟前' }).click()
  await app.answer('取消')
  await app.tapRow('重复')
  await page.getByRole('radio', { name: '每周' }).click()
  await app.answer('确定')
  await app.tap('完成')
  await expect(page.getByText('仅支持当天的事件重复')).toBeVisible()
  await app.answer('确定')
  // A refused form must leave no trace on either side: an event written before the check would
  // stay in the phone without a note.
  expect([await phoneCalendar(page), await notesOf(server, '去看明明')]).toEqual([[], []])
  await app.tapRow('重复')
  await page.getByRole('radio', { name: '不重复' }).click()
  await app.answer('确定')
  await app.top.getByRole('switch', { name: '全天' }).click()
  // The beginning overtakes the end, which was left on the 10th. The end has to move along: with
  // the whole-day switch on, the note is stored from 2027-06-11 00:00 to 2027-06-11 23:59.
  await turn(app, page, '开始', '10日', '11日')

  // The note is stored although its reply gets lost. The app must still report success, and
  // `others` must be empty, because simply sending the request again would leave a second note.
  await server.weatherOnce('replyLost', 'addNotePad')
  await app.tap('完成')
  await expect(page.getByText('添加成功')).toBeVisible()
  const [note, ...others] = await notesOf(server, '去看明明')
  expect(others).toEqual([])
  expect(note).toMatchObject({ startTime: '2027-06-11 00:00', endTime: '2027-06-11 23:59', allDay: '1' })
  // Alerts are minutes relative to the beginning, so -15 rings a quarter of an hour before it.
  expect(await phoneCalendar(page)).toMatchObject([{ id: note.calendarId, alerts: [-5, -15] }])

  await app.isAt('components/c-calendar/calendarTabBar')
  // The locator is looked up anew at each use, so the same constant serves again after the note
  // has been changed and deleted.
  const day = app.top.getByRole('button', { name: /^11/ })
  await expect(day.getByRole('img', { name: '有安排' })).toBeVisible()
  await day.click()
  await app.tapRow('去看明明')
  await app.isAt(detail)
  await app.tap('更多')
  await app.answer('编辑')
  await app.tapRow('提醒')
  await page.getByRole('checkbox', { name: '2小时前' }).click()
  // With 5 and 15 minutes already set, two hours is the third reminder and one hour would be the
  // fourth. It is turned down, which leaves -5, -15 and -120.
  await page.getByRole('checkbox', { name: '1小时前' }).click()
  await expect(page.getByText('最多可提醒3次')).toBeVisible()
  await app.answer('确定')
  await app.fill({ 记事本标题: '接明明回家' })
  await server.weatherOnce('replyLost', 'saveAssisEdit')
  await app.tap('完成')
  await expect(page.getByText('修改成功')).toBeVisible()
  // Reads both stores on each poll, so that the event is compared with the `calendarId` the note
  // has at that moment. Mapping the whole calendar also shows an event left over under the old
  // title.
  const inStep = async () => {
    const [changed] = await notesOf(server, '接明明回家')
    const events = await phoneCalendar(page)
    return events.map(({ id, title, alerts }) => [id === changed.calendarId, title, alerts])
  }
  await expect.poll(inStep).toEqual([[true, '接明明回家', [-5, -15, -120]]])

  await day.click()
  await app.tapRow('接明明回家')
  await server.weatherOnce('lost', 'deleteNow')
  // The first round loses its request: the app may not claim a deletion, and the note stays open
  // so that the same menu can be used again. The second round gets through.
  for (const outcome of ['没有收到回复，请稍后查看是否已删除', '删除成功']) {
    await app.tap('更多')
    await app.answer('删除')
    await app.answer('删除当前日程')
    await expect(page.getByText(outcome)).toBeVisible()
  }
  await expect.poll(() => phoneCalendar(page)).toEqual([])
  expect(await notesOf(server, '接明明回家')).toEqual([])
  await expect(day.getByRole('img', { name: '有安排' })).toHaveCount(0)
})

test('the day counts to which a wheel still turns', async ({ app, page }) => {
  await app.open(editor)
  await app.tap('展开')
  await app.tapRow('开始')
  // 08日 is chosen first and the wheel is then pulled on, with 确定 following while it may still be
  // turning. A result from 01 to 07 shows that the day it was heading for counts, not the 08 it
  // left.
  await page.getByRole('dialog').getByText('08日', { exact: true }).click()
  await app.pullDown(600)
  await app.answer('确定')
  await expect(app.top.getByRole('button', { name: /^开始 2027-06-0[1-7]/ })).toBeVisible()
})

test.describe('with the largest letters of a phone', () => {
  test.use({ letters: 2 })

  test('the hours leave the wheel of the days free', async ({ app, page }) => {
    await app.open(editor)
    await app.tap('展开')
    // Playwright refuses a click on an element that another one covers. If the large letters made
    // the wheel of the hours overlap that of the days, choosing 10日 would fail here.
    await turn(app, page, '结束', '10日', '22时')
    await expect(app.top.getByRole('button', { name: /^结束 2027-06-10 22:/ })).toBeVisible()
  })
})

test('an emoji makes no note longer than the service takes it', async ({ app }) => {
  await app.open(editor)
  const text = app.top.getByRole('textbox', { name: '内容' })
  // These are 1 + 999 = 1000 characters to a reader, but 1001 in JavaScript's `length`, which
  // counts this emoji as two. The full text has to stay whole, while one more character is turned
  // away.
  const longest = `😀${'好'.repeat(999)}`
  await text.fill(longest)
  await text.press('End')
  // Types key by key at the caret, which End has put behind the last character. `fill` would
  // replace the whole text instead and not show what happens to further typing.
  await text.pressSequentially('多')
  await expect(text).toHaveValue(longest)
})

test('a place stays that is typed before a tap beside its dialog', async ({ app, page }) => {
  await app.open(editor)
  await app.tap('展开')
  await app.tapRow('地点')
  const place = page.getByPlaceholder('请输入地点')
  // This one ends the words that an input method composes.
  await place.dispatchEvent('keydown', { key: 'Enter', isComposing: true })
  // Filling works only if the field is still there, so this also proves that the Enter above has
  // not closed the dialog.
  await place.fill('青山监狱')
  const dialog = page.getByRole('dialog')
  await (await dialog.elementHandle())!.waitForElementState('stable')
  // One tap may come before the dialog reacts to it. The short timeout lets `toPass` tap again
  // soon instead of spending the whole wait on the first try. Nothing is confirmed here, yet the
  // typed place must reach the row.
  await expect(async () => {
    await page.touchscreen.tap(195, 40)
    await expect(dialog).toBeHidden({ timeout: 1000 })
  }).toPass()
  await expect(app.top.getByRole('button', { name: /^地点 青山监狱/ })).toBeVisible()
})

test('a double tap in the menu deletes no note', async ({ app, page, server }) => {
  const [{ id, title }] = await server.look('notes')
  await app.open(detail, { id })
  await app.tap('更多')
  const remove = page.getByRole('dialog').getByRole('button', { name: '删除当前日程' })
  // With the clock standing still, the test alone decides how much time lies between the two taps:
  // 200 milliseconds, as in a double tap.
  await app.whileTimeStands(async () => {
    await page.clock.runFor(1000)
    await app.answer('删除')
    await page.clock.runFor(200)
    await (await remove.elementHandle())!.waitForElementState('stable')
    // `force` skips Playwright's own checks, which might otherwise wait until the button accepts
    // clicks. The tap has to land early, as a finger would, and must have no effect.
    await remove.click({ force: true })
  })
  await app.isAnswered()
  expect(await notesOf(server, title)).toHaveLength(1)
  // The same button works once time runs again, so the protection against the second tap does not
  // block a deliberate one.
  await remove.click()
  await expect(page.getByText('删除成功')).toBeVisible()
})

test('a note that the phone’s calendar does not take is kept all the same', async ({ app, page, server }) => {
  await allowCalendar(page, false)
  await app.open(editor)
  await app.fill({ 记事本标题: '买药' })
  await app.tap('完成')
  // The refusal concerns the calendar alone: the note still reaches the service, and the phone's
  // calendar stays empty.
  await expect(page.getByText('您拒绝了日历写入权限')).toBeVisible()
  await app.answer('我知道了')
  await expect.poll(() => notesOf(server, '买药')).toHaveLength(1)
  expect(await phoneCalendar(page)).toEqual([])
})

// Both ways of returning run through the same test: the app either lives on in the background and
// is shown again, or starts afresh, for which the reload stands. In the second case nothing held
// in memory can help.
for (const [way, comeBack] of [
  ['come back', (page: Page) => page.getByRole('button', { name: '返回应用' }).click()],
  ['start the app, which iPhones end for it', (page: Page) => page.reload()],
] as const) {
  test(`a note that was made while the calendar was closed rings once people have opened it and ${way}`, async ({
    app,
    page,
    server,
  }) => {
    await app.changePhone({ platform: 'ios' })
    await allowCalendar(page, false)
    await app.open(editor)
    await app.fill({ 记事本标题: '买药' })
    await app.tap('完成')
    await expect(page.getByText('添加成功')).toBeVisible()
    await app.answer('去设置')
    await page.getByLabel('允许日历').check()
    // Allowing the calendar does not write the event by itself. The app catches up when people
    // return to it, which `comeBack` does next.
    expect(await phoneCalendar(page)).toEqual([])
    await comeBack(page)
    await expect.poll(() => phoneCalendar(page)).toMatchObject([{ title: '买药' }])

    // The same again for a deletion: while the calendar is closed the event cannot be removed, so
    // it outlives its note until the app is back.
    await allowCalendar(page, false)
    const [{ id }] = await notesOf(server, '买药')
    await app.open(detail, { id })
    await app.tap('更多')
    await app.answer('删除')
    await app.answer('删除当前日程')
    await expect(page.getByText('删除成功')).toBeVisible()
    await app.answer('去设置')
    await page.getByLabel('允许日历').check()
    expect(await phoneCalendar(page)).toHaveLength(1)
    await comeBack(page)
    await expect.poll(() => phoneCalendar(page)).toEqual([])
  })
}

test('a note whose answer is lost with the app is not there to be added again', async ({
  app,
  page,
  server,
}) => {
  await app.open(editor)
  await app.fill({ 记事本标题: '买药' })
  await server.weatherOnce('replyHanging', 'addNotePad')
  await app.tap('完成')
  // The reload has to wait until the service holds the note. Otherwise it could cut off the
  // request itself, and there would be no stored note to find after the restart.
  await expect.poll(() => notesOf(server, '买药')).toHaveLength(1)
  await page.reload()
  await expect(page.getByText('添加成功')).toBeVisible()
  await expect(app.top.getByPlaceholder('记事本标题')).toHaveCount(0)
  await expect.poll(() => phoneCalendar(page)).toHaveLength(1)
})

test('the words of a note that never arrived are back once, 40 minutes after the phone ended the app', async ({
  app,
  page,
  server,
}) => {
  await app.open(editor)
  await app.fill({ 记事本标题: '买药', 请输入内容: '带上医保卡' })
  await server.weatherOnce('hanging', 'addNotePad')
  // The wait is set up together with the tap, because a request sent before anyone listens would
  // be missed. Once it is on its way, leaving for a blank page ends the app in the middle of
  // sending.
  await Promise.all([page.waitForRequest(/saveNotePad/), app.tap('完成')])
  await page.goto('about:blank')
  await app.open('pages/my/my')
  await app.pass(40 * minute)

  await app.open(editor)
  await expect(page.getByText('添加没有提交成功，请重新提交')).toBeVisible()
  await app.answer('我知道了')
  await expect(app.top.getByPlaceholder('记事本标题')).toHaveValue('买药')
  await expect(app.top.getByPlaceholder('请输入内容')).toHaveValue('带上医保卡')
  expect(await notesOf(server, '买药')).toEqual([])
  await app.fill({ 请输入内容: '带上病历' })
  await server.weatherOnce('lost', 'addNotePad')
  await app.tap('完成')
  await app.pass(30)
  await app.answer('我知道了')
  // Words typed after the loss are unsaved changes, so going back asks, and 确定 gives them up. The
  // next editor is therefore empty: neither the older words nor these return.
  await app.fill({ 请输入内容: '带上病历和钱' })
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await app.back()
  await app.answer('确定')
  await app.isAt('pages/my/my')
  await app.open(editor)
  await expect(app.top.getByPlaceholder('记事本标题')).toHaveValue('')
})

test('the words of a lost note are still there for people who have left to look whether it was added', async ({
  app,
  page,
  server,
}) => {
  await app.open('pages/my/my')
  await app.open(editor)
  await app.fill({ 记事本标题: '买药' })
  await server.weatherOnce('lost', 'addNotePad')
  await app.tap('完成')
  await app.pass(30)
  await app.answer('我知道了')
  // Unlike `weatherOnce`, this holds until the weather is set again, so the second attempt and
  // whatever the app asks afterwards are lost as well.
  await server.weather('lost')
  await app.tap('完成')
  await app.pass(10)
  await app.answer('先不提交')
  await server.weather('fine')
  await expect(page.getByRole('dialog')).toHaveCount(0)
  // Nothing was typed since the loss, so going back asks no question, and the words are kept for
  // the next visit.
  await app.back()
  await app.isAt('pages/my/my')
  await app.open(editor)
  await expect(app.top.getByPlaceholder('记事本标题')).toHaveValue('买药')
})

test('an older change of a note that arrives late does not replace the newer one', async ({
  app,
  page,
  server,
}) => {
  const [{ id }] = await notesOf(server, '给律师回电话')
  await app.open(editor, { id })
  await app.fill({ 记事本标题: '回电话' })
  await server.weatherOnce('late', 'saveAssisEdit')
  await app.tap('完成')
  await expect(page.getByText('没有收到回复，请稍后查看是否已修改')).toBeVisible()
  await app.fill({ 记事本标题: '明早回电话' })
  await app.tap('完成')
  await app.pass(30)
  // It leaves with the yes.
  await expect(app.top.getByPlaceholder('记事本标题')).toHaveCount(0)
  // Gives the older change time to arrive. If it won, the note would be called 回电话 again and the
  // list for the newer title would be empty.
  await app.pass(30)
  expect(await notesOf(server, '明早回电话')).toMatchObject([{ id }])
})

test('lost words of a changed note are offered again until it says something else', async ({
  app,
  page,
  server,
}) => {
  const [note] = await notesOf(server, '给律师回电话')
  const written = app.top.getByRole('textbox', { name: '内容' })
  const dialog = page.getByRole('dialog')
  // Expects the editor to be open on the note and leaves it closed, with the change never stored.
  // The notice of the loss comes after the editor has been left and must be answered before the
  // next step.
  async function lose(content: string) {
    await written.fill(content)
    await server.weatherOnce('hanging', 'saveAssisEdit')
    await app.tap('完成')
    await app.back()
    await app.pass(3 * minute)
    await app.answer('我知道了')
    await expect(dialog).toHaveCount(0)
  }
  await app.open(editor, { id: note.id })
  await lose('带上判决书')
  // Holds back the note's data so that the editor is left before it has loaded. When the data
  // comes after all, no dialog may open over another page, and this short visit must not use up
  // the offer.
  const release = await app.holdBack(/selectUpdateNotePad/)
  await app.open(editor, { id: note.id })
  await app.back()
  release()
  await app.isAnswered()
  await expect(dialog).toHaveCount(0)
  await app.open(editor, { id: note.id })
  await expect(dialog).toContainText('上次的修改还没有保存')
  await app.answer('我知道了')
  await expect(written).toHaveValue('带上判决书')
  await app.tap('完成')
  await expect(page.getByText('修改成功')).toBeVisible()
  expect(await notesOf(server, note.title)).toMatchObject([{ content: '带上判决书' }])

  await app.open(editor, { id: note.id })
  await expect(written).toHaveValue('带上判决书')
  await lose('带上判决书和身份证')
  // Now the stored note itself has changed since the words were lost. Offering them again could
  // overwrite the family's newer text, so the editor must show that text.
  const elsewhere = { ...note, content: '改到明天' }
  await server.askElsewhere(note.family, 'tamsel-calendar/app/tamselHelper/updateNotePad', elsewhere)
  await app.open(editor, { id: note.id })
  await expect(written).toHaveValue('改到明天')
})

test('codes that come as numbers change neither the hour of a note nor the calendar of a day', async ({
  app,
  page,
  server,
}) => {
  await page.route(/countDownDay\/select|tamselHelper\/select/, async (route) => {
    const response = await route.fetch()
    // Takes the quotes off one-digit codes: `"allDay":"1"` becomes `"allDay":1`. Values of more
    // than one digit stay strings.
    const codes = /("(?:allDay|repetition|isSolar|alarmClock|stick|type)":)"(\d)"/g
    await route.fulfill({ response, body: (await response.text()).replace(codes, '$1$2') })
  })
  const [note] = await notesOf(server, '给律师回电话')
  await app.open(editor, { id: note.id })
  await app.fill({ 记事本标题: '给李律师回电话' })
  await app.tap('完成')
  await expect(page.getByText('修改成功')).toBeVisible()
  const { allDay, startTime, repetition } = note
  // Compares with the values read before the edit. Only the title was changed, so a code misread
  // because of its type would show here as another hour or repetition.
  expect(await notesOf(server, '给李律师回电话')).toMatchObject([{ allDay, startTime, repetition }])

  const [{ id, type }] = (await server.look('countdownDays')).filter(
    (day: { title: string }) => day.title === '去看明明',
  )
  await app.open('pages/countdownDay/countdown')
  await expect(app.top.getByRole('button', { name: /去看明明/ })).toContainText('2027年06月15日')
  const date = { isAss: 1, year: 2027, month: 6, day: 15 }
  await app.open('pages/coutdownDayDetail/coutdownDayDetail', { id, type, ...date })
  await expect(app.top.getByText('2027年06月15日')).toBeVisible()
})

test('a note that was deleted on the family’s other phone rings no more, and can be added anew', async ({
  app,
  page,
  server,
}) => {
  await app.open(editor)
  await app.fill({ 记事本标题: '买药' })
  await app.tap('完成')
  await expect(page.getByText('添加成功')).toBeVisible()
  const [{ id, family }] = await notesOf(server, '买药')
  await app.open(editor, { id })
  await app.fill({ 记事本标题: '买两盒药' })
  // The note disappears while its changed title is still unsaved in the open editor, so saving
  // meets a note that no longer exists. The title must survive, because the next 完成 adds it as a
  // new note with its own event.
  await server.askElsewhere(family, 'tamsel-calendar/app/tamselHelper/deleteTheCurrentSchedule', { id })
  await app.tap('完成')
  await expect(page.getByText('已经被删除，您可以重新添加')).toBeVisible()
  await expect(app.top.getByPlaceholder('记事本标题')).toHaveValue('买两盒药')
  await expect.poll(() => phoneCalendar(page)).toEqual([])
  await app.tap('完成')
  await expect(page.getByText('添加成功')).toBeVisible()
  const [note] = await notesOf(server, '买两盒药')
  await expect.poll(() => phoneCalendar(page)).toMatchObject([{ id: note.calendarId, title: '买两盒药' }])
})

test('notes of the same title from the family’s other phone are not taken for a lost one, and stay', async ({
  app,
  page,
  server,
}) => {
  await app.open(editor)
  await app.fill({ 记事本标题: '买药', 请输入内容: '降压药，饭后吃' })
  const sending = page.waitForRequest(/saveNotePad/)
  await server.weatherOnce('lost', 'addNotePad')
  await app.tap('完成')
  // Leaves out `calendarId`, which ties a note to an event in this phone and has no meaning for
  // notes added from another one.
  const { calendarId: _, ...sent } = (await sending).postDataJSON()
  const [{ family }] = await server.look('notes')
  // Two near twins: one lacks the content, since `undefined` drops out of JSON, and the other
  // begins at the time the lost one ends. Taking either for the lost note would report a success
  // that never happened.
  for (const own of [{ content: undefined }, { startTime: sent.endTime }])
    await server.askElsewhere(family, 'tamsel-calendar/app/tamselHelper/saveNotePad', { ...sent, ...own })
  await app.pass(30)
  await expect(page.getByText('添加没有提交成功')).toBeVisible()
  await app.answer('我知道了')
  await app.tap('完成')
  await expect(page.getByText('添加成功')).toBeVisible()
  await app.pass(30)
  const { content, startTime } = sent
  expect(await notesOf(server, '买药')).toMatchObject([
    { content: '' },
    { content, startTime: sent.endTime },
    { content, startTime },
  ])
})

test('a note that may have been added stays when it comes after another one', async ({
  app,
  page,
  server,
}) => {
  await app.open(editor)
  await app.fill({ 记事本标题: '买药' })
  const sending = page.waitForRequest(/saveNotePad/)
  // The request outlives the reload and its note turns up much later. Until then the app can only
  // say that it may have been added, which is why it asks before sending again.
  await server.weatherOnce('hangingLate', 'addNotePad')
  await app.tap('完成')
  await sending
  await page.reload()
  await app.pass(35)
  await expect(page.getByText('“买药”的添加可能已经提交成功')).toBeVisible()
  await app.answer('我知道了')
  await app.back()
  await app.open(editor)
  await expect(app.top.getByPlaceholder('记事本标题')).toHaveValue('买药')
  await app.fill({ 记事本标题: '交电费' })
  await app.tap('完成')
  await app.answer('再次提交')
  await expect(page.getByText('添加成功')).toBeVisible()
  await app.pass(50)
  // `toMatchObject` compares the length of arrays, so `[{}]` stands for exactly one note of each
  // title.
  expect([await notesOf(server, '买药'), await notesOf(server, '交电费')]).toMatchObject([[{}], [{}]])
  await expect.poll(() => phoneCalendar(page)).toMatchObject([{ title: '交电费' }, { title: '买药' }])
})

test('a note that a code has refused stays once it is added after another one', async ({
  app,
  page,
  server,
}) => {
  await server.weatherOnce('denying', 'addNotePad')
  // The first 买药 is refused outright, so the third round is its first real addition and not a
  // repetition of something that may still arrive.
  for (const [title, outcome] of [
    ['买药', '系统维护中'],
    ['看医生', '添加成功'],
    ['买药', '添加成功'],
  ] as const) {
    await app.open(editor)
    await app.fill({ 记事本标题: title })
    await app.tap('完成')
    await expect(page.getByText(outcome)).toBeVisible()
  }
  // Leaves time for any later check of the refused attempt. It must neither warn of a double nor
  // remove the note.
  await app.pass(30)
  await app.isAnswered()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  expect([await notesOf(server, '买药'), await notesOf(server, '看医生')]).toMatchObject([[{}], [{}]])
  expect(await phoneCalendar(page)).toHaveLength(2)
})

test('people hear of a note that comes late beside the second one; both stay, and ring', async ({
  app,
  page,
  server,
}) => {
  await app.open(editor)
  await app.fill({ 记事本标题: '买药' })
  // The app is told that the service is busy, yet this note is stored later. The second tap
  // therefore makes a double, which people are told about; neither copy may be deleted on its own.
  await server.weatherOnce('deniedLate', 'addNotePad')
  await app.tap('完成')
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await app.tap('完成')
  await expect(page.getByText('添加成功')).toBeVisible()
  await app.pass(20)
  await expect(page.getByText('“买药”的添加后来也成功了，多了一次。请查看日历。')).toBeVisible()
  await app.pass(20)
  expect(await notesOf(server, '买药')).toHaveLength(2)
  await expect.poll(() => phoneCalendar(page)).toHaveLength(2)
})

test('a note that is refused or lost leaves nothing in the phone’s calendar', async ({
  app,
  page,
  server,
}) => {
  await app.open(editor)
  await app.fill({ 记事本标题: '买药' })
  await app.tap('展开')
  // The note begins in 2027, so an end in 2026 lies before it and the form is refused.
  await turn(app, page, '结束', '2026年')
  await app.tap('完成')
  await expect(page.getByText('结束时间不能早于开始时间')).toBeVisible()
  await expect.poll(() => phoneCalendar(page)).toEqual([])
  await turn(app, page, '结束', '2027年')

  await server.weatherOnce('lost', 'addNotePad')
  await app.tap('完成')
  // Leaves the editor before the outcome is known. The notice still has to appear, and by then no
  // event may be left behind in the phone.
  await app.back()
  await app.pass(60)
  await app.answer('我知道了')
  expect([await phoneCalendar(page), await notesOf(server, '买药')]).toEqual([[], []])
  await app.open(editor)
  await expect(app.top.getByPlaceholder('记事本标题')).toHaveValue('买药')
  await app.tap('完成')
  await expect(page.getByText('添加成功')).toBeVisible()
  expect([await phoneCalendar(page), await notesOf(server, '买药')]).toMatchObject([[{}], [{}]])
})

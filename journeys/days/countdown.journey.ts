/*
 * Adds, edits and deletes days in the countdown editor and holds three places against one another:
 * what the screen says, what the server keeps, read through daysOf, and which events stand in the
 * phone's calendar. The clock begins on 9 June 2027. Failures are set with weatherOnce before the
 * press they are meant for: lost leaves nothing on the server, while replyLost leaves the change
 * there and only the app goes without an answer. Changes from the family's other phone reach the
 * server directly, behind the back of an open editor.
 */
import type { Page } from '@playwright/test'
import { expect, minute, test } from '../support'
import type { App } from '../support/app'
import type { Server } from '../support/server'
import { addElsewhere, chooseOnCard, turnTo } from './daySteps'
import { allowCalendar, datesInPhone, phoneCalendar } from './phoneCalendar'

test.use({ signedInAs: '王秀兰' })

const list = 'pages/countdownDay/countdown'
const editor = 'pages/addAnyDays/addDays'

const daysOf = async (server: Server, title: string) =>
  (await server.look('countdownDays')).filter((day: { title: string }) => day.title === title)

/** A step that has just come takes no taps yet. */
async function readGuide(page: Page, ...steps: string[]) {
  for (const name of steps) {
    const step = page.getByRole('dialog', { name })
    await expect(step).toBeVisible()
    // A tap may be swallowed, so it is repeated until the step is gone. The check for visibility
    // keeps a retry from clicking a step that went away just after the last wait of 500 ms.
    await expect(async () => {
      if (await step.isVisible()) await step.getByRole('button').click()
      await expect(step).toBeHidden({ timeout: 500 })
    }).toPass()
  }
}

async function chooseCover(app: App, page: Page) {
  await app.tapRow('封面图片')
  // The listener has to stand before 手机相册图片 is pressed, or the chooser could open unnoticed. The
  // path of the picture is relative to the directory the tests are run from.
  const chooser = page.waitForEvent('filechooser')
  await app.answer('手机相册图片')
  await (await chooser).setFiles('docs/home.png')
  await app.answer('确定')
  await expect(page.getByText('上传成功')).toBeVisible()
}

test('a birthday by the lunar calendar gets a cover, and stands in the phone’s calendar', async ({
  app,
  page,
  server,
}) => {
  await app.top.getByRole('button', { name: '倒数日和日历' }).press('Enter')
  await app.isAt('components/c-calendar/calendarTabBar')
  await readGuide(page, '倒数日怎么玩？', '新增“签到”', '“添加”按钮搬家啦~')
  await app.tap('添加')
  await app.answer('生日')
  await app.isAt(editor)
  await app.tap('完成')
  await expect(page.getByText('标题不能为空')).toBeVisible()
  await app.tap('推荐库')
  await page.getByRole('radio', { name: '妈妈生日' }).click()
  await chooseCover(app, page)
  await app.fill({ 'TA喜欢什么？': '百合花' })
  // Leaving with unsaved input brings up a question. 取消 keeps the editor open, and the steps below
  // go on with the title and cover chosen so far.
  await app.back()
  await app.answer('取消')

  await app.tapRow('出生日期')
  await turnTo(page, '2028年')
  await app.answer('确认')
  await app.tap('完成')
  await app.answer('不置顶')
  await expect(page.getByText('暂不支持设置未来生日提醒')).toBeVisible()
  // A birthday that was refused must not leave an event behind in the phone.
  expect(await phoneCalendar(page)).toEqual([])

  await app.tapRow('出生日期')
  await app.answer('农历')
  await turnTo(page, '丙午 2026年', '二月', '初三')
  await app.answer('确认')
  await expect(app.top.getByText('2026年03月21日 二月初三')).toBeVisible()
  // The server keeps the day and only its reply is lost, yet people read 添加成功. The match against a
  // list of one below also shows that the day was not stored twice.
  await server.weatherOnce('replyLost', 'addCountdownDay')
  await app.tap('完成')
  await app.answer('置顶')
  await expect(page.getByText('添加成功')).toBeVisible()
  await expect(app.top.getByRole('button', { name: /妈妈生日.*置顶/ })).toBeVisible()

  const days = await daysOf(server, '妈妈生日')
  expect(days).toMatchObject([{ isSolar: '0', targetTime: '2026-03-21', repetition: '2', stick: '1' }])
  expect(days[0].coverUrl).toContain('/files/')
  // The record holds the id of the phone's event, which ties the two together. In 2027 二月初三 fell
  // in March and is past by June, so the event stands on the next one, 27 February 2028, and not
  // on the date of birth.
  const events = await phoneCalendar(page)
  expect(events).toMatchObject([{ id: days[0].calendarId, alerts: [-5, -15] }])
  expect(await datesInPhone(page, '妈妈生日')).toEqual(['2028-02-27'])
})

/** A new day for the 中秋节. */
async function beginMoonFestival(app: App, page: Page) {
  await app.open(editor, { type: 4, isEdit: 1 })
  await app.tap('推荐库')
  await page.getByRole('radio', { name: '中秋节' }).click()
}

test('a day whose answer is lost with the app is not there to be added again', async ({
  app,
  page,
  server,
}) => {
  await beginMoonFestival(app, page)
  await server.weatherOnce('replyHanging', 'addCountdownDay')
  await app.tap('完成')
  await app.answer('不置顶')
  // The reload has to wait until the server holds the day. Done earlier, it could cut off the
  // request itself, and the day would never have arrived.
  await expect.poll(() => daysOf(server, '中秋节')).toHaveLength(1)
  await page.reload()
  await expect(page.getByText('添加成功')).toBeVisible()
  await expect(app.top.getByRole('button', { name: '完成' })).toHaveCount(0)
})

test('a day that never arrived leaves nothing in the phone, and one without a calendar is kept', async ({
  app,
  page,
  server,
}) => {
  await beginMoonFestival(app, page)
  await expect(app.top.getByText('2027年09月15日 八月十五')).toBeVisible()
  await server.weatherOnce('lost', 'addCountdownDay')
  await app.tap('完成')
  // Waiting starts before the answer that sends the request, so that it cannot be missed. The back
  // key is then pressed while the day is still on its way.
  const sending = page.waitForRequest(/countDownDay\/add/)
  await app.answer('不置顶')
  await sending
  await app.back()
  await app.pass(60)
  await app.answer('我知道了')
  expect([await phoneCalendar(page), await daysOf(server, '中秋节')]).toEqual([[], []])

  await expect(page.getByRole('dialog')).toHaveCount(0)
  // The unsent festival is kept for its own kind. A new birthday, type 3, starts empty, whereas
  // type 4 further down shows the date again without a new choice from 推荐库.
  await app.open(editor, { type: 3, isEdit: 1 })
  await expect(app.top.getByPlaceholder('如父母、朋友')).toHaveValue('')
  await app.back()
  await allowCalendar(page, false)
  await app.open(editor, { type: 4, isEdit: 1 })
  await app.isAnswered()
  await expect(app.top.getByText('2027年09月15日 八月十五')).toBeVisible()
  await app.tap('完成')
  await app.answer('不置顶')
  await expect(page.getByText('您拒绝了日历写入权限')).toBeVisible()
  // The refused permission costs only the event: the phone stays empty, but the server has the
  // day.
  expect([await phoneCalendar(page), await daysOf(server, '中秋节')]).toMatchObject([[], [{ isSolar: '0' }]])
})

test('the words of a day that never arrived are back when people hear of it, whatever they have come to add', async ({
  app,
  page,
  server,
}) => {
  await beginMoonFestival(app, page)
  await app.fill({ 描述下节日趣闻吧: '一起吃月饼' })
  await server.weatherOnce('hanging', 'addCountdownDay')
  await app.tap('完成')
  // The app is left for a blank page only after the request has gone out. Both are started
  // together because the listener must be there when the answer is pressed.
  await Promise.all([page.waitForRequest(/countDownDay\/add/), app.answer('不置顶')])
  await page.goto('about:blank')
  await app.open('pages/my/my')
  await app.pass(40 * minute)

  // Type 2 is asked for, yet the editor turns to 添加节日, since the words that come back belong to a
  // festival.
  await app.open(editor, { type: 2 })
  await expect(page.getByText('添加没有提交成功，请重新提交')).toBeVisible()
  await app.answer('我知道了')
  await expect(app.top.getByText('添加节日')).toBeVisible()
  await expect(app.top.getByPlaceholder('描述下节日趣闻吧')).toHaveValue('一起吃月饼')
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await app.back()
  // Here 确定 gives the words up for good, so the next new festival starts with an empty field.
  await app.answer('确定')
  await app.isAt('pages/my/my')
  await app.open(editor, { type: 4 })
  await expect(app.top.getByPlaceholder('描述下节日趣闻吧')).toHaveValue('')
})

test('a day of the same title from the family’s other phone is not taken for a lost one', async ({
  app,
  page,
  server,
}) => {
  await beginMoonFestival(app, page)
  await app.fill({ 描述下节日趣闻吧: '一起吃月饼' })
  const sending = page.waitForRequest(/countDownDay\/add/)
  await server.weatherOnce('lost', 'addCountdownDay')
  await app.tap('完成')
  await app.answer('不置顶')
  // The twin takes its title and date from the request that was really sent, so that it agrees
  // with the lost day in both. The words typed above are not passed on to it, and they must
  // survive in the editor.
  const { title, targetTime } = (await sending).postDataJSON()
  await addElsewhere(server, { type: '4', title, targetTime, isSolar: '0' })
  await app.pass(30)
  await expect(page.getByText('添加没有提交成功')).toBeVisible()
  await app.answer('我知道了')
  await expect(app.top.getByPlaceholder('描述下节日趣闻吧')).toHaveValue('一起吃月饼')
})

test('a day is added although only a code refuses the empty list, and a second one not unasked', async ({
  app,
  page,
  server,
}) => {
  // This answer stands until unrouteAll, so for most of the test the app cannot look up in the
  // list whether a day has arrived.
  await page.route(/countDownDay\/selectPage/, (route) =>
    route.fulfill({ json: { code: 500, message: '暂无数据' } }),
  )
  await beginMoonFestival(app, page)
  await server.weatherOnce('denying', 'addCountdownDay')
  await app.tap('完成')
  await app.answer('不置顶')
  await expect(page.getByText('系统维护中')).toBeVisible()
  expect([await phoneCalendar(page), await daysOf(server, '中秋节')]).toEqual([[], []])

  // This time the day is stored and only the reply is missing. 先不提交 then declines a further
  // submission, which is why the server ends up with exactly one day.
  await server.weatherOnce('replyLost', 'addCountdownDay')
  await app.tap('完成')
  await app.answer('不置顶')
  await app.answer('再次提交')
  await expect(page.getByText('请查看倒数日列表，没有成功再重新提交')).toBeVisible()
  await app.answer('我知道了')
  await app.tap('完成')
  await app.answer('不置顶')
  await app.answer('先不提交')
  expect(await daysOf(server, '中秋节')).toHaveLength(1)

  await page.unrouteAll()
  await app.open(list)
  await expect(app.top.getByRole('button', { name: /中秋节/ })).toBeVisible()
  await expect.poll(() => datesInPhone(page, '中秋节')).toEqual(['2027-09-15'])
})

test('a service in trouble calls no day deleted, and empties no list', async ({ app, page, server }) => {
  const [{ id }] = await daysOf(server, '明明回家')
  // The pattern stops at select so that it covers what the list asks for as well as what the
  // editor asks for. In both places an error must lead to 重新加载.
  await page.route(/countDownDay\/select/, (route) =>
    route.fulfill({ json: { status: 1, code: 500, message: '系统繁忙', result: null } }),
  )
  for (const [route, query] of [[list], [editor, { id, type: 1 }]] as const) {
    await app.open(route, query)
    await expect(app.top.getByRole('button', { name: '重新加载' })).toBeVisible()
  }
})

test('a reunion comes nearer, and its event in the phone moves along', async ({ app, page, server }) => {
  await app.open(list)
  // The editor's first reading is lost. 保存 must be missing until the day has been loaded, as a
  // form without its data could overwrite the record.
  await server.weatherOnce('lost', 'selectEdit')
  await chooseOnCard(app, '去看明明', '编辑')
  await app.isAt(editor)
  await expect(app.top.getByRole('button', { name: '保存' })).toHaveCount(0)
  await app.tap('重新加载')
  await app.fill({ '距离相聚、探监等': '接明明回家' })
  await app.tap('保存')
  await expect(page.getByText('修改成功')).toBeVisible()
  await expect.poll(() => datesInPhone(page, '接明明回家')).toEqual(['2027-06-15'])

  await chooseOnCard(app, '接明明回家', '编辑')
  await app.tapRow('减刑历程')
  await app.answer('确定')
  await expect(page.getByText('请输入减刑天数')).toBeVisible()
  await page.getByPlaceholder('请输入减刑天数').fill('2')
  // A refused attempt leaves the typed 2 in its field, so 确定 can be pressed again without filling
  // it in. The second attempt is stored although its reply is lost, and the total of 2 days, not
  // 4, shows that the reduction counts once.
  await server.weatherOnce('refusing', 'saveEdit')
  await app.answer('确定')
  await expect(page.getByText('没有收到回复，请稍后查看是否已修改')).toBeVisible()
  expect(await daysOf(server, '接明明回家')).toMatchObject([{ commutation: [] }])
  await server.weatherOnce('replyLost', 'saveEdit')
  await app.answer('确定')
  // The first one might still arrive.
  await app.pass(20)
  await app.isAt(list)
  // 15 June less 2 days is 13 June. When the reduction is deleted further down, the event goes
  // back to 15 June.
  await expect.poll(() => datesInPhone(page, '接明明回家')).toEqual(['2027-06-13'])

  await chooseOnCard(app, '接明明回家', '编辑')
  await expect(app.top.getByText('累计减刑2天')).toBeVisible()
  await app.tapRow('减刑历程')
  // 减刑历程 comes up with the dialog for a new reduction open, which has to be closed before an older
  // one can be deleted.
  await app.answer('取消')
  await app.tap('删除第1次减刑')
  await app.answer('确定')
  await expect(page.getByText('暂无数据')).toBeVisible()
  await expect.poll(() => datesInPhone(page, '接明明回家')).toEqual(['2027-06-15'])
  await app.back()
  await expect(app.top.getByText('请添加天数')).toBeVisible()
  await app.tap('删除倒计时')
  await app.answer('确定')
  await app.isAt(list)
  await expect.poll(() => phoneCalendar(page)).toEqual([])
  expect(await daysOf(server, '接明明回家')).toEqual([])
})

test('a reduction goes back with people who do not wait until it is saved', async ({ app, page, server }) => {
  await app.open(list)
  await chooseOnCard(app, '去看明明', '编辑')
  await app.tapRow('减刑历程')
  await page.getByPlaceholder('请输入减刑天数').fill('2')
  // While the save is held back, people return to an editor that was loaded before the reduction.
  // Pressing 保存 there after the release must not write the old, empty list over it.
  const release = await app.holdBack(/saveEditMassage/)
  await app.answer('确定')
  // The first press closes the dialog.
  await app.back()
  await expect(page.getByPlaceholder('请输入减刑天数')).toBeHidden()
  await app.back()
  await app.isAt(editor)
  release()
  await app.answer('我知道了')
  await app.tap('保存')
  await app.isAt(list)
  expect(await daysOf(server, '去看明明')).toMatchObject([{ commutation: [{ reduceDay: 2 }] }])
})

test('a birthday in a leap month keeps its date until a wheel is turned', async ({ app, page, server }) => {
  // This title has exactly 15 characters. The message about its length is counted once and at once
  // below, because an assertion that retries would also pass after a message had faded.
  const title = '奶奶的生日要记得给她打一个电话'
  await addElsewhere(server, { type: '3', title, targetTime: '1990-07-01', isSolar: '0' })
  const [{ id }] = await daysOf(server, title)
  await app.open(editor, { id, type: 3 })
  await expect(app.top.getByPlaceholder('如父母、朋友')).toHaveValue(title)
  // It is just as long as it may be.
  expect(await page.getByText('标题不能超过15个字').count()).toBe(0)
  await app.tapRow('出生日期')
  await expect(page.getByRole('dialog')).toContainText('1990年07月01日 闰五月初九')
  // Confirming without a turn must keep the leap month. Worked out anew from month and day alone,
  // the date would become the ordinary 五月初九, 1 June, 30 days too early. Turning to 初十 does lead
  // into the ordinary month, to 2 June.
  await app.answer('确认')
  await expect(app.top.getByRole('button', { name: '1990年07月01日 闰五月初九' })).toBeVisible()
  await app.tapRow('出生日期')
  await turnTo(page, '初十')
  await app.answer('确认')
  await expect(app.top.getByRole('button', { name: '1990年06月02日 五月初十' })).toBeVisible()
})

test('what the family’s other phone has changed meanwhile stays', async ({ app, page, server }) => {
  const title = '明明回家'
  // Plays the other phone: it reads the day as it is now and replaces only the words and the
  // reductions. The request takes reductions as plain numbers, while the server shows them as
  // records with reduceDay.
  const change = async (massage: string, ...commutation: number[]) => {
    const [day] = await daysOf(server, title)
    const changed = { ...day, massage, commutation }
    await server.askElsewhere(day.family, 'tamsel-calendar/app/countDownDay/saveEditMassage', changed)
  }
  const [{ id }] = await daysOf(server, title)
  await app.open(editor, { id, type: 1 })
  await expect(app.top.getByText('累计减刑90天')).toBeVisible()
  await change('带上外套', 60, 30, 20)
  await app.tapRow('目标日期')
  await turnTo(page, '2029年')
  await app.answer('确认')
  // 保存 reads the day anew before it changes anything, and that reading is lost here, so the
  // message can say that nothing was modified. The second press joins the new date with the words
  // and the third reduction from the other phone.
  await server.weatherOnce('lost', 'selectEdit')
  await app.tap('保存')
  await expect(page.getByText('没有收到回复，还没有修改')).toBeVisible()
  await app.tap('保存')
  await expect(page.getByText('修改成功')).toBeVisible()
  const reduced = (...days: number[]) => days.map((reduceDay) => ({ reduceDay }))
  expect(await daysOf(server, title)).toMatchObject([
    { targetTime: '2029-01-01', massage: '带上外套', commutation: reduced(60, 30, 20) },
  ])

  await app.open(editor, { id, type: 1 })
  await app.tapRow('减刑历程')
  await app.answer('取消')
  // The list on the screen does not know of the 5 yet. Deleting the second entry, 30, has to start
  // from what the server holds now: 60 + 20 + 5 = 85.
  await change('带上伞', 60, 30, 20, 5)
  await app.tap('删除第2次减刑')
  await app.answer('确定')
  await expect(app.top.getByText('减刑天数：5天')).toBeVisible()
  await app.back()
  await expect(app.top.getByText('累计减刑85天')).toBeVisible()

  // Now both sides have changed the words, so neither may replace the other. The editor's own come
  // first and the other phone's follow on a new line.
  await change('买车票', 60, 20, 5)
  await app.fill({ 等待是需要力量的: '带上伞和眼镜' })
  await app.tap('保存')
  await expect(page.getByRole('dialog')).toContainText('两边写的文字都保存了')
  await app.answer('我知道了')
  expect(await daysOf(server, title)).toMatchObject([{ massage: '带上伞和眼镜\n买车票' }])
})

test('the lost words of a changed day are offered again', async ({ app, page, server }) => {
  const [{ id }] = await daysOf(server, '明明回家')
  await app.open(editor, { id, type: 1 })
  await app.fill({ 等待是需要力量的: '带上外套' })
  await server.weatherOnce('hanging', 'saveEdit')
  await app.tap('保存')
  // The editor is left while the save hangs. Opening the same day later offers the typed words,
  // which the server never got.
  await app.back()
  await app.pass(3 * minute)
  await app.answer('我知道了')
  await app.open(editor, { id, type: 1 })
  await expect(page.getByRole('dialog')).toContainText('上次的修改还没有保存')
  await app.answer('我知道了')
  await expect(app.top.getByPlaceholder('等待是需要力量的')).toHaveValue('带上外套')
  await app.tap('保存')
  await expect(page.getByText('修改成功')).toBeVisible()
  expect(await daysOf(server, '明明回家')).toMatchObject([{ massage: '带上外套' }])
})

test('a day that was deleted on the family’s other phone can be added anew, with what was typed', async ({
  app,
  page,
  server,
}) => {
  const [{ id, family }] = await daysOf(server, '去看明明')
  await app.open(editor, { id, type: 1 })
  await app.fill({ 等待是需要力量的: '带上外套' })
  await app.tapRow('减刑历程')
  await page.getByPlaceholder('请输入减刑天数').fill('2')
  // The day vanishes after the editor has loaded it and before the reduction is sent. The editor
  // then offers 完成 in place of 保存, and what it adds carries both the typed words and the 2 days.
  await server.askElsewhere(family, 'tamsel-calendar/app/countDownDay/delete', { id })
  await app.answer('确定')
  await expect(page.getByText('已经被删除，您可以重新添加')).toBeVisible()
  await app.back()
  await app.tap('完成')
  await app.answer('不置顶')
  await expect(page.getByText('添加成功')).toBeVisible()
  expect(await daysOf(server, '去看明明')).toMatchObject([
    { massage: '带上外套', commutation: [{ reduceDay: 2 }] },
  ])
})

test('no birthday is saved that is still to come, but that of a child who was born today', async ({
  app,
  page,
  server,
}) => {
  // Today is 9 June 2027, so this date lies right on the border and is still accepted.
  await addElsewhere(server, { type: '3', title: '小宝生日', targetTime: '2027-06-09', isSolar: '1' })
  const [child] = await daysOf(server, '小宝生日')
  await app.open(editor, { id: child.id, type: 3 })
  await app.tap('保存')
  await expect(page.getByText('修改成功')).toBeVisible()

  // Only the answer given to the editor is changed, to a date 11 days ahead. The server keeps the
  // real one, and the last check finds it untouched.
  await app.editReplies<{ time: string }>('selecteEditMassage', (day) => {
    day.time = '2027年06月20日'
  })
  const [{ id }] = await daysOf(server, '国华生日')
  await app.open(editor, { id, type: 3 })
  await app.tap('保存')
  await expect(page.getByText('暂不支持设置未来生日提醒')).toBeVisible()
  expect(await daysOf(server, '国华生日')).toMatchObject([{ targetTime: '1966-01-05' }])
})

/*
 * Works on the list of days: pinning, deleting, counting on after midnight, and moving yearly
 * dates to their next occurrence. Days are put on the server by the editor or by addElsewhere,
 * then the list is opened and compared with the server and the phone's calendar. Opening the list
 * matters in itself, since this is when events of past dates move on and those of deleted days go.
 * The clock starts on 9 June 2027.
 */
import { expect, test } from '../support'
import { day, minute } from '../support/app'
import { addElsewhere, chooseOnCard, turnTo } from './daySteps'
import { datesInPhone, phoneCalendar } from './phoneCalendar'

test.use({ signedInAs: '王秀兰' })

test('another day is pinned, one is deleted, and a list that failed is not an empty one', async ({
  app,
  page,
  server,
}) => {
  await server.weatherOnce('refusing', 'getAllCountDownDay')
  await app.open('pages/countdownDay/countdown')
  await expect(app.top.getByText('获取倒数日列表失败，请稍后再试')).toBeVisible()
  await app.tap('重新加载')
  // The locator is looked up anew at each use, so the same constant finds one day before the
  // pinning and another one after it.
  const pinned = app.top.getByRole('button', { name: /置顶$/ }).first()
  await expect(pinned).toContainText('明明回家')

  await server.weatherOnce('replyLost', 'stickOne')
  await chooseOnCard(app, '去看明明', '置顶')
  await app.answer('确定')
  await expect(page.getByText('置顶成功')).toBeVisible()
  await expect(pinned).toContainText('去看明明')

  // The reading that follows the deletion is held back, so the card has to go before a fresh list
  // arrives. Without this, a quick answer would hide a card that lingers.
  const readAnew = await app.holdBack(/countDownDay\/selectPage/)
  await chooseOnCard(app, '给明明写信', '删除')
  await app.answer('确定')
  await expect(app.top.getByText('给明明写信')).toHaveCount(0)
  readAnew()
  await pinned.click()
  await app.isAt('pages/coutdownDayDetail/coutdownDayDetail')
  await expect(app.top.getByText('去看明明还有')).toBeVisible()
})

test('a day that was pinned while the list was on its way stays pinned', async ({ app, server }) => {
  // The list arrives without a pinned day although the server has one. The page must still show
  // that day as pinned, and no other day may have been pinned in its place.
  const unpin = (found: object) => Object.assign(found, { stickCountDownDay: null })
  await app.editReplies('countDownDay/selectPage', unpin, 1)
  await app.open('pages/countdownDay/countdown')
  await expect(app.top.getByRole('button', { name: /置顶$/ }).first()).toContainText('明明回家')
  const days: { title: string; stick: string }[] = await server.look('countdownDays')
  expect(days.filter(({ stick }) => stick === '1')).toMatchObject([{ title: '明明回家' }])
})

test('an odd record hides no other, and past midnight all are counted anew', async ({ app, page }) => {
  type Lists = Record<'countDownDayPageDtoMap', Record<'countdownday' | 'memorial', unknown[]>>
  // One entry is null and another has no date and an odd type. Either could break the drawing of
  // the list, so a regular day is checked beside them: from 9 to 15 June it is 6 days, and 5 after
  // midnight.
  await app.editReplies<Lists>('countDownDay/selectPage', ({ countDownDayPageDtoMap: lists }) => {
    lists.countdownday.unshift(null)
    lists.memorial.unshift({ id: 'odd', type: '9', title: '没有日期的一天', isSolar: '0' })
  })
  await app.open('pages/countdownDay/countdown')
  await expect(app.top.getByRole('button', { name: '没有日期的一天' })).toBeVisible()
  await expect(app.top.getByRole('button', { name: '去看明明' })).toContainText('还有 6 天')
  await app.isAnswered()
  // The driver hears late of requests while it looks at them, and time would pass over one on its way.
  await page.unrouteAll()
  await app.pass(day)
  await expect(app.top.getByRole('button', { name: '去看明明' })).toContainText('还有 5 天')
})

test('a lunar birthday rings on its next date, too, until it is deleted', async ({ app, page, server }) => {
  await app.open('pages/addAnyDays/addDays', { type: 3, isEdit: 1, title: '妈妈生日' })
  await app.tapRow('出生日期')
  await app.answer('农历')
  await turnTo(page, '丙午 2026年', '二月', '初三')
  await app.answer('确认')
  await app.tap('完成')
  await app.answer('不置顶')
  await expect(page.getByText('添加成功')).toBeVisible()
  expect(await datesInPhone(page, '妈妈生日')).toEqual(['2028-02-27'])

  // 270 days lead to 5 March 2028, just past the event on 27 February. Opening the list then moves
  // it to 二月初三 of the next lunar year, 17 March 2029.
  await app.pass(270 * day)
  await app.open('pages/countdownDay/countdown')
  await expect.poll(() => datesInPhone(page, '妈妈生日')).toEqual(['2029-03-17'])

  // This weather lasts until fine is set, so later questions about the day go unanswered, too. The
  // server has deleted it, but the app can only say that it does not know.
  await server.weather('replyLost')
  await chooseOnCard(app, '妈妈生日', '删除')
  await app.answer('确定')
  await expect(page.getByText('没有收到回复，请稍后查看是否已删除')).toBeVisible()
  await server.weather('fine')
  await app.back()
  await app.open('pages/countdownDay/countdown')
  // Waiting for another birthday makes sure that the list has been loaded. Otherwise the day would
  // also be missing from a page that is still empty.
  await expect(app.top.getByText('国华生日')).toBeVisible()
  await expect(app.top.getByText('妈妈生日')).toHaveCount(0)
  await expect.poll(() => datesInPhone(page, '妈妈生日')).toEqual([])
})

for (const [phone, kind, event] of [
  ['an Android phone', { platform: 'android' }, { calendarId: '2', duration: 'PT3600S' }],
  ['a Xiaomi phone', { platform: 'android', brand: 'Xiaomi' }, { calendarId: '1' }],
  ['an iPhone', { platform: 'ios' }, { recurrence: { frequency: 'yearly' } }],
] as const) {
  test(`a birthday rings on ${phone}, also when another day has its number on the family’s other phone`, async ({
    app,
    page,
    server,
  }) => {
    // This day brings the event number 1 from another phone, where it may belong to something else
    // on this one. Deleting it must therefore leave the event made here alone.
    const elsewhere = {
      type: '3',
      title: '爸爸生日',
      targetTime: '1970-01-05',
      isSolar: '1',
      calendarId: '1',
    }
    await addElsewhere(server, elsewhere)
    await app.changePhone(kind)
    // The list is opened first so that it lies beneath the editor, and the app returns to it after
    // the day is added.
    await app.open('pages/countdownDay/countdown')
    await app.open('pages/addAnyDays/addDays', { type: 3, isEdit: 1, title: '妈妈生日' })
    await app.tapRow('出生日期')
    await turnTo(page, '2026年')
    await app.answer('确认')
    await app.tap('完成')
    await app.answer('不置顶')
    await expect(page.getByText('添加成功')).toBeVisible()
    await app.isAt('pages/countdownDay/countdown')
    const own = { title: '妈妈生日', alerts: [-5, -15], ...event }
    // A match with a list of one also shows that the day from the other phone got no event here.
    expect(await phoneCalendar(page)).toMatchObject([own])

    async function remove(title: string) {
      await chooseOnCard(app, title, '删除')
      await app.answer('确定')
      await expect(app.top.getByText(title)).toHaveCount(0)
      // What follows looks at the phone at once, so requests still under way have to be finished
      // first.
      await app.isAnswered()
    }
    await remove('爸爸生日')
    expect(await phoneCalendar(page)).toMatchObject([own])
    await remove('妈妈生日')
    await expect.poll(() => phoneCalendar(page)).toEqual([])
  })
}

test('a festival whose date is past is counted to its own next one', async ({ app, server }) => {
  await addElsewhere(server, { type: '4', title: '母亲节', targetTime: '2026-05-10', isSolar: '1' })
  await addElsewhere(server, { type: '4', title: '冬至', targetTime: '2025-12-20', isSolar: '1' })
  await app.open('pages/countdownDay/countdown')
  // The 母亲节 is the second Sunday in May. In 2027 it was 9 May and is past, so 14 May 2028 is next,
  // not the 10 May of the record. The 冬至 keeps its recorded day, which still lies ahead in 2027.
  await expect(app.top.getByRole('button', { name: /母亲节/ })).toContainText('2028年05月14日')
  await expect(app.top.getByRole('button', { name: /冬至/ })).toContainText('2027年12月20日')
  await app.tapRow('2028年05月14日.*母亲节')
  await expect(app.top.getByText('2028年05月14日')).toBeVisible()
})

test('people who have left the list hear which day is deleted', async ({ app, page, server }) => {
  await app.open('pages/countdownDay/countdown')
  // The answer never comes and the list is left meanwhile, so the dialog appears on another page.
  // It has to name the day, as no card is there to show which one is meant.
  await server.weatherOnce('replyHanging', 'deleteCdDay')
  await chooseOnCard(app, '去看明明', '删除')
  const sending = page.waitForRequest(/countDownDay\/delete/)
  await app.answer('确定')
  await sending
  await app.back()
  await app.pass(3 * minute)
  await expect(page.getByRole('dialog')).toContainText('“去看明明” 删除成功')
})

/*
 * Drives the consultation pages from the family's side: writing a question, reading answers,
 * adding a follow-up and searching titles. The tests about a bad line fill a form, choose with
 * server.weatherOnce how the next matching request fares, send it, let time run with app.pass and
 * then compare the page with what asked or added finds on the server. The weather therefore has to
 * be set before the tap that sends. The claim that something was sent once rests on the number of
 * rows on the server, not on the screen.
 */
import type { Page } from '@playwright/test'
import { expect, minute, test } from './support'
import type { App } from './support/app'
import type { Server } from './support/server'
import { shows } from './visits/callSteps'

test.use({ signedInAs: '王秀兰' })

/**
 * Looks only at the page on top, so the same locator counts the marks of the list or of the main
 * page, depending on where the test stands. The follow-up field is sought in a dialog of the whole
 * page instead.
 */
const unread = (app: App) => app.top.getByRole('img', { name: '未读' })
const followUp = (page: Page) => page.getByRole('dialog').getByPlaceholder('请输入咨询内容')

/**
 * The emoji tests the way to the server and back: U+1F600 is 128512 in decimal, and the server
 * holds it as that numeric reference, while the pages must show the character itself.
 */
const title = '能给他带一张全家福吗？😀'
/**
 * Markup and a line break have to come back as typed: the question's page must show the tags as
 * plain text, and a restored draft must equal this string.
 */
const content = '<b>六寸</b>的照片，\n没有相框。'

/** What the family has on the server beyond the first day's three. */
const asked = async (server: Server) =>
  (await server.look('consultations')).filter(({ account }: { account: string }) => account).slice(3)
/**
 * Skips the first family reply, so that the list is empty until a test's own follow-up arrives.
 * This relies on new replies standing after the older ones.
 */
const added = async (server: Server) =>
  (await server.look('consultationReplies'))
    .filter(({ type }: { type: string }) => type === 'family')
    .slice(1)

/**
 * Stops short of 提交, so that a test can still count requests, set the weather or choose another
 * unit before anything is sent.
 */
async function writeQuestion(app: App) {
  await app.open('pages/jailemail/consulting')
  await app.fill({ 请输入人员姓名: '李明', 请填写咨询标题: title, 请输入咨询内容: content })
}

test('a question is asked, answered and followed up', async ({ app, page, server }) => {
  await app.pass(10)
  // By key, since the banners move on under a finger.
  await app.top.getByRole('button', { name: '便民直通车' }).press('Enter')
  await app.isAt('pages/jailemail/main_page')
  await shows(app, '第一次去会见，要带哪些证件？')
  await app.tap('我要咨询')
  await shows(app, '请友善交流')
  await app.top.getByText('下次不再显示').click()
  await app.tap('确定')

  // The name is missing here. Only the name is filled in after the refusal, so the later
  // submission succeeds only if title and content survive both the refusal and the look at 咨询须知.
  await app.fill({ 请填写咨询标题: title, 请输入咨询内容: content })
  await app.tap('提交')
  await expect(page.getByText('服刑人员姓名不能为空')).toBeVisible()
  await app.fill({ 请输入人员姓名: '李明' })
  await app.tap('咨询须知')
  await app.tap('确定')
  await app.tap('提交')
  await app.isAt('pages/jailemail/consult_suc')
  expect(await asked(server)).toMatchObject([
    { title: '能给他带一张全家福吗？&#128512;', name: '李明', relation: '配偶', syoufk: 'jy-qingshan' },
  ])

  await app.tap('查看咨询详情')
  await shows(app, title, '<b>六寸</b>', '暂无回复')
  await app.tap('返回')
  await app.top.getByRole('listitem').filter({ hasText: '他最近身体' }).click()
  await app.tap('返回')
  await expect(unread(app)).toHaveCount(0)
  await app.tap('返回')
  await app.isAt('pages/jailemail/main_page')
  await expect(unread(app)).toHaveCount(0)

  // The main page is already open when the answer comes. Going into the form and back gives it the
  // occasion to show the new mark, so the detour has to stand before the count of 1.
  await server.decide('回复')
  await app.tap('我要咨询')
  await app.isAt('pages/jailemail/consulting')
  await app.back()
  await expect(unread(app)).toHaveCount(1)
  await app.tapRow('我的咨询')
  // The argument works as a pattern: one row has to show the title and, after it, 已回复.
  await app.tapRow('能给他带一张全家福.*已回复')
  await shows(app, '单位回复')
  await app.tap('追加咨询...')
  // A single blank counts as no content. The dialog has to stay open after the message, since the
  // same field is filled again.
  await followUp(page).fill(' ')
  await app.answer('发送')
  await expect(page.getByText('咨询内容不能为空！')).toBeVisible()
  await followUp(page).fill('谢谢，照片今天寄出。')
  await app.answer('发送')
  await expect(page.getByText('发送成功')).toBeVisible()
  await shows(app, '谢谢，照片今天寄出。')

  await app.tap('返回')
  await expect(unread(app)).toHaveCount(0)
  // No decision is given to the server here: a second answer has to come by itself within five
  // minutes, which makes two with the one decided above.
  await app.pass(5 * minute)
  await app.tapRow('能给他带一张全家福')
  await expect(app.top.getByText('单位回复')).toHaveCount(2)
})

test('a public question is only read, and an ended one not continued', async ({ app }) => {
  const add = app.top.getByRole('button', { name: '追加咨询...' })
  await app.open('pages/jailemail/main_page')
  await app.tapRow('盼团圆')
  await shows(app, '不需要户口本')
  // Stands after the answer's text has appeared, because toBeHidden also passes while the page has
  // not loaded and the button does not exist yet.
  await expect(add).toBeHidden()
  await app.tap('返回')
  await app.isAt('pages/jailemail/myconsult')
  await app.tapRow('想给他寄一副眼镜.*已公开.*已结束')
  await shows(app, '度数合适')
  await expect(add).toBeHidden()
})

test('what is added to a question that has ended meanwhile stays in sight, with the last answer below it', async ({
  app,
  page,
  server,
}) => {
  await app.open('pages/jailemail/reply_detail', { id: 'consultation-15' })
  await app.tap('追加咨询...')
  await followUp(page).fill('最好是周末。')
  await app.answer('发送')
  await shows(app, '最好是周末。')
  await app.tap('追加咨询...')
  await followUp(page).fill('外公也想来。')
  // The question ends only after the dialog is open and filled, since the button that opens it is
  // gone once the page knows of the end.
  await server.decide('回复并结束')
  await app.answer('发送')
  await expect(page.getByText('该咨询已结束')).toBeVisible()
  await app.isAnswered()
  await expect(followUp(page)).toHaveValue('外公也想来。')
  // Closes the dialog and not the page, so the question below it can be checked for the last
  // answer.
  await app.back()
  await shows(app, '单位回复')
  await expect(app.top.getByRole('button', { name: '追加咨询...' })).toBeHidden()
})

test('titles are searched as they are typed, and the slower answer does not win', async ({
  app,
  page,
  server,
}) => {
  await app.open('pages/jailemail/myconsult')
  const rows = app.top.getByRole('listitem')
  const search = app.top.getByPlaceholder('请输入咨询标题')
  await expect(rows).toHaveCount(3)
  // Set before both searches, so the slowness falls to the first list request. A late list for 眼
  // has the ten seconds below to arrive and must not replace the one for 身体.
  await server.weatherOnce('slow', 'email_letter_list')
  await search.fill('眼')
  await search.fill('身体')
  await expect(rows).toHaveText(/他最近身体怎么样/)
  await app.pass(10)
  await expect(rows).toHaveText(/他最近身体怎么样/)
  await search.fill('身体😀')
  await expect(page.getByText('不能使用表情符号！')).toBeVisible()
  // The emoji is refused with a message, and the list stays at the one row found before.
  await expect(rows).toHaveCount(1)
})

test('who may not ask is told why', async ({ app, page }) => {
  await app.signInAs('陈桂芳')
  await app.open('pages/jailemail/main_page')
  await app.tap('我要咨询')
  await app.isAt('pages/aiphone/aiphone')
  await app.signInAs('李桂英')
  await app.open('pages/jailemail/main_page')
  await app.tap('我要咨询')
  await expect(page.getByText('您所关联的单位未开通此服务！')).toBeVisible()
})

for (const weather of ['replyLost', 'replyHanging', 'late'] as const) {
  test(`a question whose answer does not come is found, and asked once: ${weather}`, async ({
    app,
    server,
  }) => {
    await writeQuestion(app)
    const requests = app.countRequests('tmLetter/saveOrUpdate')
    await server.weatherOnce(weather, 'email_states')
    await app.tap('提交')
    // Time may only be moved on once the request is out; otherwise the 30 seconds could pass
    // before there is anything to wait for.
    await expect.poll(() => requests.length).toBeGreaterThan(0)
    await app.pass(30)
    await app.isAt('pages/jailemail/consult_suc')
    // Leaves room for a repeated request to arrive, so that the single row is not merely counted
    // too early.
    await app.pass(3 * minute)
    expect(await asked(server)).toHaveLength(1)
    await app.open('pages/jailemail/consulting')
    await expect(app.top.getByPlaceholder('请输入咨询内容')).toHaveValue('')
  })
}

test('a question on a slow server is waited for after a new start of the app, and asked once', async ({
  app,
  page,
  server,
}) => {
  await writeQuestion(app)
  await server.weatherOnce('hangingLate', 'email_states')
  await app.tap('提交')
  // Follows the tap at once, so the new start knows of the question only from what the app has
  // kept. After 30 seconds the outcome must still be open, after 60 it must be found.
  await page.reload()
  await app.pass(30)
  await expect(app.top.getByText('还不能确定咨询是否成功', { exact: true })).toBeVisible()
  await app.pass(30)
  await expect(page.getByText(`您的咨询“${title}”已提交成功`)).toBeVisible()
  expect(await asked(server)).toHaveLength(1)
})

test('a question without an answer can be asked again half an hour later, although the list of questions is down', async ({
  app,
  page,
  server,
}) => {
  await writeQuestion(app)
  // Stays in force for the rest of the test, so the app cannot find the question in the list. The
  // first one did arrive and only its reply was lost, hence two rows after 再次提交.
  await page.route('**/tmLetter/pageList', (route) => route.fulfill({ status: 500 }))
  await server.weatherOnce('replyLost', 'email_states')
  await app.tap('提交')
  await expect(app.top.getByText('还不能确定咨询是否成功')).toBeVisible()
  await app.pass(32 * minute)
  await app.tap('查询结果')
  await expect(page.getByRole('dialog')).toContainText('请查看咨询记录，没有成功再重新提交')
  await app.answer('我知道了')
  await app.tap('提交')
  await app.answer('再次提交')
  await app.isAt('pages/jailemail/consult_suc')
  expect(await asked(server)).toHaveLength(2)
})

// The seconds decide whether the refused question arrives before the second tap. After 16 it is
// there and is found: one row and no news. After 0 the second goes out beside it: two rows and one
// piece of news, which is count - 1.
for (const [again, seconds, count] of [
  ['is not asked again once it has arrived', 16, 1],
  ['is told when it arrives beside the next one', 0, 2],
] as const) {
  test(`a question that a code has refused ${again}`, async ({ app, page, server }) => {
    await writeQuestion(app)
    await server.weatherOnce('deniedLate', 'email_states')
    await app.tap('提交')
    await expect(page.getByText('系统繁忙')).toBeVisible()
    await app.pass(seconds)
    await app.tap('提交')
    await app.isAt('pages/jailemail/consult_suc')
    await app.pass(20)
    const news = page.getByText(`之前没有成功的“${title}”的咨询后来也成功了，多了一次`)
    await expect(news).toHaveCount(count - 1)
    expect(await asked(server)).toHaveLength(count)
  })
}

test('a lost question is still there to be sent again, also after the app and the mailbox were closed', async ({
  app,
  page,
  server,
}) => {
  // The second unit is added to both replies, the linked units and the open ones, before the form
  // is opened and asks for them.
  const other = { syoufk: 'jy-linjiang', syouname: '临江监狱' }
  await app.editReplies<object[]>('getVerifySyouByPhone', (linked) => linked.push(other))
  await app.editReplies<string[]>('getSyouOpenJailEmail', (open) => open.push(other.syoufk), 1)
  await writeQuestion(app)
  await app.tapRow('咨询单位')
  await app.answer(other.syouname)
  await server.weatherOnce('lost', 'email_states')
  await app.tap('提交')
  await app.stopWaiting()
  await page.reload()
  await app.pass(30)
  await expect(page.getByText('咨询没有提交成功，请重新提交')).toBeVisible()
  await app.answer('我知道了')
  const written = app.top.getByPlaceholder('请输入咨询内容')
  await expect(written).toHaveValue(content)
  await app.tap('提交')
  await app.isAt('pages/jailemail/consult_suc')
  expect(await asked(server)).toMatchObject([{ name: '李明', content, syoufk: 'jy-qingshan' }])
  await app.open('pages/jailemail/consulting')
  await expect(written).toHaveValue('')
})

test('what people have written anew stays when the first question or follow-up has arrived after all', async ({
  app,
  page,
  server,
}) => {
  const [{ account }] = (await server.look('consultations')).filter((one: { account: string }) => one.account)
  /** The app has ended meanwhile, and finds what was written last. */
  async function turnsUp(path: string, send: () => Promise<void>) {
    // Listens before send runs, or the request could be missed. Its body is kept and handed to the
    // server later unchanged, as if the first attempt had only been delayed; the caller chooses
    // the moment by calling the returned function.
    const sending = page.waitForRequest((request) => request.url().includes(path))
    await send()
    const first = (await sending).postDataJSON()
    await app.pass(30)
    await app.answer('我知道了')
    return () => server.askElsewhere(account, `tamsel-after-sales/${path}`, first)
  }
  const written = app.top.getByPlaceholder('请输入咨询内容')
  await writeQuestion(app)
  await server.weatherOnce('lost', 'email_states')
  const askFirst = await turnsUp('tmLetter/saveOrUpdate', () => app.tap('提交'))
  await written.fill('七寸的，可以吗？')
  await page.reload()
  // Arrives after the new text was written and the app restarted. The next tap must report the old
  // question's arrival and leave the new text unsent in the field.
  await askFirst()
  await app.tap('提交')
  await expect(page.getByText('这次的咨询还没有提交')).toBeVisible()
  await app.answer('我知道了')
  await expect(written).toHaveValue('七寸的，可以吗？')

  await app.open('pages/jailemail/reply_detail', { id: 'consultation-14' })
  await app.tap('追加咨询...')
  await followUp(page).fill('药费需要家里出吗？')
  await server.weatherOnce('lost', 'email_reply')
  const addFirst = await turnsUp('tmLetterReply/saveOrUpdate', () => app.answer('发送'))
  await followUp(page).fill('药费怎么付？')
  await page.reload()
  await addFirst()
  await app.tap('追加咨询...')
  await app.answer('发送')
  await expect(page.getByText('这次的追加咨询还没有提交')).toBeVisible()
  await app.answer('我知道了')
  await expect(followUp(page)).toHaveValue('药费怎么付？')
})

test('a question is given up only by who says so', async ({ app, page }) => {
  const written = app.top.getByPlaceholder('请输入咨询内容')
  await writeQuestion(app)
  // Leaving this way keeps the draft, while 返回 asks first; only 确定 there empties the form. A title
  // alone, tried further down, is kept without any question.
  await app.back()
  await app.open('pages/jailemail/consulting')
  await expect(written).toHaveValue(content)
  await app.tap('返回')
  await expect(page.getByText('咨询内容未保存，是否确认返回？')).toBeVisible()
  await app.answer('取消')
  await app.tap('返回')
  await app.answer('确定')
  await app.isAt('pages/index/home')
  await app.open('pages/jailemail/consulting')
  await expect(written).toHaveValue('')

  const titleField = app.top.getByRole('textbox', { name: '标题' })
  await titleField.fill('想寄一副眼镜')
  await app.tap('返回')
  await app.isAt('pages/index/home')
  await app.open('pages/jailemail/consulting')
  await expect(titleField).toHaveValue('想寄一副眼镜')
})

test('a follow-up is added once, whatever the line does', async ({ app, page, server }) => {
  await app.open('pages/jailemail/reply_detail', { id: 'consultation-14' })
  await app.tap('追加咨询...')
  await followUp(page).fill('药费需要家里出吗？')
  await server.weatherOnce('lost', 'email_reply')
  await app.answer('发送')
  await app.pass(30)
  await app.answer('我知道了')
  // Proves that the first attempt left nothing behind, so the single row at the end comes from the
  // second one, whose reply is lost.
  expect(await added(server)).toEqual([])

  await expect(followUp(page)).toHaveValue('药费需要家里出吗？')
  await server.weatherOnce('replyLost', 'email_reply')
  await app.answer('发送')
  await app.pass(30)
  await shows(app, '药费需要家里出吗？')
  await expect(followUp(page)).toBeHidden()
  expect(await added(server)).toHaveLength(1)
})

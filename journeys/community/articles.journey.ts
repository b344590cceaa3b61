/*
 * Follows readers through the articles: finding one, keeping its attachment, sharing it and
 * commenting on it. Visitors may read and download, while a comment needs a sign-in that leads
 * back to the article. The tests for signed-in users disturb a comment on its way, by a call, a
 * lost reply or further typing, and check that no words are lost and none are wrongly taken for
 * sent.
 */
import { expect, test } from '../support'
import { ring, shows } from '../visits/callSteps'

const centre = 'pages/information/information'
const article = 'pages/information/informationDetail'
const entry = '写评论'

test('a visitor comes from home, reads, keeps the attachment, and comes back from the sign-in', async ({
  app,
  page,
}) => {
  await app.top.getByRole('button', { name: '资讯中心' }).click()
  await app.isAt(centre)
  await expect(app.top.getByRole('listitem')).toHaveCount(4)
  await app.tapRow('等他回家的日子')
  await shows(app, '青山监狱', '我报了夜校', '写得真好。')

  // The wait starts before the tap, since the download could begin before a later one is in place.
  const download = page.waitForEvent('download')
  await app.tap('点击下载附件')
  await download
  await expect(page.getByText(/^下载\/\d+-家属互助手册$/)).toBeVisible()

  await app.tap(entry)
  await app.isAt('pages/login/login')
  await app.finishSignIn()
  await app.isAt(article)
  // The sign-in brings back the article but not the comment field, which takes a second tap.
  await app.tap(entry)
  await expect(page.getByPlaceholder('说点什么吧')).toBeVisible()
})

test('an article is shared from its foot and from its sheet, and the server hears what came of it', async ({
  app,
  page,
  server,
}) => {
  const wechat = page.getByRole('dialog', { name: '模拟微信分享' })
  await app.open(article, { id: 'information-1' })
  await app.tap('微信好友')
  await expect(wechat).toContainText('tamsel/information-detail?id=information-1')
  await wechat.getByRole('button', { name: '发送' }).click()
  await expect(page.getByText('分享成功')).toBeVisible()

  await app.top.getByRole('button', { name: '分享', exact: true }).last().click()
  await expect(page.getByText('举报')).toBeHidden()
  await app.answer('朋友圈')
  await wechat.getByRole('button', { name: '取消' }).click()
  await expect(page.getByText('分享失败')).toBeVisible()
  // A report to the server may still be under way when the message shows, so the list is read only
  // once all is answered.
  await app.isAnswered()
  const shares: { sent: { status: string } }[] = await server.look('communityShares')
  expect(shares.map(({ sent }) => sent.status)).toEqual(['Y', 'Y', 'N'])
})

test('an education article is shared, and its attachment kept', async ({ app, page }) => {
  await app.open('pages/educate/educate-detail', { id: 'education-1' })
  await shows(app, '青山监狱', '阅读 1287')
  const download = page.waitForEvent('download')
  await app.tap('点击下载附件')
  await download
  await expect(page.getByText(/^下载\/\d+-家属帮教手册$/)).toBeVisible()

  await app.tap('分享')
  await shows(app, '分享至')
  await app.top.getByText('朋友圈').click()
  await expect(page.getByRole('dialog', { name: '模拟微信分享' })).toContainText(
    'tamsel/information-detail?id=education-1',
  )
})

test('of two columns only the chosen one shows its articles, and no missing one', async ({ app }) => {
  await app.open(centre)
  // The first column's answer is held back until the second is shown, so it arrives last and must
  // not replace the rows of the chosen tab.
  const release = await app.holdBack(/column=policy/)
  // The empty entry must neither break the list nor become a row. The array given to `toHaveText`
  // also fixes the number of rows, here one.
  await app.editReplies<unknown[]>('column=law', (articles) => articles.unshift(null))
  const tab = (name: string) => app.top.getByRole('tab', { name }).click()
  await tab('政策解读')
  await tab('法律常识')
  const rows = app.top.getByRole('listitem')
  await expect(rows).toHaveText([/^减刑和假释/])
  release()
  await app.isAnswered()
  await expect(rows).toHaveText([/^减刑和假释/])
})

test.describe('signed in', () => {
  test.use({ signedInAs: '王秀兰' })

  test('a comment outlives a call and a lost reply, and is listed once it is approved', async ({
    app,
    page,
    server,
  }) => {
    const words = '我们也在等他回来，一起加油，一定会好的！'
    const push = { text: '新文章', type: 'information', id: '', msgstatus: '' } as const
    await app.tell('sandbox:push', { ...push, page: `/${article}?id=information-2` })
    await page.getByText('新文章').click()
    await app.isAt(article)
    await app.tap(entry)
    await page.getByPlaceholder('说点什么吧').fill(words)
    await ring(app, server)
    await app.tap('拒绝')
    await app.isAt(article)

    // The comment arrives but the app cannot know it, so it says that it may have arrived and
    // keeps the words in the field.
    await server.weatherOnce('replyLost', 'insertInformationComment')
    await app.answer('发送')
    await expect(page.getByText('没有收到回应，评论可能已经送达')).toBeVisible()
    await expect(page.getByPlaceholder('说点什么吧')).toHaveValue(words)

    await app.back()
    await expect(page.getByPlaceholder('说点什么吧')).toBeHidden()
    await expect(app.top.getByRole('button', { name: '分享', exact: true }).last()).toBeInViewport()
    // The comment has reached the server, yet it is listed only after the approval below.
    await shows(app, '暂无评论')
    await server.decide('通过', words)
    await app.pullDown()
    await expect(app.top.getByRole('listitem').filter({ hasText: words })).toHaveCount(1)

    await app.back()
    await expect(page.getByText('评论内容不保存，是否确认退出？')).toBeVisible()
    await app.answer('取消')
    await app.tap(`写评论：${words}`)
    // With no words left there is nothing to lose: the first step back closes the field, the
    // second leaves without a question.
    await page.getByPlaceholder('说点什么吧').fill('')
    await app.back()
    await app.back()
    await app.isAt('pages/index/home')
  })

  test('what people add while their comment is on its way is not taken for sent', async ({ app, page }) => {
    // Keeps the sending open, so that the field can change before the success is known.
    const release = await app.holdBack(/informationComment\/saveOrUpdate/)
    await app.open(article, { id: 'information-2' })
    await app.tap(entry)
    const field = page.getByPlaceholder('说点什么吧')
    await field.fill('谢谢')
    await app.answer('发送')
    await field.fill('谢谢，我也写一封信')
    release()
    await expect(page.getByText('评论成功，审核通过后展示')).toBeVisible()
    // Only 谢谢 was sent. Emptying the field on success would throw away what was added since.
    await expect(field).toHaveValue('谢谢，我也写一封信')
  })
})

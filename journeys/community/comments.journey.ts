/*
 * Plays through comments and their replies, on the article and on the page of one thread: liking,
 * answering, deleting and reporting. The lookups at the top find a comment by its words, once on
 * the server and once as a row on the page, so a test can compare what is stored with what is
 * shown. New comments appear only after `server.decide` has approved them and the page was pulled
 * down. Several tests lose a request or only its reply, because the app must tell apart what
 * surely failed and what may have arrived.
 */
import type { Page } from '@playwright/test'
import { expect, test } from '../support'
import type { App } from '../support/app'
import type { Server } from '../support/server'
import { ring, shows } from '../visits/callSteps'

const article = 'pages/information/informationDetail'
const thread = 'pages/information/informationReply'

/**
 * The parts of a stored comment that matter here; `answers` is empty where a comment names no
 * other one that it replies to.
 */
interface Comment {
  commentId: string
  under: string
  answers: string
  content: string
}
const comments = async (server: Server): Promise<Comment[]> => server.look('comments')
/**
 * Compares only the beginning, so the first words of a longer comment are enough. Two comments
 * that begin alike are both found, which is how a double sending shows.
 */
const found = async (server: Server, words: string) =>
  (await comments(server)).filter(({ content }) => content.startsWith(words))

/**
 * The words may stand anywhere in a row, so they have to be chosen such that a single row has
 * them.
 */
const card = (app: App, words: string) => app.top.getByRole('listitem').filter({ hasText: words })
const likeOf = (app: App, words: string) => card(app, words).getByRole('button', { name: '点赞' })
/**
 * Sought by its role, because the placeholder changes with the page and with the person who is
 * answered.
 */
const field = (page: Page) => page.getByRole('dialog').getByRole('textbox')

const head = '照顾好自己'
/**
 * The page needs an id, which is looked up by the words of the comment. If nothing matches, the
 * destructuring throws before any page is opened.
 */
async function openThread(app: App, server: Server) {
  const [{ commentId: id }] = (await found(server, head)) as [Comment]
  await app.open(thread, { id })
}

test.describe('signed in', () => {
  test.use({ signedInAs: '王秀兰' })

  test('a comment is opened, answered, liked and reported', async ({ app, page, server }) => {
    await app.open(article, { id: 'information-1' })
    // The signs must stand there as they were written; read as markup, <b> would vanish from the
    // text.
    await expect(card(app, '3 < 5 && 5 > 3，选 <b>，全对！')).toBeVisible()
    await expect(
      card(app, '加油').getByRole('button', { name: '加油，我们都在' }).locator('img'),
    ).toHaveCount(2)
    await card(app, head).getByRole('button', { name: '13条回复' }).click()
    await app.isAt(thread)

    const answered = '会的，一定会好的。'
    await likeOf(app, answered).click()
    await expect(likeOf(app, answered)).toHaveText('1')
    await card(app, answered).getByRole('button', { name: '回复' }).click()
    await expect(page.getByPlaceholder('回复@向日葵:')).toBeFocused()
    await app.answer('发送')
    await expect(page.getByText('评论不能为空')).toBeVisible()
    // One character more than a reply may have. Under an article the limit is 200.
    await field(page).fill('长'.repeat(1001))
    await app.answer('发送')
    await expect(page.getByText('评论字数不能超过1000字')).toBeVisible()
    await field(page).fill('借您吉言[微笑]')
    await app.answer('发送')
    await expect(page.getByText('评论成功，审核通过后展示')).toBeVisible()
    await server.decide('通过', '借您吉言')
    await expect(field(page)).toBeHidden()
    await app.pullDown()
    await expect(card(app, '回复@向日葵:借您吉言[微笑]')).toBeVisible()
    // This one has moved to where the liked one stood.
    await expect(likeOf(app, '听说下个月还有一堂')).toHaveText('0')
    await expect(likeOf(app, answered)).toHaveText('1')

    const like = likeOf(app, head)
    await server.weatherOnce('lost', 'insertInformationLike')
    await like.click()
    await expect(page.getByText('点赞失败')).toBeVisible()
    // The lost like must not stay counted.
    await expect(like).toHaveText('999')
    // A double tap must leave the like given: 999 and 1 make 1000, shown as 1.0k.
    await like.dblclick()
    await expect(like).toHaveText('1.0k')
    await card(app, answered).getByRole('button', { name: '更多' }).click()
    await app.answer('举报')
    await app.isAt('pages/jubao/jubao')
    await shows(app, answered, '向日葵')
    await app.back()
    await app.back()
    await expect(likeOf(app, head)).toHaveText('1.0k')
    // The 13 replies and the approved one make 14. The article's page lay beneath all the while
    // and must still show the new like and the new reply.
    await expect(card(app, head).getByRole('button', { name: '14条回复' })).toBeVisible()
  })

  test('a reply keeps its words through a call and a reload, and is not sent twice unasked', async ({
    app,
    page,
    server,
  }) => {
    const words = '我们也是这样过来的'
    await openThread(app, server)
    await card(app, '心里暖暖的。').getByRole('button', { name: '回复' }).click()
    await field(page).fill(words)
    await ring(app, server)
    await app.tap('拒绝')
    await app.isAt(thread)
    await expect(field(page)).toHaveValue(words)
    await server.weatherOnce('replyLost', 'insertInformationComment')
    await app.answer('发送')
    await expect(page.getByText('没有收到回应，评论可能已经送达')).toBeVisible()

    await app.back()
    await expect(field(page)).toBeHidden()
    await app.back()
    await expect(page.getByText('评论内容不保存，是否确认退出？')).toBeVisible()
    await app.answer('取消')
    await page.reload()
    // Unsent words take the place of the usual prompt at the foot, so tapping them opens the field
    // again.
    await app.tap(words)
    await expect(field(page)).toHaveValue(words)
    await app.answer('发送')
    // The app remembers across the reload that these words may have arrived, and asks before it
    // sends them again.
    await expect(page.getByText(/评论可能会出现两条/)).toBeVisible()
    await app.answer('暂不发送')
    await app.isAnswered()
    // 暂不发送 must send nothing: the one comment found is that of the lost reply.
    expect(await found(server, words)).toHaveLength(1)

    await app.answer('发送')
    await app.answer('仍要发送')
    await expect(page.getByText('评论成功，审核通过后展示')).toBeVisible()
    await app.tap('写下您的评论...')
    await expect(field(page)).toHaveValue('')
    // Both sendings are stored by now, and one of them names the comment it answers while the
    // other does not.
    const sent = await found(server, words)
    expect(sent.map(({ answers }) => Boolean(answers))).toEqual([true, false])
  })

  test('emoji go where people were writing, and one counts as one character', async ({ app, page }) => {
    await app.open(article, { id: 'information-1' })
    await app.tap('写评论')
    // 199 characters and one emoji make exactly 200, the limit, although [爱心] takes up four
    // characters in the field.
    await field(page).fill('好'.repeat(199))
    // Moves in front of the last character, so the emoji must land between 198 characters and one,
    // not at the end.
    await field(page).press('ArrowLeft')
    await app.answer('表情')
    await app.answer('[爱心]')
    await expect(field(page)).toHaveValue(`${'好'.repeat(198)}[爱心]好`)
    await app.answer('[爱心]')
    await expect(page.getByText('评论字数不能超过200个字')).toBeVisible()
    // Takes away the whole emoji, which makes room for [赞].
    await app.answer('删除')
    await app.answer('[赞]')
    await app.answer('键盘')
    await expect(field(page)).toBeFocused()
    // The keyboard removes a single character, here the closing bracket, where 删除 removed an emoji
    // at once.
    await field(page).press('Backspace')
    await expect(field(page)).toHaveValue(`${'好'.repeat(198)}[赞好`)
    await expect(page.getByRole('button', { name: '[赞]' })).toBeHidden()
  })

  test('an own comment that is deleted is told so, also when the answer is lost', async ({
    app,
    page,
    server,
  }) => {
    const own = '我也是一位母亲'
    await app.open(article, { id: 'information-1' })
    await expect(card(app, head).getByRole('button', { name: '更多' })).toHaveCount(0)
    await card(app, own).getByRole('button', { name: '更多' }).click()
    await app.answer('删除')
    // Turning the question down must delete nothing; the comment is still there for the second
    // round.
    await app.answer('取消')
    await card(app, own).getByRole('button', { name: '更多' }).click()
    await app.answer('删除')
    // A deletion uses the same request as a new comment. It takes effect although its reply is
    // lost, so the app must find out and report success.
    await server.weatherOnce('replyLost', 'insertInformationComment')
    await app.answer('确定')
    await expect(page.getByText('删除成功')).toBeVisible()
    await expect(card(app, own)).toHaveCount(0)
    expect(await found(server, own)).toEqual([])
  })

  test('what somebody has written is reported, also after the request was lost', async ({
    app,
    page,
    server,
  }) => {
    await openThread(app, server)
    await card(app, '心里暖暖的。').getByRole('button', { name: '更多' }).click()
    await app.answer('举报')
    await shows(app, /举报 .+ 发布的内容心里暖暖的/)
    await app.top.getByRole('radio', { name: '诈骗信息' }).click()
    // The request never arrives, so the choice must stay and a second tap must send the report.
    await server.weatherOnce('lost', 'saveJubaoContent')
    await app.tap('提交')
    await expect(page.getByText('连接超时，请稍后重试')).toBeVisible()
    await app.tap('提交')
    await expect(page.getByText('举报成功，等待审核')).toBeVisible()
    await app.isAt(thread)
    await server.decide('删除内容', '举报“心里暖暖的。”，诈骗信息')
  })
})

test('a visitor reads the replies, signs in to answer one, and comes back to it', async ({
  app,
  page,
  server,
}) => {
  await openThread(app, server)
  await card(app, '心里暖暖的。').getByRole('button', { name: '回复' }).click()
  await app.isAt('pages/login/login')
  await app.finishSignIn()
  await app.isAt(thread)
  await app.tap('写下您的评论...')
  const words = '谢谢大家'
  await field(page).fill(words)
  await server.weatherOnce('replyHanging', 'insertInformationComment')
  await app.answer('发送')
  // The answer never comes, so the server is asked until it has the comment; a reload before that
  // could cut the request off.
  await expect.poll(() => found(server, words)).toHaveLength(1)
  await page.reload()
  await app.tap(words)
  await expect(field(page)).toHaveValue(words)
  await app.answer('发送')
  // Even without any answer before the reload, the app must know that the words may have been
  // sent.
  await expect(page.getByText(/评论可能会出现两条/)).toBeVisible()
})

/*
 * Drives the message pages through the browser and checks what people read there, from the badge
 * on the tab bar down to single texts and operation guides. A test changes the server's replies
 * first, then opens a page or taps a row, then reads the page on top. Read marks and recorded
 * clicks build up within a test, so the order of taps matters to the later counts. Two tests feed
 * in text with markup: what users wrote must stay literal, while announcements may be formatted
 * but must carry no handlers.
 */
import { expect, test } from './support'
import { shows } from './visits/callSteps'

test.use({ signedInAs: '王秀兰' })

test('a message is read, and the badge goes down', async ({ app, page, server }) => {
  const tabs = page.getByRole('navigation', { name: '主菜单' })
  await tabs.getByText('我的').click()
  await expect(tabs.getByText('3')).toBeVisible()
  // This has to be set before the tap, because opening the message centre sends the request that
  // is to fail. The list must still appear beside the error.
  await server.weatherOnce('lost', 'cm_hotNewsLast')
  await app.tapRow('3 消息')
  await expect(page.getByText('获取消息数量失败')).toBeVisible()
  await shows(app, '系统消息预约已通过昨天')

  await app.tapRow('1 系统消息')
  await shows(app, '您的帖子有新的回复')
  await app.tapRow('预约已通过')
  await shows(app, '请在预约时间前十分钟')
  await app.back()
  await app.tapRow('您的帖子')
  await shows(app, '加油！', '精神很好 <3')
  for (const _ of [1, 2]) await app.tap('返回')
  // The row was tapped as "1 系统消息" above. The anchor lets the name match only when no number
  // stands in front any more.
  await expect(app.top.getByRole('button', { name: /^系统消息/ })).toBeVisible()
  await app.tap('返回')
  await expect(tabs.getByText(/\d/)).toBeHidden()
})

test('the message centre opens also without a community account', async ({ app }) => {
  await app.signInAs('13800138020')
  await app.open('pages/notice/index')
  await shows(app, '系统消息')
})

test('what other users wrote stays text', async ({ app, page }) => {
  const words = '<a href="https://bad.example">点我</a>&lt;'
  // The route must stand before the page opens, or the real reply would be shown. The same words
  // go into the message and the post, hence two exact matches; a rendered link or a decoded &lt;
  // would break them.
  await page.route('**/terTmMessage/details', (route) =>
    route.fulfill({
      json: { status: 1, result: [{ terTmMessage: { content: words }, post: { content: words } }] },
    }),
  )
  await app.open('pages/notice/messageDetail', { messageId: 'message-1' })
  await expect(app.top.getByText(words, { exact: true })).toHaveCount(2)
})

test('an announcement reads right, also when its markup comes escaped, and brings nothing that runs', async ({
  app,
}) => {
  // Unescaping once gives a red paragraph with "儿童 &lt; 3 岁" and a bold "免票" with onclick.
  // Rendered, that reads "儿童 < 3 岁 免票", and the handler must be gone.
  const escaped =
    '&lt;p style=&quot;color: red&quot;&gt;儿童 &amp;lt; 3 岁&lt;/p&gt;&lt;b onclick=&quot;alert(1)&quot;&gt;免票&lt;/b&gt;'
  // The last two rows hold no escaped document. "A&lt;b&gt;" must read as "A<b>", so unescaping it
  // a second time would turn the text into a bold tag.
  for (const [at, [content, read]] of [
    [escaped, '儿童 < 3 岁 免票'],
    ['儿童 < 3 岁 &amp; 老人免票', '儿童 < 3 岁 & 老人免票'],
    ['单位编号 A&lt;b&gt;，x&lt;y', '单位编号 A<b>，x<y'],
  ].entries()) {
    const edit = ({ data: [notice] }: { data: object[] }) => Object.assign(notice!, { content })
    await app.editReplies('getValidityNotice', edit, 1)
    await app.open('pages/notice/detail', { id: `notice-report-${at}` })
    await expect(app.top.getByRole('article')).toContainText(read!, { useInnerText: true })
    await expect(app.top.locator('[onclick]')).toHaveCount(0)
  }
})

test('announcements and notifications lead to their texts and pages', async ({ app, server }) => {
  await app.open('pages/notice/index')
  await app.tapRow('通知公告')
  await shows(app, '春节期间会见安排')
  await app.top.getByRole('listitem').last().scrollIntoViewIfNeeded()
  await expect(app.top.getByRole('listitem')).toHaveCount(12)
  await app.tapRow('青山监狱本月会见日')
  await app.isAt('pages/meetingQuery/meetingQuery-detail')
  await app.tap('返回')
  await app.tapRow('系统维护通知')
  await shows(app, '期间暂停预约')

  await app.open('pages/notice/tongzhi')
  await shows(app, '都是诈骗')
  await app.tapRow('谨防诈骗')
  await shows(app, '请先向单位核实')
  const clicks: { by: string }[] = await server.look('bannerClicks')
  // The order counts: two announcements were tapped first, then one notification on the other
  // page.
  expect(clicks.map(({ by }) => by)).toEqual(['TER_FMC_LEDNOTICE', 'TER_FMC_LEDNOTICE', 'SYSTEM_PUSH'])
})

test('the older list marks what has been read', async ({ app }) => {
  // The locator is looked up anew at each use, so it can be made before the page opens and later
  // find nothing.
  const unread = app.top.getByRole('img', { name: '未读' })
  await app.open('pages/user/message/message-list')
  await expect(unread).toHaveCount(1)
  await shows(app, '系统消息')
  await unread.click()
  await shows(app, '请在预约时间前十分钟')
  await app.back()
  await expect(unread).toHaveCount(0)
})

test('the pinned guide comes first, and who is not real-named gets others', async ({ app }) => {
  await app.open('pages/operationGuide/operationGuide')
  await shows(app, /怎样预约视讯电话.*怎样接听/)
  await app.tapRow('怎样预约')
  await shows(app, '四、审核结果')

  // The login reply must be changed before signing in, since the empty idcard is what makes this
  // person not real-named.
  await app.editReplies<{ data: object }>('appLogin', ({ data }) => Object.assign(data, { idcard: '' }))
  await app.signInAs('13800138001')
  await app.open('pages/operationGuide/operationGuide')
  await expect(app.top.getByRole('listitem')).toHaveText(['怎样完成实人认证'])
})

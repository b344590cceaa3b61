/*
 * Checks the pages for reading: the calendar's links, the law tips, the daily sentences and the
 * horoscope. Two things recur in these tests: what the app keeps over a reload, such as a guide
 * already seen or the sign last read, and how a page recovers from a lost or partly empty reply.
 */
import { expect, test } from '../support'
import { shows } from '../visits/callSteps'

test.use({ signedInAs: '王秀兰' })

test('the calendar leads to what there is to read, and explains itself once', async ({ app, page }) => {
  await app.open('components/c-calendar/calendarTabBar', { itemIndex: 1 })
  await expect(page.getByRole('dialog', { name: /^向下滑动日历/ })).toBeVisible()
  await app.answer('知道了')
  await app.tapRow('会见前，把想说的话写下来')
  await shows(app, '带上身份证，提前半小时到。')
  await app.back()

  await app.tap('每日一言')
  // The row is given as a pattern: two digits, a space and a word of three or four letters, such
  // as "07 June", before the sentence. The test thus does not depend on the date.
  await app.tapRow('\\d\\d \\w{3,4} 日子一天一天地过')
  await expect(page.getByRole('dialog', { name: /^左右滑动/ })).toBeVisible()
  // With the guide open, going back closes the guide alone, so the page underneath must still be
  // there.
  await app.back()
  await app.isAt('pages/addAnyDays/dayDetail/aDayDetai')
  await page.reload()
  await shows(app, '日子一天一天地过')
  // A guide comes a moment after its page.
  await app.pass(1)
  await expect(page.getByRole('dialog')).toHaveCount(0)
})

test('law tips come ten at a time, and are read as large as people like', async ({ app, page, server }) => {
  await server.weatherOnce('lost', 'lawTipsList')
  await app.open('pages/assistant/law/law')
  await app.tap('加载失败，点击重试')
  await shows(app, '亲人服刑期间，我们可以去会见吗？')
  await app.pullDown()
  await shows(app, '拘留以后多久通知家属？')
  // The next ten replace the earlier ones instead of being added below them.
  await expect(app.top.getByText('亲人服刑期间')).toHaveCount(0)
  await app.pullDown()

  await app.tapRow('有人说花钱能')
  const text = app.top.getByText('是骗局')
  // A space written as an HTML entity must not show up as letters in the text.
  await expect(text).not.toContainText('nbsp')
  for (const size of ['大号', '特大号']) {
    await app.tap('放大文字')
    await expect(page.getByText(`已调整为${size}字体`)).toBeVisible()
  }
  await expect(text).toHaveCSS('font-size', '33.6px')
  await app.tap('放大文字')
  await expect(page.getByText('已经是最大字体')).toBeVisible()
})

test('daily sentences follow each other to the last', async ({ app, page }) => {
  await app.open('pages/addAnyDays/aWordAday')
  await app.tapRow('\\d\\d \\w{3,4} 走得慢没有关系')
  await app.isAt('pages/addAnyDays/dayDetail/aDayDetai')
  const isShown = (beginning: string) => expect(app.top.getByText(beginning)).toBeInViewport({ ratio: 1 })
  const swipeOn = () => app.drag(400, [330, 250, 150, 60])
  await isShown('走得慢没有关系')
  await app.hasArrived()
  // Eight swipes lead from the first sentence to the ninth. One more finds nothing further and
  // brings the closing message.
  for (const beginning of [
    '有人等着回家',
    '难过的时候',
    '孩子记得的',
    '一封家书',
    '照顾好自己',
    '错过的春天',
    '不必一个人扛着',
    '愿你我都有耐心',
  ]) {
    await swipeOn()
    await isShown(beginning)
  }
  await swipeOn()
  await expect(page.getByText('期待每一个明天')).toBeVisible()
})

test('what the service leaves empty keeps nobody from the rest', async ({ app, page }) => {
  await page.route(/get-wordDayList|get-horoscope\?/, async (route) => {
    const response = await route.fetch()
    const { result, ...reply } = await response.json()
    // The reply with a `data` list gets a null and an entry without a date in front of its real
    // ones; the other one loses values of its `today`. A page that reads these without checking
    // would fail before showing the rest.
    const odd = result.data
      ? { ...result, data: [null, { content: '没有日期' }, ...result.data] }
      : { ...result, today: { date: null, career: null } }
    await route.fulfill({ response, json: { ...reply, result: odd } })
  })
  await app.open('pages/addAnyDays/aWordAday')
  await app.tapRow('\\d\\d \\w{3,4} 想念不用藏着')
  await app.isAt('pages/addAnyDays/dayDetail/aDayDetai')
  await expect(app.top.getByText('想念不用藏着')).toBeInViewport({ ratio: 1 })

  await app.open('pages/addAnyDays/xingzuo')
  await app.top.getByRole('tab', { name: '本周' }).click()
  await shows(app, '爱情运势')
})

test('the horoscope remembers the sign that was read', async ({ app, page, server }) => {
  await app.open('pages/addAnyDays/xingzuo')
  await app.tap('切换星座')
  await app.answer('双鱼座(阳历2-19~3-20)')
  await shows(app, '浪漫多情')
  await app.tap('切换星座')
  await server.weatherOnce('lost', 'getHoroscope')
  // This sign never loads, so it has not been read. After the reload the page must return to 双鱼座,
  // the last one that was shown.
  await app.answer('白羊座(阳历3-21~4-19)')
  await expect(page.getByRole('button', { name: '重新加载' })).toBeVisible()
  await page.reload()
  await shows(app, '浪漫多情')
})

/*
 * Spoils replies, holds back requests, stops the clock and shrinks the window, and checks that
 * pages stay usable. Edits to replies are registered before the page that asks for them is opened
 * or reloaded, since a reply already received would not change. Counts of requests begin once the
 * first load has been answered, so that they hold just what a gesture causes. The last two groups
 * replace the viewport or the sign-in chosen for the file.
 */
import type { Locator } from '@playwright/test'
import { expect, monthFrom, test } from './support'

type Row = Record<string, unknown>

test.use({ signedInAs: '王秀兰' })

test('a call that cannot be shown leaves the others in their list', async ({ app }) => {
  // The first record loses its start time and the second keeps it, so one row falls back to the
  // placeholder while its neighbour can still be opened.
  await app.editReplies<Row[]>('tmsCallRecords/page', ([call]) => Object.assign(call!, { startTm: null }))
  await app.open('pages/aiphone/pbill')
  await expect(app.top.getByRole('listitem')).toHaveText(['这条记录暂时显示不了', /^视频通话/])
  await app.meets(/TypeError/)
  await app.tapRow('视频通话')
  await app.isAt('pages/aiphone/bill_detail')
})

test('a page that cannot be shown says so, with a way back and another try', async ({ app, page }) => {
  const route = 'pages/e_mailbox/write_photo'
  await app.editReplies<{ data: Row[] }>('tmEmailImg/pageList', ({ data: [first] }) =>
    Object.assign(first!, { title: 5 }),
  )
  await app.open(route)
  await expect(app.top.getByText('这一页暂时打不开')).toBeVisible()
  await app.meets(/TypeError/)
  await app.tap('返回')
  await app.isAt('pages/index/home')

  await app.open(route)
  await expect(app.top.getByText('这一页暂时打不开')).toBeVisible()
  await app.meets(/TypeError/)
  // Dropping the routes ends the edited reply. Without this the second try would get the same
  // title 5 and fail like the first.
  await page.unrouteAll()
  await app.tap('再试一次')
  await expect(app.top.getByText('手写信件内容说明')).toBeVisible()
})

test('home shows its banners, offers and envelopes beside rows that are missing', async ({
  app,
  page,
  server,
}) => {
  await server.act('首页：活动和红包')
  // The null goes in front of the real rows, so code that breaks on the first entry would show
  // none of the later ones.
  await app.editReplies<{ data: unknown[] }>('appGetBannerList', ({ data }) => data.unshift(null))
  await app.editReplies<{ date: unknown[] }>('getMyBanner', ({ date }) => date.unshift(null))
  await app.editReplies<unknown[]>('getRedpacketPushInfo', (envelopes) => envelopes.unshift(null))
  await page.reload()
  await expect(app.top.locator('.van-swipe').getByRole('button')).not.toHaveCount(0)
  for (const name of ['写信有优惠', '周末也能预约', '红包']) {
    await expect(page.getByRole('dialog', { name })).toBeVisible()
    await app.answer('关闭')
  }
})

test('messages, payments and units show beside rows that are missing', async ({ app }) => {
  for (const [route, list, row] of [
    ['pages/notice/announcement', 'getValidityNotice', '春节期间会见安排'],
    ['pages/notice/messages', 'terTmMessage/pageList', '预约已通过'],
    ['pages/record/record', 'recharge/app/page', '15.00元'],
    ['pages/aiphone/open_aiphone', 'getVerifySyouByPhone', '青山监狱'],
  ] as const) {
    // Some of these calls answer with a bare array and others with an object that holds it in
    // data; the null goes into whichever came.
    await app.editReplies<(Row | null)[] | { data: (Row | null)[] }>(list, (result) =>
      (Array.isArray(result) ? result : result.data).unshift(null),
    )
    await app.open(route, { type: 1 })
    await expect(app.top.getByText(row).first()).toBeVisible()
  }
})

test('a long list is drawn as people come near its rows', async ({ app }) => {
  await app.editReplies<{ date: Row[] | null }>('getMyBanner', (result) => {
    // Home asks there for its offers, and has none.
    const [row] = result.date ?? []
    if (row) result.date = Array(70).fill(row)
  })
  await app.open('pages/notice/tongzhi')
  const rows = app.top.getByRole('listitem')
  const end = app.top.getByText('已加载全部数据')
  // Rows are added thirty at a time: 30, then 60, then the remaining 10 make 70. The closing line
  // has to wait for the last step, or people would think that the list ended at 30.
  await expect(rows).toHaveCount(30)
  await expect(end).toBeHidden()
  await rows.last().scrollIntoViewIfNeeded()
  await expect(rows).toHaveCount(60)
  await rows.last().scrollIntoViewIfNeeded()
  await expect(rows).toHaveCount(70)
  await expect(end).toBeVisible()
})

test('so is a long list of units, which scrolls by itself', async ({ app }) => {
  await app.editReplies<{ data: Row[] }>('getDistanceList', (result) => {
    result.data = Array.from({ length: 40 }, (_, at) => ({ ...result.data[0], syoufk: `${at}` }))
  })
  await app.open('pages/addFamilies/syoufkValidation')
  const units = app.top.getByRole('region', { name: '单位' }).getByRole('button')
  await expect(units).toHaveCount(30)
  await units.last().scrollIntoViewIfNeeded()
  await expect(units).toHaveCount(40)
})

test('a short list can be pulled down below its last row', async ({ app }) => {
  await app.open('pages/e_mailbox/mail_order', { type: 'payed' })
  await app.isAnswered()
  // The array grows with later requests, which is why its length is polled below. Started before
  // the page was answered, it could count the first load as well.
  const asked = app.countRequests('allOrder-page')
  await app.pullDown(640)
  await expect.poll(() => asked.length).toBe(1)
})

test('however quickly people tap a picture, it is shown once, and the back key closes it and then the page', async ({
  app,
  page,
}) => {
  const route = 'pages/shejiao/direct'
  await app.open(route)
  const picture = app.top.getByRole('button', { name: '放大第1步的图' })
  await picture.scrollIntoViewIfNeeded()
  // A trial click waits until the button is visible, still and uncovered, but does not press it.
  // The raw touches below wait for nothing, so their point has to be right beforehand: a box at x
  // 20 with width 100 is touched at x 70.
  await picture.click({ trial: true })
  const { x, y, width, height } = (await picture.boundingBox())!
  const preview = page.locator('.van-image-preview')
  const tap = () => page.touchscreen.tap(x + width / 2, y + height / 2)
  // Both taps come before the clock is moved on by one second, and arrive can let the preview's
  // script in between.
  async function tapTwice(arrive = () => {}) {
    await app.whileTimeStands(async () => {
      await tap()
      await tap()
      arrive()
      await page.clock.runFor(1000)
    })
    await expect(preview).toBeVisible()
  }
  // At first both taps come before the preview has been fetched, later the second one lands on it.
  const fetchPreview = await app.holdBack(/\.js$/)
  // The first round releases the held script; the second has nothing to release, as the script is
  // there by then.
  for (const arrive of [fetchPreview, () => {}]) {
    await tapTwice(arrive)
    await app.back()
    await expect(preview).toBeHidden()
    await app.isAt(route)
  }

  await tapTwice()
  await tap()
  await expect(preview).toBeHidden()
  // The preview is still open when another page comes. Going back twice must then reach home,
  // which fails if the preview left an entry of its own in the history.
  await tapTwice()
  await app.open('pages/notice/announcement')
  await expect(preview).toBeHidden()
  await app.back()
  await app.isAt(route)
  await app.back()
  await app.isAt('pages/index/home')
})

test('a sheet stays in sight while its page loads anew, and does not pull the page', async ({
  app,
  page,
}) => {
  await app.open('pages/information/informationDetail', { id: 'information-1' })
  await app.isAnswered()
  // The reply is held so that the sheet opens in the middle of the reload, which then finishes
  // under it.
  const release = await app.holdBack(/getCommentNumber/)
  const asked = app.countRequests('getCommentNumber')
  await app.pullDown()
  await expect.poll(() => asked.length).toBe(1)
  await app.top.getByRole('button', { name: '分享' }).first().click()
  const sheet = page.getByRole('dialog')
  await expect(sheet).toBeInViewport()
  release()
  await app.isAnswered()
  await expect(app.top.getByText('加载中...')).toHaveCount(0)
  const { y } = (await sheet.boundingBox())!
  // This pull starts 10 pixels below the top edge of the sheet. The count stays at the one request
  // from the first pull, so the page behind has not reloaded.
  await app.pullDown(y + 10)
  await app.isAnswered()
  expect(asked).toHaveLength(1)
})

test.describe('on a narrow iPhone', () => {
  const [width, height] = [320, 568]
  // Its settings enlarge no letters of the app.
  test.use({ viewport: { width, height }, letters: 1 })

  /** Nothing covers the end of the field, and people are at the end of its text. */
  const isEndInSight = (field: Locator) =>
    field.evaluate((element) => {
      const { left, bottom } = element.getBoundingClientRect()
      const { scrollHeight, scrollTop, clientHeight } = element
      // With a visible height of 100 and a text height of 600, scrollTop must exceed 450, which
      // leaves half a field of slack.
      const isAtEnd = scrollHeight - scrollTop < 1.5 * clientHeight
      // The topmost element just inside the lower left corner must be the field itself. A bar over
      // it gives another element, and a point outside the window gives null.
      return isAtEnd && document.elementFromPoint(left + 20, bottom - 4) === element
    })

  test('what people write stays above the keyboard, in letters that the phone does not enlarge', async ({
    app,
    page,
  }) => {
    for (const [route, hint, text] of [
      ['pages/myPackage/feedback/feedback', '微信、QQ、邮箱、手机', '138'],
      ['pages/jailemail/consulting', '请输入咨询内容', '盼你早日回家。\n'.repeat(20)],
      ['pages/familyMessage/send', '请输入家书内容', '盼你早日回家。\n'.repeat(40)],
    ] as const) {
      await app.open(route)
      const field = app.top.getByPlaceholder(hint)
      await field.fill(text)
      // Safari on iPhones zooms in on a focused field whose letters are smaller than 16 pixels.
      expect(await field.evaluate((element) => Number.parseFloat(getComputedStyle(element).fontSize))).toBe(
        16,
      )
      // The shorter window stands for an open keyboard that takes 568 - 308 = 260 pixels.
      await page.setViewportSize({ width, height: 308 })
      await expect.poll(() => isEndInSight(field), route).toBe(true)
      await page.setViewportSize({ width, height })
    }
  })

  test('the foot of a page does not cover the lines that people add', async ({ app, page }) => {
    await app.open('pages/jailemail/consulting')
    const field = app.top.getByPlaceholder('请输入咨询内容')
    await field.click()
    await page.setViewportSize({ width, height: 308 })
    for (let line = 0; line < 9; line++) await field.press('Enter')
    await expect.poll(() => isEndInSight(field)).toBe(true)
  })

  test('a page does not jump while people write a long text on it', async ({ app, page }) => {
    await app.open('pages/assistant/addNewAss/addNewAss')
    const field = app.top.getByPlaceholder('请输入内容')
    await field.fill('盼你早日回家。\n'.repeat(60))
    await field.press('Control+End')
    await page.keyboard.insertText('妈妈')
    await expect.poll(() => isEndInSight(field)).toBe(true)
    await page.keyboard.insertText('想你')
    // Unlike the check before, this one does not retry, so a jump that is put right a moment later
    // fails too.
    expect(await isEndInSight(field)).toBe(true)
  })
})

test.describe('signed out', () => {
  test.use({ signedInAs: '' })

  test('a family’s page offers the sign-in, and shows after it what it was opened for', async ({ app }) => {
    const month = monthFrom(-1)
    await app.open('pages/aiphone/pbill', { riqi: month })
    await app.tap('去登录')
    await app.finishSignIn()
    // The month from the link is still chosen, so the query has survived the sign-in.
    await expect(app.top.getByRole('button', { name: month })).toBeVisible()
    await expect(app.top.getByRole('listitem')).not.toHaveCount(0)
  })
})

/*
 * Runs journeys through the bookings of video visits: making one, paying its deposit, watching it
 * lapse, cancelling it and finding it in the records. The tests act on the top page through `app`,
 * spoil chosen answers through `server`, and compare what the screen says with the bookings the
 * server holds. In the first group each test makes its own booking, on a phone whose clock runs
 * ahead; the later ones use bookings that are there from the start. An answer has to be spoilt
 * before the step that asks for it, so the order of those two lines matters.
 */
import { payDepositElsewhere } from '../money/paymentSteps'
import { expect, minute, test, testTime } from '../support'
import type { App } from '../support/app'
import type { Server } from '../support/server'
import { at, dropTimeOf, submitBooking, walkQuickWay } from './bookingSteps'

/**
 * A plain string matches part of a button's name, and the click fails when two buttons match.
 * Pop-ups outside the top page are reached through `page` instead.
 */
const tap = (app: App, name: string | RegExp) => app.top.getByRole('button', { name }).click()
const tab = (app: App, name: string) => app.top.getByRole('tab', { name }).click()
const rows = (app: App) => app.top.getByRole('listitem')

/**
 * Asks the server, not the screen. An unknown id gives undefined, which makes the toMatchObject
 * checks fail.
 */
const bookingOf = async (server: Server, wanted: string) => {
  const bookings: { id: string; status: string }[] = await server.look('bookings')
  return bookings.find(({ id }) => id === wanted)
}

/**
 * Returns the whole line with its label, so two walks are compared as text.
 */
async function walkToTime(app: App) {
  await walkQuickWay(app, '张美华')
  return app.top.getByText(/^余号：/).innerText()
}

/** At a prison that wants a deposit; tells how many places there were. */
async function bookWithDeposit(app: App) {
  // Read before the booking is sent, so the number still counts the place that this booking is
  // about to take.
  const places = await walkToTime(app)
  await submitBooking(app)
  await app.isAt(at('success-non-payment'))
  await expect(app.top.getByText('提交成功')).toBeVisible()
  return places
}

test.use({ signedInAs: '王秀兰' })

test.describe('a booking that wants a deposit', () => {
  test.use({ signedInAs: '张美华' })
  test.beforeEach(async ({ app, page }) => {
    // The home page has to be reached before the clock is moved, so that the app starts with the
    // right time and is put wrong afterwards.
    await app.isAt('pages/index/home')
    // A phone that is an hour ahead takes the booking for long lapsed, if it trusts its own clock.
    await page.clock.setSystemTime(testTime + 3_600_000)
  })

  test('is cancelled when its time is over, and its place is free again', async ({ app, page }) => {
    const places = await bookWithDeposit(app)
    // Ten minutes are given, so nine and some seconds are left here. Reckoned by the phone's own
    // clock it would be about fifty minutes too late.
    await expect(app.top.getByText(/9分钟\d+秒内请补齐差额/)).toBeVisible()
    await app.back()
    // The first step back does not leave the result page; its own pay button is used next.
    await app.isAt(at('success-non-payment'))
    await app.isAnswered()
    await tap(app, '立即支付￥20.00')
    await expect(page.getByText('您的押金已不足20元')).toBeVisible()

    await app.pass(10 * minute)
    await expect(app.top.getByText('您的预约账单已自动取消')).toBeVisible()
    // Sought on the whole page, so a pay button left in a pop-up would fail this too.
    await expect(page.getByRole('button', { name: /立即支付/ })).toBeHidden()
    await app.back()
    await app.isAt('pages/index/home')
    // Walks to the days once more. The text is equal only if the place that was taken has been
    // given back.
    expect(await walkToTime(app)).toBe(places)
  })

  test('that is paid at the last moment is not called cancelled', async ({ app, page, server }) => {
    await bookWithDeposit(app)
    await expect(app.top.getByText(/内请补齐差额/)).toBeVisible()
    // The deposit is paid while this page still counts down, so at the end of the ten minutes it
    // must go by the server's state and not by its own count.
    await payDepositElsewhere(page, server)
    await app.pass(10 * minute)
    await expect(app.top.getByText('可到预约记录中查询审批状态')).toBeVisible()
    await app.back()
    await app.isAt('pages/index/home')
  })

  test('counts down in the records and leaves them with its pay pop-up', async ({ app, page, server }) => {
    await bookWithDeposit(app)
    await app.open(at('video_record'))
    // A reload drops what the page holds in memory, so the count-down has to be set up afresh.
    await page.reload()
    await expect(rows(app)).toContainText('待支付押金')
    // The refusal is used up by the first tap; the second tap on the same button gets an answer
    // and opens the pop-up.
    await server.weatherOnce('refusing', 'getSyouSet')
    await tap(app, /分钟\d+秒后自动取消预约/)
    await expect(page.getByText('押金信息查询失败')).toBeVisible()
    await tap(app, /分钟\d+秒后自动取消预约/)
    const notice = page.getByText('您的押金已不足20.00元')
    await expect(notice).toBeVisible()

    await app.pass(10 * minute)
    await expect(notice).toBeHidden()
    await expect(app.top.getByText('暂时没有记录')).toBeVisible()
  })

  test('says what is to be paid, also when its answer was lost', async ({ app, page, server }) => {
    await walkToTime(app)
    // The booking is made on the server, but its reply does not arrive. The app then ends on the
    // detail page instead of the result page, and has to offer payment there.
    await server.weatherOnce('replyLost', 'reqAiphoneAddaiphoneappoint')
    await submitBooking(app)
    await app.isAt(at('video_detail'))
    await app.tap('立即支付')
    await expect(page.getByRole('button', { name: '立即支付￥20.00' })).toBeVisible()
  })

  test('that is refused is not called a success', async ({ app, page, server }) => {
    await bookWithDeposit(app)
    await payDepositElsewhere(page, server)
    const { waiting } = await (await page.request.get('/server/panel/state')).json()
    // Looks for the entry by the start of its title. If none is waiting, find gives undefined and
    // taking `id` from it throws, which ends the test here.
    const { id } = waiting.find(({ title }: { title: string }) => title.startsWith('张伟的视讯电话预约'))
    await page.request.post(`/server/panel/decide?id=${id}&choice=拒绝`)
    await page.reload()
    await expect(app.top.getByText('预约未通过')).toBeVisible()
    await expect(app.top.getByText('该时段无法安排')).toBeVisible()
  })

  test('names no price before the balance is known, and the whole one when it cannot be', async ({
    app,
    page,
    server,
  }) => {
    await server.weatherOnce('hanging', 'appointmentAmount')
    await bookWithDeposit(app)
    await app.pass(5)
    await expect(app.top.getByRole('button', { name: '重新查询' })).toBeVisible()
    // No element at all may hold the price while the balance is unknown.
    await expect(app.top.getByText('20.00')).toHaveCount(0)

    await app.back()
    // Now the question is refused instead of left open, and the app falls back to the full ￥20.00.
    await server.weatherOnce('refusing', 'appointmentAmount')
    await app.tap('返回')
    await app.tap('立即充值')
    await expect(app.top.getByRole('button', { name: '立即支付￥20.00' })).toBeVisible()
    await app.tap('返回')
    await page.getByRole('button', { name: '取消', exact: true }).click()
    await app.isAt('pages/index/home')
  })

  test('cannot be paid twice on return to its result', async ({ app, page, server }) => {
    await bookWithDeposit(app)
    await app.tap('返回')
    await app.isAnswered()
    await app.tap('立即充值')
    await app.isAt('pages/aiphone/deposit/pay')
    await payDepositElsewhere(page, server)
    // Set before going back, because the return asks for the detail. While that answer is missing
    // no pay button may show, as the deposit is already paid.
    await server.weatherOnce('hanging', 'reqAiphoneGetappappointdetail')
    await app.back()
    await app.isAt(at('success-non-payment'))
    await app.pass(5)
    await expect(app.top.getByRole('button', { name: /立即支付/ })).toBeHidden()
    await app.tap('重新查询')
    await expect(app.top.getByText('可到预约记录中查询审批状态')).toBeVisible()
  })

  // With 'fine' the return reads the paid state at once; with 'lost' the old pay button stays, and
  // tapping it has to find out that the deposit is paid.
  for (const weather of ['fine', 'lost'] as const) {
    test(`cannot be paid twice on return to its detail, the network being ${weather}`, async ({
      app,
      page,
      server,
    }) => {
      await bookWithDeposit(app)
      // Takes the first booking for the one just made, which relies on the server listing the
      // newest first.
      await app.open(at('video_detail'), { recordId: (await server.look('bookings'))[0].id })
      await app.tap('立即支付')
      await app.tap('立即支付￥20.00')
      await app.isAt('pages/aiphone/deposit/pay')
      await payDepositElsewhere(page, server)
      await server.weatherOnce(weather, 'reqAiphoneGetappappointdetail')
      await app.back()
      if (weather === 'lost') {
        await expect(page.getByText('查询预约详情失败')).toBeVisible()
        await app.tap('立即支付')
        await expect(page.getByText('押金已支付，不用再付')).toBeVisible()
      }
      await expect(app.top.getByText('待审批')).toBeVisible()
      await expect(page.getByRole('button', { name: /立即支付/ })).toHaveCount(0)
    })
  }
})

test('the records show every state, and a cancelled booking moves to the cancelled ones', async ({
  app,
  page,
  server,
}) => {
  await app.open(at('video_record'))
  // The counts add up to six bookings. 待审批 has to stay last: its tab is then open with a single
  // row, which the click below needs.
  for (const [name, count] of Object.entries({ 已通过: 2, 未通过: 1, 已取消: 1, 已过期: 1, 待审批: 1 })) {
    await tab(app, name)
    await expect(rows(app)).toHaveCount(count)
    await expect(rows(app).first()).toContainText(name)
  }

  await rows(app).click()
  await tap(app, '取消预约')
  await page.getByRole('button', { name: '是', exact: true }).click()
  await expect(page.getByText('取消预约成功!')).toBeVisible()
  await expect(app.top.getByText('取消原因')).toBeVisible()
  await expect(app.top.getByRole('button', { name: '取消预约' })).toBeHidden()
  // The status was 'W' while the booking waited, and is 'Q' once it is cancelled.
  expect(await bookingOf(server, 'booking-1')).toMatchObject({ status: 'Q' })

  await app.top.getByText('返回', { exact: true }).click()
  await app.isAt(at('video_record'))
  await expect(app.top.getByText('暂时没有记录')).toBeVisible()
  await tab(app, '已取消')
  // One was cancelled before, and the one from this test makes two.
  await expect(rows(app)).toHaveCount(2)
})

test('the records follow the detail that was read', async ({ app }) => {
  await app.open(at('video_record'))
  // Waits until the list has loaded, so that the detail is opened over a filled list and the
  // change of tab on return can be seen.
  await expect(rows(app)).not.toHaveCount(0)
  await app.open(at('video_detail'), { recordId: 'booking-3' })
  await expect(app.top.getByText('审核结果')).toBeVisible()
  await app.back()
  await expect(app.top.getByRole('tab', { selected: true })).toHaveText('未通过')
  await expect(rows(app)).toHaveCount(1)
})

test('a booking without a time is listed and shown', async ({ app, page }) => {
  // Has to be in place before the records are opened, or the list would arrive with the time in
  // it.
  await dropTimeOf(page, 'booking-1')
  await app.open(at('video_record'))
  await rows(app).click()
  await app.isAt(at('video_detail'))
  await expect(app.top.getByText('预约时间：', { exact: true })).toBeVisible()
})

test('a cancel that people have left still tells its outcome', async ({ app, page, server }) => {
  await app.open(at('video_record'))
  await rows(app).click()
  // The server cancels the booking but holds back its reply, so people can leave while 加载中 still
  // shows.
  await server.weatherOnce('replyHanging', 'reqAiphoneCancelappointment')
  await tap(app, '取消预约')
  await page.getByRole('button', { name: '是', exact: true }).click()
  await expect(page.getByText('加载中')).toBeVisible()
  await app.tap('返回')
  await app.isAt(at('video_record'))
  await app.pass(2 * minute + 1)
  // The s flag lets the dot run over line breaks between the name and the outcome.
  await expect(page.getByRole('dialog', { name: '提示' })).toContainText(/李明.*取消预约成功!/s)
})

test('look-ups that hang are repeated by another tap, and those that were left end quietly', async ({
  app,
  page,
  server,
}) => {
  await server.weatherOnce('hanging', 'reqAiphoneGetverifysyoubyphone')
  await app.open(at('video_menu'))
  await app.pass(5)
  await page.getByRole('button', { name: '不再等待' }).click()

  // Spoils the first request for the list; tapping the tab asks again and gets the rows.
  await server.weatherOnce('hanging', 'reqAiphoneMyappointment')
  await tap(app, /^预约记录/)
  await tab(app, '待审批')
  await server.weatherOnce('replyHanging', 'reqAiphoneGetappappointdetail')
  await rows(app).click()
  await app.isAt(at('video_detail'))
  await app.tap('返回')
  await expect(rows(app)).toHaveCount(1)

  await app.pass(2 * minute)
  await app.isAnswered()
  // count() reads once and does not wait, so the hanging requests must have run out and been
  // answered before it. Hidden texts are left out of the count.
  expect(
    await page
      .getByText(/失败|加载中/)
      .filter({ visible: true })
      .count(),
  ).toBe(0)
})

test('a cancel is called a success only when the booking is cancelled', async ({ app, page, server }) => {
  await app.open(at('video_detail'), { recordId: 'booking-1' })
  const cancel = async () => {
    await tap(app, '取消预约')
    await page.getByRole('button', { name: '是', exact: true }).click()
  }
  const success = page.getByText('取消预约成功!')

  await server.weatherOnce('refusing', 'reqAiphoneCancelappointment')
  await cancel()
  await expect(page.getByText('预约还没有取消')).toBeVisible()

  // Lasts until it is set back, so a follow-up question is lost as well and the app cannot tell
  // the outcome. It must not claim success.
  await server.weather('lost')
  await cancel()
  await expect(page.getByText('请稍后查看预约是否已取消')).toBeVisible()
  await expect(success).toBeHidden()
  await server.weather('fine')
  expect(await bookingOf(server, 'booking-1')).toMatchObject({ status: 'W' })

  // Here the cancel is carried out and just its reply is lost, so the app can still learn the
  // truth by asking again.
  await server.weatherOnce('replyLost', 'reqAiphoneCancelappointment')
  await cancel()
  await expect(success).toBeVisible()
  expect(await bookingOf(server, 'booking-1')).toMatchObject({ status: 'Q' })
})

test('a visiting day that comes as a time stamp is marked on its day in China', async ({ app, page }) => {
  await page.clock.setSystemTime('2040-03-15')
  // Midnight of 8 March in China is 16:00 on 7 March in UTC, so a phone that reads the stamp in a
  // zone further west would mark the 7th.
  const result = [{ DATE: Date.parse('2040-03-08T00:00+08:00') }]
  await page.route('**/getDateOfInterList', (route) => route.fulfill({ json: { code: 200, result } }))
  await app.open('pages/meetingQuery/meetingQuery-detail', { companyName: '青山监狱' })
  // One pattern demands one marked button, and the anchor keeps 18 or 28 from passing as 8.
  await expect(app.top.getByRole('button').filter({ hasText: '探访日' })).toHaveText(/^\s*8\s*探访日/)
})

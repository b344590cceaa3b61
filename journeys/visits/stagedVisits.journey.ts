/*
 * Books visits in person, which two folders of pages offer with the same steps. A link with the
 * unit's address opens the first step, and a shared walk leads from there to the open
 * confirmation, which each test answers in its own way. The tests then turn to bookings whose
 * outcome is in doubt: the app must remember them over a reload, a new walk or a change of
 * account, and ask before sending again. The bookings stored on the server show whether it kept to
 * that.
 */
import type { Route as PageRoute } from '@playwright/test'
import type { Route } from '../../src/core/pages'
import { expect, minute, test } from '../support'
import type { App } from '../support/app'
import type { Server } from '../support/server'

type Folder = 'faceMeeting' | 'nowmeeting'
const at = (folder: Folder, step: string) => `pages/meetingPackage/${folder}/${step}` as Route
const submitted: Route = 'pages/meetingPackage/handle-success/handle-success'

/**
 * Opens the first step directly, with the unit's address in the link, as a push does. The slash at
 * the end belongs to the address.
 */
const start = (app: App, server: Server, folder: Folder, unit: string) =>
  app.open(at(folder, 'select-criminal'), { to_url: `${server.address}server/unit/${unit}/` })

/** From the inmate to the confirmation, with as many relatives as can come. */
async function walkToConfirmation(app: App, folder: Folder) {
  await app.tap('下一步')
  // Takes up to three relatives at once instead of tapping each name.
  await app.tap('多选，可选3人')
  await app.tap('下一步')
  await app.isAt(at(folder, 'select-time'))
  // Leaves the question open; the caller decides how it is answered.
  await app.tap('提交预约')
}

interface Visit {
  id: string
  party: { name: string }[]
}
/** The seeded ones have other ids. */
const madeOf = async (server: Server) =>
  ((await server.look('unitBookings')) as Visit[]).filter(({ id }) => id.startsWith('meeting-'))

// Each row gives the account, its pages, its unit, the heading in the records, and the relatives
// in the order in which they are stored. The constant assertion keeps the folder a literal, which
// the helpers need as their type.
for (const [who, folder, unit, title, family] of [
  ['13800138000', 'faceMeeting', 'jy-qingshan', '现场会见', '王秀兰 李国华 李静'],
  ['13800138003', 'nowmeeting', 'jd-chunhui', '现场探视', '李桂英 李德明 黄丽'],
] as const) {
  test(`book a visit in person that a push has begun (${folder}), where there are no remote meetings, and find it`, async ({
    app,
    page,
    server,
  }) => {
    await page.route(/getTmSyou/, (route) =>
      route.request().postDataJSON().type === 'ycService'
        ? route.fulfill({ json: { code: 500, message: '该单位未开通远程会见' } })
        : route.fallback(),
    )
    await app.signInAs(who)
    await start(app, server, folder, unit)
    await walkToConfirmation(app, folder)
    await app.answer('确认提交')
    await app.isAt(submitted)
    const made = await madeOf(server)
    // One entry stands for one booking, so this checks the number of bookings as well as who
    // comes.
    expect(made.map(({ party }) => party.map(({ name }) => name).join(' '))).toEqual([family])

    await app.tap('预约信息查询')
    await expect(app.top.getByRole('heading', { name: title })).toContainText('未审批')
    await app.back()
    await app.isAt(submitted)
    // Back from the success page leads home, not into the steps of the finished booking.
    await app.back()
    await app.isAt('pages/index/home')
  })
}

test.describe('of a family at a prison', () => {
  test.use({ signedInAs: '王秀兰' })

  test('no server gets an identity number that the main server has not named', async ({ app, page }) => {
    const stranger = 'https://units.example/'
    const asked = app.countRequests(stranger)
    // Set up before the pages open, so that no request can leave for this address while the
    // counter still records each attempt.
    await page.route(`${stranger}**`, (route) => route.abort())
    // Each step is opened by its own link, because a check at the first one alone would leave the
    // later ones open to a foreign address.
    for (const step of ['select-criminal', 'select-peo', 'select-time']) {
      await app.open(at('faceMeeting', step), { to_url: stranger })
      await expect(app.top.getByText('无法确认该预约所在的单位')).toBeVisible()
    }
    expect(asked).toEqual([])
  })

  test('a visit that was not answered may have been made, and is only sent again by intent', async ({
    app,
    page,
    server,
  }) => {
    await start(app, server, 'faceMeeting', 'jy-qingshan')
    await walkToConfirmation(app, 'faceMeeting')
    // The visit is stored at once, but the reply hangs. After three minutes the app has to give up
    // waiting and say that the visit may exist.
    await server.weatherOnce('replyHanging', 'meeting_make')
    await app.answer('确认提交')
    await app.pass(3 * minute)
    await expect(page.getByText(/没有收到回复，李明 .*的预约可能已经提交成功/)).toBeVisible()
    await app.answer('我知道了')
    expect(await madeOf(server)).toHaveLength(1)

    // The doubt must outlast a reload, so the second question has to come up again.
    await page.reload()
    await app.tap('提交预约')
    await app.answer('确认提交')
    await app.answer('先不提交')
    // Lets requests finish before counting, so a visit sent against people's will would be seen.
    await app.isAnswered()
    expect(await madeOf(server)).toHaveLength(1)

    await app.answer('确认提交')
    await app.answer('再次提交')
    await app.isAt(submitted)
    expect(await madeOf(server)).toHaveLength(2)
  })

  test('a visit that was refused by code alone may be made later: the same one only goes out again by intent', async ({
    app,
    page,
    server,
  }) => {
    const sent = app.countRequests('makeMeeting')
    await start(app, server, 'faceMeeting', 'jy-qingshan')
    await walkToConfirmation(app, 'faceMeeting')
    // The text 'false' has to count as a refusal. It names a reason, so the next confirmation goes
    // out without a second question.
    const refusal = { code: 200, status: 'false', message: '该时间段已约满' }
    await page.route(/makeMeeting/, (route) => route.fulfill({ json: refusal }), { times: 1 })
    await app.answer('确认提交')
    await expect(page.getByText(refusal.message)).toBeVisible()

    // Denied now, but made a little later. Such an answer leaves a doubt, unlike the refusal
    // before it.
    await server.weatherOnce('deniedLate', 'meeting_make')
    await app.answer('确认提交')
    await expect(page.getByText('系统繁忙')).toBeVisible()
    await app.pass(20)
    expect(await madeOf(server)).toHaveLength(1)
    await app.answer('确认提交')
    await app.answer('先不提交')
    // One request for the refusal and one for the late visit; the declined question adds none.
    expect(sent).toHaveLength(2)

    await app.answer('暂不提交')
    // Another time is another visit, so it goes out without the second question.
    await app.top.locator('.slots [aria-pressed=false]').first().click()
    await app.tap('提交预约')
    await app.answer('确认提交')
    await app.isAt(submitted)
    expect(await madeOf(server)).toHaveLength(2)

    // Walks the whole way again with the choices made in advance, and so asks for the first visit
    // once more.
    const bookAgain = async () => {
      await start(app, server, 'faceMeeting', 'jy-qingshan')
      await walkToConfirmation(app, 'faceMeeting')
      await app.answer('确认提交')
    }
    await bookAgain()
    await app.answer('先不提交')
    expect(await madeOf(server)).toHaveLength(2)
    // After half an hour the doubt no longer counts, and the same visit goes out without the
    // second question.
    await app.pass(30 * minute)
    await bookAgain()
    await app.isAt(submitted)
    expect(await madeOf(server)).toHaveLength(3)
  })

  test('a visit that is answered only after the next one is told as one too many', async ({
    app,
    page,
    server,
  }) => {
    await start(app, server, 'faceMeeting', 'jy-qingshan')
    await walkToConfirmation(app, 'faceMeeting')
    const answerLate = async (route: PageRoute) => {
      // The server makes the visit now, but the page gets the answer only after the next visit has
      // reached its success page. The route holds for one request, so that next one is not
      // delayed.
      const response = await route.fetch()
      await page.waitForURL(/handle-success/)
      await route.fulfill({ response })
    }
    await page.route(/makeMeeting/, answerLate, { times: 1 })
    await app.answer('确认提交')
    await expect(page.locator('.wait-box')).toBeVisible()
    await page.clock.fastForward(5000)
    await page.getByRole('button', { name: '不再等待' }).click()
    await app.answer('确认提交')
    await app.answer('再次提交')
    // Both visits exist by then, and the late answer must be told although people have gone on.
    await expect(page.getByText(/^之前没有成功的预约（李明 .*）后来也提交成功了，多了一条预约/)).toBeVisible()
    expect(await madeOf(server)).toHaveLength(2)
  })

  test('an answer that comes after the sign-out leaves its family the question', async ({
    app,
    page,
    server,
  }) => {
    await start(app, server, 'faceMeeting', 'jy-qingshan')
    await walkToConfirmation(app, 'faceMeeting')
    await page.route(/makeMeeting/, async (route) => {
      const response = await route.fetch()
      // Holds the answer until the app is back at its home, which happens with the change of
      // account.
      await page.waitForURL(/pages\/index\/home/)
      await route.fulfill({ response })
    })
    await app.answer('确认提交')
    // The visit has to be stored before the account changes, or there would be nothing to be in
    // doubt about.
    await expect.poll(() => madeOf(server)).toHaveLength(1)
    await app.signInAs('李桂英')

    // The first family comes back and must still be asked, although its answer arrived while it
    // was signed out.
    await app.signInAs('王秀兰')
    await start(app, server, 'faceMeeting', 'jy-qingshan')
    await walkToConfirmation(app, 'faceMeeting')
    await app.answer('确认提交')
    await app.answer('先不提交')
    expect(await madeOf(server)).toHaveLength(1)
  })
})

/*
 * Takes a lawyer through booking a meeting with an inmate: prison, search, place, papers,
 * companions, time slot and confirmation, then the record and its cancellation. The helpers cover
 * stretches of that path, and each test leaves it at another point to lose a request, reload, go
 * back or have the server refuse. madeBy reads the server's own bookings, which shows whether a
 * lost reply led to none, one or two. The last tests begin with meetings that are already approved
 * and look at what a cancellation tells when the lists fail.
 */
import type { Page, Route as PageRoute } from '@playwright/test'
import type { Route } from '../../src/core/pages'
import { pickInAlbum } from '../family/photoSteps'
import { expect, test } from '../support'
import type { App } from '../support/app'
import type { Server } from '../support/server'

/**
 * The page names mix hyphens and underscores, and the cast hides a wrong one from the compiler.
 */
const at = (page: string) => `pages/meetingPackage/long_meeting_ls/${page}` as Route

/**
 * Searches with Enter instead of the button. The default number goes with 李明; the same number
 * under another name is how a search without a result is made.
 */
async function search(app: App, name: string, idcard = '440106199005170036') {
  await app.fill({ 请输入服刑人员姓名: name, 请输入服刑人员身份证号: idcard })
  await app.top.getByPlaceholder('请输入服刑人员身份证号').press('Enter')
}

/**
 * Names only what the code here reads by itself; the matchers look at further fields such as place
 * and status. The first of the party is the lawyer, which madeBy relies on.
 */
interface Booking {
  id: string
  day: string
  slot: string
  party: { name: string }[]
}

/** Without those that were there from the start. */
const madeBy = async (server: Server, lawyer: string) =>
  ((await server.look('unitBookings')) as Booking[]).filter(
    ({ id, party }) => party[0]?.name === lawyer && !id.startsWith('lawyer-'),
  )

/** At 青山监狱, where lawyers can meet people. */
async function openSearch(app: App) {
  await app.open(at('select_syou'))
  await app.tapRow('青山监狱')
  await app.tap('下一步')
  await app.isAt(at('select-criminal'))
}

async function addPaper(app: App, page: Page) {
  await app.tap('相关证明材料')
  await pickInAlbum(page)
}

/** Up to the question whether everything is right. */
async function takeFreeSlot(app: App) {
  // Picks the first slot in page order that is still free, so which time it is depends on the
  // server's data.
  await app.top
    .getByRole('button', { name: /可预约/, disabled: false })
    .first()
    .click()
  await app.tap('提交预约')
}

test.use({ signedInAs: '陈明哲' })

test('a lawyer books a meeting once, past every wrong turn, and cancels it', async ({
  app,
  page,
  server,
}) => {
  await app.open(at('select_menu'))
  // One call is left hanging, and the next taps must work all the same.
  await server.weatherOnce('hanging', 'ProtocolApi')
  await app.tapRow('律师会见预约')
  await app.tap('立即预约')
  await app.tapRow('石桥监狱')
  await app.tap('下一步')
  // The refusal leaves the list of prisons open, so another row can be tapped straight away.
  await expect(page.getByText('石桥监狱尚未开通律师会见预约服务，请重新选择')).toBeVisible()
  await app.tapRow('青山监狱')
  await app.tap('下一步')

  await search(app, '李明')
  await expect(app.top.getByRole('button', { name: /李明/ })).toBeVisible()
  await search(app, '李小明')
  await expect(app.top.getByText('未查询到该服刑人员')).toBeVisible()
  await expect(app.top.getByRole('button', { name: '下一步' })).toBeDisabled()
  await server.weatherOnce('lost', 'remote_meeting_common')
  await search(app, '李明')
  // A search that got no answer must not claim that nobody was found. The button then repeats it
  // with the fields as they are.
  await expect(app.top.getByText('未查询到该服刑人员')).toBeHidden()
  await app.tap('查询')
  await app.tap('下一步')

  await app.tap('朝阳区')
  for (const name of ['广东省', '广州市', '天河区']) await page.getByRole('menuitemradio', { name }).click()
  await app.tapRow('天河区司法局')
  await app.tap('下一步')

  // A paper that was not uploaded blocks the next step until the retry on the picture itself
  // succeeds.
  await server.weatherOnce('lost', 'remote_meeting_upload')
  await addPaper(app, page)
  await expect(page.getByText('图片上传失败')).toBeVisible()
  await expect(app.top.getByRole('button', { name: '下一步' })).toBeDisabled()
  await app.tap('上传失败，点此重试')
  await expect(app.top.getByRole('button', { name: '下一步' })).toBeEnabled()

  await app.tap('添加')
  // This number is already taken within the party. It is noticed only at 下一步, after the reload,
  // and correcting the one field is enough to go on.
  await app.fill({ 请输入姓名: '林悦', 请输入证件号码: '440106198604160018', 请输入联系方式: '13800138019' })
  await addPaper(app, page)
  await expect(app.top.getByRole('button', { name: '下一步' })).toBeEnabled()
  // Neither the companion nor the lawyer's own papers are lost.
  await page.reload()
  await app.tap('下一步')
  await expect(page.getByText('证件号码重复，请检查预约人员已使用证件号码')).toBeVisible()
  await app.fill({ 请输入证件号码: '440106199708220029' })
  await app.tap('下一步')
  await app.isAt(at('select-lawyer'))
  await app.tap('下一步')

  await takeFreeSlot(app)
  // The booking is saved although its answer is lost. Below, the success page must appear and the
  // server must hold exactly one booking.
  await server.weatherOnce('replyLost', 'save_lsyy')
  await app.answer('确认提交')
  await app.isAt(at('handle-success'))
  const made = await madeBy(server, '陈明哲')
  expect(made).toMatchObject([
    { place: 'place-tianhe', status: 'F', party: [{ relation: '律师' }, { name: '林悦' }] },
  ])

  await server.decide('通过', '陈明哲')
  await app.tap('预约信息查询')
  await app.top.getByRole('tab', { name: '审批通过' }).click()
  await app.tapRow('青山监狱')
  // The assertion above has made sure that there is one booking, so made[0] exists; its day and
  // slot name the button.
  await app.top.getByRole('button', { name: `${made[0]!.day} ${made[0]!.slot}` }).click()
  // Rewrites the status as a word: '1' becomes 'true', and anything else, the number 1 included,
  // becomes 'false'. The page has to understand this form of the answer as well.
  await app.editReplies<{ status: unknown }>('generalInterface', (answer) => {
    answer.status = String(answer.status === '1')
  })
  // No list tells whether it was cancelled.
  const showList = await app.holdBack(/getReservationInfo/)
  // The list is held back meanwhile, so the notice of success cannot wait for it. showList lets it
  // through afterwards.
  await cancel(app)
  await expect(page.getByText('取消成功')).toBeVisible()
  showList()
  await app.isAt(at('record'))
  expect(await madeBy(server, '陈明哲')).toMatchObject([{ status: 'Q' }])
})

test('a search finds both numbers of an inmate, and the one that is left ticked is booked', async ({
  app,
  page,
  server,
}) => {
  await openSearch(app)
  await search(app, '吴刚', '440106198811230033')
  // This ticks the second number as well, and the page says that the first would be booked.
  // Tapping the first one then unticks it, so 4401000135 is what the server must hold.
  await app.top.getByRole('button', { name: '4401000135' }).click()
  await expect(app.top.getByText('只会预约第一位：吴刚（编号 4401000076）')).toBeVisible()
  await app.top.getByRole('button', { name: '4401000076' }).click()
  await app.tap('下一步')
  await app.tapRow('望京司法所')
  await app.tap('下一步')
  await addPaper(app, page)
  await app.tap('下一步')
  await takeFreeSlot(app)
  await app.answer('确认提交')
  await app.isAt(at('handle-success'))
  expect(await madeBy(server, '陈明哲')).toMatchObject([{ percode: '4401000135', place: 'place-wangjing' }])
})

test('a time that was refused as taken is offered no longer', async ({ app, page }) => {
  await openSearch(app)
  await search(app, '李明')
  await app.tap('下一步')
  await app.tapRow('望京司法所')
  await app.tap('下一步')
  await addPaper(app, page)
  // Read by the route each time it answers. Setting it to 0 before confirming makes the first slot
  // full from the next load on.
  let status = 1
  await page.route(/generalInterface/, (route) => {
    const timeList = [
      { time: '09:00-09:30', status },
      { time: '14:00-14:30', status: 1 },
    ]
    const result = { info: '', result: [{ year: '2027-03-08', timeList }] }
    return route.fulfill({ json: { code: 200, status: 1, result } })
  })
  await app.tap('下一步')
  await takeFreeSlot(app)
  // The outer status reports success and only the inner one, 0, carries the refusal, so the page
  // has to look inside result.
  const refusal = { code: 200, status: 1, result: { status: 0, message: '该时间段已约满' } }
  await page.route(/judicialApply/, (route) => route.fulfill({ json: refusal }))
  status = 0
  await app.answer('确认提交')
  await expect(page.getByText('该时间段已约满')).toBeVisible()
  await expect(page.getByRole('dialog', { name: '订单确认' })).toContainText('2027-03-08 09:00-09:30')
  await app.answer('暂不提交')
  await expect(app.top.getByRole('button', { name: '09:00-09:30 已约满' })).toBeDisabled()
  // The afternoon slot is still free, but it is not chosen on its own, so there is nothing to
  // submit.
  await expect(app.top.getByRole('button', { name: '提交预约' })).toBeDisabled()
})

test('companions come along to another prison, whose papers are asked for anew', async ({
  app,
  page,
  server,
}) => {
  const companion = {
    请输入姓名: '林悦',
    请输入证件号码: '440106199708220029',
    请输入联系方式: '13800138019',
  }
  await openSearch(app)
  await search(app, '李明')
  await app.tap('下一步')
  await app.tapRow('望京司法所')
  await app.tap('下一步')
  await app.tap('添加')
  await app.fill(companion)
  await app.back()
  // Declines to leave, so the companion's form stays open with its fields and the paper can still
  // be added.
  await app.answer('取消')
  await addPaper(app, page)
  await app.tap('下一步')
  await app.isAt(at('select-lawyer'))
  // The way back must survive a reload: from here each step has to lead to the one before, down to
  // the choice of prison.
  await page.reload()
  for (const step of ['select-lawyer', 'select-unit', 'select-criminal']) {
    await app.isAt(at(step))
    await app.back()
  }

  await app.isAt(at('select_syou'))
  await app.tapRow('临江监狱')
  await app.tap('下一步')
  await search(app, '张伟', '440106200002140077')
  await app.tap('下一步')
  await app.tapRow('望京司法所')
  await app.tap('下一步')
  await addPaper(app, page)
  await app.tap('下一步')
  // The companion's name and number came along, but papers count for one prison only, so they have
  // to be added again.
  await expect(page.getByText('请补充林悦的相关证明材料')).toBeVisible()

  await app.tap('修改林悦的信息')
  await app.fill({ 请输入姓名: '林小悦' })
  await addPaper(app, page)
  await expect(app.top.getByRole('button', { name: '下一步' })).toBeEnabled()
  // The arrow keeps what was changed.
  await app.tap('返回')
  await app.isAt(at('select-lawyer'))
  await app.tap('下一步')
  await takeFreeSlot(app)
  await app.answer('确认提交')
  await app.isAt(at('handle-success'))
  const [made] = await madeBy(server, '陈明哲')
  // One paper of the lawyer and one of the companion, under the new name. Only the first booking
  // is looked at here, so this does not count them.
  expect(made).toMatchObject({
    syoufk: 'jy-linjiang',
    party: [{ relation: '律师' }, { name: '林小悦' }],
    papers: [expect.any(String), expect.any(String)],
  })
})

/** The first of the two meetings that are there from the start. */
async function openApproved(app: App) {
  await app.open(at('record'))
  await app.top.getByRole('tab', { name: '审批通过' }).click()
  // The row tells how many meetings it holds, so these journeys need two approved ones to be there
  // at the start.
  await app.tapRow('青山监狱 ?2条')
  await app.tapRow('李明')
  await app.isAt(at('detail'))
}

/**
 * The response itself has HTTP status 200, the default of fulfill; the code in the body alone says
 * that it failed.
 */
const refuse = (route: PageRoute) => route.fulfill({ json: { code: 500, message: '系统维护中' } })

/**
 * Ends with the confirmation. What comes of it is left to the caller, since it can be a success, a
 * failure or no answer.
 */
async function cancel(app: App) {
  await app.tap('取消预约')
  await app.answer('确定')
}

test('a meeting that was cancelled no longer stands in a list that cannot be loaded anew', async ({
  app,
  page,
}) => {
  await openApproved(app)
  // Refuses one load only, the one after the cancellation. The reload then gets through and shows
  // one meeting of the two.
  await page.route(/getReservationInfo/, refuse, { times: 1 })
  await cancel(app)
  await app.isAt(at('record'))
  await expect(page.getByText('取消成功')).toBeVisible()
  await app.tap('重新加载')
  await expect(app.top.getByText('1条')).toBeVisible()
})

test('a cancel that got no answer is not called impossible while the lists cannot tell', async ({
  app,
  page,
  server,
}) => {
  await openApproved(app)
  // Refuses every load until unroute. The first cancel is done but unanswered, and no list can
  // prove it, so the page says just that; the second must pass on the list's failure. Once the
  // lists work again, the third attempt finds the meeting cancelled and reports success.
  await page.route(/getReservationInfo/, refuse)
  await server.weatherOnce('replyLost', 'lsyy_cancel')
  await cancel(app)
  await expect(page.getByText('没有收到回复，请稍后查看预约是否已取消')).toBeVisible()
  await cancel(app)
  await expect(page.getByText('系统维护中')).toBeVisible()
  await page.unroute(/getReservationInfo/)
  await cancel(app)
  await expect(page.getByText('取消成功')).toBeVisible()
  await app.isAt(at('record'))
})

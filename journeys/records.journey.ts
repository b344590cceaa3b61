/*
 * Checks the family's records of bills, deposits, remittances and withdrawals, and the detail page
 * of bookings that are kept at a unit's own server. Expected years and counts are taken from the
 * server's data and not written down, so they follow it. The booking journeys open a detail by its
 * id and the unit's address, act on it, and compare the app's message with the state that the
 * server or a faked answer gives.
 */
import { expect, test } from './support'
import type { App } from './support/app'
import type { Server } from './support/server'
import { shows } from './visits/callSteps'

test.use({ signedInAs: '王秀兰' })

test('the bills of a year come in two pages, also after one that failed', async ({ app, page, server }) => {
  // The first four characters of the start time are the year. The list is used as newest first:
  // its first entry gives the newest year and its last the oldest.
  const years: string[] = (await server.look('calls'))
    .filter(({ account }: { account: string }) => account === 'family-1')
    .map(({ startTm }: { startTm: string }) => startTm.slice(0, 4))
  const [newest, busiest, oldest] = [years[0], years[10]!, years[years.length - 1]!]
  const rows = app.top.getByRole('listitem')
  async function turnTo(year: string) {
    await app.tap('其它年度')
    await app.tapRow('年度')
    await page.getByRole('button', { name: year, exact: true }).click()
  }

  await app.open('pages/my/my')
  await app.top.getByText('办事记录').click()
  await shows(app, '暂无记录')
  await app.top.getByRole('tab', { name: '账单记录' }).click()
  await shows(app, '消费金额')
  // The bills open at the newest year, so turning is needed only if the busiest is another one.
  if (busiest !== newest) await turnTo(busiest)
  await expect(rows).toHaveCount(15)
  await server.weatherOnce('lost', 'billList')
  await rows.last().scrollIntoViewIfNeeded()
  await app.tap('加载失败，点击重试')
  // The failed page is asked for again, and both pages together must give as many rows as the
  // server has calls in that year.
  await expect(rows).toHaveCount(years.filter((year) => year === busiest).length)
  await shows(app, '数据已全部加载')
  // Counted from 0, this is the 17th row. The first page ends at 15, so a bill of the second page
  // is opened.
  await rows.nth(16).click()
  await shows(app, '账单详情', '2分0秒')
  await app.back()

  await turnTo(oldest)
  await shows(app, '5分0秒')
  await app.top.getByRole('tab', { name: '充值记录' }).click()
  // The other tab starts at the current year again and does not take over the oldest year chosen
  // before.
  await expect(app.top.getByRole('button', { name: '本年度', pressed: true })).toBeVisible()
  await shows(app, '15.00元已付款')
  await app.tapRow('充值')
  await shows(app, '充值详情')
})

test('remittances lead to their detail, and a refused withdrawal says why', async ({ app, server }) => {
  await app.signInAs('孙玉珍')
  await app.open('pages/record/record')
  await shows(app, '700.00元已付款', '700.00元付款失败')
  await app.tapRow('预存金额')
  await shows(app, '预存详情')

  await app.signInAs('李桂英')
  await server.act('提现全部余额')
  await server.decide('拒绝')
  await app.open('pages/record/record', { type: 2 })
  await shows(app, '3.00元不通过', '原因：支付宝账号的实名信息')
  await app.open('pages/notice/messages')
  await shows(app, '提现未完成')
})

test.describe('a booking at a unit’s own server', () => {
  async function push(
    app: App,
    server: Server,
    id: string,
    to_url = `${server.address}server/unit/jy-qingshan/`,
  ) {
    // The first character of the id doubles as the type of the meeting: 1-W is opened with type 1.
    await app.open('pages/record/detail', { id, meeting_type: id[0], to_url })
  }

  for (const [id, cancel] of [
    ['1-W', 'cancel_meeting'],
    ['2-W', 'video_cancel'],
  ] as const) {
    test(`${id} is cancelled with a reason, although the reply is lost`, async ({ app, page, server }) => {
      await push(app, server, id)
      await shows(app, '青山监狱', '身份证:--')
      await app.tap('取消预约')
      await app.top.getByRole('radio', { name: '身体不适' }).click()
      await shows(app, '请选择取消预约的原因')
      // The server cancels but its reply is lost, so the app has to find out by itself that it
      // worked. The note on the server proves that the reason arrived, too.
      await server.weatherOnce('replyLost', cancel)
      await app.answer('确认取消')
      await expect(page.getByText('取消成功')).toBeVisible()
      await shows(app, '已取消')
      expect(await server.look('unitBookings')).toContainEqual(
        expect.objectContaining({ id, note: '身体不适' }),
      )
    })
  }

  test('one that has been closed meanwhile is not cancelled, and stays in sight', async ({
    app,
    page,
    server,
  }) => {
    await push(app, server, '1-W')
    await app.tap('取消预约')
    // The request went well by its code and status, but the inner status 3 says that the booking
    // is closed. The answer is made up here and the server's booking stays as it was, which is why
    // it still shows as waiting below.
    await page.route(/cancelMeeting/, (route) =>
      route.fulfill({ json: { code: 200, status: 1, result: { status: 3 } } }),
    )
    await app.answer('确认取消')
    await expect(page.getByText('预约已关闭,不可取消')).toBeVisible()
    await expect(page.getByRole('dialog', { name: '取消预约' })).toBeHidden()
    await shows(app, '未审批')
  })

  test('one that has expired is deleted, and one that is running is joined', async ({
    app,
    page,
    server,
  }) => {
    for (const id of ['1-E', '2-E']) {
      await push(app, server, id)
      // Only the second deletion loses its reply; both must end with the same message and on the
      // home page.
      if (id === '2-E') await server.weatherOnce('replyLost', 'video_del')
      await app.tap('删除预约')
      await app.answer('确认')
      await expect(page.getByText('删除成功')).toBeVisible()
      await app.isAt('pages/index/home')
    }
    await push(app, server, '1-N')
    await shows(app, '拒绝原因: 当天已约满')
    await push(app, server, '2-A')
    await shows(app, '会见中')
    await app.tap('接听')
    await expect(page.getByRole('dialog', { name: '模拟视频通话中' })).toBeVisible()
  })

  test('a running visit is joined at a centre that offers nothing else', async ({ app, page, server }) => {
    // Questions for one service pass through to the server, and those for other types get an empty
    // result, as from a centre that has just this one.
    await page.route(/getTmSyou/, (route) =>
      route.request().postDataJSON().type === 'jdYcService'
        ? route.fallback()
        : route.fulfill({ json: { status: 1, result: null } }),
    )
    await app.signInAs('李桂英')
    await push(app, server, '4-A', `${server.address}server/unit/jd-chunhui/`)
    await app.tap('接听')
    await expect(page.getByRole('dialog', { name: '模拟视频通话中' })).toBeVisible()
  })

  test('nobody waits at the door of a visit whose sign-in is refused', async ({ app, page, server }) => {
    await push(app, server, '2-A')
    // The first call switches the camera off and the later one on again, so the same booking fails
    // once and can then be joined.
    await app.turnSwitches('相机')
    await app.tap('接听')
    await expect(page.getByText('进入会议失败')).toBeVisible()
    await app.turnSwitches('相机')
    await app.tap('接听')
    await expect(page.getByRole('dialog', { name: '模拟视频通话中' })).toBeVisible()
  })

  test('a server that the main one has not named is not asked', async ({ app, server }) => {
    const asked = app.countRequests('/unit/')
    await push(app, server, '4-W', `${server.address}server/unit/jd-chunhui/`)
    await shows(app, '无法确认该预约所在的单位')
    // The app's own address carries to_url behind its #, and so contains /unit/ as well. Such
    // addresses are left out, and what remains would be requests to the unit.
    expect(asked.filter((url) => !url.includes('#'))).toEqual([])

    // The same link works for a family whose unit the main server has named, so the refusal above
    // is due to the family and not to the address.
    await app.signInAs('李桂英')
    await push(app, server, '4-W', `${server.address}server/unit/jd-chunhui/`)
    await shows(app, '待探视', '学员李强')
    await expect(app.top.getByText('取消预约')).toBeHidden()
  })
})

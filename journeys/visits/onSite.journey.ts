/*
 * Books visits in person along two paths that share one success page: relatives visiting with
 * companions, and official business at a time chosen from a calendar. The forms take a unit, an
 * inmate, people and photos, then a time, and a dialog sums it up before anything is sent. The
 * tests compare what was typed with what the server holds and with what the record pages show. The
 * last group signs in with an account that has no checked identity, which one path allows and the
 * other does not.
 */
import type { Locator, Page } from '@playwright/test'
import type { Route } from '../../src/core/pages'
import { pickInAlbum, takeFace } from '../family/photoSteps'
import { expect, test } from '../support'
import type { App } from '../support/app'
import { choose, madeOf } from './bookingSteps'
import { shows } from './callSteps'

/**
 * Some of the page names are spelt oddly, such as loaction_home and loction_selecttime; they have
 * to be written just like the app's routes.
 */
const visit = (page: string) => `pages/meetingPackage/location_meeting/${page}` as Route
const duty = (page: string) => `pages/meetingPackage/official_duties/${page}` as Route
const submitted = 'pages/meetingPackage/handle-success/handle-success-bd'

/**
 * The row is passed in because the two forms call it differently: 选择单位 for relatives, 关押单位 for
 * official business.
 */
async function chooseUnit(app: App, row: string) {
  await app.tapRow(row)
  await choose(app, '青山监狱')
  await app.tap('确定')
}

/**
 * Looks for the buttons within place only, since the relative's form and a companion's region use
 * the same labels. The album has to be gone before the next button is clicked.
 */
async function addPhotos(page: Page, place: Locator, labels: string[]) {
  const album = page.getByRole('button', { name: '从手机相册选择' })
  for (const name of labels) {
    await place.getByRole('button', { name }).first().click()
    await pickInAlbum(page)
    await expect(album).toBeHidden()
  }
}

test.use({ signedInAs: '王秀兰' })

test('relatives visit in person: a companion is exchanged, the reply gets lost, and one visit is booked', async ({
  app,
  page,
  server,
}) => {
  await app.open('pages/index/jianyu')
  await app.tapRow('现场会见预约')
  await app.isAt(visit('loaction_home'))
  await app.tapRow('现场会见预约')
  await app.tap('立即预约')
  await app.isAt(visit('location_pernows'))

  // Nobody has linked him.
  await chooseUnit(app, '选择单位')
  await app.fill({ 请输入服刑人员姓名: '陈涛', 请输入服刑人员编号: '4401000777' })
  await addPhotos(page, app.top, ['身份证国徽面', '身份证头像面', '结婚证'])
  await choose(app, '添加随行人员')
  // A locator is looked up anew at each use, so this one finds the second companion after the
  // first has been removed.
  const companion = app.top.getByRole('region', { name: '随行人员信息1' })
  const [name, idcard] = ['请输入随行人员姓名', '请输入随行人员身份证号']
  await companion.getByPlaceholder(name).fill('周婷')
  await addPhotos(page, companion, ['身份证国徽面'])
  // Without exact, a longer name that merely contains 删除 would match as well.
  await companion.getByRole('button', { name: '删除', exact: true }).click()
  await choose(app, '添加随行人员')
  await expect(companion.getByPlaceholder(name)).toHaveValue('')
  await companion.getByPlaceholder(name).fill('李静')
  // Typed with spaces and full-width digits on purpose; the server must receive
  // 440106199403030049.
  await companion.getByPlaceholder(idcard).fill('440106 19940303 ００４９')
  await addPhotos(page, companion, ['身份证国徽面', '身份证头像面', '户口本（随行人员页）'])
  await app.tap('下一步')

  await app.isAt(visit('loction_selecttime'))
  await app.tap('提交')
  const sheet = page.getByRole('dialog')
  for (const text of ['陈涛', '青山监狱', '王秀兰', '随行人员1：李静'])
    await expect(sheet).toContainText(text)
  // The companion who was removed must not come back as a second one.
  await expect(sheet).not.toContainText('随行人员2')
  await server.weatherOnce('replyLost', 'reqAiphoneAddaiphoneappoint')
  await app.answer('确认提交')
  await app.isAt(submitted)
  expect(await madeOf(server)).toMatchObject([
    { type: 'meeting', perinfoname: '陈涛', followmanList: [{ name: '李静', idcard: '440106199403030049' }] },
  ])
  // Going back from the success page leads home and not into the form that was already sent.
  await app.back()
  await app.isAt('pages/index/home')

  await app.open(visit('location_record'))
  await app.tapRow('服刑人员：陈涛')
  await shows(app, '预约状态待审批', '会见家属王秀兰', '随行家属李静')
  // Three photos of the relative and three of the companion. The one taken for the removed
  // companion is not among them.
  await expect(app.top.getByAltText('证明资料')).toHaveCount(6)
})

test('of more bookings than a page holds, the cancelled one is gone from those that wait, also while the list is down', async ({
  app,
  page,
  server,
}) => {
  await app.open(visit('loaction_home'))
  await app.tapRow('会见预约记录')
  const rows = app.top.getByRole('listitem')
  await expect(rows).toHaveCount(10)
  // The first page holds ten; reaching its end loads the other two.
  await rows.last().scrollIntoViewIfNeeded()
  await expect(rows).toHaveCount(12)
  // Cuts off the four characters of 预约时间 and the one after them, which leaves the bare time to
  // look for in the other tabs.
  const time = (await rows.first().getByText('预约时间').innerText()).slice(5)
  await rows.first().getByRole('button', { name: '取消预约' }).click()
  // Set once the question is open, so it hits the reload of the list that follows the
  // cancellation, not the cancellation itself.
  await server.weatherOnce('denying', 'reqAiphoneMyappointment')
  await app.answer('确认')
  await expect(page.getByText('取消预约成功')).toBeVisible()
  await shows(app, '加载失败，点击重试')
  // count looks once and does not wait, so a notice on the screen at this moment fails the test,
  // where toBeHidden would wait for it to go.
  expect(await page.getByText('系统维护中').count()).toBe(0)
  await expect(app.top.getByText(time)).toBeHidden()

  await app.top.getByRole('tab', { name: '已取消' }).click()
  await shows(app, time)
  await app.top.getByRole('tab', { name: '已审批' }).click()
  await shows(app, '审批通过', '审批不通过')

  await app.top.getByRole('tab', { name: '待审批' }).click()
  await app.tapRow('服刑人员：李明')
  await shows(app, '所在监所青山监狱')
  await app.tap('取消预约')
  await shows(app, '预约状态已取消')
  // After a cancellation the details page returns to the list by itself, but only once some time
  // has passed.
  await app.pass(2)
  await app.isAt(visit('location_record'))
  await expect(rows).toHaveCount(10)
})

test('official business asks for any half hour, and is found by its time though the server writes it in another way', async ({
  app,
  page,
  server,
}) => {
  await app.open(duty('home'))
  await app.tapRow('非亲属会见预约')
  await app.tap('立即预约')
  await app.isAt(duty('reservation'))
  await chooseUnit(app, '关押单位')
  await app.fill({ 请输入服刑人员姓名: '陈涛', 请输入服刑人员编号: '4401000777' })
  await addPhotos(page, app.top, ['身份证国徽面', '身份证头像面', '介绍信'])
  await app.tap('下一步')

  await app.isAt(duty('selecttime'))
  await app.tap('提交')
  await expect(page.getByText('请选择预约日期时间')).toBeVisible()
  // A day in the next month lies ahead whatever today's date is.
  await app.tap('下个月')
  await app.tap('4')
  await app.top.getByRole('button', { name: '09', exact: true }).click()
  // The page writes month and day without a leading zero, as in 2027-3-4 09:00, while the server
  // keeps 2027-03-04 09:00. With the reply lost, the booking can only be recognised if both are
  // taken as the same time.
  await shows(app, /当前选择：\d{4}-\d+-4 09:00/)
  await app.tap('提交')
  await server.weatherOnce('replyLost', 'reqAiphoneAddaiphoneappoint')
  await app.answer('确认提交')
  await app.isAt(submitted)
  expect(await madeOf(server)).toMatchObject([
    { type: 'unrelated', appointdate: expect.stringMatching(/^\d{4}-\d\d-04 09:00$/) },
  ])

  await app.tap('返回首页')
  await app.open(duty('home'))
  // Official business is listed here together with the visit of 李明, but the relatives' record
  // further down must leave it out.
  await app.tapRow('预约记录')
  await shows(app, '服刑人员：陈涛', '服刑人员：李明')
  await app.open(visit('location_record'))
  // Waiting for a row that belongs here proves that the list has loaded; only then does the
  // absence of the other one mean anything.
  await shows(app, '服刑人员：李明')
  await expect(app.top.getByText('陈涛')).toBeHidden()
})

test.describe('an account whose identity has not been checked', () => {
  // Replaces the account set for the rest of the file, within this group only.
  test.use({ signedInAs: '13800138001' })

  test('official business without a real name', async ({ app, page, server }) => {
    await app.open(duty('unrelated_instructions'))
    await app.tap('立即预约')
    await chooseUnit(app, '关押单位')
    await app.fill({ 请输入会见人手机号码: '13900139000' })
    await app.fill({ 请输入服刑人员姓名: '陈涛', 请输入服刑人员编号: '4401000777' })
    // The form asks for one missing thing at a time, the name before the identity number, and
    // keeps what was already filled in.
    await app.tap('下一步')
    await expect(page.getByText('请输入会见人姓名')).toBeVisible()
    await app.fill({ 请输入会见人姓名: '周国平' })
    await app.tap('下一步')
    await expect(page.getByText('请输入会见人身份证号')).toBeVisible()
    await app.fill({ 请输入会见人身份证号: '44010619700101001X' })
    await addPhotos(page, app.top, ['身份证国徽面', '身份证头像面', '介绍信'])
    await app.tap('下一步')

    await app.isAt(duty('selecttime'))
    await app.tap('下个月')
    await app.tap('4')
    // No hour was tapped this time; the day alone is enough to get to the question.
    await app.tap('提交')
    await expect(page.getByRole('dialog')).toContainText('会见人员：周国平')
    await app.answer('确认提交')
    await app.isAt(submitted)
    expect(await madeOf(server)).toMatchObject([
      {
        type: 'unrelated',
        familyinfoList: [{ name: '周国平', idcard: '44010619700101001X', phone: '13900139000' }],
      },
    ])
  })

  test('is led to that check, and back to the form, before it visits as a relative', async ({ app }) => {
    await app.open(duty('arraign_instructions'))
    await app.tap('立即预约')
    await app.isAt(visit('location_pernows'))
    await expect(app.top.getByRole('button', { name: '下一步' })).toBeHidden()
    await app.tap('实人认证')
    await app.isAt('pages/first_used/new_real_name')
    // The number ends in a small x, and the check has to go on with it all the same.
    await app.fill({ 请输入姓名: '孙玉芬', 请输入身份证号: '11010519650618100x' })
    await app.tap('下一步')
    await takeFace(app)
    await app.tap('下一步')
    await expect(app.top.getByText('亲属关系认证')).toBeVisible()
    // One step back leads to the form itself and not through the pages of the check again.
    await app.back()
    await app.isAt(visit('location_pernows'))
    await expect(app.top.getByPlaceholder('请输入服刑人员姓名')).toBeVisible()
  })
})

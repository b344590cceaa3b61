/*
 * Submits applications with photographed proofs, either as a relation proof after an unknown link
 * or as a registration form, and compares the screen with what the simulated server has stored.
 * Two walking helpers lead to these forms and share the step that fills in the inmate and three
 * photos. Decisions are made by passing time or by server.decide. The later tests disturb sending,
 * where an application must be neither doubled nor wrongly reported as sent.
 */
import type { Page } from '@playwright/test'
import { expect, minute, test } from '../support'
import type { App } from '../support/app'
import type { Server } from '../support/server'
import { at, bookFromRules, choose } from '../visits/bookingSteps'
import { pickUnit } from './linkingSteps'
import { photograph } from './photoSteps'

test.use({ signedInAs: '赵春梅' })

const formPage = 'pages/addFamilies/addBaseInfo'
const statePage = 'pages/addFamilies/familiesState'
const apply = 'reqAiphoneAddfamilyverify'

const sees = (page: Page, text: string) => expect(page.getByText(text).last()).toBeVisible()
const field = (app: App, name: string | RegExp) => app.top.getByRole('textbox', { name })
/**
 * Reads from the server rather than the page, so a duplicate shows up even when the screen looks
 * right. The default family is the account the tests here sign in with.
 */
const sentBy = async (server: Server, family = 'family-7') =>
  ((await server.look('applications')) as { creuser: string }[]).filter(({ creuser }) => creuser === family)

/**
 * Serves both forms, whose labels differ: the pattern for the name accepts 服刑人姓名 as well as
 * 服刑人员姓名. It leaves exactly three photos behind, a number that later tests count on.
 */
async function fillInmateAndPhotos(app: App) {
  // As WeChat copies it.
  await field(app, /^服刑人员?姓名/).fill('赵磊\u2060')
  await app.fill({ 请输入服刑人员编号: '1101000321' })
  await app.top.getByText('亲属关系', { exact: true }).first().click()
  await app.tap('(外)祖父母')
  await photograph(app, '身份证国徽面', '身份证头像面', '户口本索引页')
}

async function walkToRelationProof(app: App) {
  await app.tap('前往开通')
  await pickUnit(app, '西山监狱')
  await app.tap('下一步')
  await app.isAt('pages/first_used/new_about_family')
  await fillInmateAndPhotos(app)
}

async function fillRegistration(app: App, unit = '青山监狱') {
  await app.open(formPage, { again_num: 'first' })
  await pickUnit(app, unit)
  await fillInmateAndPhotos(app)
}

test('a grandmother whom the unit does not know applies, is approved, links another one, and books', async ({
  app,
  page,
  server,
}) => {
  await walkToRelationProof(app)
  await app.tap('下一步')
  await sees(page, '3-7个工作日')
  await expect(app.top.getByRole('button', { name: '立即预约' })).toBeHidden()
  // Three photos were taken, yet datainfo holds one entry: the two sides of the identity card are
  // not listed as proof of the relation.
  expect(await sentBy(server)).toMatchObject([
    { relation: '(外)祖父母', syoufk: 'jy-xishan', datainfo: [{ type: 'other' }] },
  ])

  await app.back()
  await app.tap('下一步')
  // Declining to apply again must leave the first application alone. The one-element array below
  // checks both that it is approved and that no second one exists.
  await page.getByRole('dialog').getByRole('button', { name: '取消' }).click()
  await app.pass(3 * minute)
  expect(await sentBy(server)).toMatchObject([{ result: 'Y' }])
  await app.open('pages/first_used/new_about_relation')
  await pickUnit(app, '燕山监狱')
  await app.tap('下一步')
  await app.isAt('pages/first_used/new_about_result')
  await app.open(at('meeting_know'))
  await server.act('已充值')
  await bookFromRules(app, '西山监狱', '赵磊', '赵春梅')
})

test('when the status fails after the application, the next tap asks for the status alone', async ({
  app,
  page,
  server,
}) => {
  await walkToRelationProof(app)
  await server.weatherOnce('lost', 'reqAiphoneChecktmsyoustatus')
  await app.tap('下一步')
  await sees(page, '连接超时，请稍后重试')
  await app.tap('下一步')
  await app.isAt('pages/first_used/new_about_result')
  // Two taps, one application: the second tap must go straight to the status.
  expect(await sentBy(server)).toHaveLength(1)
})

test('from a portal a family applies, reads why it is refused, and applies again', async ({
  app,
  page,
  server,
}) => {
  await app.open('pages/index/jianyu')
  await choose(app, '身份登记审批')
  await pickUnit(app, '西山监狱')
  await field(app, '真实姓名').fill('赵春梅')
  await app.fill({ 请输入身份证号: '110105197004120029', 请输入您的手机号码: '13800138006' })
  await fillInmateAndPhotos(app)
  // Submitted without the phone proof on purpose, to see it asked for before anything is sent.
  await app.tap('提交')
  await sees(page, '请上传手机号码实名材料')
  await photograph(app, '*手机号码实名资料')
  await app.tap('提交')
  await app.isAt(statePage)
  await app.top.locator('nav').getByRole('button', { name: '返回' }).click()
  await app.isAt('pages/index/jianyu')

  await server.decide('拒绝')
  await choose(app, '身份登记审批')
  await choose(app, '未通过')
  await sees(page, '证明材料不清晰')
  // The three shared photos and the proof for the phone number make four.
  await expect(app.top.getByRole('button', { name: '查看照片' })).toHaveCount(4)
  await app.back()

  await app.tap('添加家属身份信息')
  await pickUnit(app, '西山监狱')
  await field(app, '真实姓名').fill('阿依古丽•买买提')
  // Pasted forms of the same values: full-width digits, spaces, and invisible direction marks
  // around the phone number. The number has to arrive as 110105197004120029, and the bullet in the
  // name above as a middle dot.
  await app.fill({
    请输入身份证号: '110105 １９７００４１２ 0029',
    请输入您的手机号码: '\u202d13800138006\u202c',
  })
  await fillInmateAndPhotos(app)
  // Chosen after the photos were taken, so a proof that is already there must be left out:
  // datainfo is expected to be empty.
  await app.top.getByRole('radio', { name: '非亲属' }).click()
  await app.tap('提交')
  await app.isAt(statePage)
  // The newest application comes first, the refused one second.
  expect(await sentBy(server)).toMatchObject([
    { relationType: 'unrelate', datainfo: [], name: '阿依古丽·买买提', idcard: '110105197004120029' },
    { result: 'N' },
  ])

  await server.decide('通过')
  await app.back()
  await app.tap('提交')
  await page.getByRole('button', { name: '再次提交' }).click()
  await expect(app.top.getByText('已通过，请勿重复提交申请')).toBeVisible()
  await app.tap('立刻预约')
  await app.isAt(at('meeting_know'))
})

test("an application ends with the unit's remark", async ({ app, page }) => {
  await fillRegistration(app, '永安监狱')
  await app.tap('提交')
  await app.isAt('pages/addFamilies/successfully')
  await sees(page, '7个工作日内退回')
})

test('a half-filled form is left only after a question, an empty one at once', async ({ app, page }) => {
  await app.open(formPage)
  await app.back()
  await app.isAt('pages/index/home')

  await app.open(formPage)
  await field(app, '真实姓名').fill('赵春梅')
  await app.back()
  await page.getByRole('dialog').getByRole('button', { name: '取消' }).click()
  await expect(page.getByRole('dialog')).toBeHidden()
  await expect(field(app, '真实姓名')).toHaveValue('赵春梅')
  // The button on the page has to ask the same question as the phone's own way back.
  await app.tap('返回')
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await app.isAt('pages/index/home')

  await walkToRelationProof(app)
  await app.back()
  await app.answer('取消')
  await app.tap('跳过')
  await app.answer('确定')
  await app.isAt('pages/index/home')
})

for (const weather of ['replyLost', 'replyHanging', 'late'] as const) {
  test(`an application whose answer does not come (${weather}) is found, not repeated`, async ({
    app,
    server,
  }) => {
    await fillRegistration(app)
    await server.weatherOnce(weather, apply)
    await app.tap('提交')
    await app.pass(24)
    await expect(app.top.getByText('提交成功')).toBeVisible()
    // Success on the screen could also come from sending twice, so the stored applications are
    // counted.
    expect(await sentBy(server)).toHaveLength(1)
  })
}

test('a tap while a photo is on its way says what is waited for', async ({ app, page, server }) => {
  await fillRegistration(app)
  // Set after the form is filled, so that its three photos arrive and the next one hangs. That one
  // is taken by hand, because photograph would wait for its arrival.
  await server.weatherOnce('hanging', 'reqFileUploadfileoftradition2')
  await app.tap('结婚证')
  await app.tap('使用相机')
  await page.getByRole('button', { name: '示例照片', exact: true }).click()
  await expect(app.top.getByRole('button', { name: '正在上传' })).toBeVisible()
  await app.tap('提交')
  await sees(page, '照片上传中')
  await app.stopWaiting()
  expect(await sentBy(server)).toEqual([])
})

test('a form outlives a time without any network, and is then sent once', async ({ app, page, server }) => {
  await fillRegistration(app)
  // Unlike weatherOnce, this lasts until it is changed, so asking about the outcome fails as well
  // and the page has to leave it open.
  await server.weather('lost')
  await app.tap('提交')
  await expect(app.top.getByText('还不能确定申请是否成功')).toBeVisible()
  await server.weather('fine')
  await app.pass(2 * minute)
  await app.tap('查询结果')
  await sees(page, '提交失败！')
  await app.top.locator('nav').getByRole('button', { name: '返回' }).click()
  // A failed submission returns to a form that still has its three photos, so the next tap can
  // send it unchanged.
  await expect(app.top.getByRole('button', { name: '查看照片' })).toHaveCount(3)
  await app.tap('提交')
  await expect(app.top.getByText('提交成功')).toBeVisible()
  expect(await sentBy(server)).toHaveLength(1)
})

test('an application that is lost is not mistaken for the one sent a moment before', async ({
  app,
  page,
  server,
}) => {
  await fillRegistration(app)
  await app.tap('提交')
  await app.isAt(statePage)
  // A refused application with the same contents now exists. A search that matched on contents
  // alone would take it for the lost one and report success.
  await server.decide('拒绝')
  await app.back()
  await server.weatherOnce('lost', apply)
  // Waiting starts before the tap, or a quick request could be missed; it is awaited before time
  // passes, so that the two minutes follow the sending.
  const isSent = page.waitForRequest(/addFamilyVerify/)
  await app.tap('提交')
  await page.getByRole('button', { name: '再次提交' }).click()
  await isSent
  await app.pass(2 * minute)
  await sees(page, '提交失败！')
})

test('a second applicant for the same person is no repetition, and reads why a request has failed', async ({
  app,
  page,
  server,
}) => {
  await fillRegistration(app)
  await app.tap('提交')
  await app.isAt(statePage)
  await app.back()
  // Same inmate, other applicant: the tap below has to submit without the question 再次提交.
  await field(app, '真实姓名').fill('赵国强')
  await app.fill({ 请输入身份证号: '440106196803120028' })
  const reason = '姓名与身份证号不一致'
  // Answers in place of the server, so the request is not stored and the count at the end stays at
  // the first application.
  await page.route(/addFamilyVerify/, (route) =>
    route.fulfill({ status: 500, json: { status: 500, message: reason } }),
  )
  await app.tap('提交')
  await app.pass(2 * minute)
  await expect(app.top).toContainText(reason)
  expect(await sentBy(server)).toHaveLength(1)
})

/*
 * Takes accounts through real-name verification: a face photo, identity data or a permit, the
 * verification itself, and then the unit or a changed photo. There are two routes with opposite
 * orders, walkToForm taking the face first and walkToFaceStep the data first. Two records run
 * beside the screen: the verification requests the page sends, and the face changes the server has
 * counted. With them the tests show that failures, reloads and repeated taps neither verify a
 * person twice nor use up an extra change.
 */
import type { Page } from '@playwright/test'
import { expect, test } from '../support'
import type { App } from '../support/app'
import type { Server } from '../support/server'
import { bookFromRules, madeOf } from '../visits/bookingSteps'
import { pickUnit } from './linkingSteps'
import { fillPhone, photograph, takeFace } from './photoSteps'

const facePage = 'pages/user/identification/realname_face'
const verifiedPage = 'pages/user/identification/realname_suc'
const refusedPage = 'pages/user/identification/realname_err'
const verify = 'reqAppRealNameverify'
/**
 * Typed untidily on purpose: the spaces go, the full-width digits become plain ones and the x a
 * capital, so 11010519650618100X is what has to be sent.
 */
const card = { 请输入姓名: '孙玉芬', 请输入身份证号: '110105 １９６５０６１８ 100x' }

/**
 * A family without an entry has changed nothing yet and counts as 0.
 */
const changesOf = (server: Server, family: string) =>
  server.look('faceChanges').then((all) => all[family] ?? 0)
const sees = (page: Page, text: string) => expect(page.getByText(text).last()).toBeVisible()

/** The bodies of the verifications from now on. */
function verifications(page: Page) {
  const bodies: Record<string, string>[] = []
  // Listens from the moment of the call, so call it before the first tap that may verify. The
  // returned array keeps growing. A redirect raises another request event for the same call, hence
  // the check on redirectedFrom.
  page.on('request', (request) => {
    if (request.url().includes('realName-verify') && !request.redirectedFrom())
      bodies.push(request.postDataJSON())
  })
  return bodies
}

/**
 * Counts the photos the app keeps in IndexedDB. The app must have created the store by then:
 * opening without a version adds no store, and the transaction would throw.
 */
const keptFaces = (page: Page) =>
  page.evaluate(
    () =>
      new Promise((tell) => {
        const opening = indexedDB.open('kept-files')
        opening.onsuccess = () => {
          const counting = opening.result.transaction('files').objectStore('files').count()
          counting.onsuccess = () => tell(counting.result)
        }
      }),
  )

async function walkToForm(app: App) {
  await app.open(facePage)
  await takeFace(app)
  await app.tap('下一步')
  await app.isAt('pages/user/identification/realname_news')
}

/**
 * Stops with the photo taken but not sent, so that a test can arrange a failure for the tap that
 * follows.
 */
async function walkToFaceStep(app: App, typed = card) {
  await app.tap('实人认证')
  await app.fill(typed)
  await app.tap('下一步')
  await takeFace(app)
}

test('a new family registers, proves who it is, links its unit and books its first visit', async ({
  app,
  page,
  server,
}) => {
  const sent = verifications(page)
  await app.open('pages/user/simple_reg/simple_reg')
  await app.fill({ 请输入手机号码: '13900139000' })
  await app.tap('获取验证码')
  await app.isAnswered()
  await app.fill({ 请输入验证码: '123456', '请输入密码 (8-20位)': 'sunshine88', 请确认密码: 'sunshine88' })
  await app.top.getByText('我已同意').click()
  await app.tap('立即注册')
  await page.getByRole('dialog').getByRole('button', { name: '实人认证' }).click()

  await app.isAt(facePage)
  await takeFace(app)
  await app.tap('下一步')
  await app.fill(card)
  await app.tap('提交')
  await app.isAt(verifiedPage)
  expect(sent).toMatchObject([
    { name: '孙玉芬', idcard: '11010519650618100X', phone: '13900139000', verifySource: 'idcard' },
  ])
  // Once the person is verified, no face photo may stay on the phone. Removal may end after the
  // page has changed, so it is polled.
  await expect.poll(() => keptFaces(page)).toBe(0)
  await app.tap('返回首页')

  await app.tap('前往开通')
  await pickUnit(app, '燕山监狱')
  await app.tap('下一步')
  await app.tap('立即预约')
  await server.act('已充值')
  await bookFromRules(app, '燕山监狱', '孙平安', '孙玉芬')
  expect(await madeOf(server)).toMatchObject([{ perinfoname: '孙平安', status: 'W' }])
})

test.describe('a fresh account', () => {
  test.use({ signedInAs: '13800138001' })

  test('goes from its permit to the booking rules', async ({ app, page, server }) => {
    const sent = verifications(page)
    await app.tap('实人认证')
    await app.top.getByRole('tab', { name: '港澳' }).click()
    await app.fill({ 请输入姓名: '何丽珊', 请输入证件号码: ' h87654321 ' })
    await app.tap('下一步')
    // The first tap leads to the photo of the permit; this one, without a photo, has to be turned
    // down.
    await app.tap('下一步')
    await sees(page, '请上传本人证件照')
    await photograph(app, '通行证照片')
    await app.tap('下一步')
    await takeFace(app)

    await server.act('拒绝下一次人证比对')
    await app.tap('下一步')
    await sees(page, '人脸与证件照片不一致')
    // A face that does not match the permit stops everything before the verification, so nothing
    // may have been sent.
    expect(sent).toEqual([])
    await takeFace(app)
    await app.tap('下一步')

    // Its visits are still pending, which counts as open after a link.
    await pickUnit(app, '燕山监狱')
    // Checked after the unit was picked, because that step follows the verification. toEqual also
    // rules out further fields, and the permit number has lost its spaces and gained a capital.
    expect(sent).toEqual([
      { name: '何丽珊', idcard: 'H87654321', photo: expect.any(String), verifySource: 'hkTraffic' },
    ])
    await app.tap('下一步')
    await app.tap('立即预约')
    await app.isAt('pages/meetingPackage/video_meeting/meeting_know')
  })

  test('proves its relation where the unit does not know it', async ({ app, page, server }) => {
    await walkToFaceStep(app)
    await app.tap('下一步')
    await pickUnit(app, '西山监狱')
    await app.tap('下一步')
    await page.getByRole('button', { name: '验证身份' }).click()
    await app.top.getByRole('textbox', { name: '服刑人姓名' }).fill('孙刚')
    await app.fill({ 请输入服刑人员编号: '1101-77' })
    await photograph(app, '身份证国徽面', '身份证头像面', '结婚证')
    // Four ways out of a half-filled form, kept as functions so that each tap happens in its turn.
    // After 取消 the same tab must still be selected, ready for the next way out.
    for (const leave of [
      () => app.top.getByRole('tab', { name: '台湾' }).click(),
      () => app.tap('跳过'),
      () => app.tap('返回'),
      () => app.back(),
    ]) {
      await leave()
      await app.answer('取消')
      await expect(page.getByRole('dialog')).toBeHidden()
      await expect(app.top.getByRole('tab', { name: '身份证', selected: true })).toBeVisible()
    }
    await app.tap('下一步')
    await sees(page, '1-3个工作日')
    expect((await server.look('applications'))[0]).toMatchObject({
      name: '孙玉芬',
      perinfoname: '孙刚',
      result: 'W',
    })
  })

  test('is left the hotline by a unit that takes no documents, and its remark by another', async ({
    app,
    page,
  }) => {
    await walkToFaceStep(app)
    await app.tap('下一步')
    await pickUnit(app, '云峰监狱')
    await app.tap('下一步')
    await sees(page, '单位未开通家属资料上传服务')

    // The verification outlives the reload: the page resumes at the choice of a unit, without
    // asking for data or a face.
    await page.reload()
    await pickUnit(app, '永安监狱')
    await app.tap('下一步')
    await sees(page, '7个工作日内退回')
  })

  test('is told of every wrong turn, and can skip and come back', async ({ app, page }) => {
    await app.tap('实人认证')
    // Seventeen digits, one character short of a full number.
    await app.fill({ ...card, 请输入身份证号: '11010519650618100' })
    await app.tap('下一步')
    await sees(page, '请输入正确的身份证号码')
    await app.tap('跳过')

    await app.tap('实人认证')
    await app.fill({ 请输入姓名: '王秀兰', 请输入身份证号: '440106196803120028' })
    // This tab is the one open from the start; tapping it again must not empty the form.
    await app.top.getByRole('tab', { name: '身份证' }).click()
    await app.tap('下一步')
    // With this sample takeFace does not wait for a finished photo, since two faces are refused
    // and the camera has to be used again.
    await takeFace(app, '示例照片（两张脸）')
    await page.getByRole('button', { name: '重新采集' }).click()
    await page.getByRole('button', { name: '示例照片', exact: true }).click()
    await app.back()
    await app.answer('取消')
    await expect(app.top.getByRole('img', { name: '已拍摄' })).toBeVisible()

    await app.turnSwitches('相机')
    await app.tap('点击图标打开摄像头')
    await sees(page, '无法使用相机，请在手机设置中允许')

    // The photo taken before the camera was switched off still serves, so the tap gets as far as
    // the server's answer about the number.
    await app.tap('下一步')
    await sees(page, '该证件号码已被其他账号认证')
    await app.tap('重新认证')
    await expect(app.top.getByPlaceholder('请输入身份证号')).toBeEditable()
  })

  test('is verified once, whatever fails afterwards and wherever it taps', async ({ app, page, server }) => {
    const sent = verifications(page)
    await walkToFaceStep(app)
    // Loses a request that follows the verification. The next tap has to fetch the rest without
    // verifying again, which the count at the end confirms.
    await server.weatherOnce('lost', 'get_infoById')
    await app.tap('下一步')
    await sees(page, '网络异常，请稍后重试')
    await app.tap('提交')
    await sees(page, '亲属关系认证')
    // Once verified, the kind of document is settled: neither this tab nor the tap after it may
    // lead away from the relation step.
    await app.top.getByRole('tab', { name: '台湾' }).click()
    await app.tap('下一步')
    await sees(page, '亲属关系认证')
    await expect(app.top.getByRole('tab', { name: '身份证', selected: true })).toBeVisible()
    expect(sent).toHaveLength(1)
  })

  test('is not verified again when the server knows it as real-named', async ({ app, page }) => {
    const sent = verifications(page)
    await walkToForm(app)
    await app.fill(card)
    await page.route(/realName-has/, (route) =>
      route.fulfill({ json: { status: 1, code: 200, result: { num: 1, resnum: 2 } } }),
    )
    await app.tap('提交')
    await sees(page, '该账号已完成实名认证')
    expect(sent).toEqual([])
  })

  test('is verified on a full phone, where a restart takes the photo along', async ({ app, page }) => {
    // Every later attempt to store a file fails, also after a reload, because the init script runs
    // again on each load. The photo then lives in memory alone.
    await fillPhone(page)
    await walkToForm(app)
    await page.reload()
    await sees(page, '请重新拍摄人脸照片')
    await app.isAt(facePage)
    await takeFace(app)
    await app.tap('下一步')
    await app.fill(card)
    await app.tap('提交')
    await app.isAt(verifiedPage)
  })

  for (const weather of ['replyLost', 'replyHanging', 'late'] as const) {
    test(`learns of a verification whose answer does not come (${weather})`, async ({
      app,
      page,
      server,
    }) => {
      await walkToForm(app)
      // On a phone with room the photo survives this, so the form can be filled in and sent
      // without a new one.
      await page.reload()
      await app.fill(card)
      await server.weatherOnce(weather, verify)
      const isSent = page.waitForRequest(/realName-verify/)
      await app.tap('提交')
      await isSent
      await app.pass(24)
      await app.isAt(verifiedPage)

      await app.back()
      await app.tap('提交')
      await app.isAt(verifiedPage)
      // A first verification is no change of face, and submitting again after it must not turn
      // into one.
      expect(await changesOf(server, 'family-2')).toBe(0)
    })
  }

  test('can give up an upload that hangs, and go on with the same photo', async ({ app, page, server }) => {
    await walkToFaceStep(app)
    await server.weatherOnce('hanging', 'reqFileUploadfileoftradition1')
    const isSent = page.waitForRequest(/uploadFileOfTradition/)
    await app.tap('下一步')
    await isSent
    await app.stopWaiting()
    // Sends again without going back to the camera: giving up the upload must not discard the
    // photo.
    await app.tap('下一步')
    await sees(page, '亲属关系认证')
  })

  test('can fetch its verified account again', async ({ app, page, server }) => {
    await walkToForm(app)
    await app.fill(card)
    // The person is verified but the account cannot be fetched, so the way home stays disabled
    // until fetching it has succeeded.
    await server.weatherOnce('lost', 'phonenumlogin')
    await app.tap('提交')
    await sees(page, '网络异常，请稍后重试')
    await expect(app.top.getByRole('button', { name: '返回首页' })).toBeDisabled()
    await app.tap('重新获取账号信息')
    await app.tap('返回首页')
    await sees(page, '此账号未开通视讯电话')
  })
})

test.describe('an account that has a number, but whose owner nobody has verified', () => {
  test.use({ signedInAs: '13800138015' })

  test('is verified by way of its settings, and once', async ({ app, page, server }) => {
    const sent = verifications(page)
    // Expects a photo to be there already. The second call takes none, which shows that a refusal
    // keeps it.
    const submitForm = async () => {
      await app.isAt(facePage)
      await app.tap('下一步')
      await app.fill({ 请输入姓名: '孙玉芬' })
      await app.tap('提交')
    }
    await app.open('pages/myPackage/user_safe/user_safe')
    await app.tapRow('实人认证')
    await takeFace(app)
    await server.act('拒绝下一次实名认证')
    await submitForm()
    await app.isAt(refusedPage)
    await app.isAnswered()
    await app.tap('重新验证')
    await submitForm()
    await app.isAt(verifiedPage)
    // One refused and one accepted verification. The submission after the reload below must add no
    // third.
    expect(sent).toHaveLength(2)

    await app.back()
    await page.reload()
    await app.tap('提交')
    await app.isAt(verifiedPage)
    expect(sent).toHaveLength(2)
  })
})

test.describe('a new face photo', () => {
  test.use({ signedInAs: '王秀兰' })
  const changePage = 'pages/myPackage/modify-info/mod-face'

  test('is refused, tried once more, and costs one change', async ({ app, page, server }) => {
    await app.open('pages/user/register/family-identity')
    await app.tap('更换')
    await page.getByRole('button', { name: '更换头像' }).click()
    await takeFace(app)
    await server.act('拒绝下一次实名认证')
    await app.tap('提交')
    await app.isAt(refusedPage)
    await sees(page, '人脸与身份信息不匹配')
    await app.tap('重新验证')

    const refusal = { status: 500, message: '姓名与身份证号不一致' }
    // Answers a single request in place of the server; the next one gets through again. The HTTP
    // status stays 200 here, so the refusal has to be read from the body.
    await page.route(/realName-verify/, (route) => route.fulfill({ json: refusal }), { times: 1 })
    await app.tap('提交')
    await app.pass(24)
    await app.isAt(refusedPage)
    await sees(page, refusal.message)
    await app.tap('重新验证')
    await app.tap('提交')
    await app.isAt(verifiedPage)

    await app.back()
    // The accepted photo is used up, so submitting again asks for a new one. Of three submissions,
    // one has been counted as a change.
    await app.tap('提交')
    await sees(page, '请拍摄人脸照片')
    expect(await changesOf(server, 'family-1')).toBe(1)
  })

  test('costs one change when its sending is lost, and then its reply', async ({ app, page, server }) => {
    await app.open(changePage)
    await takeFace(app)
    await server.weatherOnce('lost', verify)
    const isSent = page.waitForRequest(/realName-verify/)
    await app.tap('提交')
    await isSent
    await app.pass(24)
    await sees(page, '人像更换没有提交成功')
    await page.getByRole('button', { name: '我知道了' }).click()

    // First the request did not arrive, now it arrives and its answer is lost. The page has to
    // find out that the change was made, and the count must be 1.
    await server.weatherOnce('replyLost', verify)
    await app.tap('提交')
    await app.isAt(verifiedPage)
    expect(await changesOf(server, 'family-1')).toBe(1)
  })

  test('by permit is not called a mismatch when only the network or the service has failed', async ({
    app,
    page,
    server,
  }) => {
    await app.signInAs('黄嘉欣')
    await app.open(changePage)
    await app.top.getByRole('tab', { name: '港澳' }).click()
    await photograph(app, '通行证照片')
    await app.tap('下一步')
    await takeFace(app)
    // Without an answer nobody has compared the faces, so the page must stay where it is rather
    // than show a refusal.
    await server.weatherOnce('replyLost', 'facePhotoOto')
    await app.tap('提交')
    await sees(page, '网络异常，请稍后重试')
    await app.isAt(changePage)

    // A disturbed service, which says nothing but a `code`, has judged nobody either.
    for (const address of [/hf\/oto/, /realName-verify/]) {
      await page.route(address, (route) => route.fulfill({ json: { code: 500 } }), { times: 1 })
      // The wait for the response is started together with the tap, so that a fast answer is not
      // missed.
      await Promise.all([page.waitForResponse(address), app.tap('提交')])
      await app.isAnswered()
      await app.isAt(changePage)
    }
    await sees(page, '操作失败，请稍后重试')

    // For contrast, a real refusal: now 重新验证 is offered, and the retry goes through with the
    // photos already taken.
    await server.act('拒绝下一次人证比对')
    await app.tap('提交')
    await app.tap('重新验证')
    await app.tap('提交')
    await app.isAt(verifiedPage)
  })
})

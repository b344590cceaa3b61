/*
 * Takes roll calls from the office's window to the submission and checks what the server then
 * holds. prepareRollCall brings the app to the point where 提交点名 is possible; before that tap the
 * tests choose the weather, a decision of the office or a roll call from another phone.
 * submissions reads the server's book and so shows whether a roll call was sent once, twice or not
 * at all, whatever the page says.
 */
import type { Weather } from '../../sandbox/server/weather'
import { day, expect, minute, test } from '../support'
import type { Server } from '../support/server'
import { ring, shows } from '../visits/callSteps'
import { beginRollCall, hub, openCamera, prepareRollCall, readAloud, takeElsewhere } from './correctionSteps'

test.use({ signedInAs: '周志远' })

/** What the app has sent, the newest first. */
const submissions = async (server: Server) => {
  // Entries of the book without a sent part are dropped. Roll calls from takeElsewhere do count,
  // so tests that use it start from one.
  const book: { sent?: Record<string, string> }[] = await server.look('rollCalls')
  return book.flatMap(({ sent }) => (sent ? [sent] : []))
}

test('what was missed is made up for, and its reason stays until the office has the roll call', async ({
  app,
  page,
  server,
}) => {
  await server.act('社矫点名：未到时间')
  await app.open('pages/index/shejiao')
  await app.tapRow('社矫服务')
  await app.isAt(hub)
  await shows(app, '河西司法所')
  await app.tapRow('开始点名')
  await app.answer('确定')

  await server.act('社矫点名：补点名')
  await app.open(hub)
  await app.tapRow('补交点名')
  const reason = page.getByLabel('备注（选填）')
  await reason.fill('早上在医院')
  // The reason has to outlive a restart of the app, and further down also a refusal by the office.
  await page.reload()
  await app.tapRow('补交点名')
  await expect(reason).toHaveValue('早上在医院')
  await app.answer('下一步')
  await openCamera(app)
  await readAloud(app)
  await server.act('社矫点名：下次提交被拒绝')
  await app.tap('提交点名')
  await shows(app, '点名异常', '原因：录像不清晰')

  await app.tap('重新点名')
  await app.tapRow('补交点名')
  await expect(reason).toHaveValue('早上在医院')
  await app.answer('下一步')
  await openCamera(app)
  await readAloud(app)
  await shows(app, '校验成功')

  // The phone takes its time to tell where it is.
  let tell = () => {}
  // Holds the file the position comes from until tell is called. The route is set before the
  // reload, because the position is asked for anew then.
  const told = new Promise<void>((done) => {
    tell = done
  })
  await page.route(/assets\/place-/, (route) => told.then(() => route.continue()))
  await page.reload()
  await app.tap('提交点名')
  await expect(page.getByText('正在获取定位')).toBeVisible()
  // The tap has been taken, but nothing may go out while the position is still unknown.
  expect(await submissions(server)).toEqual([])
  tell()
  await shows(app, '点名已提交', '等待司法所审核')
  const [sent] = await submissions(server)
  // The submission carries an address for the film; fetching it shows that a video is really
  // stored there.
  const film = await page.request.get(sent!.videoPath!)
  expect(film.headers()['content-type']).toMatch(/^video/)
  expect(await submissions(server)).toMatchObject([
    {
      reRollReason: '早上在医院',
      lng: 113.2644,
      lat: 23.1291,
      location: '广东省广州市越秀区府前路',
      speakContent: expect.stringMatching(/^\d{4}$/),
    },
  ])
  await app.tap('查看点名明细')
  await shows(app, '已提交补点名')

  // A day later the page underneath, still open, must offer the next roll call once it is on top
  // again.
  await app.pass(day)
  await app.back()
  await shows(app, '补交点名')
})

test('the office reads no reason that nobody has handed over', async ({ app, page, server }) => {
  await server.act('社矫点名：补点名')
  // It may write its codes as texts.
  await app.editReplies<{ mendCheckrollRule: { isRemedy: unknown }[] }>('getUserBindRule', (today) => {
    for (const rule of today.mendCheckrollRule) rule.isRemedy = String(rule.isRemedy)
  })
  await app.open(hub)
  await app.tapRow('补交点名')
  // The reason is typed, but the dialog is left by going back and not by 下一步. The late roll call
  // that follows must therefore carry an empty reason.
  await page.getByLabel('备注（选填）').fill('早上在医院')
  await app.back()

  await server.act('社矫点名：已超时')
  await page.reload()
  await app.tapRow('超时点名')
  await openCamera(app)
  await readAloud(app)
  await app.tap('提交点名')
  await shows(app, '点名已提交')
  expect(await submissions(server)).toMatchObject([{ reRollReason: '' }])
})

/**
 * With the first two the roll call arrives and only the reply fails; with the last nothing
 * arrives. The one from the other phone is there already, so the counts are two, two and one.
 */
const weathers: [Weather, string][] = [
  ['replyLost', '点名已提交'],
  ['replyHanging', '点名已提交'],
  ['lost', '没有提交成功'],
]
for (const [weather, news] of weathers) {
  test(`a submission that meets "${weather}" is sent once, beside an abnormal one of the same minute`, async ({
    app,
    page,
    server,
  }) => {
    await prepareRollCall(app)
    await takeElsewhere(server)
    await server.decide('异常', '点名')
    await server.weatherOnce(weather, 'auto_checkRoll')
    await app.tap('提交点名')
    // The app is killed before anybody can tell.
    if (weather === 'replyHanging') {
      // Waits until the server has the roll call. A reload before that could cut the request off
      // and would test a different case.
      await expect.poll(() => submissions(server)).toHaveLength(2)
      await page.reload()
    }
    await app.pass(40)
    await expect(page.getByText(news).first()).toBeVisible()
    expect(await submissions(server)).toHaveLength(weather === 'lost' ? 1 : 2)
    if (weather !== 'lost') return
    await app.answer('我知道了')
    // A disturbed service is not the office, which would want another recording.
    const disturbed = { status: 500, message: '系统异常' }
    // Answers once in place of the server, so this attempt leaves no row. The recording must
    // remain usable, and the next tap brings the count from one to two.
    await page.route(/auto-checkRoll/, (route) => route.fulfill({ json: disturbed }), { times: 1 })
    await app.tap('提交点名')
    await app.pass(24)
    await expect(page.getByText(disturbed.message)).toBeAttached()
    await app.tap('提交点名')
    await shows(app, '点名已提交')
    expect(await submissions(server)).toHaveLength(2)
  })
}

test('a lost roll call keeps nobody from the next day’s while the office’s book is down', async ({
  app,
  page,
  server,
}) => {
  await prepareRollCall(app)
  // Stays in force to the end, so the app can never look up whether the first roll call arrived. A
  // day later it must say so and let the new one go; only that one is on the server.
  await page.route(/record-detail/, (route) => route.abort())
  await server.weatherOnce('lost', 'auto_checkRoll')
  await app.tap('提交点名')
  await shows(app, '还不能确定点名是否成功')
  await app.pass(day)
  await app.tap('查询结果')
  await expect(page.getByText(/没有收到回复，\d+月\d+日的点名可能已经提交成功/)).toBeVisible()
  await app.answer('我知道了')
  await app.tap('提交点名')
  await shows(app, '点名已提交')
  expect(await submissions(server)).toHaveLength(1)
})

test('one roll call a day is enough, from whichever phone, until the office finds it abnormal', async ({
  app,
  server,
}) => {
  await prepareRollCall(app)
  await takeElsewhere(server)
  await app.pass(minute)
  // The other phone's roll call is already there. The tap must end in 点名已提交 without sending
  // another, so the count stays at one.
  await app.tap('提交点名')
  await shows(app, '点名已提交')
  expect(await submissions(server)).toHaveLength(1)

  await app.tap('查看点名明细')
  // Once the office finds it abnormal, going back must offer a new start instead of the finished
  // state.
  await server.decide('异常', '点名')
  await app.back()
  await shows(app, '开始点名')
})

test('a page that lies open overnight asks for the new day’s roll call, and not before its time', async ({
  app,
  page,
  server,
}) => {
  await takeElsewhere(server)
  await server.advance(minute)
  await server.act('社矫点名：已超时')
  await app.open(hub)
  await shows(app, '点名已提交')
  // Fifteen hours pass with the page open; a clock at 10:01 would then stand at 01:01 of the next
  // day. The finished state has to give way to a new roll call, whose time has not come yet.
  await app.pass(15 * 60 * minute)
  await app.tapRow('开始点名')
  await expect(page.getByRole('dialog')).toContainText('未到点名时间')
})

test('a call that rings while a roll call is handed in leaves it as it is', async ({ app, server }) => {
  await prepareRollCall(app)
  await server.weatherOnce('replyHanging', 'auto_checkRoll')
  await app.tap('提交点名')
  // Makes sure the server has the roll call before the phone rings, while its reply is still
  // outstanding.
  await expect.poll(() => submissions(server)).toHaveLength(1)
  await ring(app, server, 'shejiao')
  await app.isAt('pages/video/index/index_shejiao')
  await app.pass(12)
  await app.tap('拒绝')
  await app.isAt(hub)
  await shows(app, '点名已提交')
  expect(await submissions(server)).toHaveLength(1)
})

test('a roll call goes without the position, and with a face that does not match, once people say so', async ({
  app,
  page,
  server,
}) => {
  // Clicks the switches in the phone's settings, so the same call turns a permission off or on
  // again. The first use takes both away, the second gives back only the microphone.
  const allow = async (...names: string[]) => {
    for (const name of names) await page.getByLabel(`允许${name}`).click()
    await page.getByRole('button', { name: '返回应用' }).click()
  }
  await app.tell('sandbox:settings', {})
  await allow('位置', '麦克风')
  // A link brings no capture along.
  await app.open(hub, { facial: 1, photoAbsolutePath: 'x', videoAbsolutePath: 'x', num: 1, vouched: true })
  await app.tapRow('开始点名')
  await shows(app, '定位失败')
  await app.tap('重新获取')
  await app.answer('取消')
  await app.tap('开始认证')
  await app.answer('去开启')
  await allow('麦克风')
  await app.tap('开始认证')

  // Set before the reading, because the face is checked as soon as the recording is brought back.
  await server.act('社矫点名：下次人脸不匹配')
  await readAloud(app)
  await shows(app, '录像与人脸不匹配', '定位失败')
  await app.tap('提交')
  // 否 must send nothing. The array at the end allows exactly one submission, the one after 是, with
  // empty texts in place of a position.
  await app.answer('否')
  await app.tap('提交')
  await app.answer('是')
  await shows(app, '点名已提交')
  expect(await submissions(server)).toMatchObject([{ lng: '', lat: '', location: '' }])
})

test('a phone that never tells where it is holds nobody', async ({ app, page }) => {
  // The handler never answers, so the request for the position stays open until people stop
  // waiting.
  await page.route(/assets\/place-/, () => {})
  const stopWaiting = () => page.getByRole('button', { name: '不再等待' }).click()
  await app.open(hub)
  await app.tapRow('开始点名')
  await stopWaiting()
  // Trying again must be just as easy to give up as the first attempt, and 取消 then leads on
  // without a position.
  await app.tap('重新获取')
  await stopWaiting()
  await app.answer('取消')
  await shows(app, '请将脸正对手机屏幕')
})

test('a face check without a verdict blames no face, and another look begins with the camera', async ({
  app,
  page,
  server,
}) => {
  await beginRollCall(app)
  await server.weatherOnce('hanging', 'check_face')
  await readAloud(app)
  await app.stopWaiting()
  await shows(app, '还没有核对人脸')
  // A check that was broken off is no mismatch, and the same holds for the error reply below. 重新校验
  // leads back to where the camera is opened and does not check the old recording again.
  await expect(app.top).not.toContainText('不匹配')
  await app.tap('重新校验')
  await app.tap('开始认证')
  await app.isAt('pages/shejiao/camera')

  await page.route(/check-face/, (route) => route.fulfill({ json: { code: 500 } }), { times: 1 })
  await readAloud(app)
  await shows(app, '还没有核对人脸')
  await expect(app.top).not.toContainText('不匹配')
})

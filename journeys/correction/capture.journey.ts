/*
 * Follows a roll call through the camera page, from reading the number aloud to handing the
 * recording to the server. beginRollCall brings the app to the camera, readNumber lets the reading
 * time pass, and 确定 uploads. The tests then disturb that path with failed uploads, a quiet voice,
 * an incoming call or a stay in the background. Whether the camera is on is read from the
 * simulated phone's voice button.
 */
import type { Page } from '@playwright/test'
import { expect, test } from '../support'
import { ring, shows } from '../visits/callSteps'
import { beginRollCall, hub, readNumber } from './correctionSteps'

test.use({ signedInAs: '周志远' })

/** The simulated phone has it while its camera is on. */
const voice = (page: Page) => page.getByRole('button', { name: /^模拟手机：/ })

test('a capture reaches the server, whatever has become of the first two tries', async ({
  app,
  page,
  server,
}) => {
  await beginRollCall(app)
  await readNumber(app)
  await shows(app, '录好了，请点右上角的“确定”')
  const uploads = app.countRequests('uploadFileOfTradition')
  await server.weatherOnce('lost', 'upload_file')
  await app.tap('确定')
  await shows(app, '还没有提交成功，请再点一次右上角的“确定”')
  // The app does not repeat a lost upload by itself; the recording is kept and waits for another
  // tap.
  expect(uploads).toHaveLength(1)

  await server.weatherOnce('hanging', 'upload_file')
  await app.tap('确定')
  await shows(app, '正在提交，请稍候')
  // A tap while the upload is still under way only brings the prompt. The next real try needs
  // stopWaiting first.
  await app.tap('确定')
  await expect(page.getByText('请按屏幕提示进行操作')).toBeVisible()
  await app.stopWaiting()

  await app.tap('确定')
  await app.isAt(hub)
  await shows(app, '校验成功')
})

test('whoever reads too quietly reads again', async ({ app, page }) => {
  await app.open(hub)
  await app.tapRow('开始点名')
  await app.tap('下一步')
  const begin = app.top.getByRole('button', { name: '开始认证', exact: true })
  // A trial click waits until the button can be clicked but does not click it. With time standing
  // still afterwards, the voice is switched before any of the filming time has passed.
  await begin.click({ trial: true })
  await app.whileTimeStands(async () => {
    await begin.click()
    await voice(page).click()
  })
  await readNumber(app)
  await shows(app, '刚才声音太小')
  await app.tap('确定')
  await expect(page.getByText('请按屏幕提示进行操作')).toBeVisible()
  await voice(page).click()
  await readNumber(app)
  await shows(app, '录好了，请点右上角的“确定”')
  await app.back()
  await expect(voice(page)).toBeHidden()
})

test('a call that rings during the capture can be answered, and the roll call begins anew', async ({
  app,
  page,
  server,
}) => {
  await beginRollCall(app)
  await shows(app, '请大声读出上面的数字')
  await ring(app, server, 'shejiao')
  await app.isAt('pages/video/index/index_shejiao')
  await expect(voice(page)).toBeHidden()
  // Gives the interrupted capture time to run out; it must not push the call's page away.
  await app.pass(10)
  await app.isAt('pages/video/index/index_shejiao')
  await app.tap('拒绝')
  await app.isAt(hub)
})

test('the camera is off while the app is in the background, and the roll call begins anew', async ({
  app,
  page,
}) => {
  await beginRollCall(app)
  await shows(app, '请大声读出上面的数字')
  await app.goAway()
  await expect(voice(page)).toBeHidden()
  // The page stays where it is while the app is away; only the return leads back to the start of
  // the roll call.
  await app.isAt('pages/shejiao/camera')
  await app.comeBack()
  await app.isAt(hub)
})

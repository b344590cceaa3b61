import type { Page } from '@playwright/test'
import { expect, test } from '../support'
import type { App } from '../support/app'
import { ring } from '../visits/callSteps'

const camera = 'pages/shejiao/camera'
const hub = 'pages/shejiao/location'

test.use({ signedInAs: '周志远' })

const says = (app: App, words: string | RegExp) => expect(app.top.getByText(words)).toBeVisible()

/** Up to where people begin to read. */
async function faceCamera(app: App) {
  await app.open(camera, { num: '4827' })
  await says(app, '请大声读出上面的数字')
  await says(app, '4827')
}

async function read(app: App) {
  await faceCamera(app)
  await app.pass(10)
  await says(app, '录好了，请点右上角的“确定”')
}

/** The simulated phone has it while its camera is on. */
const voice = (page: Page) => page.getByRole('button', { name: /^模拟手机：/ })

test('a capture reaches the server, whatever has become of the first two tries', async ({ app, server }) => {
  await read(app)
  const uploads = app.countRequests('uploadFileOfTradition')
  await server.weatherOnce('lost', 'upload_file')
  await app.tap('确定')
  await says(app, '还没有提交成功，请再点一次右上角的“确定”')
  expect(uploads).toHaveLength(1)

  await server.weatherOnce('hanging', 'upload_file')
  await app.tap('确定')
  await says(app, '正在提交，请稍候')
  await app.tap('确定')
  await expect(app.top.page().getByText('请按屏幕提示进行操作')).toBeVisible()
  await app.stopWaiting()

  await app.tap('确定')
  await app.isAt(hub)
  await says(app, '校验成功')
})

test('whoever reads too quietly reads again', async ({ app, page }) => {
  await app.whileTimeStands(async () => {
    await app.open(camera, { num: '4827' })
    await voice(page).click()
  })
  await says(app, '请大声读出上面的数字')
  await app.pass(10)
  await says(app, /^刚才声音太小/)
  await app.tap('确定')
  await expect(page.getByText('请按屏幕提示进行操作')).toBeVisible()
  await voice(page).click()
  await says(app, '请大声读出上面的数字')
  await app.pass(10)
  await says(app, '录好了，请点右上角的“确定”')
  await app.back()
  await expect(voice(page)).toBeHidden()
})

test('a call that rings during the capture can be answered, and the roll call begins anew', async ({
  app,
  page,
  server,
}) => {
  await faceCamera(app)
  await ring(app, server, 'shejiao')
  await app.isAt('pages/video/index/index_shejiao')
  await expect(voice(page)).toBeHidden()
  await app.pass(10)
  await app.isAt('pages/video/index/index_shejiao')
  await app.tap('拒绝')
  await app.isAt(hub)
})

test('the camera is off while the app is in the background, and the roll call begins anew', async ({
  app,
  page,
}) => {
  const turn = (isHidden: boolean) =>
    page.evaluate((hidden) => {
      Object.defineProperty(document, 'hidden', { value: hidden, configurable: true })
      document.dispatchEvent(new Event('visibilitychange'))
    }, isHidden)
  await faceCamera(app)
  await turn(true)
  await expect(voice(page)).toBeHidden()
  await app.isAt(camera)
  await turn(false)
  await app.isAt(hub)
})

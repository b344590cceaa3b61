/*
 * Walks through the older calling pages: saving a face, paying, the meeting module's test page and
 * a standalone web page for calls. They are opened by links, some with parameters, and the checks
 * look at what follows from a person's own step, such as a photo, a payment or a tap.
 */
import { inSheet } from '../money/paymentSteps'
import { expect, minute, test } from '../support'
import { shows } from '../visits/callSteps'

test.use({ signedInAs: '王秀兰' })

test('a face is saved only with its photo, for nobody that a link names, and leads to the older account’s lists', async ({
  app,
  page,
  server,
}) => {
  await app.open('pages/video/face/face', { phone: '13800138009' })
  await server.weather('refusing')
  await app.tap('开始拍照')
  await page.getByRole('button', { name: '示例照片', exact: true }).click()
  await expect(page.getByText('请求超时')).toBeVisible()
  await server.weather('fine')
  await app.tap('使用照片')
  await shows(app, '可用余额 85.00元')
  // One record is expected, so the refused attempt has left none. Its number differs from the one
  // in the link.
  expect(await server.look('faceRecords')).toMatchObject([
    { phone: '13800138000', headImgUrl: expect.stringContaining('/files/') },
  ])

  await app.top.getByRole('tab', { name: '通话记录' }).click()
  await shows(app, '李明可视电话')
})

test('the older pay page speaks of success only after its own payment', async ({ app, page }) => {
  await app.open('pages/video/pay/pay', { price: 30, yue: 1 })
  await app.pass(4)
  await app.tap('支付')
  await inSheet(page, '支付宝', '支付')
  await expect(page.getByText('支付成功')).toBeVisible()
  await app.isAt('pages/index/home')
})

test('a link to the meeting module’s test page turns no camera on before a tap', async ({ app }) => {
  const picture = (of: string) => app.top.getByRole('img', { name: `${of}的画面` })
  await app.open('pages/video/meeting/metting')
  await expect(picture('对方')).toBeVisible()
  await expect(picture('自己')).toBeHidden()
  await app.tap('11111')
  await expect(picture('自己')).toBeVisible()
})

test('the web page takes a call, has each minute deducted, and leads home', async ({ app, page, server }) => {
  const before = (await server.look('calls')).length
  // This page is a static file outside the app's routes, hence the plain goto. The name arrives
  // percent-encoded and is shown as 李明.
  await page.goto(
    '/static/videos/videoindex.html?serverList=https://meet&authAcnt=a&authPswd=b&home=7&name=%E6%9D%8E%E6%98%8E',
  )
  await expect(page.getByText('李明')).toBeVisible()
  await page.getByRole('button', { name: '接听' }).click()
  await expect(page.getByRole('img', { name: '对方的画面' })).toBeVisible()
  // The clock takes milliseconds while minute counts seconds, so 60 becomes 60000, and one call
  // record is added in that time.
  await page.clock.runFor(minute * 1000)
  await expect.poll(() => server.look('calls')).toHaveLength(before + 1)
  await page.getByRole('button', { name: '挂断' }).click()
  await app.isAt('pages/index/home')
})

/*
 * Checks what the app does with content that it did not write: formatted texts from the server,
 * and web pages shown in a frame. The texts are put into the reply of the protocol list and read
 * on the page that shows it, while the frame loads a page of the test server. The checks look at
 * the finished page: what is visible, which elements are left and how they are laid out.
 */
import { expect, test } from './support'

/**
 * Comes with its data in the address, so it loads without a request and a handler left on it would
 * run.
 */
const pixel = 'data:image/gif;base64,R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7'
/**
 * Each way of running code writes its own word into wasRun, so a failure tells which one got
 * through.
 */
const hostile = `
  <p style="font-size: 14px">请放心阅读</p>
  <img src="${pixel}" onload="window.wasRun = 'handler'">
  <script>window.wasRun = 'script'</script>
  <iframe srcdoc="<script>top.wasRun = 'frame'</script>"></iframe>
  <iframe src="/server/files/chat"></iframe><object data="/server/files/chat"></object><embed src="/server/files/chat">
  <a href="javascript:window.wasRun = 'link'">查看详情</a>
  <form action="https://example.com"><input name="password"></form>`

test('a text from the server shows its words and runs nothing', async ({ app, page }) => {
  await page.route('**/protocol/list**', (route) =>
    route.fulfill({ json: { status: 1, code: 200, result: [{ protocolContent: hostile }] } }),
  )
  await app.open('pages/xieyi/useragr/useragr')
  await expect(app.top.getByText('请放心阅读')).toBeVisible()
  // The words of the link stay and can be tapped, but its script must not run. The tap has to come
  // before wasRun is read.
  await app.top.getByText('查看详情').click()
  await expect(app.top.locator('iframe, object, embed, form, input, script')).toHaveCount(0)
  expect(await page.evaluate(() => (window as { wasRun?: string }).wasRun)).toBeUndefined()
})

test('small pictures stay in their line, by the size they are given or have', async ({ app, page }) => {
  const square = (side: number) =>
    `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" width="${side}" height="${side}"/>`)}`
  // A given size goes before the picture's own: 200 shown at 20 stays in the line, while 32
  // stretched to the full width gets a block. Without a given size the picture's own decides, so
  // 32 is inline and 200 is not.
  const pictures = [
    { name: 'emoji', side: 200, given: 'style="width: 20px; height: 20px"', display: 'inline' },
    { name: 'icon', side: 32, given: '', display: 'inline' },
    { name: 'photo', side: 200, given: '', display: 'block' },
    { name: 'stretched', side: 32, given: 'width="100%" height="20"', display: 'block' },
  ]
  const protocolContent = pictures
    .map(({ name, side, given }) => `<p>前<img alt="${name}" src="${square(side)}" ${given}>后</p>`)
    .join('')
  await page.route('**/protocol/list**', (route) =>
    route.fulfill({ json: { status: 1, code: 200, result: [{ protocolContent }] } }),
  )
  await app.open('pages/xieyi/useragr/useragr')
  for (const { name, display } of pictures)
    await expect(app.top.getByAltText(name)).toHaveCSS('display', display)
})

test('a page of the web opens inside the app, and can be asked for again without a network', async ({
  app,
  page,
  server,
}) => {
  const src = `${server.address}server/files/chat`
  // Looked up anew at each use, so it also finds the frame that is loaded after the retry.
  const greeting = app.top.frameLocator('iframe').getByText('请问有什么可以帮您')
  await app.open('pages/index/wangye', { src, biaoti: '商城' })
  await expect(greeting).toBeVisible()
  await expect(app.top.getByText('加载中')).toBeHidden()

  await page.context().setOffline(true)
  // Opened without a network, the page must offer a retry instead of an empty frame.
  await app.open('pages/index/wangye', { src, biaoti: '书店' })
  const retry = app.top.getByRole('button', { name: '重新加载' })
  await expect(retry).toBeVisible()
  // The network has to be back before the retry, which must load the same address again.
  await page.context().setOffline(false)
  await retry.click()
  await expect(greeting).toBeVisible()
})

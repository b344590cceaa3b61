/*
 * Replaces a text of the server by one full of scripts, handlers and a form, and checks that its
 * words appear while nothing in it runs.
 */
import { expect, test } from './support'

/**
 * Loads without a network, so its `onload` would fire if the handler were kept.
 */
const pixel = 'data:image/gif;base64,R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7'
const hostile = `
  <p style="font-size: 14px">请放心阅读</p>
  <img src="${pixel}" onload="window.wasRun = 'handler'">
  <script>window.wasRun = 'script'</script>
  <iframe srcdoc="<script>top.wasRun = 'frame'</script>"></iframe>
  <a href="javascript:window.wasRun = 'link'">查看详情</a>
  <form action="https://example.com"><input name="password"></form>`

test('a text from the server shows its words and runs nothing', async ({ app, page }) => {
  await page.route('**/protocol/list**', (route) =>
    route.fulfill({ json: { status: 1, code: 200, result: [{ protocolContent: hostile }] } }),
  )
  await app.open('pages/xieyi/useragr/useragr')
  await expect(app.top.getByText('请放心阅读')).toBeVisible()
  await app.top.getByText('查看详情').click()
  await expect(app.top.locator('iframe, form, input, script')).toHaveCount(0)
  // Each way of running writes its own name here.
  expect(await page.evaluate(() => (window as { wasRun?: string }).wasRun)).toBeUndefined()
})

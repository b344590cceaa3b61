/*
 * Removes newer built-ins from the browser, then books a visit and saves a picture as an old phone
 * would. The removal sits in the page fixture, so the journey itself needs no word about it.
 */
import { test as anyPhone, expect } from './support'
import { at, madeOf, submitBooking, walkQuickWay } from './visits/bookingSteps'

/** What the browsers lack that many phones were sold with, but for `globalThis`, which the driver itself needs. */
const newer = {
  window: ['queueMicrotask', 'structuredClone'],
  Object: ['fromEntries', 'hasOwn'],
  Promise: ['allSettled', 'any'],
  'Array.prototype': ['at', 'findLast', 'flat', 'flatMap'],
  'String.prototype': ['at', 'matchAll', 'replaceAll'],
  'Element.prototype': ['replaceChildren'],
  'Blob.prototype': ['arrayBuffer', 'stream', 'text'],
}

const test = anyPhone.extend({
  page: async ({ page }, use) => {
    // An init script runs in a new document before the page's own scripts, so the names are
    // missing there after a navigation too.
    for (const [owner, names] of Object.entries(newer))
      await page.addInitScript(`for (const name of ${JSON.stringify(names)}) delete ${owner}[name]`)
    await use(page)
  },
})

test.use({ signedInAs: '王秀兰' })

test('a family with an old phone books a visit and saves a picture', async ({ app, page, server }) => {
  await walkQuickWay(app, '李国华')
  const start = await submitBooking(app)
  await app.isAt(at('success'))
  expect(await madeOf(server)).toMatchObject([{ appointdate: start }])

  await app.open('pages/robot/robotserver')
  await app.tap('微信公众号')
  // The wait begins before the tap, because a download that starts earlier than the wait is
  // missed.
  const saved = page.waitForEvent('download')
  await app.tap('保存图片')
  expect((await saved).suggestedFilename()).toMatch(/\.png$/)
})

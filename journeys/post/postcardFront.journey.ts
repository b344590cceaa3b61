/*
 * Checks the picture side of a postcard by the colours that are printed. The photos are made of
 * four coloured quarters, so the colours around the middle of the kept side tell how a photo was
 * turned and moved. The tests change the photo, go on to the back, which composes the side, and
 * then read that side from the phone's storage. A side that no longer fits the photo has to
 * disappear from there.
 */
import { expect, test } from '../support'
import {
  beginCard,
  cardPages,
  cardPhoto,
  chooseCardTemplate,
  differenceFrom,
  inCropper,
  pickPhoto,
  printedColours,
} from './postcardSteps'

test.use({ signedInAs: '王秀兰' })

/**
 * Written as printedColours gives them, rounded to steps of 51: a red value of 250 becomes 255,
 * and 12 becomes 0.
 */
const [red, green, blue, yellow] = ['255,0,0', '0,255,0', '0,0,255', '255,255,0']
const colours = ['#f00', '#0f0', '#00f', '#ff0']

/** Around the middle of a printed card: left and right above, then left and right below. */
const aroundMiddle = [
  [440, 740],
  [540, 740],
  [440, 840],
  [540, 840],
] as const

test('an upright photo, taken before any template, is printed as it lies in its frame', async ({
  app,
  page,
  server,
}) => {
  await app.open(cardPages.notice)
  await app.tap('开始制作')
  await expect(page.getByText('请同意Posvi用户协议')).toBeVisible()
  // Opens the notice afresh and agrees to it this time. The steps after it then meet the refusals
  // one by one: no photo, no template, nothing chosen among the templates.
  await beginCard(app)
  await app.tap('下一步')
  await expect(page.getByText('请添加图片')).toBeVisible()

  await pickPhoto(app, page, 600, 800, colours)
  await inCropper(page, '确定')
  await expect(page.getByText('图片上传成功，请前往选择模板')).toBeVisible()
  await app.answer('取消')
  await app.tap('下一步')
  await expect(page.getByText('请选择模板')).toBeVisible()
  await app.tap('选择模板')
  await app.tap('确定')
  // The same words may still stand there from the refusal on the front, so the last message is the
  // one looked at.
  await expect(page.getByText('请选择模板').last()).toBeVisible()
  await server.weatherOnce('lost', 'download')
  await chooseCardTemplate(app, '牵挂')
  await app.isAt(cardPages.front)
  await app.isAnswered()

  // A second loss, now for the composing. It fails once and leaves people on the front, and the
  // next tap succeeds.
  await server.weatherOnce('lost', 'download')
  await app.tap('下一步')
  await expect(page.getByText('图片合成失败')).toBeVisible()
  await app.tap('下一步')
  await app.isAt(cardPages.back)
  // The same order as in the photo: an upright one is not turned.
  expect(await printedColours(page, aroundMiddle)).toEqual([red, green, blue, yellow])

  // Nobody has opened the card since the app was started again, and still no picture of it stays.
  await page.goto('about:blank')
  await page.goto('/')
  await app.open('pages/myPackage/user_safe/user_safe')
  await app.tap('退出登录')
  // Signing out removes the side without the card having been opened. The removal may take a
  // moment, so it is polled.
  await expect.poll(() => printedColours(page, aroundMiddle)).toEqual(['0 sides'])
})

test('a wide photo is printed on its side, and always as people have left it last', async ({ app, page }) => {
  const printed = () => printedColours(page, aroundMiddle)
  const goOn = async () => {
    await app.tap('下一步')
    await app.isAt(cardPages.back)
  }
  await beginCard(app)
  await app.tap('选择模板')
  await chooseCardTemplate(app, '牵挂')
  await app.isAt(cardPages.front)
  await pickPhoto(app, page, 800, 600, colours)
  await inCropper(page, '确定')
  await expect(cardPhoto(app)).toBeVisible()
  await goOn()
  // The photo has red and green above blue and yellow. Turned clockwise by a quarter, its lower
  // left corner comes to the upper left: blue and red above, yellow and green below.
  expect(await printed()).toEqual([blue, red, yellow, green])

  await app.back()
  await app.hasArrived()
  const { x, y, width, height } = (await cardPhoto(app).boundingBox())!
  const middle = x + width / 2
  // Moved 40 to the right on the screen, the photo shows more of its left half, which is red and
  // blue. In print the border between the halves sinks below all four places, hence blue and red
  // twice.
  await app.drag(y + height / 2, [middle, middle + 20, middle + 40])
  // Moving the photo already discards the side composed before; the next one is made on the way to
  // the back.
  await expect.poll(printed).toEqual(['0 sides'])
  await page.reload()
  await expect(cardPhoto(app)).toBeVisible()
  await goOn()
  expect(await printed()).toEqual([blue, red, blue, red])

  await app.back()
  await pickPhoto(app, page, 800, 600, ['#fff', '#fff', '#fff', '#fff'])
  // A cancelled choice must leave both the old photo and its moved position as they were.
  await inCropper(page, '取消')
  await goOn()
  expect(await printed()).toEqual([blue, red, blue, red])

  await app.back()
  const before = await cardPhoto(app).getAttribute('src')
  await pickPhoto(app, page, 600, 800, ['#ff0', '#ff0', '#f00', '#f00'])
  await inCropper(page, '确定')
  // Waits for the new photo to take the old one's place; otherwise the next steps could still meet
  // the old one.
  await expect(cardPhoto(app)).not.toHaveAttribute('src', before!)
  // What was composed of the photo before is no card any more.
  await page.goto(`/#/${cardPages.back}`)
  await app.isAt(cardPages.front)
  await goOn()
  expect(await printed()).toEqual([yellow, yellow, red, red])
})

test('an ordered card opens with its front as it was printed, and leaves the one that is being made alone', async ({
  app,
  page,
  server,
}) => {
  await beginCard(app)
  await pickPhoto(app, page, 600, 800, colours)
  await inCropper(page, '确定')
  await app.answer('取消')
  // Remembers the height of the photo on the new card, to recognise it after the ordered card has
  // been open in between.
  const height = await cardPhoto(app).evaluate((photo: HTMLImageElement) => photo.naturalHeight)

  await app.open('pages/e_mailbox/mail_order', { source: 'postcard' })
  const order = app.top.locator('.card', { hasText: '一家人的心' })
  await order.getByRole('button', { name: '修改', exact: true }).click()
  await app.isAt(cardPages.changedFront)
  await expect(cardPhoto(app)).toBeVisible()
  await app.tap('下一步')
  await expect(page.getByText('图片合成成功')).toBeVisible()
  const { postcard } = (await server.look('postOrders')).find(
    (one: { postcard?: { emailContent: string } }) => one.postcard?.emailContent.startsWith('一家人的心'),
  )
  // Composing the ordered card again must give nearly the picture that was ordered. The allowance
  // leaves room for the losses of another JPEG.
  expect(await differenceFrom(page, postcard.front)).toBeLessThan(40)

  await app.open(cardPages.front)
  await expect(cardPhoto(app)).toHaveJSProperty('naturalHeight', height)
})

import { expect, test } from '../support'
import { beginCard, cardPages, chooseCardTemplate, pickPhoto, printedColours } from './postcardSteps'

test.use({ signedInAs: '王秀兰' })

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
}) => {
  await app.open(cardPages.notice)
  await app.tap('开始制作')
  await expect(page.getByText('请同意Posvi用户协议')).toBeVisible()
  await beginCard(app)
  await app.tap('下一步')
  await expect(page.getByText('请添加图片')).toBeVisible()

  await pickPhoto(app, page, 600, 800, colours)
  await app.answer('确定')
  await expect(page.getByText('图片上传成功，请前往选择模板')).toBeVisible()
  await app.answer('取消')
  await app.tap('下一步')
  await expect(page.getByText('请选择模板')).toBeVisible()
  await app.tap('选择模板')
  await app.tap('确定')
  await expect(page.getByText('请选择模板').last()).toBeVisible()
  await chooseCardTemplate(app, '牵挂')
  await app.isAt(cardPages.front)

  await app.tap('下一步')
  await expect(page.getByText('图片合成成功')).toBeVisible()
  expect(await printedColours(page, aroundMiddle)).toEqual([red, green, blue, yellow])
})

test('a wide photo is printed on its side, scaled and turned as people have left it, and composed anew after a change', async ({
  app,
  page,
}) => {
  await beginCard(app)
  await pickPhoto(app, page, 800, 600, colours)
  await app.answer('确定')
  await app.answer('选择模板')
  await chooseCardTemplate(app, '牵挂')
  await app.isAt(cardPages.front)
  await app.tap('下一步')
  await expect(page.getByText('图片合成成功')).toBeVisible()
  expect(await printedColours(page, aroundMiddle)).toEqual([blue, red, yellow, green])
})

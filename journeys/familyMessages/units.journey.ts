/*
 * Links a family to a further unit, which then becomes the default one and receives photos. Other
 * tests open the linking page by address and follow where each mode and answer leads.
 */
import { pickInList } from '../family/linkingSteps'
import { photosThere } from '../family/photoSteps'
import { expect, test } from '../support'
import { fillOpening } from '../visits/callSteps'
import { choosePeople, messagePages } from './messageSteps'

test.use({ signedInAs: '王秀兰' })

test('another unit is linked once, becomes the default one, and photos go there for nothing', async ({
  app,
  page,
  server,
}) => {
  await app.open(messagePages.home, { url: '0' })
  await app.tap('切换')
  await app.tap('添加其他单位')
  await app.tapRow('所在单位')
  await pickInList(app, '东岭监狱')
  // A unit without the service is refused while the list stays in use, so the next pick needs no
  // new tap on the row.
  await expect(page.getByText('该单位暂未开通家信服务')).toBeVisible()
  await pickInList(app, '北湖监狱')
  await app.tap('获取验证码')
  await app.isAnswered()
  await app.fill({ 请输入验证码: '111111' })
  await app.tap('提交')
  await expect(page.getByText('验证码错误或已过期')).toBeVisible()
  await app.fill({ 请输入验证码: '123456' })
  // The unit is linked but the answer is lost. The page still has to arrive at the right default
  // and not report a failure.
  await server.weatherOnce('replyLost', 'reqAiphoneBindunit')
  await app.tap('提交')
  await app.isAt(messagePages.home)
  await expect(app.top.getByText('默认单位：北湖监狱')).toBeVisible()

  await app.tap('发相片')
  await app.tap('立即发相片')
  await choosePeople(app)
  await app.top.getByRole('button', { name: '添加照片' }).click()
  await page.getByRole('button', { name: '使用相机' }).click()
  await page.getByRole('button', { name: '示例照片', exact: true }).click()
  await expect(photosThere(app)).toHaveCount(1)
  await app.tap('发送')
  await app.isAt(messagePages.home)
  const [sent] = await server.look('familyMessages')
  // The new unit is the one that gets the photos, and they cost nothing there.
  expect(sent).toMatchObject({ mode: 5, syoufk: 'jy-beihu', price: 0 })

  await app.open(messagePages.home, { url: '0' })
  await app.tap('切换')
  await app.tap('选这个')
  await expect(app.top.getByText('默认单位：青山监狱')).toBeVisible()
})

// Mode 1 asks nothing, hence the missing answer. Mode 2 asks a question, and declining it leads
// home instead of to the letters.
for (const [meetingType, answer, place] of [
  ['1', undefined, messagePages.home],
  ['2', '确定', messagePages.home],
  ['2', '取消', 'pages/index/home'],
] as const)
  test(`opened by address in mode ${meetingType}, ${answer ?? 'it'} leads to ${place}`, async ({ app }) => {
    await app.open('pages/familyMessage/remarks/aiphone/aiphone', { meetingType })
    await fillOpening(app, '北湖监狱')
    await app.tap('提交')
    if (answer) await app.answer(answer)
    await app.isAt(place)
  })

/*
 * Follows the list of sent videos to the recorder and back, and checks what can stop people on the
 * way: a used-up month, unpaid messages that fill it, and a camera that is switched off. The
 * journeys set up the server or the phone first and then tap the same button, so where that tap
 * leads is the actual result. The list shows its remaining count above the cards.
 */
import { pickInList } from '../family/linkingSteps'
import { expect, test } from '../support'
import type { App } from '../support/app'
import { choosePeople, messagePages, pickSampleVideo } from './messageSteps'

test.use({ signedInAs: '王秀兰' })

const videos = 'pages/familyMessage/remarks/remarks-video'
const recorder = 'pages/familyMessage/remarks/record'
const usedUp = '尊敬的用户您好，您本月发送视频次数已用完'

const cards = (app: App) => app.top.getByRole('listitem')

test('a new video to another unit joins those that were sent before', async ({ app, page, server }) => {
  await app.open(messagePages.linking)
  await app.tapRow('所在单位')
  await pickInList(app, '北湖监狱')
  await app.tap('获取验证码')
  await app.fill({ 请输入验证码: '123456' })
  await app.tap('提交')
  await app.isAt('pages/index/home')
  await app.open(videos)
  await expect(cards(app)).toHaveCount(3)
  await expect(app.top.getByText('本月还可发送4次')).toBeVisible()
  await app.isAnswered()

  // Counts that do not come keep nobody from writing.
  await server.weatherOnce('refusing', 'query_syou_count')
  await app.tap('发送')
  await app.isAt(recorder)
  // The helper stops at the crop editor and returns a function, so it is awaited first and its
  // result is then called to accept the video.
  await (await pickSampleVideo(app, page))()
  await choosePeople(app)
  await app.tap('发送')
  await app.isAt(videos)
  await expect(cards(app)).toHaveCount(4)
  await expect(cards(app).first()).toContainText('待审核')
  // One video has gone out, so 4 left become 3, just as 3 cards became 4.
  await expect(app.top.getByText('本月还可发送3次')).toBeVisible()
})

test('a used-up month is told above the videos and at the tap', async ({ app, page }) => {
  // Changes the first count in the reply and leaves the rest as the server sent it.
  await app.editReplies<{ data: { lastCount: unknown }[] }>('querySyouCount', ({ data: [count] }) => {
    count!.lastCount = '0'
  })
  await app.open(videos)
  await expect(app.top.getByText(usedUp)).toBeVisible()
  await app.tap('发送')
  // One is the line above the videos, the other comes from the tap.
  await expect(page.getByText(usedUp)).toHaveCount(2)
  await app.isAt(videos)
})

test('a month is freed from videos that nobody has paid before another one is recorded', async ({
  app,
  server,
}) => {
  await app.open(videos)
  await expect(cards(app)).toHaveCount(3)
  await app.isAnswered()
  // Another phone of the family sends them meanwhile.
  const [{ inmate: perinfoCode, relativeName: theSenderName, ...last }] = await server.look('familyMessages')
  const video = { type: '1', messageMode: 2, video: '/server/files/guide-video' }
  // The newest message serves as a template. The video's fields are spread after it, so that they
  // replace the type, mode and content it had.
  const wish = { ...last, ...video, familyUser: 'family-1', perinfoCode, theSenderName }
  for (let left = 3; left > 0; left--)
    await server.askElsewhere('family-1', 'tamsel-general/app/familyMessage/sendMessageOrVideo', wish)
  // The page was loaded before those three were sent, so the tap has to find out about them by
  // itself.
  await app.tap('发送')
  await app.isAt(messagePages.notice)
  await app.answer('一键取消')
  await app.isAnswered()
  await app.tap('立即发视频')
  await app.isAt(recorder)
  await app.back()
  await app.isAt(videos)
})

test('without the camera nobody comes to the recorder, and the settings help', async ({ app, page }) => {
  await app.turnSwitches('相机')
  await app.open(videos)
  await app.tap('发送')
  await expect(page.getByRole('dialog')).toContainText('录音拍照功能已关闭')
  await app.answer('设置')
  await page.getByLabel('允许相机').click()
  await page.getByRole('button', { name: '返回应用' }).click()
  await app.isAt(videos)
  await app.tap('发送')
  await app.isAt(recorder)
})

/*
 * Takes short videos from the recorder or the album through upload and payment to playing, and
 * checks what people see when the line, the camera or the phone's limits get in the way. Where a
 * video should run, the tests read the state of the `video` element itself, since a visible player
 * proves little. They poll it, because playing and pausing take a moment.
 */
import { readFile } from 'node:fs/promises'
import { inSheet } from '../money/paymentSteps'
import { expect, test } from '../support'
import { ring } from '../visits/callSteps'
import { choosePeople, messagePages, pickSampleVideo } from './messageSteps'

test.use({ signedInAs: '王秀兰' })

test('a video survives a bad line, is paid, and plays where it was sent', async ({ app, page, server }) => {
  await app.open(messagePages.notice, { info: '2' })
  await app.tap('立即发视频')
  await app.isAt('pages/familyMessage/remarks/record')
  await app.tap('拍好了')
  await expect(page.getByText('视频时长需是5秒以上')).toBeVisible()
  // Picking and using are separate, so that the lost upload can be arranged between them and meets
  // the first attempt.
  const use = await pickSampleVideo(app, page)
  await server.weatherOnce('lost', 'oss_upload')
  await use()
  await expect(app.top.getByText('视频还没有上传，已保存在手机上')).toBeVisible()
  await server.weatherOnce('hanging', 'oss_upload')
  await app.tap('重新上传')
  // Ends the wait for an upload that hangs. The video has to stay on the page with its button, so
  // that a third attempt can succeed.
  await app.stopWaiting()
  await expect(app.top.getByText('视频正在上传')).toBeVisible()
  await app.tap('重新上传')
  const video = app.top.getByRole('button', { name: '播放视频' })
  await expect(video).toContainText('00 : 08')

  await app.back()
  await app.open('pages/familyMessage/remarks/record')
  // Leaving the recorder does not throw the uploaded video away: on the next visit it is offered
  // again, with its 8 seconds.
  await app.answer('接着发送')
  await expect(video).toContainText('00 : 08')

  await choosePeople(app)
  await app.tap('去发送')
  await app.isAt(messagePages.payment)
  await app.top.getByText('支付宝').click()
  await app.tap('立即支付')
  await inSheet(page, '支付宝', '支付')
  await app.isAt(messagePages.paid)

  await app.open(messagePages.home, { url: '2' })
  await video.first().click()
  await app.isAt('pages/familyMessage/remarks/videoDetail')
  await expect
    .poll(() => app.top.locator('video').evaluate((it: HTMLVideoElement) => it.currentTime))
    .toBeGreaterThan(0)
})

for (const [route, button] of [
  ['pages/familyMessage/remarks/videoDetail', '播放'],
  ['pages/familyMessage/remarks/playvideo', '播放视频'],
] as const)
  test(`a link to ${route} plays its own video only after a tap`, async ({ app, page }) => {
    // Counting starts before the page opens, so that a request during loading is noticed too. The
    // list must still be empty until the tap.
    const asked = app.countRequests('guide-video')
    await app.open(route, { video: '/server/files/guide-video?from=link', vouched: true })
    await expect(app.top.getByRole('button', { name: button })).toBeVisible()
    await app.isAnswered()
    expect(asked).toEqual([])
    await app.tap(button)
    const time = () => page.locator('video').evaluate((it: HTMLVideoElement) => it.currentTime)
    await expect.poll(time).toBeGreaterThan(0)
  })

test('a call silences the video that is playing', async ({ app, page, server }) => {
  await app.open('pages/familyMessage/remarks/playvideo')
  const isPaused = () => page.locator('video').evaluate((it: HTMLVideoElement) => it.paused)
  // It has to be seen playing first. Otherwise a video that never started would pass for one that
  // the call has silenced.
  await expect.poll(isPaused).toBe(false)
  await ring(app, server)
  await expect.poll(isPaused).toBe(true)
})

test('a recorder that does not open says so, and leaves the album', async ({ app, page }) => {
  await app.turnSwitches('相机')
  await app.open('pages/familyMessage/remarks/record')
  await expect(app.top.getByText('相机用不了')).toBeVisible()
  await expect(app.top.getByRole('button', { name: '开始拍摄' })).toBeDisabled()
  await app.tap('相册')
  await expect(page.getByRole('button', { name: '示例视频' })).toBeVisible()
})

test('a recording is not lost by going back without a word', async ({ app, page }) => {
  await app.open('pages/familyMessage/remarks/record')
  await app.tap('开始拍摄')
  // The camera films in its own time, which the phone's clock does not move.
  await expect(page.getByText(/^00 : (?!00)/)).toBeVisible()
  await app.tap('关闭')
  // Declining keeps people in the recorder with the recording paused, so they can go on with it.
  // Just the confirmed second attempt leads out.
  await app.answer('取消')
  await expect(page.getByText('暂停拍摄，点击继续拍摄')).toBeVisible()
  await app.tap('关闭')
  await app.answer('确定')
  await app.isAt('pages/index/home')
})

test('a phone that can send little says so first, and has people shorten a larger video', async ({
  app,
  page,
}) => {
  const onPhone = (name: string) =>
    page.getByRole('dialog').getByRole('button', { name, exact: true }).click()
  // Without an encoder the crop editor leaves a video as large as it is.
  await page.addInitScript(() => Reflect.deleteProperty(window, 'VideoEncoder'))
  const limits = { platform: 'android', largestUpload: 1_800_000 } as const
  await app.changePhone(limits)
  await app.open('pages/familyMessage/remarks/record')
  await expect(page.getByText('最长拍摄9秒')).toBeVisible()

  const sample = await readFile('src/platform/simulated/sample.mp4')
  const padding = Buffer.alloc(2_000_000)
  // Builds a `free` box as MP4 knows it: four bytes of length, the header included, then the type.
  // Players skip such a box, so the sample stays playable while its size grows by 2,000,000 bytes,
  // above the limit of 1,800,000.
  padding.writeUInt32BE(padding.length)
  padding.write('free', 4)
  const large = { name: 'large.mp4', mimeType: 'video/mp4', buffer: Buffer.concat([sample, padding]) }
  await app.tap('相册')
  const chooser = page.waitForEvent('filechooser')
  await onPhone('从文件选择')
  await (await chooser).setFiles(large)
  await onPhone('使用')
  await expect(page.getByText('视频太大，手机只能上传其中6秒，请剪短一些')).toBeVisible()
  await app.answer('剪短')
  // The dialog leads back to the album, where the plain sample, without the padding, is small
  // enough to be taken whole.
  await onPhone('示例视频')
  await onPhone('使用')
  await expect(app.top.getByRole('button', { name: '播放视频' })).toContainText('00 : 08')
})

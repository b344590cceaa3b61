import { readFile } from 'node:fs/promises'
import type { Page } from '@playwright/test'
import { pickInAlbum } from './family/photoSteps'
import { expect, minute, test } from './support'
import type { App } from './support/app'

const photo = 'sandbox/help/qr.png'

async function addPhotos(app: App, page: Page, count: number) {
  await app.tap('添加照片')
  await pickInAlbum(page, Array(count).fill(photo))
}

async function writeFeedback(app: App) {
  await app.open('pages/myPackage/feedback/feedlist')
  await app.top.getByText('意见与建议').click()
  await app.top.getByPlaceholder('请描述具体问题').fill('预约页面的字太小了')
  await app.top.getByPlaceholder('微信、QQ、邮箱、手机').fill('13800138000')
}

test.use({ signedInAs: '王秀兰' })

test('feedback waits for its three photos, of which one has to be sent again', async ({
  app,
  page,
  server,
}) => {
  const send = app.top.getByRole('button', { name: '发送' })
  await app.open('pages/myPackage/feedback/feedback')
  await expect(send).toHaveClass(/main dimmed/)
  await writeFeedback(app)
  await expect(send).not.toHaveClass(/dimmed/)
  await server.weatherOnce('refusing', 'base64_tourl')
  await addPhotos(app, page, 4)
  await expect(page.getByText('最多添加3张，多选的照片没有添加')).toBeVisible()
  await expect(app.top.getByRole('button', { name: '删除照片' })).toHaveCount(3)
  await expect(app.top.getByRole('button', { name: '添加照片' })).toBeHidden()

  const failed = app.top.getByRole('button', { name: '上传失败，点此重试' })
  await expect(failed).toHaveCount(1)
  await app.tap('发送')
  await expect(page.getByText('有照片未上传成功，请重试或删除')).toBeVisible()
  expect(await server.look('feedback')).toEqual([])

  await server.weatherOnce('slow', 'base64_tourl')
  await failed.click()
  await app.tap('发送')
  await app.isAt('pages/myPackage/feedback/faceback_suc')
  const [sent, ...others] = await server.look('feedback')
  expect(others).toEqual([])
  expect(new Set(sent.paths).size).toBe(3)

  await app.back()
  await app.isAt('pages/my/my')
})

test('a photo that cannot be read is refused as it is picked, and the others stay', async ({ app, page }) => {
  await writeFeedback(app)
  const files = ['torn', await readFile(photo)].map((bytes, at) => ({
    name: `${at}.png`,
    mimeType: 'image/png',
    buffer: Buffer.from(bytes),
  }))
  await app.tap('添加照片')
  await pickInAlbum(page, files)
  await expect(page.getByText('有1张照片无法读取，请换一张')).toBeVisible()
  await expect(app.top.getByRole('button', { name: '删除照片' })).toHaveCount(1)
})

test('feedback that did not arrive says so and stays filled in; two taps send it once', async ({
  app,
  page,
  server,
}) => {
  await writeFeedback(app)
  await server.weatherOnce('refusing', 'feedback')
  await app.tap('发送')
  await expect(page.getByText('反馈可能未送达，请稍后重试')).toBeVisible()
  await app.isAt('pages/myPackage/feedback/feedback')

  await app.top.getByRole('button', { name: '发送' }).dblclick()
  await app.isAt('pages/myPackage/feedback/faceback_suc')
  await app.tap('关闭')
  await app.isAt('pages/my/my')
  expect(await server.look('feedback')).toHaveLength(1)
})

test('feedback that is left, also on a hanging network, is there again until it has arrived', async ({
  app,
  page,
  server,
}) => {
  const text = app.top.getByPlaceholder('请描述具体问题')
  await writeFeedback(app)
  await app.back()
  await app.top.getByText('意见与建议').click()
  await expect(text).toHaveValue('预约页面的字太小了')
  await server.weatherOnce('hanging', 'feedback')
  await addPhotos(app, page, 1)
  await app.tap('发送')
  await expect(page.getByText('加载中')).toBeVisible()
  await app.back()
  await app.pass(2 * minute + 1)
  await expect(page.getByText('未送达')).toHaveCount(0)

  await app.top.getByText('意见与建议').click()
  await expect(text).toHaveValue('预约页面的字太小了')
  await app.tap('发送')
  await app.tap('关闭')
  expect(await server.look('feedback')).toMatchObject([{ paths: [expect.any(String)] }])
  await app.open('pages/myPackage/feedback/feedback')
  await expect(text).toHaveValue('')
})

test.describe('with Alipay bound', () => {
  test.use({ signedInAs: '李桂英' })

  test('the lists of collected information are read, also after a failure', async ({ app, page, server }) => {
    await server.weatherOnce('refusing', 'ProtocolApi')
    await app.open('pages/myPackage/userInfoConnect/list')
    await app.tap('重新加载')
    await expect(app.top.getByText('用于注册、登录和接收通知')).toBeVisible()

    await app.open('pages/myPackage/userInfoConnect/index')
    await server.weatherOnce('refusing', 'getBindingStatus')
    await app.top.getByText('个人资料').click()
    const alipay = app.top.locator('section', { hasText: '支付宝账号收集情况说明' })
    await expect(page.getByText('连接超时，请稍后重试')).toBeVisible()
    await expect(alipay).toContainText('收集情况：未收集')

    await app.back()
    await app.top.getByText('使用过程信息').click()
    await expect(alipay).toContainText('收集情况：已收集 1 条')

    const isUnclaimed = async () => {
      await app.open('pages/myPackage/userInfoConnect/usageProcess')
      await app.isAnswered()
      await expect(alipay).toContainText('收集情况：未收集')
    }
    await app.open('pages/cashOut/binding-list')
    await app.tap('解绑')
    await app.answer('确定解绑')
    await expect(page.getByText('解绑成功 !')).toBeVisible()
    await isUnclaimed()
    await app.signInAs('王秀兰')
    await isUnclaimed()
  })
})

test('customer service answers, and its account is copied and its code saved', async ({
  app,
  page,
  server,
}) => {
  await app.open('pages/robot/robotserver')
  await app.hasArrived()
  const chat = page.frameLocator('iframe')
  await chat.getByPlaceholder('请输入您的问题').fill('忘记密码了')
  await chat.getByRole('button', { name: '发送' }).click()
  await expect(chat.getByText('用手机验证码重新设置')).toBeVisible()

  await server.weatherOnce('refusing', 'serveInfo')
  await app.tap('微信公众号')
  await app.tap('保存图片')
  await expect(page.getByText('下载图片失败')).toBeVisible()
  await app.tap('加载失败，点击重试')
  await app.top.getByRole('button', { name: '复制' }).first().click()
  await expect(page.getByText('复制成功')).toBeVisible()

  const saved = page.waitForEvent('download')
  await app.tap('保存图片')
  expect((await saved).suggestedFilename()).toMatch(/\.png$/)
  await expect(page.getByText('已保存到系统相册')).toBeVisible()
})

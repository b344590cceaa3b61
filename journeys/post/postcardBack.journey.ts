/*
 * Checks the written side of a postcard: the limits of the greeting, its printing, and the change
 * of a card that is already ordered. writeBack leads a new card to its back, and inkOnLines
 * measures the printed picture in the browser, so that the test compares real ink with the text.
 * The second test compares the order on the server before and after a change, with the pictures
 * that belong to it.
 */
import type { Page } from '@playwright/test'
import { expect, test } from '../support'
import type { App } from '../support/app'
import {
  beginCard,
  cardPages,
  cardPhoto,
  chooseCardTemplate,
  differenceBetween,
  inCropper,
  pickPhoto,
} from './postcardSteps'

test.use({ signedInAs: '王秀兰' })

const greeting = (app: App) => app.top.getByPlaceholder('请输入祝福')

async function writeBack(app: App, page: Page) {
  await beginCard(app)
  // The template comes before the photo, so no question about templates follows the cropper and
  // the photo is simply awaited.
  await app.tap('选择模板')
  await chooseCardTemplate(app, '牵挂')
  await app.isAt(cardPages.front)
  await pickPhoto(app, page, 800, 600, ['#f00', '#0f0', '#00f', '#ff0'])
  await inCropper(page, '确定')
  await expect(cardPhoto(app)).toBeVisible()
  await app.tap('下一步')
  await app.isAt(cardPages.back)
}

/** How many signs stand on each ruled line of the back that the preview shows. */
async function inkOnLines(app: App) {
  const sides = app.top.getByRole('button', { name: /^明信片/ }).locator('img')
  // Both sides must be there first: with a single picture, last() would be the front.
  await expect(sides).toHaveCount(2)
  return sides.last().evaluate(async (back: HTMLImageElement) => {
    // A picture that is not decoded yet could be drawn as nothing, and the lines would count as
    // empty.
    await back.decode()
    const canvas = Object.assign(document.createElement('canvas'), { width: 602, height: 974 })
    const pen = canvas.getContext('2d')!
    pen.drawImage(back, 0, 0, 602, 974)
    const isDark = (x: number, y: number) => {
      // Looks at a square of 24 by 24 pixels. Four bytes make a pixel, so every fourth index
      // starts one; its red, green and blue together must stay under 300, and the alpha byte is
      // left out.
      const { data } = pen.getImageData(x, y, 24, 24)
      return data.some((_, at) => at % 4 === 0 && data[at]! + data[at + 1]! + data[at + 2]! < 300)
    }
    return Array.from({ length: 11 }, (_, row) => {
      // Squares start at x = 40, 64 and so on to 520, and the eleven rows at y = 210 to 710. A
      // full line therefore gives 21, a line with one sign at its start gives 1.
      const places = Array.from({ length: 21 }, (_, column) => 40 + 24 * column)
      return places.filter((x) => isDark(x, 210 + 50 * row)).length
    })
  })
}

test('a greeting is written until the card is full, and printed to its last word', async ({
  app,
  page,
  server,
}) => {
  await writeBack(app, page)
  await expect(greeting(app)).toHaveValue('每天都在想你。愿你吃好睡好，一起盼团圆。')
  // An iPhone enlarges the page at a field with smaller letters.
  const sizeOfLetters = await greeting(app).evaluate((field) =>
    Number.parseFloat(getComputedStyle(field).fontSize),
  )
  expect(sizeOfLetters).toBeGreaterThanOrEqual(16)
  // Nine short lines and 42 signs at 21 a line make 9 + 2 = 11 lines. That is only 60 characters,
  // so it is the number of lines that refuses the next sign.
  const full = `${'字\n'.repeat(9)}${'好'.repeat(42)}`
  await greeting(app).fill(full)
  await greeting(app).press('Control+End')
  await page.keyboard.insertText('多')
  await expect(page.getByText('内容输入最多11行')).toBeVisible()
  await expect(greeting(app)).toHaveValue(full)
  // An emptied name has to stay empty, on the way to the front and back as well as after the
  // reload.
  await app.fill({ 请输入昵称: '' })
  await app.back()
  await app.isAt(cardPages.front)
  await app.tap('下一步')
  await app.isAt(cardPages.back)
  await expect(app.top.getByPlaceholder('请输入昵称')).toHaveValue('')

  await server.weatherOnce('lost', 'download')
  await page.reload()
  await expect(greeting(app)).toHaveValue(full)
  await expect(app.top.getByPlaceholder('请输入昵称')).toHaveValue('')
  // The loss holds for one download, so the first preview fails and the second tap composes the
  // card.
  await server.weatherOnce('lost', 'download')
  await app.tap('预览')
  await expect(page.getByText('图片合成失败，请重试')).toBeVisible()
  await app.tap('预览')
  await app.isAt('pages/postcard/postcard_preview/postcard_preview')
  expect(await inkOnLines(app)).toEqual([1, 1, 1, 1, 1, 1, 1, 1, 1, 21, 21])
  await expect(app.top.getByText('明信片预览—正面')).toBeVisible()
  await app.top.getByRole('button', { name: /^明信片正面/ }).click()
  await expect(app.top.getByText('明信片预览—背面')).toBeVisible()

  await app.back()
  await greeting(app).fill(' ')
  await app.tap('提交订单')
  await expect(page.getByText('明信片内容不能为空')).toBeVisible()
  // 151 signs fill 8 lines of 21, so here the limit of characters speaks and not that of lines.
  // The order can go on afterwards.
  await greeting(app).fill('好'.repeat(151))
  await expect(page.getByText('最多输入150个字符')).toBeVisible()
  await app.tap('提交订单')
  await app.isAt('pages/postcard/postcard_topay/postcard_topay')
})

test('one word of an ordered card is changed, also when the reply is lost, and its front stays', async ({
  app,
  page,
  server,
}) => {
  // Finds the card by the beginning of its greeting. The new text keeps that beginning, so the
  // same call finds the order before and after the change.
  const cardOf = async (text: string) => {
    const orders: { postcard?: Record<string, string> }[] = await server.look('postOrders')
    return orders.find(({ postcard }) => postcard?.emailContent?.startsWith(text))?.postcard
  }
  const before = await cardOf('一家人的心')
  await app.open('pages/e_mailbox/mail_order', { source: 'postcard' })
  const order = app.top.locator('.card', { hasText: '一家人的心' })
  await order.getByRole('button', { name: '修改', exact: true }).click()
  await expect(cardPhoto(app)).toBeVisible()
  await app.tap('下一步')
  await app.isAt(cardPages.changedBack)
  await expect(greeting(app)).toHaveValue('一家人的心，永远在一起。')
  await greeting(app).fill('一家人的心，永远在一块儿😀')

  // The two faults differ: a lost upload ends in a failure that people must repeat, while a lost
  // reply to the change itself still ends in success.
  await server.weatherOnce('lost', 'uploadFilePhoto')
  await app.tap('确认修改')
  await expect(page.getByText('提交失败，请重试')).toBeVisible()
  await server.weatherOnce('replyLost', 'mail_mod_dtl')
  await app.tap('确认修改')
  await expect(page.getByText('提交成功')).toBeVisible()
  await app.isAt('pages/e_mailbox/mail_order')
  await expect(app.top.getByText('一家人的心，永远在一块儿😀')).toBeVisible()

  const after = await cardOf('一家人的心')
  expect(after?.emailAllContent).toBe(before?.emailAllContent)
  expect(after?.back).not.toBe(before?.back)
  // The front may have another address but must look the same. The largest difference of a colour
  // value at 60 places stays below 40 of 255.
  expect(await differenceBetween(page, after!.front!, before!.front!)).toBeLessThan(40)
})

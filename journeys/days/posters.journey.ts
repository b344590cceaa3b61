/*
 * Follows a counted day from its card to its poster, through failed and repeated requests, to the
 * saved file and the shared picture, and then lets days pass to see the counts move on. Cards are
 * turned with sideways drags and recognised by their headings and by a counter such as 2/9. The
 * last test replaces the service's reply with ninety made-up days to check the position within a
 * long list.
 */
import { readFile } from 'node:fs/promises'
import { agreeToLetter } from '../post/letterSteps'
import { day, expect, test } from '../support'

test.use({ signedInAs: '王秀兰' })

test('the poster of a day is saved and shared as people see it', async ({ app, page, server }) => {
  const detail = 'pages/coutdownDayDetail/coutdownDayDetail'
  await app.open('pages/countdownDay/countdown')
  await app.top.getByRole('button', { name: /明明回家/ }).click()
  await app.isAt(detail)
  await expect(app.top.getByRole('heading', { name: '明明回家还有' })).toBeVisible()
  await app.hasArrived()
  await app.drag(300, [300, 200, 100, 40])
  await expect(app.top.getByRole('heading', { name: '2/9' })).toBeVisible()
  await expect(app.top.getByRole('heading', { name: '给明明写信就是今天' })).toBeVisible()

  await server.weatherOnce('lost', 'download')
  await app.tap('存为图片')
  await app.isAt('pages/coutdownDayDetail/selectTemplate')
  await app.tap('重新加载')
  const poster = app.top.getByAltText(/^给明明写信就是今天/)
  // Kept to prove that the other template really redraws the poster. The picture is compared
  // below, so it must have changed before it is read.
  const classic = await poster.getAttribute('src')
  await app.tap('爱心之剑')
  await expect(poster).not.toHaveAttribute('src', classic!)
  // The source is a data URL, and the part after the comma is the picture in base64.
  const [, shown = ''] = (await poster.getAttribute('src'))!.split(',')

  await server.weatherOnce('lost', 'uploadCoverFile')
  await app.tap('保存')
  await expect(page.getByText('图片上传失败，请重试')).toBeVisible()
  // Listening starts before the tap, or a quick download could be missed. The file read as base64
  // must equal the picture on the screen, character for character.
  const download = page.waitForEvent('download')
  await app.tap('保存')
  expect(await readFile(await (await download).path(), 'base64')).toBe(shown)
  await expect(page.getByText('已保存到系统相册')).toBeVisible()

  await app.tap('分享')
  await app.answer('朋友圈')
  await page.getByRole('dialog', { name: '模拟微信分享' }).getByRole('button', { name: '发送' }).click()
  await expect(page.getByText('分享成功')).toBeVisible()

  await app.pass(day)
  await app.back()
  await app.isAt(detail)
  await expect(app.top.getByRole('heading', { name: '给明明写信还有' })).toBeVisible()
  const daysLeft = app.top.getByRole('article').getByText(/^\d+$/)
  // Remembers the count before the next day passes. The page is not reloaded, so a count of 10 has
  // to become 9 by itself.
  const left = Number(await daysLeft.innerText())
  await app.pass(day)
  await expect(daysLeft).toHaveText(String(left - 1))
  await server.act('首单礼金')
  await app.tap('写信送祝福')
  await agreeToLetter(app)
  await expect(app.top.getByText('首单礼金5元')).toBeVisible()
  await app.back()
  await app.back()
  await app.tap('制作明信片')
  await app.isAt('pages/postcard/postcard_explain/postcard_explain')
  await app.back()
  await app.tap('修改')
  await app.isAt('pages/addAnyDays/addDays')
  await expect(app.top.getByRole('textbox').first()).toHaveValue('给明明写信')
})

test('a day that was deleted meanwhile is not taken for another', async ({ app }) => {
  await app.open('pages/coutdownDayDetail/coutdownDayDetail', { id: 'deleted', i: 1 })
  await expect(app.top.getByText('没有找到这个倒数日')).toBeVisible()
})

test('among very many days people still come to the next one', async ({ app }) => {
  // The ids run from '0' to '89' while the counter starts at 1, so the day with id 58 is shown as
  // 59/90.
  const days = Array.from({ length: 90 }, (_, at) => ({ id: `${at}`, title: `第${at}天`, dayNumber: 5 }))
  const all = { stickCountDownDay: null, countDownDayPageDtoMap: { countdownday: days } }
  // `Object.assign` replaces just these two members and leaves the rest of the reply as the
  // service sent it.
  await app.editReplies<object>('countDownDay/selectPage', (found) => Object.assign(found, all))
  await app.open('pages/coutdownDayDetail/coutdownDayDetail', { id: 58, type: 1 })
  await app.hasArrived()
  for (const shown of [58, 59, 60]) {
    // Neighbouring cards may be in the page too, so the one not hidden from screen readers is
    // taken. The ratio of 1 demands that it has fully slid into view.
    const card = app.top.locator('[aria-hidden=false]', { hasText: `第${shown}天还有` })
    await expect(card).toBeInViewport({ ratio: 1 })
    await expect(app.top.getByText(`${shown + 1}/90`)).toBeVisible()
    await app.drag(300, [330, 250, 150, 60])
  }
})

/*
 * Drives the making of a letter through the app, from the notice to the checkout, and checks what
 * remains of it after interruptions. The helpers from letterSteps carry a test from page to page,
 * and they count on starting where the step before them ended. Faults are ordered from the server
 * just before the action that is to run into them. The tests share no changing variables: the text
 * and the photos they compare are read back from the app's own pages.
 */
import { addCropped, photosThere, sendCropped } from '../family/photoSteps'
import { expect, test } from '../support'
import type { App } from '../support/app'
import {
  beginLetter,
  chooseTemplate,
  chooseWay,
  goToCheckout,
  inLetters,
  sheet,
  typeLetter,
} from './letterSteps'

test.use({ signedInAs: '王秀兰' })

/** Of the letters on "家的方向". */
const brown = 'rgb(90, 58, 27)'
/**
 * Matches by the beginning of the label, so the same locator serves the photo page and the
 * template page whatever amount follows.
 */
const cost = (app: App) => app.top.getByText(/^费用：/)

test('photos fill a package, or the page says how many are missing', async ({ app, page }) => {
  await app.open(inLetters('instructions'))
  await app.tap('开始制作')
  await expect(page.getByText('请同意Posvi信件须知')).toBeVisible()

  await beginLetter(app)
  await expect(cost(app)).toContainText('￥0.00')
  // Four photos cost 8.00 and are two short of six, so "下一步" is refused. With one deleted, three
  // cost 5.00 and may go on; the other paper then adds 2.50.
  for (let count = 0; count < 4; count++) await addCropped(app)
  await expect(cost(app)).toContainText('￥8.00')
  await app.tap('下一步')
  await expect(page.getByText('您还有2张信件照片未上传')).toBeVisible()
  await app.answer('确认')

  await app.top.getByRole('button', { name: '删除照片' }).first().click()
  await app.answer('确定')
  await expect(cost(app)).toContainText('￥5.00')
  await app.top.getByRole('button', { name: /绒面相纸/ }).click()
  await expect(cost(app)).toContainText('￥7.50')

  await chooseWay(app, '上传手写信照片')
  await app.isAt(inLetters('write_photo'))
  await app.tap('下一步')
  await expect(page.getByText('您还未上传信件！')).toBeVisible()
  await app.answer('确认')
  await addCropped(app)
  await goToCheckout(app)
})

test('a photo that is still on its way when people leave its step belongs to the letter all the same', async ({
  app,
}) => {
  await beginLetter(app)
  await addCropped(app)
  // Comes after the first photo has been added, so that just the second upload is held. The call
  // gives back the function that lets it through.
  const arrive = await app.holdBack(/file\/uploadFile/)
  await sendCropped(app)
  await expect(app.top.getByRole('button', { name: '正在上传' })).toBeVisible()
  await app.back()
  await app.isAt(inLetters('instructions'))
  await app.tap('开始制作')
  await app.isAt(inLetters('mailbox_img'))
  // One photo here and two after arrive() prove that the second came with the late answer,
  // although its page had been left meanwhile.
  await expect(photosThere(app)).toHaveCount(1)
  arrive()
  await expect(photosThere(app)).toHaveCount(2)
})

test('a letter survives a killed app, prices that do not load, and the way back and forth', async ({
  app,
  page,
  server,
}) => {
  // The line break, the spaces, the tags and the ampersand have to come back as typed. The preview
  // must show the tags as text instead of making letters bold.
  const text = '妈妈：\n  家里都好，<b>勿念</b> & 保重。'
  await beginLetter(app)
  await chooseWay(app, '直接线上写信')
  await app.tap('下一步')
  await expect(page.getByText('信件内容不能为空')).toBeVisible()
  await expect(sheet(app)).toBeEditable()
  await sheet(app).fill(text)

  // Has to be set before the reload, which asks for the list again. While the list is lacking, the
  // text is shown but the field is locked; after the click, typeLetter waits until it can be
  // edited.
  await server.weatherOnce('lost', 'mailtextlist')
  await page.reload()
  await expect(sheet(app)).toHaveValue(text)
  await expect(sheet(app)).not.toBeEditable()
  await sheet(app).click()
  // The emoji is not taken over: the field ends up with the text without it.
  await typeLetter(app, `${text}😀`)
  await expect(sheet(app)).toHaveValue(text)

  await app.tap('下一步')
  // The first tap leads from the text to the templates; this one is refused because none is chosen
  // yet.
  await app.tap('下一步')
  await expect(page.getByText('请选择模板')).toBeVisible()
  await app.top.getByRole('button', { name: '预览' }).nth(2).click()
  await expect(app.top.getByText('<b>勿念</b> & 保重。')).toBeVisible()
  await app.back()
  // Two steps back lead from the preview over the templates to the text, where chooseTemplate has
  // to start with its own "下一步".
  await app.back()
  await expect(sheet(app)).toHaveValue(text)
  await chooseTemplate(app, '家的方向')
  await expect(cost(app)).toContainText('￥2.00')
  // Another one is only looked at.
  await app.top.getByRole('button', { name: '预览' }).first().click()
  await app.back()
  await goToCheckout(app)
  await app.tap('预览')
  // The colour belongs to the template that was chosen, so the preview of another one has not
  // replaced it.
  await expect(app.top.getByText('<b>勿念</b> & 保重。')).toHaveCSS('color', brown)
})

test('who signs in on another phone does not end a letter here, and the next family on this phone sees nothing of it', async ({
  app,
  page,
}) => {
  const text = '妈妈，家里都好。'
  await beginLetter(app)
  await addCropped(app)
  await addCropped(app)
  await chooseWay(app, '直接线上写信')
  await typeLetter(app, text)
  await app.tell('sandbox:elsewhere', {})
  await app.isAt('pages/index/home')

  await app.signIn({ phone: '13800138001' })
  await beginLetter(app)
  await expect(photosThere(app)).toHaveCount(0)
  await chooseWay(app, '直接线上写信')
  await expect(sheet(app)).toHaveValue('')
  await typeLetter(app, '第二封信。')
  await app.open('pages/myPackage/user_safe/user_safe')
  await app.tap('退出登录')
  await page.reload()

  // Without a number the first family is signed in again. Its two photos and its text must have
  // outlived the other family's letter, the signing out and the reload.
  await app.signIn()
  await beginLetter(app)
  await expect(photosThere(app)).toHaveCount(2)
  await chooseWay(app, '直接线上写信')
  await expect(sheet(app)).toHaveValue(text)
  await chooseTemplate(app, '素白信纸')
  await goToCheckout(app)
})

test('a letter too long for the pen stays whole, and its last character can be composed', async ({
  app,
  page,
  server,
}) => {
  const text = '想'.repeat(1010)
  await beginLetter(app)
  await chooseWay(app, '直接线上写信')
  await typeLetter(app, text)
  // Back to the photos, so that the same text can be taken over by the other way of writing.
  await app.back()
  await server.weatherOnce('hanging', 'getServiceTipsList')
  await chooseWay(app, '钢笔代写')
  await app.stopWaiting()
  await chooseWay(app, '钢笔代写')
  await app.answer('确定')
  await app.isAt(inLetters('write_pen'))
  await expect(sheet(app)).toBeEditable()
  // 1010 signs less the 1000 allowed give the 10 in the message. Nothing is cut from the field.
  await app.tap('下一步')
  await expect(page.getByText('信件最多1000字，请删去10字')).toBeVisible()
  await expect(sheet(app)).toHaveValue(text)

  // There is room for one more character, and not for the letters by which it is typed.
  const almostFull = '想'.repeat(999)
  await sheet(app).fill(almostFull)
  const keyboard = await page.context().newCDPSession(page)
  // fill() sets a value at once, so composing is played through the DevTools protocol, which needs
  // Chromium. 999 signs and "nian" make 1003, over the limit of 1000, and must stand until "念"
  // replaces them and makes exactly 1000.
  await keyboard.send('Input.imeSetComposition', { text: 'nian', selectionStart: 4, selectionEnd: 4 })
  await expect(sheet(app)).toHaveValue(`${almostFull}nian`)
  await keyboard.send('Input.insertText', { text: '念' })
  await expect(sheet(app)).toHaveValue(`${almostFull}念`)
  await expect(page.getByText('您输入的文字已达字数上限')).toBeVisible()
})

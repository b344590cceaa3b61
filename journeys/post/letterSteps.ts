import { expect } from '@playwright/test'
import type { Route } from '../../src/core/pages'
import { addCropped } from '../family/photoSteps'
import type { App } from '../support/app'

export const inLetters = (page: string) => `pages/e_mailbox/${page}` as Route

type Way = '直接线上写信' | '上传手写信照片' | '钢笔代写'

export async function beginLetter(app: App) {
  await app.open(inLetters('instructions'))
  await agreeToLetter(app)
}

/** From the notice to the photos. */
export async function agreeToLetter(app: App) {
  await app.isAt(inLetters('instructions'))
  await app.top.getByText('我已同意').click()
  await app.tap('开始制作')
  await app.isAt(inLetters('mailbox_img'))
}

/** From the photos to the page for the letter itself. */
export async function chooseWay(app: App, way: Way) {
  await app.tap('下一步')
  await app.top.page().getByRole('dialog').getByRole('button', { name: way }).click()
}

export const sheet = (app: App) => app.top.getByPlaceholder('请输入您的信件内容')

export async function typeLetter(app: App, text: string) {
  await expect(sheet(app)).toBeEditable()
  await sheet(app).fill(text)
  await app.tap('完成')
}

/** From the text to a chosen template; "下一步" then leads to the checkout. */
export async function chooseTemplate(app: App, title: string) {
  await app.tap('下一步')
  await app.isAt(inLetters('write_model'))
  await app.top.getByRole('button', { name: title }).click()
}

/** From the last step of a letter to its checkout, without goods from the shop. */
export async function goToCheckout(app: App) {
  await app.tap('下一步')
  await app.answer('不用了')
  await app.isAt(inLetters('topay'))
}

/** A whole letter, typed, with a template chosen. */
export async function writeLetter(
  app: App,
  { text = '妈妈，家里都好。', photos = 0, template = '素白信纸' } = {},
) {
  await beginLetter(app)
  for (let count = 0; count < photos; count++) await addCropped(app)
  await chooseWay(app, '直接线上写信')
  await typeLetter(app, text)
  await chooseTemplate(app, template)
}

import { expect, type FileChooser, type Page } from '@playwright/test'
import type { App } from '../support/app'

/** In the simulated camera. */
const shoot = (app: App, sample: string | RegExp) =>
  app.top.page().getByRole('button', { name: sample, exact: true }).click()

export async function takeFace(app: App, sample = '示例照片') {
  await app.top.getByRole('button', { name: /拍摄人脸$/ }).click()
  await shoot(app, sample)
  if (sample === '示例照片') await expect(app.top.getByRole('img', { name: '已拍摄' })).toBeVisible()
}

/** From now on the phone has no room for files. */
export async function fillPhone(page: Page) {
  await page.addInitScript(() => {
    IDBObjectStore.prototype.put = () => {
      throw new DOMException('The phone is full', 'QuotaExceededError')
    }
  })
  await page.reload()
}

/** Fills empty places for photos, each by the beginning of its label, and waits until they have arrived. */
export async function photograph(app: App, ...labels: string[]) {
  for (const label of labels) {
    const before = await photosThere(app).count()
    await app.top.getByRole('button', { name: label }).click()
    await app.top.getByRole('button', { name: '使用相机' }).last().click()
    await shoot(app, /^示例(照片|证件)$/)
    await expect(photosThere(app)).toHaveCount(before + 1)
  }
}

/** Where a sheet asks for the source of photos. */
export async function pickInAlbum(
  page: Page,
  files: Parameters<FileChooser['setFiles']>[0] = 'docs/home.png',
) {
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '从手机相册选择' }).last().click()
  await (await chooser).setFiles(files)
}

export const photosThere = (app: App) => app.top.getByRole('button', { name: '查看照片', exact: true })

/** Adds a photo where photos are cropped first. */
export async function sendCropped(app: App, label = '添加照片') {
  await app.top.getByRole('button', { name: label }).click()
  await app.top.getByRole('button', { name: '使用相机' }).last().click()
  await shoot(app, '示例照片')
  await app.answer('确定')
}

/** The same, and waits until it has arrived. */
export async function addCropped(app: App, label?: string) {
  const before = await photosThere(app).count()
  await sendCropped(app, label)
  await expect(photosThere(app)).toHaveCount(before + 1)
}

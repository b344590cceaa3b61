import { expect } from '@playwright/test'
import type { App } from '../support/app'

/** On the list of units, and back from it. */
export async function pickInList(app: App, name: string) {
  await app.fill({ 请输入关键字: name })
  await app.top.getByRole('region', { name: '单位' }).getByRole('button', { name }).click()
  await app.tap('确定')
}

/** From the row "选择单位" over the list of units and back. */
export async function pickUnit(app: App, name: string) {
  const row = app.top.getByRole('button', { name: /^选择单位/ })
  await row.click()
  await pickInList(app, name)
  await expect(row).toContainText(name)
}

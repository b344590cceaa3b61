import { expect } from '@playwright/test'
import type { App } from './support/app'

/** From the row "选择单位" over the list of units and back. */
export async function pickUnit(app: App, name: string) {
  const row = app.top.getByRole('button', { name: /^选择单位/ })
  await row.click()
  await app.fill({ 请输入关键字: name })
  await app.top.getByRole('region', { name: '单位' }).getByRole('button', { name }).click()
  await app.tap('确定')
  await expect(row).toContainText(name)
}

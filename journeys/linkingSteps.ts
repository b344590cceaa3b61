import type { App } from './support/app'

/** From the row "选择单位" over the list of units and back. */
export async function pickUnit(app: App, name: string) {
  const opener = await app.top.getAttribute('data-route')
  await app.top.getByText('选择单位', { exact: true }).click()
  await app.fill({ 请输入关键字: name })
  await app.top.getByRole('button', { name }).click()
  await app.tap('确定')
  await app.isAt(opener as Parameters<App['isAt']>[0])
}

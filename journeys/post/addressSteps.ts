import { expect, type Page } from '@playwright/test'
import type { App } from '../support/app'

async function pickRegion(app: App, page: Page, row: string, ...places: string[]) {
  await app.top.getByRole('button', { name: row }).click()
  for (const place of places) await page.getByRole('dialog').getByText(place, { exact: true }).click()
}

export const detail = '请输入收件人的详细地址(注:地址不正确可能会影响收件)'

/** A new entry for the address book. */
export async function fillAddress(app: App, page: Page, inDetAddress: string) {
  await app.fill({
    请输入收件人姓名: '李明',
    请输入收件人单位邮编: '510440',
    [detail]: inDetAddress,
    请输入寄件人姓名: '王秀兰',
    请输入寄件人手机号: '13800138009',
    请输入寄件人邮编: '510630',
    请输入寄件人的详细地址: '和平路12号',
  })
  await pickRegion(app, page, '收件地址', '广东省', '广州市', '白云区')
  await pickRegion(app, page, '寄件地址', '广东省', '广州市', '天河区')
}

const ticked = (app: App) => app.top.getByRole('listitem').getByRole('button', { pressed: true })
export const isTicked = (app: App, address: string) => expect(ticked(app)).toContainText(address)

/** Once the list is there. */
export async function nothingIsTicked(app: App) {
  await expect(app.top.getByRole('listitem')).not.toHaveCount(0)
  await app.isAnswered()
  await expect(ticked(app)).toHaveCount(0)
}

import { expect, type Page } from '@playwright/test'
import { pickUnit } from '../family/linkingSteps'
import { minute } from '../support'
import type { App } from '../support/app'
import type { Server } from '../support/server'

export async function ring(app: App, server: Server, type = '') {
  await app.tell('sandbox:call', await server.ring(type))
}

/** Answers what rings, talks, and waits until the page after the call has its answer. */
export async function talk(app: App, page: Page, minutes: number, button = '挂断') {
  await app.tap('接听')
  const call = page.getByRole('dialog', { name: '模拟视频通话中' })
  await expect(call.getByRole('img')).toHaveCount(2)
  await app.pass(minutes * minute)
  await call.getByRole('button', { name: button, exact: true }).click()
  await expect(app.top.getByText(/^查询.*中$/)).toBeVisible()
  await app.pass(4)
}

/** On a page that opens the phone, up to its main button. */
export async function fillOpening(app: App, unit: string) {
  await pickUnit(app, unit)
  await app.tap('获取验证码')
  await app.isAnswered()
  await app.fill({ 请输入验证码: '123456' })
}

export const shows = (app: App, ...texts: (string | RegExp)[]) =>
  Promise.all(texts.map((text) => expect(app.top).toContainText(text)))

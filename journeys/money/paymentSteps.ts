import type { Page } from '@playwright/test'
import type { Server } from '../support/server'

/** A button of the simulated payment app. */
export const inSheet = (page: Page, app: string, button: string) =>
  page
    .getByRole('dialog', { name: `模拟${app}支付` })
    .getByRole('button', { name: button, exact: true })
    .click()

/** These have some from before the journey. */
const olderKinds = ['letter', 'postcard', 'goods', 'familyMessage', 'messagePlan']

/** Every other order as "alipay paid", the newest first. */
export async function orders(server: Server) {
  const all: { kind: string; by: string; state: string }[] = await server.look('orders')
  const others = all.filter(({ kind }) => !olderKinds.includes(kind))
  return others.map(({ by, state }) => `${by} ${state}`)
}

/** The phone ends the app while the payment app is open, where people then pay for the newest order. */
export async function payWithoutApp(page: Page, server: Server, by: 'wechat' | 'alipay', isLate = false) {
  const [{ code: order }] = await server.look('orders')
  await page.goto('about:blank')
  await page.request.post(`${server.address}server/panel/paid`, { data: { by, order, isLate } })
}

/** The newest booking's deposit is paid on another phone of the family. */
export async function payDepositElsewhere(page: Page, server: Server) {
  const [{ id, creuser }] = await server.look('bookings')
  const wish = { appointId: id, payMode: '1' }
  const { payData: order } = await server.askElsewhere(
    creuser,
    'tamsel-general/app/videoDepositOrder/payOrder',
    wish,
  )
  await page.request.post('/server/panel/paid', { data: { by: 'alipay', order } })
}

import type { Weather } from '../../sandbox/server/weather'
import { purses } from '../money/moneySteps'
import { expect } from '../support'
import { type App, minute } from '../support/app'
import type { Server } from '../support/server'
import { inLetters } from './letterSteps'

export const payButton = (app: App) => app.top.getByRole('button', { name: /^立即支付/ })

export async function choosePayment(app: App, method: '微信' | '支付宝') {
  // With the first sum, and with a coupon that comes later, the way to pay is chosen anew.
  await expect(payButton(app)).toContainText('￥')
  await app.isAnswered()
  const more = app.top.getByRole('button', { name: '更多支付方式' })
  if (await more.isVisible()) await more.click()
  await app.top.getByRole('radio', { name: method }).click()
}

/** Whoever is still asked to pay once the network has failed that request does so again. */
export async function payInWeather(app: App, server: Server, weather: Weather, request: string) {
  await server.weatherOnce(weather, request)
  await payButton(app).click()
  // After a refusal the coupon is read anew, which the late order is to take only then.
  if (weather === 'deniedLate') await expect(payButton(app)).toBeEnabled()
  await app.pass(3 * minute)
  // A payment without an answer is then looked for by the second.
  await app.pass(24)
  if (await payButton(app).isVisible()) await payButton(app).click()
  await app.isAt(inLetters('order_suc'))
}

/** What the demo family has left for letters and all else that goes by post. */
export const letterMoney = async (server: Server) => (await purses(server, 'family-1')).letter

/** All that was ever ordered, as "letter 7.2 paid", the newest first. */
export async function pricedOrders(server: Server) {
  const found: { kind: string; amount: number; state: string }[] = await server.look('orders')
  return found.map(({ kind, amount, state }) => `${kind} ${amount} ${state}`)
}

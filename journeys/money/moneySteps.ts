import { expect, type Page } from '@playwright/test'
import { pickInList } from '../family/linkingSteps'
import type { App } from '../support/app'
import type { Server } from '../support/server'

/** What the ledger holds for a family, in yuan, without the purses that are empty. */
export async function purses(server: Server, family: string) {
  const sums: Record<string, number> = {}
  for (const { account, purse, cents } of await server.look('ledger')) {
    if (account === family) sums[purse] = (sums[purse] ?? 0) + cents
  }
  return Object.fromEntries(
    Object.entries(sums).flatMap(([purse, cents]) => (cents ? [[purse, cents / 100]] : [])),
  )
}

/** On the page "绑定支付宝", up to the answer in the simulated Alipay. */
export async function authoriseAlipay(app: App, logonId: string, said = '允许') {
  await app.fill({
    请输入真实姓名: '王秀兰',
    请输入支付宝账号: logonId,
    请输入身份证号码: '440106 19680312 ００２８',
  })
  await app.tap('确认绑定')
  await app.answer(said)
}

/** On the page "在线预存". */
export async function chooseRemitUnit(app: App, unit = '青山监狱') {
  await app.tapRow('选择预存单位')
  await pickInList(app, unit)
  await app.isAt('pages/remit-money/remit-money')
}

/** From "下一步" into Alipay, past a confirmation that has to name the person. */
export async function confirmRemittance(app: App, page: Page, name: string) {
  await app.tap('下一步')
  await app.tapRow('支付宝')
  await expect(page.getByRole('dialog', { name: '确认付款' })).toContainText(name)
  await app.tap('确认金额')
}

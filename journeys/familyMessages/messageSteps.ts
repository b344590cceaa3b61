import type { Route } from '../../src/core/pages'
import type { App } from '../support/app'
import type { Server } from '../support/server'

const unitMaster = 'pages/familyMessage/remarks/components/unit-master'
export const inOrders = (name: 'sure-pay' | 'image-pay' | 'pay-success' | 'order-detail') =>
  `${unitMaster}/${name}` as Route

/** From home to a letter from 王秀兰 to her son, which lacks nothing but "发送". */
export async function writeLetter(app: App, text = '明儿，家里都好，勿念。') {
  await app.tap('发家书')
  await app.isAt('pages/index/components/instructions')
  await app.tap('立即发家书')
  await app.isAt('pages/familyMessage/remarks/remarks/sendLetter')
  await app.tapRow('收件人')
  await app.tapRow('李明')
  await app.tap('确定')
  await app.tapRow('发件人')
  await app.tapRow('王秀兰')
  await app.tap('确定')
  await app.top.getByRole('textbox').fill(text)
}

/** What has been sent in this journey, as "5 paid", the newest first. */
export async function sentMessages(server: Server) {
  const messages: { id: string; type: string }[] = await server.look('familyMessages')
  const orders: { amount: number; state: string; about: { message?: string } }[] = await server.look('orders')
  return messages.flatMap(({ id, type }) => {
    const order = orders.find(({ about }) => about.message === id)
    return type === '1' && order ? [`${order.amount} ${order.state}`] : []
  })
}

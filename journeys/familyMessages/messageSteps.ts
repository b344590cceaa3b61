import type { Page } from '@playwright/test'
import type { Route } from '../../src/core/pages'
import { pickInAlbum } from '../family/photoSteps'
import type { App } from '../support/app'
import type { Server } from '../support/server'

export const messagePages = {
  home: 'pages/familyMessage/remarks/remarks/remarks',
  notice: 'pages/index/components/instructions',
  letter: 'pages/familyMessage/remarks/remarks/sendLetter',
  photos: 'pages/familyMessage/remarks/remarks/sendImg',
  reply: 'pages/familyMessage/send',
  payment: 'pages/familyMessage/remarks/components/unit-master/sure-pay',
  paid: 'pages/familyMessage/remarks/components/unit-master/pay-success',
  order: 'pages/familyMessage/remarks/components/unit-master/order-detail',
  linking: 'pages/familyMessage/remarks/components/unit-master/unit-add',
} as const satisfies Record<string, Route>

/** Takes whom the pages propose: the first one each, or the one chosen last. */
export async function choosePeople(app: App) {
  await app.tapRow('收件人')
  await app.tap('确定')
  await app.tapRow('发件人')
  await app.tap('确定')
}

/** On the page that sends photos. */
export async function addPhotos(app: App, page: Page, count: number) {
  await app.tap('添加照片')
  await pickInAlbum(page, Array(count).fill('docs/home.png'))
}

/** In the recorder, up to the crop editor; what it answers goes on from there. */
export async function pickSampleVideo(app: App, page: Page) {
  const onPhone = (name: string) =>
    page.getByRole('dialog').getByRole('button', { name, exact: true }).click()
  await app.tap('相册')
  await onPhone('示例视频')
  return () => onPhone('使用')
}

/** From home to a letter from 王秀兰 to her son, which lacks nothing but "发送". */
export async function writeMessage(app: App, text = '明儿，家里都好，勿念。') {
  await app.tap('发家书')
  await app.isAt(messagePages.notice)
  await app.tap('立即发家书')
  await app.isAt(messagePages.letter)
  await app.tapRow('收件人')
  await app.tapRow('李明')
  await app.tap('确定')
  await app.tapRow('发件人')
  await app.tapRow('王秀兰')
  await app.tap('确定')
  await app.top.getByRole('textbox').fill(text)
}

/** What has been sent in this journey, as "5 paid", the newest first. */
export async function chargesOfSent(server: Server) {
  const messages: { id: string; type: string }[] = await server.look('familyMessages')
  const orders: { amount: number; state: string; about: { message?: string } }[] = await server.look('orders')
  return messages.flatMap(({ id, type }) => {
    const order = orders.find(({ about }) => about.message === id)
    return type === '1' && order ? [`${order.amount} ${order.state}`] : []
  })
}

/** The list of messages from now on: so a service may answer that is down, or that has none. */
export const refuseMessages = (page: Page) =>
  page.route('**/familyMessage/pageQuery', (route) =>
    route.fulfill({ json: { code: 500, message: '暂无数据' } }),
  )

import type { Page } from '@playwright/test'
import { addCropped } from '../family/photoSteps'
import { inSheet } from '../money/paymentSteps'
import { expect, minute, test } from '../support'
import type { App } from '../support/app'
import type { Server } from '../support/server'
import { inLetters, sheet, typeLetter } from './letterSteps'

test.use({ signedInAs: '王秀兰' })

const says = (page: Page, text: string) => expect(page.locator('.van-toast')).toHaveText(text)
const openOrders = (app: App) => app.open(inLetters('mail_order'), { source: 'my' })
const card = (app: App, text: string) => app.top.getByRole('listitem').filter({ hasText: text })
const use = (app: App, text: string, button: string) =>
  card(app, text).getByRole('button', { name: button, exact: true }).click()

const [unpaid, beingMade, sent] = ['这个月的信写晚了', '妈妈下个月来看你', '家里都好，不要挂念']

interface Order {
  orderStatus: number
  postcode: string
  isDeleted?: boolean
  letter?: { emailContent: string; emailAllContent: string; photos: object[] }
}
async function orderOf(server: Server, text: string) {
  const orders: Order[] = await server.look('postOrders')
  return orders.find(({ letter }) => letter?.emailContent.includes(text))
}

/** The newest order, on another phone of the family. */
async function payElsewhere(server: Server) {
  const [{ id: orderId, account }] = await server.look('postOrders')
  await server.askElsewhere(account, 'tamsel-general/app/mobile/emailOrder/pay', { orderId, payMode: 7 })
}

test('an order that was not paid at once is paid from its detail, and followed until it is sent', async ({
  app,
  page,
  server,
}) => {
  await app.open('pages/home/home')
  await app.tap('订单')
  await server.weatherOnce('lost', 'discOrder')
  await use(app, unpaid, '付款')
  await app.isAt(inLetters('mail_detail'))
  await expect(page.getByText('请求失败，请重试')).toBeAttached()
  await expect(app.top.getByText('待付款')).toBeVisible()
  await server.weatherOnce('hanging', 'mail_address_isExist')
  await app.tap('立即支付 ￥6.20')
  await app.stopWaiting()
  await app.tap('立即支付 ￥6.20')
  await page.getByRole('dialog', { name: '支付中心' }).getByRole('button', { name: '微信小程序支付' }).click()
  await inSheet(page, '微信', '取消支付')
  await app.pass(10)
  await app.tap('立即支付 ￥6.20')
  await page.getByRole('dialog', { name: '支付中心' }).getByRole('button', { name: '支付宝' }).click()
  await inSheet(page, '支付宝', '支付，但稍后才到账')
  await expect(app.top.getByText('支付中', { exact: true })).toBeVisible()
  await expect(app.top.getByRole('button', { name: /立即支付/ })).toBeHidden()
  await app.pass(5)
  // One odd answer does not end the wait.
  await app.editReplies<{ payStatus: number }>('AllOrder-details', (order) => (order.payStatus = 1), 1)
  await app.pass(3)
  await server.weather('lost')
  await app.pass(5)
  await server.weather('fine')
  await app.pass(20)
  await expect(app.top.getByText('已付款(制作中)')).toBeVisible()

  await app.back()
  await expect(card(app, unpaid)).toContainText('已付款(制作中)')
  await app.pass(31 * minute)
  await app.top.getByRole('tab', { name: '已发件' }).click()
  await use(app, unpaid, '查看物流')
  await expect(app.top.getByText('已收寄')).toBeVisible()
})

test('the list goes on to its end, and searches letters', async ({ app }) => {
  await openOrders(app)
  for (const shown of [10, 19]) {
    await expect(app.top.getByRole('listitem')).toHaveCount(shown)
    await app.top.getByRole('listitem').last().scrollIntoViewIfNeeded()
  }
  await expect(app.top.getByText('数据已全部加载')).toBeVisible()

  await app.top.getByRole('tab', { name: '待付款' }).click()
  await expect(app.top.getByRole('listitem')).toHaveCount(3)
  await app.fill({ 请输入信件内容: '桂花' })
  await expect(app.top.getByRole('listitem')).toHaveCount(1)
  await expect(app.top.getByRole('tab', { name: '全部' })).toHaveAttribute('aria-selected', 'true')
  await app.fill({ 请输入信件内容: '' })
  await expect(app.top.getByRole('listitem')).toHaveCount(10)
})

test('an order is cancelled with a reason and deleted, and neither is called failed when only its answer got lost', async ({
  app,
  page,
  server,
}) => {
  await openOrders(app)
  await use(app, unpaid, '取消订单')
  await page.getByRole('radio', { name: '其他' }).click()
  await app.answer('确认取消')
  await says(page, '请输入取消理由')
  await page.getByPlaceholder('请输入取消理由').fill('想再改一改')

  await server.weatherOnce('lost', 'cancelPostOrder')
  await app.answer('确认取消')
  await says(page, '没有收到回复，请稍后查看订单是否已取消')
  await expect(card(app, unpaid)).toContainText('待付款')
  await server.weatherOnce('replyLost', 'cancelPostOrder')
  await use(app, unpaid, '取消订单')
  await app.answer('确认取消')
  await says(page, '取消成功')
  await expect(card(app, unpaid)).toContainText('已取消')

  await server.weatherOnce('replyLost', 'deleteMailOrder')
  await use(app, unpaid, '删除订单')
  await app.answer('确定')
  await says(page, '删除成功')
  await expect(card(app, unpaid)).toBeHidden()
  expect(await orderOf(server, unpaid)).toMatchObject({ orderStatus: 0, isDeleted: true })
})

test('an ordered letter is rewritten, also after the phone has ended the app, until the service begins with it', async ({
  app,
  page,
  server,
}) => {
  await openOrders(app)
  await use(app, beingMade, '修改')
  await app.isAt(inLetters('mod_mailbox'))
  await app.top.getByRole('button', { name: '删除照片' }).first().click()
  await app.answer('确定')
  await expect(app.top.getByRole('button', { name: '查看照片' })).toHaveCount(1)
  await sheet(app).fill(`${beingMade}，<b>带着小静</b>😀`)
  await page.reload()
  await app.tap('确认修改')
  await expect(page.getByText('您还有1张照片未上传')).toBeVisible()
  await app.answer('确认')
  await addCropped(app)
  await server.weatherOnce('replyLost', 'mail_mod_dtl')
  await app.tap('确认修改')
  await app.isAt(inLetters('mail_order'))
  await says(page, '提交成功')
  await expect(card(app, '<b>带着小静</b>😀')).toBeVisible()
  const { letter } = (await orderOf(server, beingMade))!
  expect(letter?.photos).toHaveLength(2)
  expect(letter?.emailContent).toBe(`${beingMade}，<b>带着小静</b>&#128512;`)
  expect(letter?.emailAllContent).toContain('，&lt;b&gt;带着小静&lt;/b&gt;&#128512;')

  await use(app, unpaid, '修改')
  await sheet(app).fill('太晚了')
  await app.tap('完成')
  await payElsewhere(server)
  await app.pass(11 * minute)
  await app.tap('确认修改')
  await expect(page.getByText('当前信件已进入制作中')).toBeVisible()
  await app.answer('返回上一页')
  await app.answer('放弃修改')
  await app.isAt(inLetters('mail_order'))
  expect(await orderOf(server, '太晚了')).toBeUndefined()
})

test('the first words of a letter come back, also when others have arrived late', async ({
  app,
  page,
  server,
}) => {
  await openOrders(app)
  await use(app, beingMade, '修改')
  const before = await sheet(app).inputValue()
  await server.weatherOnce('late', 'mail_mod_dtl')
  await typeLetter(app, '妈妈下周来看你')
  await app.tap('确认修改')
  await expect(page.getByText('没有收到回复')).toBeVisible()
  await app.pass(1 * minute)
  await typeLetter(app, before)
  await app.tap('确认修改')
  await app.isAt(inLetters('mail_order'))
  expect((await orderOf(server, beingMade))?.letter?.emailContent).toBe(before)
})

test('the address of an order can be changed twice', async ({ app }) => {
  await openOrders(app)
  await card(app, beingMade).getByText(beingMade).click()
  for (const address of ['青山监狱208信箱', '青山路8号青山监狱三监区']) {
    await app.tap('修改')
    await app.isAt(inLetters('address'))
    await app.top.getByRole('listitem').filter({ hasText: address }).getByText('李明').click()
    await app.tap('确认')
    await app.isAt(inLetters('mail_detail'))
    await expect(app.top.getByText(address)).toBeVisible()
  }
  await expect(app.top.getByRole('button', { name: '修改' })).toBeHidden()
})

test('a refund, a letter with a parcel, and an answer on its way can all be looked up', async ({
  app,
  server,
}) => {
  await server.act('退款最近的寄信订单')
  await openOrders(app)
  await use(app, beingMade, '查看退款')
  await app.isAt(inLetters('orderRefund_wx_ali'))
  await expect(app.top.getByText('单位不接收该信件')).toBeVisible()
  await app.back()
  await use(app, '这封信写错了地址', '查看退款')
  await app.isAt(inLetters('orderRefund'))
  await expect(app.top.getByText('6.20')).toBeVisible()
  await app.back()

  await app.top.getByRole('tab', { name: '已发件' }).click()
  await use(app, sent, '查看物流')
  await expect(app.top.getByText('已投递，收发室代收')).toBeVisible()
  await app.top.getByRole('tab', { name: /^KP/ }).click()
  await expect(app.top.getByRole('tab', { name: /^KP/ })).toHaveAttribute('aria-selected', 'true')
  await expect(app.top.getByText('已投递，收发室代收')).toBeVisible()

  await server.act('亲人回信')
  await app.open(inLetters('reply_write'))
  await expect(app.top.getByRole('tab', { name: '未使用（1）' })).toBeVisible()
  await app.top.getByRole('button', { name: '物流详情' }).first().click()
  await expect(app.top.getByText('已收寄')).toBeVisible()
})

test('a push leads to a letter and a parcel on their way', async ({ app, page, server }) => {
  const { postcode } = (await orderOf(server, sent))!
  await app.tell('sandbox:push', {
    text: '您的信件已寄出',
    page: `/${inLetters('logistics')}?postcode=${postcode}`,
    type: 'information',
    id: '',
    msgstatus: '',
  })
  await page.getByText('您的信件已寄出').click()
  await app.isAt(inLetters('logistics'))
  await expect(app.top.getByRole('tab')).toHaveText([/^XA/, /^KP/])
  await expect(app.top.getByText('已投递，收发室代收')).toBeVisible()
})

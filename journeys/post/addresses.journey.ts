import type { Page } from '@playwright/test'
import { expect, test } from '../support'
import type { App } from '../support/app'
import type { Server } from '../support/server'
import { detail, fillAddress, isTicked, nothingIsTicked } from './addressSteps'

test.use({ signedInAs: '王秀兰' })

const pickPage = 'pages/e_mailbox/address'
const managePage = 'pages/e_mailbox/address_manage'

const says = (page: Page, text: string) => expect(page.locator('.van-toast')).toHaveText(text)
const card = (app: App, address: string) => app.top.getByRole('listitem').filter({ hasText: address })
const use = (app: App, address: string, button: string) =>
  card(app, address).getByRole('button', { name: button, exact: true }).click()

const bookOf = async (server: Server, text: string) =>
  ((await server.look('addresses')) as { inDetAddress: string }[]).filter(
    ({ inDetAddress }) => inDetAddress === text,
  )

test('add an address past every check, once although the reply is lost, and change it', async ({
  app,
  page,
  server,
}) => {
  await app.open(managePage)
  await app.tap('＋添加收件地址')
  await app.tap('保存')
  await says(page, '收件人姓名不能为空！')
  await fillAddress(app, page, '青山监狱')
  await app.fill({ 请输入收件人单位邮编: '51044', 请输入寄件人手机号: '138 0013 80001' })
  await app.tap('保存')
  await says(page, '您输入收件邮编格式不正确！')
  await app.fill({ 请输入收件人单位邮编: '510440' })
  await app.tap('保存')
  await says(page, '您输入的手机号码格式不正确')
  await app.fill({ 请输入寄件人手机号: '\u202d138 0013 ８０００\u202c' })

  await server.weatherOnce('lost', 'mail_address_isExist')
  await app.tap('保存')
  await expect(page.getByText('网络连接失败')).toBeVisible()
  await app.answer('我知道了')
  await app.tap('保存')
  await expect(page.getByText('收件地址不够详细')).toBeVisible()
  await app.answer('我知道了')
  await expect(page.getByRole('dialog', { name: '温馨提示' })).toBeHidden()
  await app.back()
  await expect(page.getByText('是否退出本次编辑？')).toBeVisible()
  await app.answer('取消')

  const name = '买买提·吐尔逊江·阿卜杜热合曼'
  await app.fill({ [detail]: '青山监狱五监区', 请输入收件人姓名: name, 请输入寄件人姓名: name })
  await app.tap('保存')
  await server.weatherOnce('replyLost', 'addmail_address')
  await app.answer('确定')
  await app.isAt(managePage)
  expect(await bookOf(server, '青山监狱五监区')).toMatchObject([
    { inName: name, inCode: '.', outName: name, outPhone: '13800138000', isDefault: 0 },
  ])

  await use(app, '五监区', '修改')
  await expect(app.top.getByPlaceholder(detail)).toHaveValue('青山监狱五监区')
  await app.fill({ [detail]: '青山监狱六监区' })
  await app.tap('保存')
  await app.answer('确定')
  await says(page, '修改成功')
  await expect(card(app, '六监区')).toBeVisible()
  await expect(card(app, '五监区')).toBeHidden()
})

test('what was typed outlives a new start of the app, and a slow server saves it once', async ({
  app,
  page,
  server,
}) => {
  await app.open(managePage)
  await app.tap('＋添加收件地址')
  await fillAddress(app, page, '青山监狱五监区')
  await app.tap('保存')
  await server.weatherOnce('hangingLate', 'addmail_address')
  const request = page.waitForRequest(/tmEmailAddress.save/i)
  await app.answer('确定')
  await request
  await page.reload()
  await app.pass(40)
  await app.answer('我知道了')
  await expect(app.top.getByPlaceholder(detail)).toHaveValue('青山监狱五监区')
  await app.tap('保存')
  await app.answer('确定')
  await app.answer('先不提交')
  await app.pass(30)
  await app.tap('保存')
  await app.answer('确定')
  await app.isAt(managePage)
  expect(await bookOf(server, '青山监狱五监区')).toHaveLength(1)
})

test('a double tap chooses no place below the one that was meant', async ({ app, page }) => {
  await app.open('pages/e_mailbox/add_address')
  await app.tapRow('收件地址')
  const place = (name: string) => page.getByRole('menuitemradio', { name })
  await place('广东省').waitFor()
  await app.whileTimeStands(async () => {
    await page.clock.runFor(1000)
    await place('广东省').click()
    await (await place('深圳市').elementHandle())!.waitForElementState('stable')
    await place('深圳市').click({ force: true })
  })
  await expect(page.getByRole('tab', { name: '广东省' })).toBeVisible()
  await expect(page.getByRole('tab', { name: '深圳市' })).toHaveCount(0)
  await place('广州市').click()
  await expect(page.getByRole('tab', { name: '广州市' })).toBeVisible()
})

test('a new default and a deletion show what the server holds, whatever becomes of the answers', async ({
  app,
  page,
  server,
}) => {
  await app.open(managePage)
  const mark = (address: string) => card(app, address).getByRole('radio', { name: '默认地址' })
  await server.weatherOnce('lost', 'mail_address_default')
  await mark('208信箱').click()
  await says(page, '设置失败，请稍后重试')
  await expect(mark('三监区')).toBeChecked()
  await server.weatherOnce('replyLost', 'mail_address_default')
  await mark('208信箱').click()
  await says(page, '设置成功')
  await expect(mark('208信箱')).toBeChecked()

  await use(app, '三监区', '删除')
  await app.answer('取消')
  await server.weather('lost')
  await use(app, '三监区', '删除')
  await app.answer('确认')
  await says(page, '没有收到回复，请稍后查看是否已生效')
  await server.weather('fine')
  await server.weatherOnce('replyLost', 'mail_address_del')
  await use(app, '三监区', '删除')
  await app.answer('确认')
  await says(page, '删除成功')
  await expect(card(app, '三监区')).toBeHidden()
  await use(app, '208信箱', '删除')
  await app.answer('确认')
  await expect(app.top.getByText('暂无记录')).toBeVisible()
})

test('a picked address stays picked while it is changed, and until it is deleted', async ({ app, page }) => {
  await app.open(pickPage)
  await card(app, '208信箱').getByText('李明').click()
  await use(app, '208信箱', '修改')
  await app.fill({ [detail]: '青山监狱209信箱' })
  await app.tap('保存')
  await app.answer('确定')
  await isTicked(app, '209信箱')
  await page.reload()
  await isTicked(app, '209信箱')
  await app.tap('确认')
  await app.isAt('pages/index/home')

  await app.open(pickPage)
  await isTicked(app, '209信箱')
  await use(app, '209信箱', '删除')
  await app.answer('确认')
  await nothingIsTicked(app)
  await app.tap('确认')
  await says(page, '请选择地址')
  await use(app, '三监区', '删除')
  await app.answer('确认')
  await expect(app.top.getByText('暂无记录')).toBeVisible()
  await app.tap('确认')
  await says(page, '暂无邮寄地址，可添加收货地址')
})

test('nobody is ticked for people who have not waited until their new address was saved, until they choose', async ({
  app,
  page,
  server,
}) => {
  await app.open(pickPage)
  await card(app, '208信箱').getByText('李明').click()
  await app.tap('＋添加收件地址')
  await fillAddress(app, page, '青山监狱五监区')
  await app.tap('保存')
  await server.weatherOnce('replyHanging', 'addmail_address')
  await app.answer('确定')
  await app.stopWaiting()
  await app.back()
  await app.answer('确定')
  await app.isAt(pickPage)
  await nothingIsTicked(app)

  await card(app, '208信箱').getByText('李明').click()
  await page.reload()
  await isTicked(app, '208信箱')
  const [{ id: orderId }] = await server.look('postOrders')
  await app.open(pickPage, { orderId })
  await isTicked(app, '三监区')
})

test('a placed order goes to the address that was chosen last, and nobody spends a change on a lost answer', async ({
  app,
  page,
  server,
}) => {
  const newest = async () => (await server.look('postOrders'))[0]
  const { id: orderId } = await newest()
  const change = async (to: string) => {
    await app.open(pickPage, { orderId })
    await card(app, to).getByText('李明').click()
    await app.tap('确认')
  }
  await server.weatherOnce('late', 'changeOrderAddressUpdateAddr')
  await change('208信箱')
  await app.answer('查看订单')
  await app.isAt('pages/index/home')

  await server.weatherOnce('replyLost', 'changeOrderAddressUpdateAddr')
  await change('三监区')
  await app.pass(30)
  await says(page, '修改成功')
  await app.isAt('pages/index/home')
  expect(await newest()).toMatchObject({
    modifyCount: 2,
    address: { inDetAddress: '青山路8号青山监狱三监区' },
  })
  await change('208信箱')
  await says(page, '该订单已不能修改地址')
  await app.isAt(pickPage)
})

for (const [what, last, modifyCount] of [
  ['is not sent twice', '208信箱', 1],
  ['replaces no newer one', '三监区', 2],
] as const)
  test(`an order's new address that a code has refused, and that is written later, ${what}`, async ({
    app,
    page,
    server,
  }) => {
    const newest = async () => (await server.look('postOrders'))[0]
    await app.open(pickPage, { orderId: (await newest()).id })
    await card(app, '208信箱').getByText('李明').click()
    await server.weatherOnce('deniedLate', 'changeOrderAddressUpdateAddr')
    await app.tap('确认')
    await says(page, '系统繁忙')
    await card(app, last).getByText('李明').click()
    await app.tap('确认')
    await app.pass(20)
    await app.isAt('pages/index/home')
    expect(await newest()).toMatchObject({
      modifyCount,
      address: { inDetAddress: expect.stringContaining(last) },
    })
  })

test('a placed order goes to a corrected address once that is confirmed, and nobody leaves before by mistake', async ({
  app,
  page,
  server,
}) => {
  const newest = async () => (await server.look('postOrders'))[0]
  const { id: orderId, address: old } = await newest()
  await app.open(pickPage, { orderId })
  await isTicked(app, '三监区')
  await use(app, '208信箱', '修改')
  await app.fill({ [detail]: '青山监狱209信箱' })
  await app.tap('保存')
  await server.weatherOnce('lost', 'getmail_address')
  await app.answer('确定')
  await app.isAt(pickPage)
  await expect(app.top.getByText('订单才会改寄到选中的地址')).toBeVisible()
  await app.back()
  await expect(page.getByText('这个订单仍会寄往原来的地址')).toBeVisible()
  await app.answer('取消')
  expect(await newest()).toMatchObject({ address: old })
  await nothingIsTicked(app)

  await card(app, '209信箱').getByText('李明').click()
  await app.tap('确认')
  await app.isAt('pages/index/home')
  expect(await newest()).toMatchObject({
    address: { inDetAddress: '青山监狱209信箱', inZipCode: '510440' },
  })
  await app.open(pickPage, { orderId })
  await isTicked(app, '209信箱')
})

/*
 * Drives the page where a family chooses its unit, once by search and once for the distances it
 * shows. The first journey goes through two refusals before a choice is accepted, while the second
 * repeats its opening until the phone's position has come through.
 */
import { expect, test } from '../support'

test.use({ signedInAs: '王秀兰' })

test('the unit chooser takes only a unit that has the service, also after a reload', async ({
  app,
  page,
}) => {
  await app.open('pages/index/jianyu')
  await app.open('pages/addFamilies/syoufkValidation', { syoutype: 'aiphone' })
  await page.reload()
  const unit = (name: string) => app.top.getByRole('button', { name })

  // The spaces around the keyword must not spoil the search.
  await app.fill({ 请输入关键字: ' 东岭 ' })
  await expect(unit('青山监狱')).toBeHidden()
  await unit('东岭监狱').click()
  await app.tap('确定')
  await expect(page.getByText('东岭监狱尚未开通视讯电话预约服务，请重新选择')).toBeVisible()

  await app.tap('浙江')
  await expect(app.top.getByText('未找到该搜索条件数据')).toBeVisible()
  // The unit tapped earlier no longer counts once the list has changed, so confirming asks for a
  // choice.
  await app.tap('确定')
  await expect(page.getByText('请选择一个单位')).toBeVisible()

  await app.fill({ 请输入关键字: '' })
  await unit('北湖监狱').click()
  await app.tap('确定')
  await app.isAt('pages/index/jianyu')
})

test('how far a unit is stands there once the phone has been located', async ({ app }) => {
  const openChooser = async () => {
    await app.open('pages/addFamilies/syoufkValidation')
    await expect(app.top.getByRole('button', { name: '青山监狱' })).toBeVisible()
  }
  await openChooser()
  await expect(app.top.getByText(/ km$/)).toHaveCount(0)

  // Only an iPhone tells home where it is.
  await app.changePhone({ platform: 'ios' })
  // Each attempt opens the chooser anew, and the short timeout lets a failed one end quickly.
  await expect(async () => {
    await openChooser()
    await expect(app.top.getByText(/ km$/)).not.toHaveCount(0, { timeout: 500 })
  }).toPass()
})

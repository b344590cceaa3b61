/*
 * Claims coupons in the centre and picks one for a checkout, judging by the cards, the server's
 * own list and the browser's storage. The first test counts the server's coupons before and after,
 * so that a claim carried out twice or not at all shows up. The second follows one pick from
 * refusal to the stored choice.
 */
import type { Page } from '@playwright/test'
import { expect, minute, test } from '../support'
import type { App } from '../support/app'

test.use({ signedInAs: '王秀兰' })

const card = (app: App, name: string) => app.top.getByRole('listitem').filter({ hasText: name }).first()
const use = (app: App, name: string, button: string) =>
  card(app, name).getByRole('button', { name: button }).click()
const hasPick = (page: Page) => page.evaluate(() => localStorage.getItem('store.selectedCoupon') !== null)

test('claim in the centre, also with the reply lost or after a countdown, and find it in the list', async ({
  app,
  page,
  server,
}) => {
  await app.open('pages/myProperty/coupon', { name: 1 })
  await app.top.getByRole('tab', { name: '已过期' }).click()
  await card(app, '长信满减券').click()
  await expect(page.getByText('该优惠券已过期')).toBeVisible()
  await app.top.getByRole('tab', { name: '未使用' }).click()
  await app.tap('领券中心')
  await expect(app.top.getByRole('listitem')).toHaveCount(3)
  // Two claims are to succeed from here on. The one that gets lost must add nothing, which makes
  // before + 2 at the end.
  const before = (await server.look('coupons')).length

  // Two of these may be claimed, so a second request would be carried out.
  await server.weatherOnce('replyLost', 'getCoupon')
  await use(app, '明信片立减券', '立即领取')
  await expect(card(app, '明信片立减券')).toContainText('已抢5%')
  await server.weatherOnce('lost', 'getCoupon')
  await use(app, '明信片立减券', '立即领取')
  await app.pass(30)
  await expect(page.getByText('领取没有提交成功')).toBeVisible()
  await page.getByRole('button', { name: '我知道了' }).click()

  await expect(card(app, '限时通用券')).toContainText('距开抢还剩')
  // The countdown card cannot be claimed yet, so an hour is passed before its button is used.
  await app.pass(60 * minute)
  await use(app, '限时通用券', '立即领取')
  await expect(card(app, '限时通用券')).toContainText(/已领取.*去使用/s)
  expect(await server.look('coupons')).toHaveLength(before + 2)
  await app.back()
  await expect(card(app, '限时通用券')).toContainText('满20元可用')
})

test('a checkout gets the coupon that fits, and no other', async ({ app, page }) => {
  await app.open('pages/myProperty/coupon', { name: 2, type: 'select', sceneClass: 22, total: 30 })
  await use(app, '长信满减券', '立即使用')
  await expect(page.getByText('不满足优惠券使用条件')).toBeVisible()
  await use(app, '家信优惠券', '立即使用')
  await expect(page.locator('.van-toast')).toHaveText('仅限家信服务使用')

  await app.tap('领券中心')
  await use(app, '写信满减券', '立即领取')
  await use(app, '写信满减券', '去使用')
  // "去使用" in the centre only leads back to the list and stores no pick. The pick is stored by
  // "立即使用" there, and the checks on both sides keep the two steps apart.
  await app.isAt('pages/myProperty/coupon')
  expect(await hasPick(page)).toBe(false)
  await use(app, '写信满减券', '立即使用')
  await app.isAt('pages/index/home')
  expect(await hasPick(page)).toBe(true)
})

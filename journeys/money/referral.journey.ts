/*
 * Plays the referral pages in a browser against the simulated server: income moved into the
 * wallet, a request for a higher grade, a partner's coupons and the sharing of an invitation.
 * Disturbances are set with weatherOnce or a route just before the step they are to hit. Where
 * money moves, the server's ledger is read through purses as well, because a page could show a sum
 * that was never booked.
 */
import { expect, minute, test } from '../support'
import { purses } from './moneySteps'

test.use({ signedInAs: '王秀兰' })

test('from the rewards to their orders, and the income into the wallet', async ({ app, page, server }) => {
  await server.weatherOnce('lost', 'getMyCommissionTotal')
  await app.open('pages/myProperty/distribution/index')
  // Any of the three estimates may be the one that is lost.
  await expect(app.top).toContainText(/可转出\s*32\.50(.*\d\.\d\d){2}/s)
  await expect(app.top).toContainText('--')
  await app.tapRow('上月预估')
  await expect(app.top).toContainText(/结算收益\s*32\.50/)
  await app.top.getByRole('listitem').first().click()
  await app.tap('收支明细')
  await expect(app.top.getByRole('listitem')).toHaveCount(5)
  await app.tap('日期')
  await app.tap('确定')
  await expect(app.top.getByRole('listitem')).toHaveCount(1)

  await app.open('pages/myProperty/distribution/transferOut')
  for (const key of ['3', '3', '确认']) await app.tap(key)
  await expect(page.getByText('您的余额不足，无法转出')).toBeVisible()
  await server.weatherOnce('replyLost', 'referralTransfer')
  // The field holds 33, more than the 32.50 there is. Deleting one digit and adding the rest makes
  // 30.5, which leaves 2 in referral and brings video from 50 to 80.5. The reply to this transfer
  // is lost, so a second booking would show in these sums.
  for (const key of ['删除', '0', '.', '5', '确认转出']) await app.tap(key)
  await app.isAt('pages/myProperty/distribution/success')
  await app.tap('查看余额')
  await expect(app.top.getByText('80.50')).toBeVisible()
  expect(await purses(server, 'family-1')).toMatchObject({ video: 80.5, referral: 2 })

  await app.open('pages/myProperty/distribution/transferOut')
  // The least that can be moved.
  for (const key of ['1', '确认转出']) await app.tap(key)
  await app.isAt('pages/myProperty/distribution/success')

  await server.act('收益转出维护')
  await app.open('pages/myProperty/distribution/transferOut')
  // After the transfer of 1 only 1 is left, so 2 would be too much as well. The notice of
  // maintenance has to come instead of the one about the balance.
  for (const key of ['2', '确认']) await app.tap(key)
  await expect(page.getByText('系统维护中……')).toBeVisible()
})

test('an upgrade is asked for in vain, then loses its answer, is under review, and holds', async ({
  app,
  page,
  server,
}) => {
  await app.open('pages/myProperty/distribution/upgrade')
  // The failure stands in the body, while the HTTP status stays 200. The route serves one request,
  // so the next try reaches the server.
  const disturbed = { json: { status: 500 } }
  await page.route(/TmCommissionPartnerApply/, (route) => route.fulfill(disturbed), { times: 1 })
  await app.tapRow('已经达到升级条件')
  await expect(page.getByText('网络连接失败')).toBeVisible()

  await server.weatherOnce('replyLost', 'tmCommissionPartnerApply')
  await app.tapRow('已经达到升级条件')
  await expect(page.getByText('申请成功')).toBeVisible()
  await expect(app.top.getByText('审核中')).toBeVisible()
  await app.pass(3 * minute)
  await app.open('pages/myProperty/distribution/index')
  await expect(app.top.getByText('高级分销合伙人')).toBeVisible()
  await app.tap('规则')
  await expect(app.top.getByText('成为二级伙伴后')).toBeVisible()
})

test('a partner who is paid in coupons sees what they have earned, also at the second try', async ({
  app,
  server,
}) => {
  await server.weatherOnce('lost', 'getMyPartnerInCoupon')
  await app.open('pages/myProperty/distribution/myPartner')
  await expect(app.top).toContainText(/我的成就\s*加载失败.*阿芳/s)
  await app.tap('重新加载')
  await expect(app.top).toContainText(/已成功邀请\s*2人\s*已获得优惠券\s*10元/)
})

test('the invitation page asks for a share, and nobody else can', async ({ app, page }) => {
  await app.open('pages/home/giftDetails')
  const invitation = app.top.frameLocator('iframe')
  await expect(invitation.getByText('您现在是1级合伙人')).toBeVisible()
  await app.hasArrived()
  // The page posts this to itself, in the form of a request to share, but it does not come from
  // the frame. If it were obeyed, a dialog would be left over when the real one has been answered,
  // and the count of 0 at the end would fail.
  await page.evaluate(() => postMessage({ data: [{ action: 'wechat' }] }, '*'))
  await invitation.getByRole('button', { name: '邀请微信好友' }).click()
  await expect(page.getByRole('dialog')).toContainText('pages/invitation/index?id=family-1')
  await app.answer('发送')
  await expect(page.getByText('分享成功')).toBeVisible()
  await expect(page.getByRole('dialog')).toHaveCount(0)
})

/*
 * Checks the ways into the message service and the tabs of its own home. A table runs the same
 * refusal and acceptance for accounts that each lack something different, and further groups sign
 * in as people who pay per message or who need a plan. Most journeys begin at the app's home,
 * where the buttons for letters, photos and videos are, and then look at the page reached or at
 * the tab marked as current.
 */
import { expect, test } from '../support'
import type { App } from '../support/app'
import { messagePages } from './messageSteps'

const { home, notice, letter, photos, linking } = messagePages
const tabs = (app: App) => app.top.getByRole('navigation', { name: '家信服务' })

// What stands in the way from the app's home to a letter or a video, and where it leads.
for (const [who, button, question, yes, place] of [
  ['13800138001', '发家书', '使用该服务需要进行实人认证', '开始认证', 'pages/first_used/new_real_name'],
  ['13800138006', '发相片', '未关联单位', '前往关联', linking],
  ['13800138004', '发家书', '您暂未开通Sorvenda(Lumakett)发家书服务', '前往开通', home],
  ['13800138004', '发微视频', '您的Sorvenda(Lumakett)发微视频服务已过期', '前往续费', home],
] as const)
  test.describe(`${who} taps "${button}"`, () => {
    // The account is set for the group, because Playwright does not allow this call inside a test.
    test.use({ signedInAs: who })

    test(`and is told: ${question}`, async ({ app, page }) => {
      const asked = page.getByRole('dialog').filter({ hasText: question })
      await app.tap(button)
      // Declining comes first and must leave people where they were, so that the second tap can
      // raise the same question again.
      await app.answer('取消')
      await expect(asked).toBeHidden()
      await app.isAt('pages/index/home')
      await app.tap(button)
      await app.answer(yes)
      await app.isAt(place)
    })
  })

test.describe('signed out', () => {
  test.use({ signedInAs: '' })

  test('a tap leads to the sign-in', async ({ app, page }) => {
    await expect(app.top.getByText('登录可享写家书服务')).toBeVisible()
    await app.tap('发家书')
    await app.isAt('pages/login/login')
    await expect(page.getByText('未登录，请前往登录')).toBeVisible()
  })
})

test.describe('where each message is paid', () => {
  test.use({ signedInAs: '王秀兰' })

  test('a full month is freed from the letters that nobody has paid, also when no reply comes', async ({
    app,
    page,
    server,
  }) => {
    await server.act('家信：用完本月家书次数')
    await app.tap('发家书')
    await app.isAt(notice)
    await expect(app.top.getByText('家书会显示在单位内的屏幕上')).toBeVisible()
    const question = page.getByRole('dialog').filter({ hasText: '您当月家书发送次数已达上限' })
    // The server frees the month but its answer does not arrive. That the letter page opens
    // afterwards shows that the app did not take the silence for a failure.
    await server.weatherOnce('replyLost', 'cancelAll')
    await question.getByRole('button', { name: '一键取消' }).click()
    await app.isAnswered()
    await app.tap('立即发家书')
    await app.isAt(letter)
    await app.back()
    await app.isAt('pages/index/home')
  })

  test('the service is a home of its own, from the portal and from home', async ({ app }) => {
    await app.open('pages/index/jianyu')
    await app.top.getByRole('button', { name: /2.*Sorvenda/ }).click()
    await app.isAt(home)
    await tabs(app).getByText('家书').click()
    await expect(app.top.getByRole('tab', { name: /收件箱/ })).toBeVisible()
    await tabs(app).getByText('订单记录').click()
    await expect(app.top.getByRole('tab', { name: '待付款', selected: true })).toBeVisible()
    await app.tap('返回')
    await app.isAt('pages/index/jianyu')

    // Back from the portal leads to the app's home, whose row is the second way into the service.
    await app.back()
    await app.tapRow('Sorvenda')
    await app.isAt(home)
    await expect(tabs(app).getByRole('button', { name: '首页' })).toHaveAttribute('aria-current', 'page')
    await app.open('pages/my/my')
    await app.open(home)
    // Back goes to the app's home, although another page was opened just before the service.
    await app.back()
    await app.isAt('pages/index/home')
  })

  test('the badge of the orders counts all that wait to be paid', async ({ app, server }) => {
    const orders = tabs(app).getByRole('button', { name: /订单记录/ })
    await app.open(home)
    // The badge stands before the label in the button's text, so the 3 belongs to it. Ten more
    // letters that wait to be paid make 3 + 10 = 13.
    await expect(orders).toHaveText('3订单记录')
    for (let letter = 0; letter < 10; letter++) await server.act('亲人来信：只有文字')
    // The page is already open, so the new letters are fetched by pulling down.
    await app.pullDown()
    await expect(orders).toHaveText('13订单记录')
  })

  test('the next family begins at its first tab', async ({ app }) => {
    // Leaves the service at its orders, so that the next account would land there if the tab were
    // kept.
    await app.open(home, { url: '4-1' })
    await app.signInAs('张美华')
    await app.open(home)
    await expect(tabs(app).getByRole('button', { name: '首页' })).toHaveAttribute('aria-current', 'page')
  })
})

test.describe('where plans are sold', () => {
  test.use({ signedInAs: '13800138004' })

  test('letters lead to them, and photos need none', async ({ app, page }) => {
    await app.open(home)
    await tabs(app).getByText('家书').click()
    // The tap on letters ends at the services instead, with a message that says why.
    await expect(page.getByText('请先开通信件服务')).toBeVisible()
    await expect(tabs(app).getByRole('button', { name: '我的服务' })).toHaveAttribute('aria-current', 'page')
    await tabs(app).getByText('首页').click()
    // The same account reaches the photo page without having bought anything in between.
    await app.tap('发相片')
    await app.isAt(notice)
    await app.tap('立即发相片')
    await app.isAt(photos)
  })
})

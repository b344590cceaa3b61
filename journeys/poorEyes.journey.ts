import type { Locator } from '@playwright/test'
import { expect, test } from './support'
import { ring } from './visits/callSteps'

test.use({ signedInAs: '王秀兰' })

test.describe('with a screen reader, which reads what has the focus', () => {
  test('people hear which page has come, and from whom a call', async ({ app, page, server }) => {
    const title = (name: string) => app.top.getByRole('heading', { name, exact: true })
    await page.getByRole('button', { name: /我的$/ }).click()
    await expect(title('我的')).toBeFocused()
    await app.tapRow('意见反馈')
    await expect(title('意见反馈')).toBeFocused()
    await expect(title('意见反馈')).toHaveCSS('outline-style', 'none')

    await app.tapRow('意见与建议')
    const field = app.top.getByPlaceholder('微信、QQ、邮箱、手机')
    await field.fill('138')
    await app.goAway()
    await app.comeBack()
    await app.isAnswered()
    await expect(field).toBeFocused()
    await ring(app, server)
    await expect(title('李明')).toBeFocused()
    await app.tap('拒绝')
    await expect(title('意见反馈')).toBeFocused()
    await expect(field).toHaveValue('138')

    for (const below of ['意见反馈', '我的']) {
      await app.back()
      await expect(title(below)).toBeFocused()
    }
  })

  test('a page that begins with a field leaves it the focus', async ({ app }) => {
    await app.open('pages/user/userSet/nicknameSet')
    await expect(app.top.getByRole('textbox')).toBeFocused()
    await app.pass(1)
    await expect(app.top.getByRole('textbox')).toBeFocused()
  })

  test('people hear which sheet has opened, also after a call, and go on from where they opened it', async ({
    app,
    page,
    server,
  }) => {
    await app.open('pages/jailemail/consulting')
    const row = app.top.getByRole('button', { name: /^亲属关系/ })
    const sheet = page.getByRole('dialog', { name: '亲属关系' })
    await row.click()
    await expect(sheet).toBeFocused()
    await ring(app, server)
    await app.tap('拒绝')
    await expect(sheet).toBeFocused()
    await app.answer('父母')
    await expect(row).toBeFocused()
  })

  test('nothing moves behind a sheet that slides up', async ({ app, page }) => {
    await app.open('pages/jailemail/consulting')
    await app.isAnswered()
    const moved = await page.evaluateHandle(() => {
      const moved: unknown[] = []
      addEventListener('scroll', ({ target }) => moved.push(target), true)
      return moved
    })
    await app.tapRow('亲属关系')
    // Before the driver taps in it: it would scroll to what still slides.
    await expect(page.getByRole('dialog')).toBeInViewport({ ratio: 1 })
    expect(await moved.evaluate(({ length }) => length)).toBe(0)
  })
})

test('with a keyboard alone people see where they are, and agree to the rules of a visit', async ({
  app,
  page,
}) => {
  await app.open('pages/meetingPackage/video_meeting/meeting_know')
  await app.pass(4)
  const begin = app.top.getByRole('button', { name: '立即预约' })
  const agreement = app.top.getByRole('checkbox')
  await begin.focus()
  await page.keyboard.press('Tab')
  await expect(agreement).toBeFocused()
  await expect(agreement).toHaveCSS('outline-style', 'solid')
  await page.keyboard.press('Space')
  await expect(agreement).toBeChecked()
  await page.keyboard.press('Shift+Tab')
  await page.keyboard.press('Enter')
  await app.isAt('pages/meetingPackage/video_meeting/select_unit')
})

test.describe('with the largest letters of a phone', () => {
  test.use({ letters: 2 })

  test('no page is wider than its screen', async ({ app }) => {
    for (const [route, words] of [
      ['pages/index/home', '发家书'],
      ['pages/cashOut/record', '结束时间'],
      ['pages/e_mailbox/write_model', '孩子的画'],
    ] as const) {
      if (route !== 'pages/index/home') await app.open(route)
      await expect(app.top.getByText(words, { exact: true })).toHaveCSS('font-size', /^(3\d|4\d)/)
      expect(await app.top.evaluate((top) => top.scrollWidth - top.clientWidth), route).toBe(0)
    }
  })

  test('people see the SMS code that they type, and the button that sends one', async ({ app }) => {
    for (const route of [
      'pages/shejiao/related_id',
      'pages/myPackage/reset-psd/reset-psd',
      'pages/login/verify-login',
    ] as const) {
      await app.open(route)
      const field = app.top.getByPlaceholder('验证码')
      await field.fill('123456')
      expect(await field.evaluate((it) => it.scrollWidth - it.clientWidth), route).toBe(0)
      const typed = (await field.boundingBox())!
      const button = (await app.top.getByRole('button', { name: '获取验证码' }).boundingBox())!
      const isBeside = button.x >= typed.x + typed.width
      expect(isBeside || button.y > typed.y + typed.height, route).toBe(true)
    }
  })

  test('people see the whole number of a document that they type', async ({ app }) => {
    await app.open('pages/cashOut/binding-alplay')
    const field = app.top.getByPlaceholder('请输入身份证号码')
    await field.fill('440106195907230022')
    const digit = 19
    expect(await field.evaluate((it) => it.scrollWidth - it.clientWidth)).toBeLessThan(digit / 2)
  })

  test('what can be chosen stays in one line, and within reach', async ({ app }) => {
    for (const [route, role, name] of [
      ['pages/meetingPackage/video_meeting/video_record', 'tab', '已过期'],
      ['pages/addFamilies/addBaseInfo', 'radio', '服刑人员编号'],
    ] as const) {
      await app.open(route)
      const choice = app.top.getByRole(role, { name })
      await choice.click()
      const lines = await choice.getByText(name).evaluate((words) => {
        const range = document.createRange()
        range.selectNodeContents(words)
        return range.getClientRects().length
      })
      expect(lines, route).toBe(1)
    }
  })
})

test('one finger moves a page in every direction that two have enlarged, and does not load it anew', async ({
  app,
  page,
}) => {
  await app.open('pages/e_mailbox/mail_order')
  await app.isAnswered()
  const fingers = await page.context().newCDPSession(page)
  const left = () => page.evaluate(() => visualViewport!.offsetLeft)
  await fingers.send('Input.synthesizePinchGesture', { x: 195, y: 300, scaleFactor: 2 })
  const before = await left()
  expect(before).toBeGreaterThan(0)
  await app.drag(200, [30, 60, 90, 120, 150])
  await expect.poll(left).toBeLessThan(before)
  const asked = app.countRequests('allOrder-page')
  await app.pullDown(100)
  await app.isAnswered()
  expect(asked).toEqual([])
})

test('what a field waits for can be read', async ({ app }) => {
  await app.open('pages/familyMessage/send')
  const hint = app.top.getByText('请选择服刑人员')
  const field = app.top.getByRole('textbox')
  expect(await contrast(hint)).toBeGreaterThan(4.5)
  expect(await contrast(field, '::placeholder')).toBeGreaterThan(4.5)
})

/** Of the letters against the white of a card. */
const contrast = (element: Locator, part?: string) =>
  element.evaluate((it, part) => {
    const [red = 0, green = 0, blue = 0] = getComputedStyle(it, part)
      .color.match(/\d+/g)!
      .map((value) => {
        const share = Number(value) / 255
        return share > 0.04 ? ((share + 0.055) / 1.055) ** 2.4 : share / 12.92
      })
    return 1.05 / (0.2126 * red + 0.7152 * green + 0.0722 * blue + 0.05)
  }, part)

/*
 * Links a person to an office by choosing the office, fetching a code and submitting, and checks
 * that the app ends on the roll call page. chooseOffice and fillLink do the routine part; the
 * tests add refusals, lost replies, restarts and changes made from another phone. Requests are
 * counted where it matters that a link is not sent needlessly.
 */
import type { Route } from '@playwright/test'
import { expect, test } from '../support'
import type { App } from '../support/app'
import { shows } from '../visits/callSteps'
import { hub } from './correctionSteps'

const linkPage = 'pages/shejiao/related_id'

test.use({ signedInAs: '王秀兰' })

/**
 * Needs the link page on top and ends there again, with the office chosen but nothing submitted.
 */
async function chooseOffice(app: App, name: string) {
  await app.tapRow('选择所在地')
  await app.isAt('pages/shejiao/selectValidation')
  await app.tapRow(name)
  await app.tap('提交')
  await app.isAt(linkPage)
}

/** All that the link to an office needs. */
async function fillLink(app: App, name: string) {
  await chooseOffice(app, name)
  await app.tap('获取验证码')
  await app.fill({ 请输入验证码: '123456' })
}

test('the card leads to an office that knows the person, past all wrong turns, and from then on to the roll call', async ({
  app,
  page,
  server,
}) => {
  await app.open('pages/index/shejiao')
  // A failed lookup must leave the card usable: the first tap brings only the message, the second
  // one leads on.
  await server.weatherOnce('lost', 'get_my_bind')
  await app.tapRow('社矫服务')
  await expect(page.getByText('连接超时，请稍后重试')).toBeVisible()
  await app.tapRow('社矫服务')
  await app.isAt(linkPage)

  await app.tap('提交')
  await expect(page.getByText('请选择所在地')).toBeVisible()
  await app.tapRow('选择所在地')
  await app.tap('返回')
  await app.isAt(linkPage)
  await chooseOffice(app, '南浦司法所')

  await server.weatherOnce('lost', 'send_sms_code')
  await app.tap('获取验证码')
  await expect(page.getByText('连接超时，请稍后重试')).toBeVisible()
  await app.tap('获取验证码')
  await expect(page.getByText('验证码发送成功')).toBeVisible()
  await app.fill({ 请输入验证码: '123456' })
  await app.tap('提交')
  // This office does not know the person, so the refusal comes only after a code was fetched and
  // submitted. Choosing another office afterwards must work on the same page.
  await expect(page.getByRole('dialog')).toContainText('此单位无关联人员')
  await app.answer('确定')

  await chooseOffice(app, '河西司法所')
  await app.fill({ 请输入验证码: '111111' })
  await app.tap('提交')
  await app.answer('确定')
  await app.fill({ 请输入验证码: '123456' })
  // Fails a single time, so the next tap goes through with the same office and code and nothing is
  // filled in again.
  await page.route(/userBindSyou/, (route) => route.fulfill({ json: { code: 500 } }), { times: 1 })
  await app.tap('提交')
  await expect(page.getByText('关联失败，请稍后重试')).toBeVisible()
  await app.tap('提交')
  await app.isAt(hub)
  await shows(app, '河西司法所')

  // Going back from the roll call leads to the card and not to the link page; from then on the
  // card opens the roll call directly.
  await app.back()
  await app.isAt('pages/index/shejiao')
  await app.tapRow('社矫服务')
  await app.isAt(hub)
})

test('a link that a code has refused is found when it was made after all, and otherwise goes out again unasked', async ({
  app,
  page,
  server,
}) => {
  const sent = app.countRequests('/userBindSyou')
  await app.open(linkPage)
  await fillLink(app, '河西司法所')
  await server.weatherOnce('denying', 'user_bind_syou')
  await app.tap('提交')
  await app.answer('确定')
  // The lookup fails once, and that must not keep the second attempt from being sent.
  await page.route(/getMyBind/, (route) => route.fulfill({ json: { code: 500 } }), { times: 1 })
  await server.weatherOnce('deniedLate', 'user_bind_syou')
  await app.tap('提交')
  await app.answer('确定')
  // The second link is refused but made a little later. After 16 seconds the third tap finds it,
  // so three taps make two requests and the different code typed here does no harm.
  await app.pass(16)
  await app.fill({ 请输入验证码: '654321' })
  await app.tap('提交')
  await app.isAt(hub)
  await expect(page.getByRole('dialog')).toBeHidden()
  expect(sent).toHaveLength(2)
})

test.describe('somebody who is linked', () => {
  test.use({ signedInAs: '周志远' })

  test('moves to another office once, though the phone was restarted and the reply is lost', async ({
    app,
    page,
    server,
  }) => {
    await app.open(hub)
    await shows(app, '河西司法所')
    await app.tap('修改关联')
    await chooseOffice(app, '河西司法所')
    await app.tap('提交')
    // The present office is refused without any code having been fetched.
    await expect(page.getByText('所选单位已开通，不可重复关联')).toBeVisible()

    await fillLink(app, '桥东司法所')
    // Office and code have to survive the restart, since the submission below follows without
    // filling in either again.
    await page.reload()
    await shows(app, '桥东司法所')
    const sent = app.countRequests('/userBindSyou')
    await server.weatherOnce('replyLost', 'user_bind_syou')
    await app.tap('提交')
    await app.isAt(hub)
    await shows(app, '桥东司法所')
    expect(sent).toHaveLength(1)
    await app.back()
    await app.isAt('pages/index/home')
  })

  test('is let back to an office that another phone of the account has left or chosen meanwhile', async ({
    app,
    server,
  }) => {
    const phone = '13800138014'
    // Acts as a second phone of the same account. The code is requested before the move that uses
    // it, and both calls carry the same phone number and service.
    async function moveElsewhere(syoufk: string) {
      const ask = (path: string, data: object) =>
        server.askElsewhere('family-11', `tamsel-checkroll/app/${path}`, { phone, ...data })
      const service = { type: 'checkRollService', busCode: 'checkRollCode' }
      await ask('send-sms-code', { ...service, template: '' })
      await ask('checkRoll/userBindSyou', { ...service, syoufk, smsCode: '123456', bindType: 'updateBind' })
    }

    await app.open(hub)
    await shows(app, '河西司法所')
    await moveElsewhere('sf-qiaodong')
    await app.tap('修改关联')
    await fillLink(app, '河西司法所')
    // The account goes from 河西 to 桥东 and back to 河西 while the app still has its own move to 河西
    // filled in. The submission then asks for what is already so, and must end on the roll call
    // instead of a refusal.
    await moveElsewhere('sf-hexi')
    await app.tap('提交')
    await app.isAt(hub)
    await shows(app, '河西司法所')
  })

  test('reads the new office on the roll call also after going back before the answer', async ({
    app,
    page,
    server,
  }) => {
    await app.open(hub)
    await shows(app, '河西司法所')
    await app.tap('修改关联')
    await fillLink(app, '桥东司法所')
    await server.weatherOnce('slow', 'user_bind_syou')
    // What the page asks as they come back still names the old office, and is answered last.
    let arrive = () => {}
    // The executor runs at once, so arrive is already the real resolver when the test calls it;
    // the empty function only gives the variable a value before that.
    const arrival = new Promise<void>((done) => {
      arrive = done
    })
    const hold = async (route: Route) => {
      // Fetches the reply first and holds it afterwards. The other way round it would already name
      // the new office, and nothing outdated would reach the page.
      const response = await route.fetch()
      await arrival
      await route.fulfill({ response })
    }
    await page.route(/getMyBind/, hold, { times: 1 })
    await app.tap('提交')
    // Leaves before the slow answer is in, so the news has to reach the person on the roll call
    // page.
    await app.back()
    await app.isAt(hub)
    await expect(page.getByRole('dialog')).toContainText('已关联桥东司法所')
    await shows(app, '桥东司法所')
    // Lets the outdated reply go only after the new office is shown; the page must not fall back
    // to the old name.
    arrive()
    await app.isAnswered()
    await shows(app, '桥东司法所')
  })
})

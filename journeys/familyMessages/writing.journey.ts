/*
 * Writes letters, replies and photos at units with different rules for payment, and checks that no
 * words are lost and no message is sent or paid twice unnoticed. Each group signs in as a family
 * whose unit suits it. Most tests count the messages on the server before they begin and hand that
 * number to `sent`, which leaves the earlier ones out. Drafts are checked by opening a form again,
 * after a reload, another form or another family.
 */
import { inSheet } from '../money/paymentSteps'
import { expect, test } from '../support'
import type { App } from '../support/app'
import type { Server } from '../support/server'
import { fillOpening } from '../visits/callSteps'
import { addPhotos, chargesOfSent, choosePeople, messagePages, refuseMessages } from './messageSteps'

const { home, letter, photos, reply } = messagePages

interface Message {
  content: string
  photos: string[]
  perinfoName: string
  relativeName: string
}
/** What the family has sent since the first day, the newest first. */
async function sent(server: Server, since = 0): Promise<Message[]> {
  const all = await server.look('familyMessages')
  // The newest come first, so the earlier ones are cut from the end: with 7 messages now and 5
  // before, the first 2 remain. Without a number the whole list is returned.
  return all.slice(0, all.length - since)
}

const textOf = (app: App) => app.top.getByPlaceholder('请输入家书内容')

/**
 * Leaves the letter filled in but not sent, so that a test can arrange trouble before it taps the
 * button.
 */
async function writeLetter(app: App, text: string) {
  await app.open(letter)
  await choosePeople(app)
  await textOf(app).fill(text)
}

test.describe('at a unit that takes nothing', () => {
  test.use({ signedInAs: '陈桂芳' })

  // Links the unit where letters cost nothing, and declines the question that follows. Every test
  // of this group starts from there.
  test.beforeEach(async ({ app }) => {
    await app.open('pages/aiphone/aiphone', { meetingType: 2, codeType: 2 })
    await fillOpening(app, '北湖监狱')
    await app.tap('提交')
    await app.answer('取消')
  })

  test('a letter outlives a restart, and is there once although its reply is lost', async ({
    app,
    page,
    server,
  }) => {
    const before = (await sent(server)).length
    await app.open(letter)
    await app.tap('发送')
    await expect(page.getByText('请先选择收件人')).toBeVisible()
    // The list of recipients fails to load once, and has to be loaded again from within the
    // chooser.
    await server.weatherOnce('lost', 'familyemial_relation')
    await app.tapRow('收件人')
    await expect(app.top.getByText('连接超时，请稍后重试')).toBeVisible()
    await app.tap('重新加载')
    await app.tap('确定')
    await app.tap('发送')
    await expect(page.getByText('请先选择发件人')).toBeVisible()
    await choosePeople(app)
    await textOf(app).fill('亮亮，家里都好。😀')
    await page.reload()
    // The draft, emoji included, has to come from what the phone has stored, as the reload has
    // cleared the page.
    await expect(textOf(app)).toHaveValue('亮亮，家里都好。😀')

    await server.weatherOnce('replyLost', 'send_essage')
    await app.tap('发送')
    await expect(page.getByText('发送成功')).toBeVisible()
    // The array has to match in length as well, so a letter sent twice on account of the lost
    // reply would fail here.
    expect(await sent(server, before)).toMatchObject([
      { content: '亮亮，家里都好。😀', perinfoName: '陈亮', relativeName: '陈桂芳' },
    ])

    await app.open(letter)
    await expect(textOf(app)).toHaveValue('')
    // After sending, the text is gone but the recipient stays for the next letter.
    await expect(app.top.getByRole('button', { name: '收件人' })).toContainText('陈亮')
  })

  test('photos stay until they have arrived, and leave a half-written letter alone', async ({
    app,
    page,
    server,
  }) => {
    const before = (await sent(server)).length
    await app.open(letter)
    await textOf(app).fill('写到一半')
    await app.open(photos)
    await addPhotos(app, page, 2)
    await choosePeople(app)
    await page.reload()
    await server.weatherOnce('lost', 'send_essage')
    await app.tap('发送')
    await app.pass(60)
    await app.answer('我知道了')
    await app.tap('发送')
    await expect(page.getByText('发送成功')).toBeVisible()
    const messages = await sent(server, before)
    // One message with both photos: neither the failed attempt nor the reload has lost a photo or
    // sent a second message.
    expect(messages.map((one) => one.photos.length)).toEqual([2])

    await app.open(photos)
    await expect(app.top.getByText('上传照片（0/9）')).toBeVisible()
    await app.open(letter)
    await expect(textOf(app)).toHaveValue('写到一半')
  })

  // Both letters are refused at first and arrive later all the same. After 1 second the first is
  // still on its way, so the same words are sent again and arrive twice, which people are told.
  // After 20 seconds the first has arrived: people hear of it, and the new words stay in the form
  // as a draft without being sent.
  for (const [title, seconds, text, news, arrived, draft] of [
    ['at once', 1, '平安', '之前没有成功的给陈亮的家书“平安”后来也发送了', ['平安', '平安'], ''],
    ['with new words later', 20, '下雪了', '给陈亮的家书“平安”已发送成功', ['平安'], '下雪了'],
  ] as const)
    test(`people hear of a letter that was refused and went all the same when they send again ${title}`, async ({
      app,
      page,
      server,
    }) => {
      const before = (await sent(server)).length
      await writeLetter(app, '平安')
      await server.weatherOnce('deniedLate', 'send_essage')
      await app.tap('发送')
      await expect(page.getByText('系统繁忙')).toBeAttached()
      await app.pass(seconds)
      await textOf(app).fill(text)
      await app.tap('发送')
      await app.pass(20)
      await expect(page.getByRole('dialog')).toContainText(news)
      await app.answer('我知道了')
      expect((await sent(server, before)).map(({ content }) => content)).toEqual(arrived)
      await app.open(letter)
      await expect(textOf(app)).toHaveValue(draft)
    })

  test('a letter without an answer can be sent again while the list of messages is refused', async ({
    app,
    page,
    server,
  }) => {
    const before = (await sent(server)).length
    await writeLetter(app, '平安')
    // The list of messages is where a letter without an answer could be found. With it refused,
    // the page cannot tell whether the letter arrived, and has to leave the decision to people.
    await refuseMessages(page)
    await server.weatherOnce('lost', 'send_essage')
    await app.tap('发送')
    await expect(app.top.getByText('还不能确定家信发送是否成功')).toBeVisible()
    await app.pass(21)
    await app.tap('查询结果')
    await expect(page.getByRole('dialog')).toContainText('请查看已发送的家信，没有成功再重新提交')
    await app.answer('我知道了')
    await app.tap('发送')
    // Sending again takes an explicit yes here, because it could double the letter. The first
    // attempt was truly lost, so one message is there in the end.
    await app.answer('再次提交')
    await expect(page.getByText('发送成功')).toBeAttached()
    expect(await sent(server, before)).toHaveLength(1)
  })
})

test.describe('at a unit that settles new letters by itself', () => {
  test.use({ signedInAs: '赵春梅' })

  test('a letter goes at once, and a reply is paid first, also when nothing is due', async ({
    app,
    page,
    server,
  }) => {
    await app.open('pages/aiphone/aiphone', { meetingType: 2, codeType: 2 })
    await fillOpening(app, '燕山监狱')
    await app.tap('提交')
    await app.answer('取消')

    await writeLetter(app, '平安，家里都好。')
    await app.tap('发送')
    await expect(page.getByText('发送成功')).toBeVisible()
    await app.isAt(home)

    // The reply is addressed to the inmate of the letter just sent, whose code the server holds
    // under another name.
    const [{ inmate: perinfoCode }] = await server.look('familyMessages')
    await app.open(reply, { syoufk: 'jy-yanshan', perinfoCode })
    await choosePeople(app)
    await textOf(app).fill('平安，信收到了。')
    await app.tap('去发送')
    await app.isAt(messagePages.payment)
    await server.weatherOnce('replyLost', 'send_essage')
    await app.tap('立即支付')
    await app.isAt(messagePages.paid)
    // The reply to the payment was lost, yet the message may be there just once. It is picked by
    // its words, as the first letter is in the list too.
    expect((await sent(server)).filter(({ content }) => content === '平安，信收到了。')).toHaveLength(1)
    await app.tap('查看订单详情')
    await app.tap('详情')
    await expect(app.top.getByText('待审核')).toBeVisible()
  })
})

test.describe('where each letter is paid', () => {
  test.use({ signedInAs: '王秀兰' })

  test('what a family writes is there again after another one has used the phone, and never for that one', async ({
    app,
    page,
  }) => {
    await app.open(letter)
    await textOf(app).fill('写到一半')
    await app.open(photos)
    await addPhotos(app, page, 1)
    const thumbnail = app.top.getByRole('button', { name: '删除照片' })
    await expect(thumbnail).toHaveCount(1)

    // The phone stays the same and the family changes. Drafts therefore have to be kept apart by
    // family, and must also outlast the visit of another one.
    await app.signInAs('陈桂芳')
    await app.open(letter)
    await expect(textOf(app)).toHaveValue('')

    await app.signInAs('王秀兰')
    await app.open(letter)
    await expect(textOf(app)).toHaveValue('写到一半')
    await app.open(photos)
    await expect(thumbnail).toHaveCount(1)
  })

  test('what was changed in an unpaid letter is kept when it cannot be saved, and no older words replace it', async ({
    app,
    page,
    server,
  }) => {
    const first = '明儿，天冷了。'
    const changed = `${first}多穿一件。`
    // Taken before the change, to show later that editing and paying alter a message that is there
    // already and add no new one.
    const before = (await sent(server)).length
    const opens = async () => {
      await app.tap('修改内容')
      await app.isAt(letter)
    }
    await app.open(home, { url: '4-1' })
    await opens()
    await textOf(app).fill(first)
    // The saving of the first words takes effect late. If it came after the second change it could
    // bring the older words back, which is why the test waits 30 seconds before it pays.
    await server.weatherOnce('late', 'reqUpdateContent')
    await app.tap('返回')
    await expect(page.getByRole('dialog')).toContainText('您的修改还保存在手机上')
    await app.answer('我知道了')

    await opens()
    await expect(textOf(app)).toHaveValue(first)
    await textOf(app).fill(changed)
    await app.tap('发送')
    await app.pass(30)
    await app.tap('立即支付')
    await expect(page.getByText('支付成功').first()).toBeVisible()
    const messages = await sent(server)
    // The number is the same as before and one message has the changed words, so the late saving
    // has not replaced them.
    expect(messages).toHaveLength(before)
    expect(messages.filter(({ content }) => content === changed)).toHaveLength(1)
  })

  test('another of the family can be made the sender of a reply that waits to be paid', async ({ app }) => {
    await app.open(reply, { syoufk: 'jy-qingshan', perinfoCode: '4401000123' })
    await choosePeople(app)
    await textOf(app).fill('信收到了。')
    await app.tap('去发送')
    // Leaves the reply unpaid on purpose, because the sender is then changed from the list of
    // messages and not in the form where it was written.
    await app.tap('稍后支付')
    await app.answer('确定')
    await app.isAt(home)
    await app.top.getByRole('button', { name: '修改内容' }).first().click()
    await expect(textOf(app)).toHaveValue('信收到了。')
    await app.tapRow('发件人')
    await app.tapRow('李静')
    await app.tap('确定')
    await expect(app.top.getByRole('button', { name: '发件人' })).toContainText('李静')
    await expect(app.top.getByRole('button', { name: '收件人' })).toContainText('李明')
  })

  test('the choosers propose who stands in the form, also when others were chosen since', async ({ app }) => {
    // Without a name it confirms whatever the chooser proposes, and that proposal is what the last
    // step examines.
    const choose = async (row: string, name = '') => {
      await app.tapRow(row)
      if (name) await app.tapRow(name)
      await app.tap('确定')
    }
    await app.open(letter)
    await choose('收件人')
    await choose('发件人', '李静')
    await app.open(reply, { syoufk: 'jy-qingshan', perinfoCode: '4401000123' })
    // Another sender is chosen in a different form. Back in the letter, the chooser must still
    // propose 李静, who stands there, and not the latest choice.
    await choose('发件人', '周婷')

    await app.open(letter)
    await choose('发件人')
    await expect(app.top.getByRole('button', { name: '发件人' })).toContainText('李静')
  })
})

test.describe('with two sons in one prison', () => {
  test.use({ signedInAs: '孙玉珍' })

  test('people hear not to pay a letter that was refused and arrived beside the one that they have paid', async ({
    app,
    page,
    server,
  }) => {
    await writeLetter(app, '平安')
    await app.tap('发送')
    await app.top.getByRole('radio', { name: '支付宝' }).click()
    // The refused letter arrives after a second one has been sent and paid, so two exist in the
    // end and one of them is not to be paid.
    await server.weatherOnce('deniedLate', 'send_essage')
    await app.tap('立即支付')
    await expect(page.getByText('系统繁忙')).toBeAttached()
    await app.tap('立即支付')
    await inSheet(page, '支付宝', '支付')
    await app.isAt(messagePages.paid)
    await app.pass(20)
    await expect(page.getByRole('dialog')).toContainText('如果已经重新发送，就不用再付款')
    // The newest comes first: the late one, unpaid, stands before the one that was paid.
    expect((await chargesOfSent(server)).slice(0, 2)).toEqual(['5 unpaid', '5 paid'])
  })

  test('a reply is proposed to the one who has written, and a letter to the one it was begun for', async ({
    app,
  }) => {
    const recipient = app.top.getByRole('button', { name: '收件人' })
    await app.open(letter)
    await app.tapRow('收件人')
    await app.tapRow('何大勇')
    await app.tap('确定')
    await expect(recipient).toContainText('何大勇')

    // The address names the writer of the letter being answered. He is proposed although another
    // son was chosen a moment ago, and that choice in turn still holds for the letter afterwards.
    await app.open(reply, { syoufk: 'jy-qingshan', perinfoCode: '4401000702' })
    await app.tapRow('收件人')
    await app.tap('确定')
    await expect(recipient).toContainText('何小军')

    await app.open(letter)
    await app.tapRow('收件人')
    await app.tap('确定')
    await expect(recipient).toContainText('何大勇')
  })

  test('a reply is proposed to nobody when its writer is not at the unit', async ({ app }) => {
    // In the first pair the writer exists but at another unit, in the second the unit fits but has
    // nobody with that code. Neither may lead to the other son being proposed in his place.
    for (const [syoufk, perinfoCode] of [
      ['jy-linjiang', '4401000702'],
      ['jy-qingshan', '4401000799'],
    ]) {
      await app.open(reply, { syoufk, perinfoCode })
      await app.tapRow('收件人')
      await expect(app.top.getByRole('button', { name: '何小军' })).toBeVisible()
      // With nobody proposed there is nothing to confirm, so people have to choose for themselves,
      // as they do after the loop.
      await expect(app.top.getByRole('button', { name: '确定' })).toBeDisabled()
      await app.back()
    }
    await app.tapRow('收件人')
    await app.tapRow('何小军')
    await app.tap('确定')
    await expect(app.top.getByRole('button', { name: '收件人' })).toContainText('何小军')
  })
})

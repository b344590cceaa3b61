/*
 * Changes ordered cards and letters from the list of orders, and checks what happens when answers
 * are slow, late or overtaken. change opens an order and stops on the back of the card, so that a
 * test has just the greeting to fill and the change to confirm. Several changes can be open on top
 * of each other, and the tests then close them from the top down. The outcome is read from the
 * list or from the orders on the server.
 */
import { expect, minute, test } from '../support'
import type { App } from '../support/app'
import { inLetters, sheet } from './letterSteps'
import { cardPages, cardPhoto, printedColours } from './postcardSteps'

test.use({ signedInAs: '王秀兰' })

const list = 'pages/e_mailbox/mail_order'
/**
 * Beginnings of two greetings. The new texts in these tests start with them too, so that card()
 * still finds the order after its change.
 */
const [unpaid, paid] = ['一家人的心', '家里的灯']
const card = (app: App, text: string) => app.top.locator('.card', { hasText: text })

async function change(app: App, text: string) {
  await app.open(list, { source: 'my' })
  await card(app, text).getByRole('button', { name: '修改', exact: true }).click()
  await app.isAt(cardPages.changedFront)
  await expect(cardPhoto(app)).toBeVisible()
  await app.tap('下一步')
  await app.isAt(cardPages.changedBack)
}

test('people who go back before their change is answered find it in the list', async ({
  app,
  page,
  server,
}) => {
  await change(app, unpaid)
  await app.top.getByLabel('祝福').fill(`${unpaid}在一起`)
  await server.weatherOnce('slow', 'mail_mod_dtl')
  // The wait is set up before the tap; begun afterwards, it could miss the request. Going back
  // starts once the change is really on its way.
  const sending = page.waitForRequest(/modEmailOrder/)
  await app.tap('确认修改')
  await sending
  await app.back()
  await app.isAt(cardPages.changedFront)
  await app.back()
  await app.isAt(list)
  await expect(page.getByRole('dialog')).toContainText('提交成功')
  await expect(card(app, `${unpaid}在一起`)).toBeVisible()
})

test('a newer change is the one that is printed, also when an older one arrives late', async ({
  app,
  page,
  server,
}) => {
  await change(app, unpaid)
  await server.weatherOnce('late', 'mail_mod_dtl')
  // Does not wait for an answer, so that the second change can follow one that is still under way.
  const send = async (text: string) => {
    await app.top.getByLabel('祝福').fill(text)
    await app.tap('确认修改')
  }
  await send(`${unpaid}在远方`)
  await expect(page.getByText('没有收到回复，请稍后查看明信片是否已修改')).toBeVisible()
  await send(`${unpaid}在一起`)
  // Gives the older change time to arrive after the newer one, which is the case in question.
  await app.pass(minute)
  await app.isAt(list)
  const orders: { postcard?: { emailContent: string } }[] = await server.look('postOrders')
  const words = orders.map(({ postcard }) => postcard?.emailContent)
  // One entry with the newer text proves two things: the older change has not won, and no second
  // order has come of it.
  expect(words.filter((text) => text?.startsWith(unpaid))).toEqual([`${unpaid}在一起`])
})

test('nobody replaces unseen what another phone has changed on a card meanwhile', async ({
  app,
  page,
  server,
}) => {
  await change(app, unpaid)
  const orders: { id: string; postcard?: { emailContent: string; front: string; back: string } }[] =
    await server.look('postOrders')
  const { id, postcard } = orders.find((one) => one.postcard?.emailContent.startsWith(unpaid))!
  // The other phone saves after this one has opened the card, so the change here rests on an
  // outdated state. It sends the same two pictures and alters nothing but the greeting.
  await server.askElsewhere('family-1', 'tamsel-general/app/modEmailOrder', {
    id,
    orderType: 2,
    tmEmailOrderContent: { emailContent: '另一部手机上的祝福' },
    tmEmailOrderPhotoList: [{ photoUrl: postcard!.front }],
    tmEmailOrderResource: [],
    pdfUrl: postcard!.back,
  })
  await app.tap('确认修改')
  await expect(page.getByRole('dialog')).toContainText('刚才修改过')
  await app.answer('先不提交')
  await app.open(list, { source: 'my' })
  await expect(card(app, '另一部手机上的祝福')).toBeVisible()
})

test('a change ends with its pictures, after a reload and when another one was begun on top of it, too', async ({
  app,
  page,
}) => {
  await change(app, unpaid)
  await change(app, paid)
  await page.reload()
  await app.top.getByLabel('祝福').fill(`${paid}还亮着`)
  await app.tap('确认修改')
  await app.isAt(list)
  await expect(card(app, `${paid}还亮着`)).toBeVisible()
  // No places are asked for, because the number of kept sides is all that counts. It is polled
  // since the pictures may go a little after the list appears.
  await expect.poll(() => printedColours(page, [])).toEqual(['0 sides'])

  // The way back passes over the pages of the unpaid card's change and lands in the list from
  // which it was begun. Its greeting is the old one, as it was never confirmed.
  await app.tap('返回')
  await app.isAt(list)
  await expect(card(app, unpaid)).toContainText('永远在一起')
  await app.tap('返回')
  await app.isAt('pages/index/home')
})

test('a letter and a card whose changes lie on each other keep their own words', async ({ app, server }) => {
  const words = async () => {
    const orders: Record<'letter' | 'postcard', { emailContent: string } | undefined>[] =
      await server.look('postOrders')
    // An order holds a letter or a postcard, and the words are taken from whichever is there. They
    // keep the order of the server's list, which the comparison by position at the end relies on.
    return orders.map(({ letter, postcard }) => (letter ?? postcard)?.emailContent)
  }
  const before = await words()
  const openLetter = async (text: string) => {
    await app.open(list, { source: 'my' })
    await card(app, text).getByRole('button', { name: '修改', exact: true }).click()
    await app.isAt(inLetters('mod_mailbox'))
  }
  const sendLetter = async () => {
    await app.tap('确认修改')
    await app.isAt(list)
  }
  // Three changes are piled up: a letter, a card, another letter. They are sent in the opposite
  // order, and the lower two without typing again, so their words must have been kept apart all
  // the while.
  await openLetter('妈妈下个月来看你')
  await sheet(app).fill('妈妈后天来看你')
  await app.tap('完成')
  await change(app, unpaid)
  await app.top.getByLabel('祝福').fill(`${unpaid}在一起`)
  await openLetter('这个月的信')
  await sheet(app).fill('信在路上了')
  await app.tap('完成')
  await sendLetter()

  await app.tap('返回')
  await app.isAt(cardPages.changedBack)
  await app.tap('确认修改')
  await app.isAt(list)
  await app.tap('返回')
  await app.isAt(inLetters('mod_mailbox'))
  await sendLetter()
  const after = await words()
  expect(after.filter((text, at) => text !== before[at])).toEqual([
    '信在路上了',
    `${unpaid}在一起`,
    '妈妈后天来看你',
  ])
})

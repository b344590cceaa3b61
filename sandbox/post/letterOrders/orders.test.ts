/*
 * Runs letters through the operations with the first account as caller, and checks prices,
 * refusals, payment, refund, cancelling, printing and changing. `letter` builds a request that is
 * accepted as it stands, a test overrides the part it is about, and `place` hands back the order's
 * id for the calls that follow. State is reset before each test, which the fixed balances rely on.
 */
import { beforeEach, expect, test } from 'vitest'
import '../../money/coupons/demo'
import './demo'
import { couponsOf } from '../../money/coupons/coupons'
import { decide, waiting } from '../../server/clock'
import type { Call, Data, Operation } from '../../server/operations'
import { reset } from '../../server/state'
import { fileAt } from '../../world/files'
import { accounts } from '../../world/people'
import { balance } from '../../world/wallet'
import { priceList } from '../letters/prices'
import letters from './operations'
import { postOrderOf } from './orders'
import prints from './prints'
import { refundPostOrder } from './refunds'

beforeEach(reset)
const family = () => accounts[0]!
/**
 * Calls the handler directly, so a thrown refusal reaches `expect` as an exception, while a
 * returned one has to be read from the answer.
 */
const ask = (operation: Operation | undefined, data: Data) =>
  operation!({ data, caller: family(), server: '/server/' } as Call) as Data

const photos = (count: number) => Array.from({ length: count }, () => ({ photoUrl: '/a', photoAbUrl: '/a' }))

/** A typed letter with two photos. */
const letter = (own: Data = {}) => ({
  orderWrite: '0',
  emailPhotoId: 'photos-2-2',
  emailTextId: 'text-0-300',
  emailTemplateId: 'template-plain',
  tmEmailOrderContent: { emailContent: '你好', emailAllContent: '你好' },
  tmEmailOrderPhotoList: photos(2),
  tmEmailOrderResource: [],
  addressId: 'address-1',
  sendType: 'post-registered',
  ...own,
})
const place = (own?: Data): string => ask(letters.mailorder_save, letter(own)).result
const due = (id: string) => ask(letters.maildetail2, { id }).result.consumeAccount

// The sums are in yuan, part by part. In the second, 11 photos go 2 beyond the package of 9, at
// 1.5 each: 12 + 3 + 2 + 2 + 4.2 = 23.2. In the last, two pieces at 5.8 make 11.6, but the 0.5 of
// extra postage counts once for the whole line.
test.each<[string, Data, number]>([
  ['a letter with two photos', {}, 3.5 + 2 + 4.2],
  [
    'photos beyond the largest package, and a reduced template',
    {
      emailPhotoId: 'photos-2-9',
      emailPhotoId_more: 'photos-2-20',
      tmEmailOrderPhotoList: photos(11),
      emailTemplateId: 'template-child',
    },
    12 + 2 * 1.5 + 2 + 2 + 4.2,
  ],
  [
    'photographed pages',
    {
      orderWrite: '1',
      emailTextId: '无',
      emailTemplateId: 'xx',
      emailWritePhotoId: 'pages-3',
      tmEmailOrderResource: photos(3),
    },
    3.5 + 5 + 4.2,
  ],
  [
    'goods beside the letter',
    { tmShopCart: [{ goodsId: 'goods-2', amount: 2 }] },
    3.5 + 2 + 4.2 + 11.6 + 0.5,
  ],
])('charges for %s', (_, own, yuan) => expect(due(place(own))).toBeCloseTo(yuan, 5))

// The first two go one past what was bought: 3 photos in a package for 2, and 301 characters where
// 300 were paid for.
test.each<[string, Data]>([
  ['more photos than were paid for', { tmEmailOrderPhotoList: photos(3) }],
  [
    'a longer text than was paid for',
    { tmEmailOrderContent: { emailContent: '长'.repeat(301), emailAllContent: '' } },
  ],
  ["another family's address", { addressId: 'address-9' }],
])('refuses %s', (_, own) => expect(() => place(own)).toThrow())

test('pays from the balance as the payment says, once, and refunds into it', () => {
  const id = place({ payMode: 1 })
  const pay = () => ask(letters.payLetterOrder, { orderId: id, payMode: 7 })
  // `pay` runs before the balance is read: 15 less 9.7 leaves 5.3. The order was saved with
  // `payMode` 1, yet the 7 in the payment decides.
  expect([pay().code, balance(family(), 'letter')]).toEqual([201, 5.3])
  expect(pay).toThrow()
  refundPostOrder(family(), postOrderOf(family(), id))
  expect(balance(family(), 'letter')).toBe(15)
})

test('a letter is printed on the paper that was bought, also when that is sold no more', () => {
  const id = place({ emailTemplateId: 'template-lines' })
  const textOf = (address: string) => Buffer.from(fileAt(address)!.base64, 'base64').toString()
  const paper = textOf('template-lines')
  // Emptied in place, because the operations share this very array.
  priceList.templates.length = 0
  const [page] = ask(prints.tolook_detail, { id }).result.tmEmailOrderResources
  // The paper loses its closing tag because the letter is written inside it. An empty text before
  // the split means that the page begins with that paper.
  const [before, after] = textOf(page.absPhotoUrl).split(paper.replace('</svg>', ''))
  expect([before, after]).toEqual(['', expect.stringContaining('你好')])
})

test('a cancelled order gives its coupon back, and cannot be paid any more', () => {
  const coupon = () => couponsOf(family()).find(({ couponId }) => couponId === 'welcome-3')!
  const id = place({ couponRecId: coupon().id })
  // The 9.7 of the plain letter less the coupon's 3.
  expect([due(id), coupon().status]).toEqual([6.7, 'Y'])
  ask(letters.cancelPostOrder, { id })
  expect(coupon().status).toBe('N')
  expect(() => ask(letters.payLetterOrder, { orderId: id, payMode: 7 })).toThrow()
})

test('a letter can be changed until the service begins with it, and is then made and sent', () => {
  const id = place()
  ask(letters.payLetterOrder, { orderId: id, payMode: 7 })
  const change = () =>
    ask(letters.mail_mod_dtl, {
      id,
      tmEmailOrderContent: { emailContent: '改过', emailAllContent: '改过' },
      tmEmailOrderPhotoList: [],
      tmEmailOrderResource: [],
    }).status
  expect(change()).toBe(1)
  // Settles the waiting step whose title names this order; the first one ends the time for
  // changes, and the third has the letter sent.
  const next = () => decide(waiting().find(({ title }) => title.includes(id))!.id)
  next()
  expect(change()).not.toBe(1)
  next()
  next()
  expect(ask(letters.maildetail2, { id }).result).toMatchObject({ orderStatus: 3, emailContent: '改过' })
})

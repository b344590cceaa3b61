/*
 * Takes postcards through the same operations as letters, and checks price, refusals and changes.
 * `card` builds an accepted request whose two sides are files that were really kept, since a side
 * without a file is refused. `shown` and `sides` both give the front and then the back as full
 * addresses, so an order can be compared with the request that made it.
 */
import { beforeEach, expect, test } from 'vitest'
import '../../money/coupons/demo'
import './demo'
import { couponsOf, giveCoupon } from '../../money/coupons/coupons'
import { decide, waiting } from '../../server/clock'
import type { Call, Data, Operation } from '../../server/operations'
import { reset } from '../../server/state'
import { keepText } from '../../world/files'
import { accounts } from '../../world/people'
import letters from './operations'
import postcards from './postcard'

beforeEach(reset)
const family = () => accounts[0]!
const server = 'http://localhost/server/'
const ask = (operation: Operation | undefined, data: Data) =>
  operation!({ data, caller: family(), server } as Call) as Data

const upload = () => keepText(server, 'data:image/png;base64,aaaa')
const printed = () => ({
  tmEmailOrderPhotoList: [{ photoUrl: upload().relativePath }],
  pdfUrl: upload().relativePath,
})

const card = (own: Data = {}): Data => ({
  orderType: 2,
  addressId: 'address-1',
  sendType: 'card-post-registered',
  emailTemplateId: 'card-1-3',
  tmEmailOrderContent: { emailContent: '平安', emailAllContent: '妈妈' },
  postcardImg: upload().absolutePath,
  params: '{ "postcardTemplate": {}, "postImage": { "angle": 3 } }',
  ...printed(),
  ...own,
})
const place = (own?: Data): string => ask(letters.mailorder_save, card(own)).result
const detail = (id: string) => ask(letters.maildetail2, { id }).result
const shown = (id: string) => Object.values(ask(postcards.previewPostcard, { id }).result)
/**
 * A request holds paths under /server/, while the preview answers with the server's full address,
 * so the paths are made whole before they are compared.
 */
const sides = ({ tmEmailOrderPhotoList, pdfUrl }: Data) =>
  [tmEmailOrderPhotoList[0].photoUrl, pdfUrl].map((path) => path.replace('/server/', server))

test('charges template and postage at their prices for now, less a coupon for postcards', () => {
  giveCoupon(family(), 'postcard-2')
  const id = place({ couponRecId: couponsOf(family())[0]!.id })
  // Full prices are 3 + 4.5 = 7.5 and reduced ones 1.5 + 3.8 = 5.3, which makes the `discountCost`
  // of 2.2. The coupon is not part of that; it takes off 2 more and leaves 3.3.
  expect(detail(id)).toMatchObject({
    emailTemplateCost: 3,
    postage: 4.5,
    amount: 7.5,
    discountCost: 2.2,
    consumeAccount: 3.3,
    sendType: '挂号',
  })
  expect(ask(letters.discOrder, { orderId: id }).result).toEqual([
    { discountType: 'POSTAGE', originalPrice: 4.5, discountPrice: 3.8 },
    { discountType: 'TEMPLATE', originalPrice: 3, discountPrice: 1.5 },
    { discountType: 'COUPON', originalPrice: 5.3, discountPrice: 3.3 },
  ])
})

// The first three fail in `side`, which wants an address with a kept file behind it. The last two
// carry both pictures, so they are refused for a template or a postal method that belongs to
// letters.
test.each<[string, Data]>([
  ['without its front', { tmEmailOrderPhotoList: [{}] }],
  ['without its back', { pdfUrl: '' }],
  ['with a back that was never uploaded', { pdfUrl: '/server/files/elsewhere' }],
  ['in a frame that is not sold', { emailTemplateId: 'template-plain' }],
  ['by a way that only letters go', { sendType: 'post-plain' }],
])('refuses a postcard %s', (_, own) => expect(() => place(own)).toThrow())

test('a postcard can be changed until the service begins with it, and is then made and sent', () => {
  // Held in a variable because its uploaded paths are compared with the preview below.
  const wish = card()
  const id = ask(letters.mailorder_save, wish).result
  expect(shown(id)).toEqual(sides(wish))
  ask(letters.payLetterOrder, { orderId: id, payMode: 7 })

  const placed = ask(letters.AllModOrderDetails, { id }).result
  expect(placed).toMatchObject({ params: wish.params, tmEmailOrderContent: wish.tmEmailOrderContent })
  // The details answer without the two pictures, so `printed` has to supply both sides for the
  // change to be accepted.
  const changed = {
    ...placed,
    id,
    ...printed(),
    tmEmailOrderContent: { emailContent: '改过', emailAllContent: '爸爸' },
    params: '{"changed":true}',
  }
  const change = () => ask(letters.mail_mod_dtl, changed).status
  expect(change()).toBe(1)
  expect(shown(id)).toEqual(sides(changed))
  const { params, tmEmailOrderContent } = changed
  expect(ask(letters.AllModOrderDetails, { id }).result).toMatchObject({ params, tmEmailOrderContent })

  // Settles this order's next waiting step. Changing ends with the first, and the third leaves the
  // card sent, with a tracking number.
  const next = () => decide(waiting().find(({ title }) => title.includes(id))!.id)
  next()
  expect(change()).not.toBe(1)
  next()
  next()
  expect(detail(id)).toMatchObject({
    orderStatus: 3,
    emailContent: '改过',
    postcode: expect.stringMatching(/^XA\d+$/),
  })
})
